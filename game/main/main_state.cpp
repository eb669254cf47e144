/*
 * Brings up the player's handlers before the main scene, updates them together with the channel's
 * pay and login checks, and on leaving clears the own data before freeing the handlers.
 */
#include "game/main/main_state.h"

#include "engine/scene/stage.h"
#include "game/channel/login_bridge.h"
#include "game/channel/pay.h"
#include "game/foundation/self_role.h"
#include "game/login/loading_wnd.h"

void qnMainState::onEnter() {
    g_Self::create();
    stage().replace(std::make_unique<GameScene>("qnMainScene"));
    showLoadingWnd();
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
