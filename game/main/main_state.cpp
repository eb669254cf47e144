#include "game/main/main_state.h"

#include "engine/scene/stage.h"
#include "game/channel/login_bridge.h"
#include "game/channel/pay.h"
#include "game/foundation/message.h"
#include "game/foundation/self_role.h"
#include "game/login/game_login.h"

void qnMainState::onEnter() {
    g_Self::create();
    stage().replace(std::make_unique<GameScene>("qnMainScene"));
    if (g_GameRole.State == ERoleState::Init) send(RS_Role_Create_Req{});
    send(RS_Role_Ready_Req{});
}

void qnMainState::onUpdate(float dt) {
    g_Self::update(dt);
    qnChannelUtil_Pay::update();
    qnChannelUtil_Login::checkSdkLoginStateChange();
}

void qnMainState::onExit() {
    g_GameData::own.clear();
    g_Self::free();
}
