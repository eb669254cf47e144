// Treasures are woken and raised with copies of their item. Copies for a treasure at its cap can be smelted.
#include "game/common/tables/relic_tables.h"
#include "protocol/treasure.h"
#include "server/common/function.h"
#include "server/common/hero_values.h"
#include "server/common/players.h"
#include "server/common/serve.h"

// Tracks the level of each treasure, grouped into halls by hero type, with level 0 standing for
// one that isn't awake. Waking is therefore just the raise from 0 to 1, and both take the same
// path: check the step, pay in copies of the item, store the level and work out the hall's
// attributes and fight value again. The requests that handle all treasures test each one before
// raising it, so one that can't rise doesn't fail the rest. Smelting is open only to treasures at
// their cap, whose copies have no further use here.
static int levelOf(const Player& player, const TreasureRow& treasure) {
    for (auto& hall : player.read(g_GameData::TreasureInfo).HallList)
        for (auto& own : hall.TreasureList)
            if (own.Id == treasure.id) return own.Level;
    return 0;
}

// Level 1 gives the base alone, and each level after it adds one growth: base 100 and growth 20
// make 140 at level 3.
static void addTo(HeroValues& values, const TreasureHallInfo& hall) {
    for (auto& treasure : hall.TreasureList)
        for (auto& [attr, base, growth] : qnTreasureTable[treasure.Id].attrGrowth)
            values.add(attr, base + growth * (treasure.Level - 1));
}
TEAM_SHARE(treasures) {
    for (auto& hall : player.read(g_GameData::TreasureInfo).HallList)
        if (hall.HallType == heroType) addTo(values, hall);
}

// The stored list and fight value are only derived, so this has to run after each change of a
// level.
static void workOut(TreasureHallInfo& hall) {
    HeroValues values;
    addTo(values, hall);
    hall.AttrList = values.list();
    std::erase_if(hall.AttrList, [](auto& attr) { return attr.Value == 0; });
    hall.FV = values.fightValue();
}

// Stores the level without any check or payment, which are left to the caller. The hall and the
// treasure's entry are created when first needed.
static void setLevel(Player& player, const TreasureRow& treasure, int level) {
    auto& halls = player[g_GameData::TreasureInfo].HallList;
    auto hall = std::ranges::find(halls, treasure.heroType, &TreasureHallInfo::HallType);
    // Inserting may move the whole vector, so the iterator has to be taken anew from the result.
    if (hall == halls.end()) hall = halls.insert(hall, {.HallType = treasure.heroType});
    auto own = std::ranges::find(hall->TreasureList, treasure.id, &ActiveTreasureInfo::Id);
    if (own == hall->TreasureList.end()) hall->TreasureList.push_back({treasure.id, level});
    else own->Level = level;
    workOut(*hall);
}

// Asks for the same step and price as raise, so that the batch requests call raise only where it
// can be paid.
static bool canRaise(const Player& player, const TreasureRow& treasure) {
    auto step = getTreasureStep(treasure, levelOf(player, treasure), player.level());
    return step && player.count(EResourceType::Item, treasure.itemId) >= step->cost;
}

static void raise(Player& player, const TreasureRow& treasure) {
    needFunction(player, EFuncType::Treasure);
    int level = levelOf(player, treasure);
    // Tested before the step is looked up, so that a missing step can only mean that the player's
    // level is too low.
    need(level < getTreasureMaxLv(treasure.id), EErrorCode::MaxLevel);
    auto& step = need(getTreasureStep(treasure, level, player.level()), EErrorCode::LevelTooLow);
    player.pay({{EResourceType::Item, treasure.itemId, step.cost}});
    setLevel(player, treasure, level + 1);
}

SERVE(GS_Treasure_Data) { ack.TreasureInfo = player.read(g_GameData::TreasureInfo); }

SERVE(GS_Treasure_Activate) {
    auto& treasure = need(qnTreasureTable.getRecord(req.Id));
    need(levelOf(player, treasure) == 0, EErrorCode::OwnedAlready);
    raise(player, treasure);
    ack.TreasureInfo = player.read(g_GameData::TreasureInfo);
}

SERVE(GS_Treasure_LevelUpgrade) {
    auto& treasure = need(qnTreasureTable.getRecord(req.Id));
    need(levelOf(player, treasure) > 0, EErrorCode::NotOwned);
    raise(player, treasure);
    ack.TreasureInfo = player.read(g_GameData::TreasureInfo);
}

SERVE(GS_Treasure_ActivateAll) {
    for (auto& treasure : qnTreasureTable)
        if (levelOf(player, treasure) == 0 && canRaise(player, treasure)) raise(player, treasure);
    ack.TreasureInfo = player.read(g_GameData::TreasureInfo);
}

// Each as far as its copies allow.
SERVE(GS_Treasure_LevelUpgradeAll) {
    // The first test keeps sleeping treasures out, as raising from 0 would wake them. The loop
    // ends when the copies run out or there is no further step.
    for (auto& treasure : qnTreasureTable)
        while (levelOf(player, treasure) > 0 && canRaise(player, treasure)) raise(player, treasure);
    ack.TreasureInfo = player.read(g_GameData::TreasureInfo);
}

SERVE(GS_Smelt_TreasureMelt) {
    need(!req.ItemList.empty());
    std::map<std::pair<int, int>, std::int64_t> returned;  // by type and id
    for (auto [item, count] : req.ItemList) {
        needCount(count);
        auto treasure = std::ranges::find(qnTreasureTable, item, &TreasureRow::itemId);
        need(treasure != qnTreasureTable.end());
        need(levelOf(player, *treasure) >= getTreasureMaxLv(treasure->id), EErrorCode::LevelTooLow);
        player.pay({{EResourceType::Item, item, count}});
        auto& each = qnTreasureQualityTable[treasure->quality].decompose;
        // Entries that return the same thing are merged: 3 copies at 5 each and 2 copies at 10
        // each add up to 35, given once after the loop.
        returned[{each.Type, each.Id}] += each.Count * count;
    }
    for (auto [what, count] : returned) player.give(what.first, what.second, count);
}

// Five in each hall are awake, and the very first is at its cap.
RICH_ROLE(treasures) {
    // Treasures 2 to 15 get levels 1 to 14. The same sum would give the first one level 0, which
    // means not awake.
    constexpr int Awake = 15;
    for (auto& treasure : qnTreasureTable)
        if (treasure.id <= Awake) setLevel(player, treasure, treasure.id == 1 ? getTreasureMaxLv(1) : treasure.id - 1);
}
