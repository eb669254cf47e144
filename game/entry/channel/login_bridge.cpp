/*
 * Leads from the phone's channel to a ticket of the game's directory, and from there to the
 * server. onSdkLogin() picks the shortest way that the settings allow: a stored ticket, a stored
 * token or a login window. When the channel has a user, onLoginReqByChanelType() trades id and
 * token for a ticket, which takeTicket() keeps in g_Login and in the settings before accepted()
 * tells the rest of the game. Linking a guest account ends in takeTicket() too. Answers are
 * compared with the current or stored player first, since accounts can change while a request is
 * under way.
 */
#include "game/entry/channel/login_bridge.h"

#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/common/window/notices.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/account/login_loading.h"
#include "game/entry/account/sdk_account_wnd.h"
#include "game/entry/channel/report.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"

constexpr int needUpdateAppVer = 155;  // major version of the oldest client that may play

static std::string setting(const std::string& key) { return qnGameCore::getConfigValue(key); }

static void showLogin() {
    if (g_Login->channel == EChannelType::qn) showAccount();
    else showSdkAccount();
}

static void accepted() {
    Event_Login_Accepted.send();
    // Any stored text marks the first login as done, so "false" serves as well and the report goes
    // out once.
    if (setting(CONFIG_KEY_FIRST_LOGIN_ACK).empty()) {
        qnGameCore::setConfigValue(CONFIG_KEY_FIRST_LOGIN_ACK, "false");
        qnChannelUtil_Report::reportGameData(EClientLogType::FirstRegister);
    }
    g_Bubble.bubbleInfo(11439);                                                           // "Login successful."
    if (!setting("current-version-code").empty()) qnChannelUtil_Login::bNeedUpdateApp();  // desktops have none
}

// Also stores the directory's answer for the next starts.
static void takeTicket(const std::string& guid, const std::string& ticket, int channel, const std::string& userId,
                       const std::string& token) {
    // Read before the new guid is stored below. On a first login it is empty, and the chosen
    // server is kept.
    std::string last = setting(CONFIG_KEY_GUID);
    if (!last.empty() && last != guid) g_Login->selectServerId = -1;  // that was where the other one plays
    g_Login->guid = guid;
    g_Login->ticket = ticket;
    g_Login->loginChannel = channel;
    qnGameCore::setConfigValue(CONFIG_KEY_ACCOUNT, g_Login->account);
    qnGameCore::setConfigValue(CONFIG_KEY_GUID, guid);
    qnGameCore::setConfigValue(CONFIG_KEY_TICKET, ticket);
    qnGameCore::setConfigValue(CONFIG_KEY_CHANNEL, channel);
    qnGameCore::setConfigValue(CONFIG_KEY_USERID, userId);
    qnGameCore::setConfigValue(CONFIG_KEY_TOKEN, token);
}

// Both have the form "id;token", such as "42;abc", but loginToken() is the channel's present user,
// while storedToken() is whoever takeTicket() or the account service stored last.
static std::string loginToken() { return getUserId() + ";" + getUserToken(); }
static std::string storedToken() { return setting(CONFIG_KEY_USERID) + ";" + setting(CONFIG_KEY_TOKEN); }

static bool sdkLocalTicketLogin() {
    // Nothing has been changed yet at this point, so the caller can still try the token.
    if (setting(CONFIG_KEY_TICKET).empty()) return false;
    g_Login->account = setting(CONFIG_KEY_ACCOUNT);
    g_Login->ticket = setting(CONFIG_KEY_TICKET);
    g_Login->guid = setting(CONFIG_KEY_GUID);
    g_Login->loginChannel = wholeNumber(setting(CONFIG_KEY_CHANNEL));
    setLoginState(true);
    g_Login->bSendLoginServer = true;
    accepted();
    return true;
}

// For an expired ticket, as guests have no other way back.
static void sdkLocalTokenLogin() {
    std::string channel = setting(CONFIG_KEY_CHANNEL);
    // The channel is needed as well, because the token has to go back to the channel it came from.
    if (setting(CONFIG_KEY_TOKEN).empty() || channel.empty()) return showSdkAccount();
    setLoginUserData(setting(CONFIG_KEY_TOKEN), setting(CONFIG_KEY_USERID), getChannelKeyById(wholeNumber(channel)));
    setLoginState(true);
}

namespace qnChannelUtil_Login {

void onSdkLogin() {
    g_Login->bSendLoginServer = false;
    if (g_Login->channel != EChannelType::qn) {
        // The ticket comes first, as it needs no further request for a login.
        if (!sdkLocalTicketLogin()) sdkLocalTokenLogin();
    } else if (std::string id = setting(CONFIG_KEY_USERID), token = setting(CONFIG_KEY_TOKEN);
               id.empty() || token.empty()) {
        showAccount();
    } else {
        // Both are filled here; they come from the condition above, whose variables live on in
        // this branch.
        showLoginLoading(id, token);
    }
}

void onLoginReqByChanelType() {
    send(US_User_Login_Req{.ChannelId = g_Login->channel,
                           .Platform = g_Login->platform,
                           .Token = loginToken(),
                           .IMEI = g_Login->device_uuid,
                           .LoginChannel = channelOfKey(getLoginChannel())});
}

void onLoginGameSdkReq() {
    if (!getLoginState()) return showLogin();
    // Without a current server the check is passed over; only a server known to be closed stops
    // the player.
    if (auto* server = g_Login->getCurServer(); server && server->Status == EServerStatus::Closed)
        return g_Bubble.bubbleInfo(10781);  // "This server is under maintenance."
    // Set before connecting, so that it is in place by the time the connection is up.
    g_WsMsgHandler->needLoginReq = true;
    g_WsMsgHandler->wsConnect();
}

void checkSdkLoginStateChange() {
    // Looks once a second whether the channel has logged the player out, and if so returns to the
    // login state.
    if (g_GameStateMachine->isOneSecondPassed() && !getLoginState()) g_GameStateMachine->SetState(GameState_Login);
}

void update() {
    std::string fault = g_GameStateMachine->isOneSecondPassed() ? getStringValueByKey("LOGIN_ERROR") : "";
    if (fault.empty()) return;
    g_Bubble.bubbleInfo(fault);
    // Removed once shown, or the same fault would appear again every second.
    delStringValueByKey("LOGIN_ERROR");
}

void bNeedUpdateApp() {
    auto point = g_Login->resVersion.find('.');
    // Only the part before the first point counts: "154.9" gives 154 < 155 and asks for an update,
    // "155.0" doesn't. A version without a point isn't checked.
    if (point != std::string::npos && tonumber(g_Login->resVersion.substr(0, point)) < needUpdateAppVer)
        showAppUpdateWnd();
}

void onBindSdkAccount() {
    send(US_User_VisitorBind_Req{.ChannelId = g_Login->channel,
                                 .VisitorToken = storedToken(),
                                 .BindChannelId = channelOfKey(getBindChannel()),
                                 .BindToken = getBindId() + ";" + getBindToken()});
}

}

ON_ACK(US_User_Login, [](auto& ack, auto& req) {
    // Without this, a late answer would store its ticket together with the id and token of another
    // player.
    if (!getLoginState() || req.Token != loginToken()) return;  // the player has switched accounts meanwhile
    // An answer that names no channel leaves the requested one in force.
    const int channel = ack.LoginChannel.value_or(req.LoginChannel);
    // Only this device knows who a guest is.
    const bool isNewGuest = channel == EChannelType::visitor && setting(CONFIG_KEY_TOKEN) != getUserToken();
    // Overwrites the stored token, so isNewGuest had to be worked out before.
    takeTicket(ack.Guid, ack.Ticket, channel, getUserId(), getUserToken());
    // A new guest's token exists only here, so it is written out at once. For everybody else the
    // login goes on without waiting for that.
    if (!isNewGuest || qnGameCore::saveConfig(true)) return accepted();
    showMessageBoxWnd(getStringTable(19411));  // "Your device's storage is full, so your guest account can't be..."
    // If saving fails, the login goes on only when the player has closed the message.
    Windows::top()->onceHidden(accepted);
})
ON_ACK(US_User_VisitorBind, [](auto& ack, auto& req) {
    // The answer is dropped only if both differ: a changed stored token doesn't matter while the
    // guid is still the same player's.
    if (req.VisitorToken != storedToken() && ack.Guid != g_Login->guid)
        return;  // somebody else has logged in meanwhile
    // Stores the linked account's id and token in place of the guest's, so the next login is made
    // with them. If the guid has changed, the chosen server is forgotten too.
    takeTicket(ack.Guid, ack.Ticket, ack.LoginChannel.value_or(req.BindChannelId), getBindId(), getBindToken());
    g_Bubble.bubbleInfo(10668);  // "Your account is linked."
    // Comes after the ticket is stored, because the award window answers it by logging out.
    Event_VisitorBind_Ack.send();
})
