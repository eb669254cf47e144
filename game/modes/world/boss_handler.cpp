/*
 * Answers questions about the world boss's hours, fights and awards, and keeps the player's rank
 * and the damage boxes that the server sends. The questions read the shared WorldBossInfo, and the
 * time checks compare it with the server's clock. New data goes through the update methods, which
 * store it before they send Event_Update_WorldBoss, so a listener already finds the new values. An
 * empty optional is logged and leaves the old data in place.
 */
#include "game/modes/world/boss_handler.h"

#include "engine/base/log.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/text/language.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/social/ranks/rank_handler.h"

static const WorldBossInfo& boss() { return *g_GameData::WorldBossInfo; }

// The start belongs to the span and the end doesn't. While the function is locked, both spans
// count as closed.
static bool isOpenBetween(std::int64_t start, std::int64_t end) {
    return !isLockNoTip(EFuncType::WorldBoss) && double(start) <= serverNow() && serverNow() < double(end);
}
bool qnWorldBossHandler::isWorldBossShowTime() const { return isOpenBetween(boss().ShowStart, boss().ShowEnd); }
bool qnWorldBossHandler::isWorldBossTime() const { return isOpenBetween(boss().StartTm, boss().EndTm); }

BossPhase qnWorldBossHandler::getWorldBossLeftTm() const {
    if (!g_GameData::WorldBossInfo) return {};
    double toStart = secondsUntil(boss().StartTm), toEnd = secondsUntil(boss().EndTm);
    if (toStart > 0) return {toStart, getStringTable(10824)};  // "Starts in "
    if (toEnd > 0) return {toEnd, getStringTable(10825)};      // "Ends in "
    // Both times have passed, so toStart is zero or negative, and a day is added to reach
    // tomorrow's start. A start 3 hours ago gives -10800 + 86400 = 75600 seconds, or 21 hours.
    return {toStart + SecondsOfADay, getStringTable(10826)};   // "Next round in "
}

int qnWorldBossHandler::fightsLeft() const { return std::max(boss().DailyCount - boss().CombatCount, 0); }

bool qnWorldBossHandler::hasRedPoint() const {
    // The rank awards don't depend on the hours, so without this test they would light the point
    // while the function is locked.
    if (isLockNoTip(EFuncType::WorldBoss)) return false;
    return (isWorldBossTime() && fightsLeft()) || g_Self::kRankHandler->hasRankAwardNotifyByType(ERankType::WorldBoss);
}
RED_POINT(WorldBoss) { return g_Self::kWorldBossHandler->hasRedPoint(); }

void qnWorldBossHandler::updateRankListData(const std::vector<RankDetail>& rows) {
    auto own =
        std::ranges::find(rows, g_GameData::RoleBaseInfo->RoleId, [](auto& row) { return row.RoleBaseInfo.RoleId; });
    // If the player isn't among the rows, the rank known so far stays.
    if (own != rows.end()) updateSelfRankData(own->RankData);
}

void qnWorldBossHandler::updateSelfRankData(const std::optional<RankData>& rank) {
    if (!rank) return warning("invalid selfRankData");
    selfRankData = *rank;
    Event_Update_WorldBoss.send();
}

void qnWorldBossHandler::updateWorldBossDetail(const std::optional<WorldBossDetail>& detail) {
    if (!detail) return warning("invalid worldBossDetail");
    worldBossDetail = *detail;
    Event_Update_WorldBoss.send();
}

int qnWorldBossHandler::getBoxCount(std::int64_t hurt) const {
    return int(std::ranges::count_if(worldBossDetail.HurtList, [=](const HurtBox& box) { return box.Hurt <= hurt; }));
}
