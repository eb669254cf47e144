// One thing in the bag: a stack, or a piece of equipment.
#pragma once
#include "game/common/window/panel.h"
#include "game/heroes/equipment/equip_handler.h"

using BagEntry = BagListEntry;  // here its type may be that of any stack, too

struct EBagItemTab {
    static constexpr int Boxes = 0, Items = 1, Gems = 2, Moneys = 3, Props = 4;
};
BagList getBagItemList(int tab);                                // in the order of the bag
std::optional<BagEntry> findBagEntry(const BagEntry& earlier);  // as it is now; a money is never found

// Fills a <bagItem/>, and names it after the thing: bagCellId.
void showBagItem(Panel cell, const BagEntry& entry, std::function<void()> onTap);
inline std::string bagCellId(int type, int templateId) { return format("thing%d_%d", type, templateId); }

// A "bar" that never looks full, and its "pieces".
void showBagPieces(const Panel& place, std::int64_t owned, int need);

void showBagItemDetailWnd(const BagEntry& entry);
