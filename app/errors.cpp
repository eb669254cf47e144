// Handles every refusal by either server: tells the player, and sometimes offers a way out.
#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/language.h"
#include "game/common/window/bubble.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/account/sdk_account_wnd.h"
#include "game/entry/channel/login_bridge.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_state.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "protocol/channel.h"
#include "protocol/error_code.h"
#include "protocol/login.h"

static void askForRoom(int question, Do go) {
    // "Go", "Cancel"
    showMessageNewBoxWnd(getStringTable(question), "", std::move(go), getStringTable(10134), {}, getStringTable(10443));
}

// The stored login is no longer valid. The device forgets it, and the player logs in again.
static void logInAnew(const std::string& why, void (*logIn)()) {
    // The login and its stored ticket are cleared before either way back is taken, so neither can
    // start from the refused ticket. In the login state logIn opens directly; from any other state
    // the player is first led there, with the reason.
    g_Login->logOut();
    qnGameCore::setConfigValue(CONFIG_KEY_TICKET, "");
    if (g_GameStateMachine->getCurrStateId() != GameState_Login) backToLogin(why);
    else logIn();
}
static void showAccounts() {
    if (g_Login->channel == EChannelType::qn) showAccount();
    else showChangeAccount();
}

// Refusals that open a window of their own return before the bubble. All others show their text
// first, and the switch then adds a step for the few codes that need one.
static void errMsgHandle(const ErrorCode_Ack& ack) {
    const bool endsLogin = ack.RetCode == EErrorCode::SDKTokenError || ack.RetCode == EErrorCode::UserTicketError;
    if (endsLogin && opensNothing()) return;  // it was refused so late that somebody else plays by now
    // A missing id counts as 0 and is skipped. This stands before the special cases below, since
    // they return early.
    if (ack.SyncId.value_or(0) > 0) SyncMsg(*ack.SyncId);
    if (ack.RetCode == EErrorCode::BagEquipLimit) return askForRoom(11657, [] { execLink("smelt_equip"); });
    if (ack.RetCode == EErrorCode::BagMowenLimit) return askForRoom(11812, showMowenDecomposeWnd);
    // The window opens only if the handler exists and has just asked; otherwise the same code
    // falls through to the ordinary bubble.
    if (ack.RetCode == EErrorCode::NotInOpenTime && g_Self::kOverlordHandler &&
        g_Self::kOverlordHandler->hasJustAsked())
        return showOverlordSubjectWnd();
    std::string text = getErrorCodeMap(ack.RetCode);
    g_Bubble.bubbleErrorCode(text, ack.RetCode);
    switch (ack.RetCode) {
        case EErrorCode::SDKTokenError: return logInAnew(text, showAccounts);
        case EErrorCode::UserTicketError: return logInAnew(text, qnChannelUtil_Login::onSdkLogin);
        case EErrorCode::NotLoginGame:
            setLoginState(false);
            if (g_GameStateMachine->getCurrStateId() != GameState_Login) backToLogin(text);
            return;
        // If the session is over, the player goes back to the login. Otherwise the client stays
        // where it is and sends a kick request with the server, guid and ticket of the current
        // login.
        case EErrorCode::AlreadyLoginGame:
            // "This character is being played on another device."
            if (g_WsMsgHandler->isSessionOver()) return backToLogin(getStringTable(10682));
            return send(
                GL_Game_Kick_Req{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket});
    }
}
// Constructing this object during static initialization is what hands errMsgHandle over; nothing
// here calls it directly.
static const OnAck<ErrorCode_Ack, NoRequest> handled(errMsgHandle);
