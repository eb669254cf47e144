// Handles the directory's answers about servers: the list, and the gate of the chosen one.
#include "engine/base/settings.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/entry/channel/login_bridge.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login.h"
#include "game/entry/login/server_list_wnd.h"

ON_ACK(
    AS_Server_List,
    [](auto& ack) {
        g_Login->areaInfo = std::move(ack);
        if (g_Login->selectServerId == -1) g_Login->selectServerId = g_Login->areaInfo->DefaultSid;
    },
    Event_Refresh_ServerList)

// False if the player has already entered with a later tap, or logged in as somebody else.
static bool isAwaited(const US_User_Ready_Req& request) {
    return g_GameStateMachine->getCurrStateId() == GameState_Login && !g_WsMsgHandler->waiting() &&
           request.Ticket == g_Login->ticket;
}

ON_ACK(US_User_Ready, [](auto& ack, auto& req) {
    if (!isAwaited(req)) return;
    setGameEnv(ack.GameEnv);
    g_Login->host = ack.Gate.Host;
    g_Login->port = ack.Gate.Port;
    if (g_Login->selectServerId == -1) g_Login->selectServerId = ack.DefaultSid;
    g_Login->lastServerId = g_Login->selectServerId;
    qnGameCore::setConfigValue(CONFIG_KEY_LAST_SERVERID, g_Login->lastServerId);
    const char* scheme = ack.Gate.Host.starts_with("wss://") ? "" : "ws://";
    g_WsMsgHandler->wsUrl = format("%s%s:%d/gate", scheme, ack.Gate.Host, ack.Gate.Port);
    qnChannelUtil_Login::onLoginGameSdkReq();
})
ON_ACK(US_User_SetLang, [](auto& ack) { setGameEnv(ack.GameEnv); })
