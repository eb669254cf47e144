#include "game/city/main_screen/main_state.h"

#include "engine/base/clock.h"
#include "engine/scene/stage.h"
#include "game/city/main_screen/loading_wnd.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/text/language.h"
#include "game/entry/channel/login_bridge.h"
#include "game/entry/channel/pay.h"
#include "game/entry/login/login_state.h"
#include "game/social/chat/broadcast.h"
#include "protocol/error_code.h"
#include "protocol/login.h"

// The client logs in again after a lost connection. Whoever isn't let in reads why, such as that the server has closed.
qnMainState::qnMainState() {
    listeners_.on(Event_Failed<GL_Game_Login_Req>, [](auto&, int code) {
        const bool isPlaying = g_GameStateMachine->getCurrStateId() == GameState_Main;
        if (isPlaying && code != NoAnswer && code != EErrorCode::AlreadyLoginGame) backToLogin(getErrorCodeMap(code));
    });
}

void qnMainState::onEnter() {
    g_Self::create();
    stage().replace(std::make_unique<GameScene>("qnMainScene"));
    pause(false);
    showLoadingWnd();
}

// After returning to the game, the player gets a moment to look before anything continues.
void qnMainState::pause(bool on) {
    paused_ = on;
    since_ = getGlobalTime();
    if (auto* scene = dynamic_cast<GameScene*>(stage().scene())) scene->paused = on;
}

void qnMainState::resetState() {
    pause(false);
    g_Broadcast.resetState();
    Event_Main_Interrupted.send();
}

void qnMainState::onEnterForeground() {
    pause(true);
    send(HB_HeartBeat_Req{}, Quiet{});  // re-syncs the clock, which may have stopped while the phone slept
}

void qnMainState::onUpdate(float dt) {
    if (paused_ && getGlobalTime() - since_ >= 1) resetState();
    if (paused_) return;
    g_Self::update(dt);
    qnChannelUtil_Pay::update();
    qnChannelUtil_Login::checkSdkLoginStateChange();
}

void qnMainState::onExit() {
    if (auto* scene = dynamic_cast<GameScene*>(stage().scene())) scene->free();  // its windows still need the player
    g_GameData::own.clear();
    g_Self::free();
    g_Broadcast = {};  // its news was for this player
}
