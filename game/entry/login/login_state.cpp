/*
 * Leads from the logo to the login screen and back there from the game. The logo window plays its
 * timeline and then sets the login state, whose onEnter closes the connection, clears the player's
 * data and builds the screen. backToLogin hands its reason to that onEnter through the variable
 * told, since the screen that is to show it doesn't exist yet.
 */
#include "game/entry/login/login_state.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/common/window/bubble.h"
#include "game/common/window/scene.h"
#include "game/entry/channel/login_bridge.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login_wnd.h"
#include "protocol/section.h"

constexpr float FadeTime = 0.6f;
static std::string told;

namespace {
class qnLogoWnd : public qnBaseWnd {
public:
    qnLogoWnd() : qnBaseWnd("entry/logo", {.modal = false, .retain = Retain::Lv3, .back = false, .outside = ""}) {
        picture("layerAlpha", logoPicture());
        if (paintsAside) run().wait(0.1f).then([this] { rehearseTitle(); });  // once this window has its own pictures
    }
    void refresh() {
        root().run(sequence(playTimeline("logo"), call([] { g_GameStateMachine->SetState(GameState_Login); })), "logo");
    }

private:
    // Loads the next screen's pictures while the logo plays.
    void rehearseTitle() {
        // The layout becomes part of the logo window, fully transparent and deaf to touches, so
        // that the player neither sees it nor hits its buttons.
        Node& title = root().adopt(loadLayout("entry/login"));
        title.opacity = 0;
        title.veil = INFINITY;
        title.touchable = false;
    }
};
}

void qnLogoState::onEnter() {
    stage().replace(std::make_unique<GameScene>("qnLogoScene"));
    openWnd<qnLogoWnd>();
}

void buildLoginScreen() {
    stage().replace(std::make_unique<GameScene>("qnLoginScene"), FadeTime);
    showLogin();
}

void qnLoginState::onEnter() {
    // The connection and the old player's data go before the screen is built, so that the next
    // login doesn't start with them. The loading window decides by that data whether to ask for a
    // new role.
    g_WsMsgHandler->wsClose();
    g_GameData::own.clear();
    buildLoginScreen();
    // The exchange empties told, so the same reason isn't shown again the next time this state is
    // entered.
    if (!told.empty()) g_Bubble.bubbleInfo(std::exchange(told, ""), FadeTime, 3);
}
void qnLoginState::onUpdate(float) { qnChannelUtil_Login::update(); }

void backToLogin(std::string_view why) {
    // On the login screen, the reason is shown directly. Setting the state again would not be
    // needed and the open dialogs stay as they are.
    if (g_GameStateMachine->getCurrStateId() == GameState_Login) {
        if (!why.empty()) g_Bubble.bubbleInfo(why);
        return;
    }
    if (told.empty()) told = why;  // the first reason has led to the others
    g_GameStateMachine->SetState(GameState_Login);
}
