// The tower. After a win, the next floor is entered by its own request. Box floors need no fight.
#include "protocol/tower.h"

#include "engine/base/random.h"
#include "server/common/attempts.h"
#include "server/common/battles.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/social/ranks.h"

// Rows are found by floor number, and their count is the highest floor given to invented players.
TABLE(LineUpRow, qnPataNpcTable, "config/server/pataNpcs")

NEW_DAY(tower) { renew(player[g_GameData::PataInfo], kPataBaseTable->combat); }
RICH_ROLE(tower) { player[g_GameData::PataInfo].Level = 23; }  // a fight comes next, then a box
RANKING(Pata, {.valueOf = [](const Player& player) -> std::int64_t { return player.read(g_GameData::PataInfo).Level; }})
MEASURE(PataLevel) { return player.read(g_GameData::PataInfo).Level; }

// Invented players have climbed five floors for every two levels above the fourth.
constexpr int FloorsInTwoLevels = 5, GroundLevel = 4;
INVENTED_ROLE(tower) {
    // Level 10 gives (10 - 4) * 5 / 2 = 15, plus up to 2. Below level 4 the result can be
    // negative, hence the clamp.
    int floor = (player.level() - GroundLevel) * FloorsInTwoLevels / 2 + random(0, 2);
    player[g_GameData::PataInfo].Level = std::clamp(floor, 0, int(qnPataNpcTable.records().size()));
}

static void tell(const Player& player, auto& ack) {
    ack.PataInfo = player.read(g_GameData::PataInfo);
    // Level is the last floor completed, so the guards shown are those one above. NpcInfo stays as
    // it was for a box floor or when the table has no further row.
    int floor = ack.PataInfo.Level + 1;
    if (auto guards = qnPataNpcTable.getRecord(floor); guards && !isBoxLayer(floor))
        ack.NpcInfo = {guards->bossHero(), enemyTeam(*guards).RoleBaseInfo.FV};
}

static int nextFloor(const Player& player) {
    needFunction(player, EFuncType::Pata);
    const PataInfo& tower = player.read(g_GameData::PataInfo);
    // Pass is set by a win and cleared by going forward. Until then neither a fight nor a box can
    // be had, or the same floor could be won twice.
    need(tower.Pass != ECommonState::YES, EErrorCode::DataChanged);
    need(!isBeyondCap(pataCaps, player.level(), tower.Level + 1), EErrorCode::LevelTooLow);
    return tower.Level + 1;
}

static BattleTeam guardsOfNextFloor(const Player& player) {
    int floor = nextFloor(player);
    need(!isBoxLayer(floor));
    needAttempt(player.read(g_GameData::PataInfo));
    return enemyTeam(need(qnPataNpcTable.getRecord(floor), EErrorCode::MaxLevel));
}

static void takeAwards(Player& player, int floor) {
    // A lost fight doesn't come here, so the attempt is spent with a win or a sweep, not at the
    // start.
    spendAttempt(player[g_GameData::PataInfo]);
    player.give(getPataFloor(floor).awardList);
    did(player, ETaskType::Pata);
}

SERVE(GS_Pata_Data) { tell(player, ack); }

SERVE(GS_Pata_PlayerList) {  // players to be met on the next floors
    constexpr int Levels = 8, EachLevel = 6;
    // The reverse of the formula for invented players: floor 15 leads back to 4 + 15 * 2 / 5 = 10.
    int lowest = GroundLevel + player.read(g_GameData::PataInfo).Level * 2 / FloorsInTwoLevels;
    // The searches around neighbouring levels can find the same player again; the set lets each
    // one through once.
    std::set<Player*> listed;
    for (int level = lowest; level < lowest + Levels; ++level)
        for (Player* other : playersNear(player.world(), level, EachLevel))
            if (listed.insert(other).second)
                ack.PlayerList.push_back(
                    {other->read(g_GameData::PataInfo).Level, other->read(g_GameData::RoleBaseInfo)});
}

SERVE(GS_Pata_FightPreview) { ack = {nextFloor(player), guardsOfNextFloor(player)}; }

SERVE(GS_Pata_FightStart) {
    ack.Level = nextFloor(player);
    ack.BattleInfo =
        openBattle(player, {.type = EFuncType::Pata, .subject = ack.Level, .enemy = {guardsOfNextFloor(player)}});
}

SERVE_RESULT(GS_Pata_FightResult, EFuncType::Pata) {
    if (battle.won()) {
        // The floor comes from the battle's subject, where the start of the fight put it. Level
        // stays unchanged until the player goes forward.
        takeAwards(player, int(battle.subject));
        player[g_GameData::PataInfo].Pass = ECommonState::YES;
    }
    tell(player, ack);
}

SERVE(GS_Pata_Forward) {
    PataInfo& tower = player[g_GameData::PataInfo];
    // Reads and clears the mark in one step, so each win allows one step up.
    need(std::exchange(tower.Pass, ECommonState::NO) == ECommonState::YES, EErrorCode::NotCleared);
    ++tower.Level;
    tell(player, ack);
}

SERVE(GS_Pata_AwardLevel) {
    int floor = nextFloor(player);
    need(isBoxLayer(floor), EErrorCode::NotCleared);
    // A box floor counts as completed at once, without Pass and without spending an attempt.
    // Asking again concerns the floor after it, so the same box isn't paid twice.
    player[g_GameData::PataInfo].Level = floor;
    player.give(getPataFloor(floor).awardBox);
    tell(player, ack);
}

SERVE(GS_Pata_SaoDang) {
    int floor = player.read(g_GameData::PataInfo).Level;
    // The sweep repeats the last completed floor. If a win still waits for its step forward, the
    // floor below that win is paid.
    need(floor > 0, EErrorCode::NotCleared);
    takeAwards(player, floor);
    ack.PataInfo = player.read(g_GameData::PataInfo);
}

SERVE(GS_Pata_BuyCombat) {
    needFunction(player, EFuncType::Pata);
    buyAttempts(player, player[g_GameData::PataInfo], req.Count, kPataBaseTable->combat.buyCost, vipOf(player).pataBuy);
    ack.PataInfo = player.read(g_GameData::PataInfo);
}
