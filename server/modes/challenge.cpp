// How far the rich test account has come in its adventures.
#include "protocol/challenge.h"
#include "game/common/tables/challenge_tables.h"
#include "server/common/players.h"

RICH_ROLE(challenge) {
    for (auto& boss : qnTrialBossTable) player[g_GameData::TrialBossInfo].BossList.push_back({boss.id, 4 * boss.id});
    player[g_GameData::MirageBaseInfo].Layer = 2;
}
