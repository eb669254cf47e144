#include "game/entry/login/game_login.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/tamper.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/text/formats.h"
#include "game/common/window/bubble.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_state.h"

void reqGameLogin() {
    send(GL_Game_Login_Req{.ChannelId = g_Login->loginChannel,
                           .Platform = g_Login->platform,
                           .ServerId = g_Login->lastServerId,
                           .Guid = g_Login->guid,
                           .Ticket = g_Login->ticket});
}

void setGameEnv(const GameEnv& env) {
    g_GameEnv = env;
    g_ServerZone = int(env.TimeZone * 3600);
}

ON_ACK(GL_Game_Login, [](auto& ack) {
    g_GameRole = ack.RoleState;
    setGameEnv(ack.GameEnv);
    if (g_Self::exists()) g_Self::kTimeHandler->hearServerTime(ack.GameEnv.ServTime, -INFINITY);  // ours may have slept
    if (ack.RoleState.State == ERoleState::Online)
        return g_Bubble.bubbleInfo(10682);  // "This character is being played on another device."
    if (ack.RoleState.State == ERoleState::Init && g_GameData::present())
        return backToLogin(
            getStringTable(10663));  // the role being played is gone: "Connection lost. Please try again."
    g_WsMsgHandler->loggedIn(ack.Session);
    g_GameStateMachine->SetState(GameState_Main);
})
ON_ACK(GL_Game_Kick, [](auto& ack) {
    if (ack.Ret == RET_OK) reqGameLogin();
})
ON_NTF(GL_Game_Kick, [](auto& ntf) {
    if (ntf.Ret == RET_OK) backToLogin(getStringTable(10682));  // "This character is being played on another device."
})
ON_ACK(GL_Game_LoginOut, [](auto&, auto& req) {
    g_WsMsgHandler->wsClose();  // whatever the game has asked for since would be refused, as if the login was lost
    backToLogin(req.why);
})
ON_ACK(HB_HeartBeat, [](auto& ack, auto& req) {
    setGameEnv(ack.GameEnv);
    if (g_Self::exists()) {
        g_Self::checkAddSpeedZuobi(ack.GameEnv.ServTime, req.askedAt);
        g_Self::kTimeHandler->hearServerTime(ack.GameEnv.ServTime, req.askedAt);
    }
    g_WsMsgHandler->heartReqEnd();
})
