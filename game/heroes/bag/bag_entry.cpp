/*
 * Collects the contents of a bag tab, finds an earlier entry again after the holdings have
 * changed, and fills the cell that shows an entry. Stacks are read from the list of their type in
 * g_GameData and equipment from kEquipHandler. An entry holds either a piece of equipment or a
 * stack, and the functions here branch on that or on its type.
 */
#include "game/heroes/bag/bag_entry.h"

#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/quality.h"
#include "game/common/window/task_row.h"
#include "game/heroes/bag/boxes.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/equipment/equip_frag_handler.h"

using Type = EResourceType;

// Returns the live list, not a copy. Types without a case get the money list, so callers must pass
// a type that comes in stacks.
static const std::vector<StackInfo>& stacksOfType(int type) {
    switch (type) {
        case Type::Box: return *g_GameData::BoxList;
        case Type::Item: return *g_GameData::ItemList;
        case Type::Gem: return *g_GameData::GemList;
        case Type::Props: return *g_GameData::PropsList;
        case Type::EquipFrag: return *g_GameData::EquipFragList;
        default: return *g_GameData::MoneyList;
    }
}

// Sort key, ascending. Things missing from the tables come last.
static std::array<int, 3> placeOf(int type, int id) {
    // Negating a value sorts it downwards: gems of type 5 get -5 and come before type 4, then
    // shape and id go upwards.
    if (type == Type::Gem) return {-qnGemTable[id].type, qnGemTable[id].gemShape, id};
    auto* record = getResourceRecord(type, id);
    return {record ? -record->quality : 0, 0, id};
}

BagList getBagItemList(int tab) {
    // The order must match EBagItemTab, and tab is used as an index without a check.
    constexpr int TypeOfTab[] = {Type::Box, Type::Item, Type::Gem, Type::Money, Type::Props};
    int type = TypeOfTab[tab];
    // A multimap keeps two stacks even if their keys are equal, where a map would drop the second.
    std::multimap<std::array<int, 3>, StackInfo> sorted;
    for (const StackInfo& stack : stacksOfType(type))
        if (type != Type::Money || (stack.Count > 0 && qnMoneyTable[stack.Id].show == 1))
            sorted.emplace(placeOf(type, stack.Id), stack);
    BagList entries;
    for (auto& [place, stack] : sorted) entries.push_back({.type = type, .stack = stack});
    return entries;
}

std::optional<BagEntry> findBagEntry(const BagEntry& earlier) {
    if (earlier.type == Type::Money) return {};
    if (earlier.equip) {
        auto piece = g_Self::kEquipHandler->getEquipById(earlier.equip->EquipId).equip;
        return piece ? std::optional(BagEntry{.type = Type::Equip, .equip = piece}) : std::nullopt;
    }
    // A stack that has run down to 0 counts as gone. Otherwise the result carries the present
    // count, not the earlier one.
    for (const StackInfo& stack : stacksOfType(earlier.type))
        if (stack.Id == earlier.stack.Id && stack.Count > 0) return BagEntry{.type = earlier.type, .stack = stack};
    return {};
}

void showBagPieces(const Panel& place, std::int64_t owned, int need) {
    constexpr double Nearly = 99.9;  // per cent
    showCappedBar(place, "bar", double(owned), need, Nearly);
    place.text("pieces", "%d/%d", owned, need);
}

static void showEquip(const Panel& cell, const EquipInfo& piece) {
    cell.item("icon").refreshEquip({piece});
    auto* wearer = g_Self::kEquipHandler->isEquipOnHero(piece);
    cell.show("wearer", wearer);
    // Nobody wears the piece, so there is no hero to look up for the two pictures.
    if (!wearer) return;
    auto& hero = qnHeroTable[wearer->TemplateId];
    cell.picture("wearer", qnColor::getHeroFrameTex(qnHeroRarityTable[hero.rarity].qualityLvl));
    // An AvatarId of 0 means no chosen look, and the hero's own picture is used.
    cell.picture("wearerHead", getHeroIconPath(wearer->AvatarId ? wearer->AvatarId : hero.id));
}

static int piecesNeeded(const BagEntry& entry) {  // 0: complete
    if (entry.type == Type::EquipFrag) return g_Self::kEquipFragHandler->getEquipComposeNeeds(entry.stack.Id).frag;
    // A compose box with a boxCost of 50 needs 50 pieces; other boxes give 0 and so get no bar.
    return entry.type == Type::Box && isComposeBox(entry.stack.Id) ? qnBoxTable[entry.stack.Id].boxCost : 0;
}

static bool isReady(const BagEntry& entry) {
    const StackInfo& stack = entry.stack;
    switch (entry.type) {
        case Type::Box: return canOpenBox(stack);
        case Type::EquipFrag: return g_Self::kEquipFragHandler->equipFragCanCompose(stack.Id, stack.Count);
        case Type::Props: return isNewLook(stack.Id);
        // Equipment ends here too, so its unused stack is never examined.
        default: return false;
    }
}

static void showStack(const Panel& cell, const BagEntry& entry) {
    const StackInfo& stack = entry.stack;
    int need = piecesNeeded(entry);
    tzItem& icon = cell.item("icon");
    icon.refreshAward(entry.type, stack.Id, stack.Count, {.name = false, .count = entry.type == Type::Money});
    // The amount appears once: as "12/50" beside the bar for pieces, through refreshAward for
    // money, and on the icon for the rest.
    if (need) showBagPieces(cell, stack.Count, need);
    else if (entry.type != Type::Money) icon.setItemNumber(std::to_string(stack.Count));
    cell.show("progress", need);
    cell.show("piece", need && entry.type == Type::Box);  // fragment icons mark themselves
}

void showBagItem(Panel cell, const BagEntry& entry, std::function<void()> onTap) {
    cell.root().id = bagCellId(entry.type, entry.templateId());
    // The marks are cleared first because the two branches below set only their own, and a reused
    // cell could keep those of its last entry.
    for (auto mark : {"wearer", "progress", "piece", "chosen"}) cell.show(mark, false);
    if (entry.equip) showEquip(cell, *entry.equip);
    else showStack(cell, entry);
    cell.show("dot", isReady(entry));
    cell.onTap("icon", std::move(onTap));
}
