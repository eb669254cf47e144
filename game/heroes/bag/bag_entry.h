// One thing in the bag: a stack, or a piece of equipment
#pragma once
#include "game/common/window/panel.h"
#include "game/heroes/equipment/equip_handler.h"

using BagEntry = BagListEntry;  // here the type can be that of any stack

struct EBagItemTab {
    static constexpr int Boxes = 0, Items = 1, Gems = 2, Moneys = 3, Props = 4;
};
BagList getBagItemList(int tab);                                // in bag order
std::optional<BagEntry> findBagEntry(const BagEntry& earlier);  // its current state; never finds money

// Fills a <bagItem/> and gives the cell the id bagCellId.
void showBagItem(Panel cell, const BagEntry& entry, std::function<void()> onTap);
inline std::string bagCellId(int type, int templateId) { return format("thing%d_%d", type, templateId); }

// Fills a "bar", which never looks full too early, and "pieces".
void showBagPieces(const Panel& place, std::int64_t owned, int need);

void showBagItemDetailWnd(const BagEntry& entry);
