// The world map's fog, its dungeon, and what the heroes who stand there gain.
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/progress_tables.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/modes/world/world.h"

// Serves the player's way through the dungeon and what depends on it: lifting fog, idle and fast
// gains, level fights and the list of players met there. DungeonInfo holds the last level passed,
// and progressOf works out from it and the player's level which chapter and level come next.
// winLevel moves that record on and starts the idle clock GainTm at the first win, and each idle
// gain sets the clock anew. A fight takes two requests, with the level's id travelling in the
// battle's subject from start to result.
static DungeonProgress progressOf(const Player& player) {
    return dungeonProgress(player.read(g_GameData::WorldInfo).DungeonInfo, player.level());
}

// Sets the record without comparing it to the old one and gives no awards, so the caller decides
// whether the level may count.
static void passLevel(Player& player, int levelId) {
    player[g_GameData::WorldInfo].DungeonInfo = {getPassChapterId(levelId), levelId};
}

// Doesn't look whether the area is already open. A second call would add it again, with a second
// holder or event for its nodes, so callers check first.
static void liftFog(Player& player, int areaId) {
    player[g_GameData::WorldInfo].AreaList.push_back(areaId);
    for (auto& node : qnWorldMapNodeTable) {
        if (node.aid != areaId) continue;
        if (node.type == EWorldNodeType::Resource) settleNode(player, node.id);
        if (node.type == EWorldNodeType::Event) openSite(player, node.id);
    }
}

SERVE(GS_World_Data) {
    // Expired events must move on before the copy is made, because EventInfo is part of WorldInfo.
    tendEvents(player);
    ack.WorldInfo = player.read(g_GameData::WorldInfo);
}

SERVE(GS_World_OpenFog) {
    needFunction(player, EFuncType::World);
    auto& area = need(qnWorldMapAreaTable.getRecord(req.AreaId));
    need(progressOf(player).liftsFogOf(area), EErrorCode::NotCleared);
    // Asking again for an open area changes nothing and still gets the current world.
    if (!std::ranges::count(player.read(g_GameData::WorldInfo).AreaList, area.id)) liftFog(player, area.id);
    ack.WorldInfo = player.read(g_GameData::WorldInfo);
}

// ---- Gains

static AwardInfo randomFind(const DungeonChapterRow& chapter) {
    auto finds = getDungeonRandom(chapter.quality);
    need(!finds.empty());
    return anyOf(finds)->award();  // players see the same odds for all
}

// The yield is a copy to which the finds are added, each drawn on its own, so one award can come
// up twice before the merge. With no finds only the yield is given.
static void giveGain(Player& player, AwardList yield, int finds) {
    auto& chapter = qnDungeonChapterTable[progressOf(player).chapterId];
    for (; finds > 0; --finds) yield.push_back(randomFind(chapter));
    player.give(mergeAwards(yield));
}

// Gains need at least one level passed. The result refers to the player's own record, so what the
// callers write to it stays.
static WorldInfo& gainingWorld(Player& player) {
    needFunction(player, EFuncType::World);
    auto& world = player[g_GameData::WorldInfo];
    need(world.DungeonInfo.PassLevel > 0, EErrorCode::NotCleared);
    return world;
}

SERVE(GS_World_IdleGain) {
    auto& world = gainingWorld(player);
    // Time beyond MostIdleTime is lost, since GainTm is set to now below and not just moved on by
    // the time paid for.
    std::int64_t now = serverTime(), stored = std::min(now - world.IdleInfo.GainTm, MostIdleTime);
    // A refusal leaves GainTm alone, so the time gathered so far goes on growing.
    need(stored >= LeastIdleTime, EErrorCode::Cooling);
    giveGain(player, idleYield(world, progressOf(player).chapterId, stored, now), idleFinds(stored, now));
    world.IdleInfo.GainTm = now;
    ack.IdleInfo = world.IdleInfo;
}

SERVE(GS_World_FastGain) {
    auto& world = gainingWorld(player);
    auto cost = fastGainCost(world.IdleInfo, player.read(g_GameData::RoleBaseInfo).VipLevel);
    // No value means that no attempt is left, while a cost of zero is a free attempt, so the two
    // must be told apart.
    need(cost.has_value(), EErrorCode::NoAttempts);
    if (*cost) player.pay(EMoneyType::Diamond, *cost);
    // Counted after the cost was worked out from the same IdleInfo. GainTm isn't touched, so a
    // fast gain uses up none of the stored idle time.
    ++world.IdleInfo.FastGain;
    // Only whole finds count: a fastGain of 120 with a findEvery of 50 gives 2.
    giveGain(player, fastYield(world, progressOf(player).chapterId),
             kWorldBaseTable->fastGain / kWorldBaseTable->findEvery);
    did(player, ETaskType::WorldDungeon);  // new levels open too rarely for a festival's tasks
    ack.IdleInfo = world.IdleInfo;
}

NEW_DAY(fastGains) { player[g_GameData::WorldInfo].IdleInfo.FastGain = 0; }

// ---- Fights

static const DungeonLevelRow& levelToFight(const Player& player) {
    needFunction(player, EFuncType::World);
    auto progress = progressOf(player);
    // The order decides the answer: a player whose level is too low hears that before the end of
    // the dungeon is looked at.
    need(progress.isOpen, EErrorCode::LevelTooLow);
    need(progress.canFight(), EErrorCode::MaxLevel);
    return qnDungeonLevelTable[progress.levelId];
}

static BattleTeam guardsOf(const DungeonLevelRow& level) { return enemyTeam(qnDungeonNpcTable[level.heroSet.front()]); }

SERVE(GS_WorldDungeon_FightPreview) {
    auto& level = levelToFight(player);
    ack = {level.id, guardsOf(level)};
}

SERVE(GS_WorldDungeon_FightStart) {
    auto& level = levelToFight(player);
    ack.LevelId = level.id;
    // The subject comes back with the result, so a win counts for the level that was fought.
    ack.BattleInfo = openBattle(player, {.type = EFuncType::World, .subject = level.id, .enemy = {guardsOf(level)}});
}

static void winLevel(Player& player, const DungeonLevelRow& level) {
    auto& world = player[g_GameData::WorldInfo];
    // Must run before passLevel, while PassLevel is still zero at the first win. The clock is set
    // back, so with a firstGain of 600 the player has 600 stored at once.
    if (!world.DungeonInfo.PassLevel) world.IdleInfo.GainTm = serverTime() - kWorldBaseTable->firstGain;
    passLevel(player, level.id);
    player.give(level.awardList);
    // The last level of a chapter pays the chapter's awards on top of its own.
    if (level.id == getMaxDungeonLevelId(level.chapterId))
        player.give(qnDungeonChapterTable[level.chapterId].awardList);
    did(player, ETaskType::WorldDungeon);
}

SERVE_RESULT(GS_WorldDungeon_FightResult, EFuncType::World) {
    // Counts lost fights too, while WorldDungeon in winLevel counts only the won ones.
    did(player, ETaskType::WorldFight);
    if (battle.won()) winLevel(player, qnDungeonLevelTable[int(battle.subject)]);
    auto& world = player.read(g_GameData::WorldInfo);
    ack.DungeonInfo = world.DungeonInfo;
    ack.IdleInfo = world.IdleInfo;
}

// ---- Other players there

SERVE(GS_WorldDungeon_PlayerList) {
    constexpr int Asked = 24, OnALevel = 3;
    auto& chapter = qnDungeonChapterTable[progressOf(player).chapterId];
    auto others = player.world().realPlayers();
    // Invented players stand in the last chapter their level unlocks. With chapters from level 20
    // and 30, one of level 21 is in the first, so asking just above roleLvl finds likely
    // neighbours. They follow the real players, who thus get the places first.
    for (Player* invented : playersNear(player.world(), chapter.roleLvl + 1, Asked)) others.push_back(invented);
    for (const Player* other : others) {
        int level = other->read(g_GameData::WorldInfo).DungeonInfo.PassLevel;
        // Drops those whose last passed level is in another chapter, and a fourth player on the
        // same level.
        if (qnDungeonLevelTable[level].chapterId == chapter.id &&
            std::ranges::count(ack.PlayerList, level, &DungeonPlayer::LevelId) < OnALevel)
            ack.PlayerList.push_back({level, other->read(g_GameData::RoleBaseInfo)});
    }
}

// Somewhere in the last chapter that the player's level unlocks.
INVENTED_ROLE(dungeon) {
    int reached = 0;
    // The loop keeps the last match, so the chapters must be in rising order of roleLvl. If none
    // is unlocked, the player is left without progress.
    for (auto& chapter : qnDungeonChapterTable)
        if (chapter.roleLvl <= player.level()) reached = chapter.id;
    if (reached) passLevel(player, random(getMinDungeonLevelId(reached), getMaxDungeonLevelId(reached)));
}

// The four open areas have six sites, enough for one event of each kind. The fifth area's fog can be lifted.
RICH_ROLE(world) {
    constexpr int Passed = 13002, OpenAreas = 4;
    passLevel(player, Passed);
    // passLevel doesn't start the idle clock as winLevel does, so it is set here, with two hours
    // already stored.
    player[g_GameData::WorldInfo].IdleInfo.GainTm = serverTime() - 2 * Hour;
    for (int area = 1; area <= OpenAreas; ++area) liftFog(player, area);
}
