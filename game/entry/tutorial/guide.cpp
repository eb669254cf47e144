#include "game/entry/tutorial/guide.h"

#include "engine/base/settings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/function_tables.h"
#include "game/modes/campaign/force_handler.h"
#include "protocol/guide.h"

void reportProcess(const std::string& step) {
    std::string key = std::to_string(g_Self::getPlayerId()) + "_ProcessName";
    int last = getProcessIndex(qnGameCore::getConfigValue(key)), next = getProcessIndex(step);
    if (last >= 0 && next >= 0 && next <= last) return;
    qnGameCore::setConfigValue(key, step);
    send(GL_Game_Process_Req{step}, Quiet{});
}
ON_ACK(GL_Game_Process)

ON_ACK(GS_Game_SkipGuide, PUT(ForceInfo), change, Event_StarAward_Ack, Event_Update_Force)
