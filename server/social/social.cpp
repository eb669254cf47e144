// The player's guild.
#include "protocol/legion.h"
#include "server/common/players.h"
#include "server/common/serve.h"

SERVE(GS_Legion_Data) { ack = {player[g_GameData::LegionInfo], player[g_GameData::LegionDetail]}; }

// Puts the role in guild 1, because the chat takes a LegionId of 0 as no guild.
RICH_ROLE(social) {
    player[g_GameData::LegionInfo].LegionId = 1;
    player[g_GameData::LegionDetail].LegionBaseInfo.Level = 5;
}
