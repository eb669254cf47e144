// How far the rich test account has come in its adventures.
#include "protocol/challenge.h"
#include "engine/base/clock.h"
#include "game/common/tables/challenge_tables.h"
#include "server/common/players.h"

RICH_ROLE(challenge) {
    constexpr std::int64_t Day = 24 * 3600;
    auto now = std::int64_t(os_timenow());
    for (auto& boss : qnTrialBossTable) player[g_GameData::TrialBossInfo].BossList.push_back({boss.id, 4 * boss.id});
    player[g_GameData::MirageBaseInfo] = {.RestTm = now + 5 * Day, .Layer = 2};
    player[g_GameData::EndlessMineBaseInfo] = {now - Day, now + 6 * Day};
}
