// The expedition. The server keeps the right roads secret until a clue or a win reveals them.
#include "protocol/expedition.h"

#include "engine/base/random.h"
#include "server/common/attempts.h"
#include "server/common/battles.h"
#include "server/common/function.h"
#include "server/common/lottery.h"
#include "server/common/players.h"
#include "server/common/tasks.h"

TABLE(LineUpRow, qnBgzNpcTable, "config/server/bgzNpcs")  // for the first expedition, by step and road: 11 to 83

static const Kept<std::vector<int>> rightRoads{"BgzRoads"};
static const Kept<bool> dailyAwardTaken{"BgzDailyAward"};

// Closes the box and replaces the three roads with untried ones. Clues stay, as they belong to the
// whole map.
static void beginStep(BgzInfo& map, int step) {
    map.MapStep = step;
    map.MapBox = ECommonState::NO;
    map.MapRoad = {{1}, {2}, {3}};
}
// Draws one right road for each step. They are kept apart from BgzInfo because that record goes to
// the client whole. A 0 in MapClue means that the step's road is still unknown.
static void beginMap(Player& player) {
    auto& roads = player[rightRoads] = {};
    for (int step = 0; step < BgzSteps; ++step) roads.push_back(random(1, BgzRoads));
    player[g_GameData::BgzInfo].MapClue.assign(BgzSteps, 0);
    beginStep(player[g_GameData::BgzInfo], 0);
}

// A map under way carries on over the change of day, and only a player without roads gets a new
// one. Attempts, clues and the daily award start again.
NEW_DAY(expedition) {
    if (player.read(rightRoads).empty()) beginMap(player);
    renew(player[g_GameData::BgzInfo], kBgzBaseTable->combat);
    player[g_GameData::BgzInfo].ClueCount = 0;
    player[dailyAwardTaken] = false;
}
RICH_ROLE(expedition) { player[g_GameData::BgzInfo].Level = player[g_GameData::BgzInfo].TargetAward.Reach = 11; }

static BgzInfo& mapOf(Player& player) {
    needFunction(player, EFuncType::Bgz);
    return player[g_GameData::BgzInfo];
}

// Guards grow with each expedition, but never far beyond the player.
static BattleTeam guardsOf(Player& player, int road) {
    constexpr int LevelsPerMap = 2, MostAbovePlayer = 3;
    constexpr double StrengthPerMap = 0.12;
    const BgzInfo& map = mapOf(player);
    need(map.canFight(road));
    needAttempt(map);
    // Steps count from 0 and roads from 1, so the first step's road 2 is row 12. The row is
    // copied, because the next lines change it.
    LineUpRow guards = qnBgzNpcTable[(map.MapStep + 1) * 10 + road];
    // A guard of level 20 after 5 finished maps would be 30, but against a player of level 25 it
    // stops at 28.
    guards.lv = std::min(guards.lv + LevelsPerMap * map.Level, player.level() + MostAbovePlayer);
    // Strength has no such cap: after 5 maps it is multiplied by 1.6.
    guards.diff *= 1 + StrengthPerMap * map.Level;
    return enemyTeam(guards);
}

static const AwardList& rollBox(const BgzInfo& map) {
    // Level counts finished maps, so the current one is Level + 1.
    auto boxes = getBgzBoxes(map.isLastStep() ? EBgzBoxType::Big : EBgzBoxType::Small, map.Level + 1);
    return drawLot(boxes, [](auto& box) { return box.row->weight; }).row->awardList;
}

SERVE(GS_Bgz_Data) { ack.BgzInfo = mapOf(player); }
SERVE(GS_Bgz_FightPreview) { ack = {req.Road, guardsOf(player, req.Road)}; }

SERVE(GS_Bgz_FightStart) {
    ack.BattleInfo =
        openBattle(player, {.type = EFuncType::Bgz, .subject = req.Road, .enemy = {guardsOf(player, req.Road)}});
    ack.Level = mapOf(player).Level;
    ack.Step = mapOf(player).MapStep;
    ack.Road = req.Road;
}

SERVE_RESULT(GS_Bgz_FightResult, EFuncType::Bgz) {
    BgzInfo& map = mapOf(player);
    if (int road = int(battle.subject); battle.won()) {
        // Every win uses up an attempt, even one on a wrong road.
        spendAttempt(map);
        did(player, ETaskType::Bgz);
        map.MapRoad.at(road - 1).State = ECommonState::YES;
        // A wrong road is only marked as tried. The right one also reveals the clue and opens the
        // box, without which the step can't be left.
        if (road == player.read(rightRoads).at(map.MapStep)) {
            map.MapClue.at(map.MapStep) = road;
            map.MapBox = ECommonState::YES;
        }
    }
    ack.BgzInfo = map;
}

SERVE(GS_Bgz_PassAward) {
    BgzInfo& map = mapOf(player);
    need(map.boxWaits(), EErrorCode::NotCleared);
    // The box is rolled before the map moves on, because its size and contents depend on the
    // current step and level.
    player.give(rollBox(map));
    if (map.isLastStep()) {
        map.TargetAward.Reach = ++map.Level;
        beginMap(player);
    } else {
        beginStep(map, map.MapStep + 1);
    }
    ack.BgzInfo = map;
}

SERVE(GS_Bgz_OpenClue) {
    BgzInfo& map = mapOf(player);
    // Steps already passed have had their road revealed by the win, so the first unknown is the
    // current step or one ahead.
    auto unknown = std::ranges::find(map.MapClue, 0);
    need(unknown != map.MapClue.end() && map.ClueCount < vipOf(player).bgzClue, EErrorCode::LimitReached);
    // The price follows the number of clues opened earlier that day, and a price of 0 skips the
    // payment.
    if (int price = kBgzBaseTable->clue.priceAfter(map.ClueCount++)) player.pay(EMoneyType::Gold, price);
    *unknown = player.read(rightRoads).at(unknown - map.MapClue.begin());
    ack.BgzInfo = map;
}

SERVE(GS_Bgz_BuyCombat) {
    buyAttempts(player, mapOf(player), req.Count, kBgzBaseTable->combat.buyCost, vipOf(player).bgzBuy);
    ack.BgzInfo = mapOf(player);
}

SERVE(GS_Bgz_DailyAward) {
    constexpr int MeritPerMap = 10;
    ack.BgzInfo = mapOf(player);
    need(ack.BgzInfo.Level > 0, EErrorCode::NotCleared);
    need(!std::exchange(player[dailyAwardTaken], true), EErrorCode::AwardTaken);
    // Grows with the finished maps: 11 of them bring 110 a day.
    player.give(EResourceType::Money, EMoneyType::Bgz, MeritPerMap * ack.BgzInfo.Level);
}
