// Everything can be had somewhere, and the where-to-get window only names places that have it.
#include "game/city/getway/way_kinds.h"
#include "game/city/getway/way_offers.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item_icon.h"
#include "protocol/mine.h"
#include "protocol/operate.h"
#include "protocol/sync.h"
#include "tests/offers/shop_journey.h"

using R = EResourceType;
namespace W = EItemGetWayType;

// The count turns into true as soon as one entry matches. A way listed twice is still a single
// yes.
static bool offers(int way, int type, int id) { return std::ranges::count(getWaysNoForce(type, id), way); }

// Whether its rows lead anywhere, perhaps through a box or its ingredients.
static bool canBeHad(int type, int id) {
    // The boxes that hold the thing are collected first, but are tried only after the direct ways
    // have failed.
    auto boxes = getBoxRecords(type, id);
    if (std::ranges::any_of(getWays(type, id), isOnOfferNow) || getLastWay(type, id) != W::GetWay_None) return true;
    // One obtainable box is enough. The search calls itself, so the tables must not hold a circle
    // of boxes or ingredients in which nothing is on offer, or it would not end.
    if (std::ranges::any_of(boxes, [](auto box) { return canBeHad(R::Box, box->id); })) return true;
    if (type == R::Money) return !getFixedWays(id).empty();
    if (type == R::Props) return !getWaysSkillHeroList(id).empty();
    // A piece of equipment shares its id with its fragments, so having those is as good as having
    // the piece.
    if (type == R::Equip) return canBeHad(R::EquipFrag, id);
    if (type != R::Item) return false;
    auto& parts = qnItemTable[id].itemCompose;
    // Every ingredient must be obtainable, whereas one box was enough. The test for an empty list
    // is needed because all_of is true for an empty range, which would make an item without a
    // recipe pass.
    return !parts.empty() && std::ranges::all_of(parts, [](auto& part) { return canBeHad(R::Item, part[0]); });
}

// For props of a festival or of the mine, "Events" is all there is to say. A frame says itself how to earn it.
static bool needsNoRow(const PropsRow& props) {
    return props.isOperateProps() || props.id == MinePickaxe || props.id == MineOre ||
           props.type == EPropsType::HeadFrame;
}

TEST(WaySources, EveryThingHasARowThatEndsAtAPlace) {
    ShopJourney game;
    // Rows that the filter rejects pass without being looked up. The others must be obtainable,
    // and a failure prints the id and name, so one run lists every gap in the tables.
    auto expectAll = [](int type, auto& table, auto isAsked) {
        for (auto& row : table)
            EXPECT_TRUE(!isAsked(row) || canBeHad(type, row.id)) << row.id << " " << getAwardName(type, row.id);
    };
    auto all = [](auto&) { return true; };
    expectAll(R::Money, qnMoneyTable, all);
    expectAll(R::Item, qnItemTable, all);
    expectAll(R::Box, qnBoxTable, all);
    expectAll(R::Equip, qnEquipTable, all);
    expectAll(R::Mowen, qnMowenTable, all);
    expectAll(R::Flag, qnFlagTable, all);
    // The exemption is turned round, because expectAll wants to know which rows to ask about and
    // not which to leave out.
    expectAll(R::Props, qnPropsTable, std::not_fn(needsNoRow));
    expectAll(R::Gem, qnGemTable, [](auto& gem) { return !gem.buffId; });  // gems with an effect come from recasting
    expectAll(R::HeroFrag, qnHeroTable, [](auto& hero) { return isInHandbook(hero); });
}

static void expectDrawn(const AwardList& shown, int pool) {
    for (auto& award : shown) {
        // Only type and id are compared. The amount shown may differ from the amount in the pool.
        auto isIt = [&](auto lot) { return lot->type == award.Type && lot->id == award.Id; };
        EXPECT_TRUE(std::ranges::any_of(getRandBoxPool(pool), isIt)) << award.Id << " is not in pool " << pool;
    }
}

TEST(WaySources, WhatBossesBoardsAndBoxesShowIsInTheirPools) {
    for (auto& layer : qnTrialBossAwardTable) expectDrawn(layer.awardshow, layer.awardRandid);
    for (auto& board : qnMonopolyTable) {
        expectDrawn(board.eliteAwardShow, board.eliteAwardRandid);
        expectDrawn(board.bossAwardShow, board.bossAwardRandid);
    }
    for (auto& land : qnMonopolyLandMapTable) expectDrawn(land.npcAwardShow, land.npcAwardRandid);
    // Completes the checks above: being in a pool means little if the weight is zero, since such a
    // lot could not be drawn.
    for (auto& lot : qnRandBoxTable) EXPECT_GT(lot.weight, 0) << lot.id << " in pool " << lot.pid;
}

TEST(WaySources, AnEventsPropsLeadToTheFightsOnlyWhileItRuns) {
    constexpr int Lantern = 40001, Firework = 40008;  // from a festival that is over
    ShopJourney game;
    EXPECT_TRUE(offers(W::GetWay_OperateForce, R::Props, Lantern));
    EXPECT_TRUE(getWaysNoForce(R::Props, Firework).empty());
    // Ends every exchange event one second ago in the client's data. The lantern had a way two
    // lines earlier, so its empty list afterwards comes from the time alone.
    for (auto& event : g_GameData::OperateInfo.edit().PropsExchangeList) event.BaseInfo.EndTm = serverTime() - 1;
    EXPECT_TRUE(getWaysNoForce(R::Props, Lantern).empty());
}

TEST(WaySources, ASeasonNamesOnlyItsOwnHeroAndAwards) {
    constexpr int Runes = 1002001, Gems = 1001003;  // targets of odd and of even months
    ShopJourney game;
    const int running = g_GameData::SeasonInfo->SeasonHero.at(0).Id;
    // Goes through all seasons and compares both answers, so the running season must name its hero
    // and every other season must stay silent about its own.
    for (auto& season : qnSeasonHeroListTable)
        EXPECT_EQ(offers(W::GetWay_SeasonScore, R::HeroFrag, season.mainHero), season.id == running) << season.id;
    const bool isOdd = g_GameData::SeasonInfo->RaceYm % 2;
    // The two boxes are checked against opposite conditions, so exactly one of them may be named,
    // whatever month the test runs in.
    EXPECT_EQ(offers(W::GetWay_SeasonTask, R::Box, Runes), isOdd);
    EXPECT_EQ(offers(W::GetWay_SeasonTask, R::Box, Gems), !isOdd);
}

TEST(WaySources, AShopIsNamedOnceItSellsTheThing) {
    ShopJourney game;
    // One level short and then exactly at the limit, so an unlock that came a level early or late
    // would fail one of the two rounds.
    for (int level : {69, 70}) {  // equipment stars are unlocked at 70
        game.player().role().Level = level;
        // The level was changed on the server, while the ways are worked out from the client's
        // data. It has to be sent and given a moment to arrive.
        game.player().sync<GS_Game_Data_Req>();
        game.run(1);
        EXPECT_EQ(offers(W::GetWay_Shop1, R::Money, EMoneyType::EquipSoul), level == 70);
    }
}
