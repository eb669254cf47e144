#include "game/battle/system/quit.h"

#include "game/common/foundation/message.h"
#include "game/common/window/openers.h"
#include "protocol/combat.h"

ON_NTF(GS_Game_FightQuit, [](auto& ntf) {
    if (!g_isFighting()) return;
    g_quitFight();
    g_Bubble.bubbleErrorCode(getErrorCodeMap(ntf.ErrorCode), ntf.ErrorCode);
})
