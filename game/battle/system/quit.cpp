// The server may call a battle off, even a paused one.
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "protocol/combat.h"

ON_NTF(GS_Game_FightQuit, [](auto& ntf) {
    if (!g_isFighting()) return;
    g_CombatSystem->finish();
    g_Bubble.bubbleErrorCode(getErrorCodeMap(ntf.ErrorCode), ntf.ErrorCode);
})
