/*
 * Sends requests to the account service and puts the answers into g_Login, the settings and the
 * channel's login state. Each request goes through post(), which drops outdated answers, shows
 * refusals and passes only complete data on. Logging in and refreshing a token end in enter(),
 * which makes the player logged in. A quick account takes two steps instead: makeQuickAccount()
 * gets a user id and a name, then registerAccount() sends them back with a password.
 */
#include "game/entry/account/account_service.h"

#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/text/language.h"
#include "game/common/window/bubble.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/account.h"

using Fields = std::map<std::string, std::string>;

// Each page may have an address of its own.
static std::string addressOf(const std::string& page) {
    // A page must be listed here even if it has no address of its own, as at() throws for an
    // unknown one.
    static const std::map<std::string, const char*> settings{{"login", "loginPost_url"},
                                                             {"visitor", "visitorPost_url"},
                                                             {"register", "visitorRegPost_url"},
                                                             {"refresh", "refreshTokenPost_url"}};
    std::string own = qnGameCore::getConfigValue(settings.at(page));
    return own.empty() ? g_accountServer_url + page : own;
}

static void post(const std::string& page, Fields fields, std::function<void(const AccountReply::Data&)> done,
                 std::function<void()> refused = {}) {
    fields["appid"] = g_Login->appid;
    // Remembers the latest request. The reply handler keeps its own copy of the fields, the appid
    // included, and compares the two.
    g_Login->asked = fields;
    g_HttpMsgHandler->sendPostMsg(addressOf(page), fields, [=](const Json& json) {
        if (fields != g_Login->asked) return;  // too late: the player is in, or wants another account
        // An answer without a status keeps -1 and so counts as refused.
        AccountReply reply{.status = -1};
        readJson(reply, json);
        // A visitor's answer brings a made-up account name where the others bring a token, so each
        // is checked for what its handler will use.
        bool whole =
            !reply.data.userid.empty() && !(page == "visitor" ? reply.data.fast_name : reply.data.token).empty();
        if (reply.status == 0 && whole) {
            // Done before the handler runs, so that a request made there isn't wiped out. A second
            // copy of this answer would no longer match either.
            g_Login->asked.clear();
            return done(reply.data);
        }
        if (refused) refused();
        // "The request failed. Please try again."
        g_Bubble.bubbleInfo(reply.message.empty() ? getStringTable(10664) : reply.message);
    });
}

static Fields withDevice(Fields fields) {
    // insert() doesn't replace fields that the caller has already set.
    fields.insert({{"device", g_Login->device},
                   {"device_uuid", g_Login->device_uuid},
                   {"os", g_Login->os},
                   {"os_vers", g_Login->os_vers}});
    return fields;
}

// The player's display name is the first name that the account is bound to.
static void takeLogin(const AccountReply::Data& data) {
    setLoginUserData(data.token, data.userid, "qn");
    g_Login->expire = data.expire;
    g_Login->bind_name = data.bind_name;
    g_Login->bind_phone = data.bind_phone;
    g_Login->bind_email = data.bind_email;
    // With no name but a bound phone number, the number becomes the display name. The user id
    // comes last and is never empty here, since post() has checked it.
    for (auto& name : {data.bind_name, data.bind_phone, data.bind_email, data.userid})
        if (!name.empty()) {
            qnGameCore::setConfigValue(CONFIG_KEY_USERNAME, g_Login->username = name);
            break;
        }
}

static void enter(const AccountReply::Data& data) {
    takeLogin(data);
    g_Login->userId = data.userid;
    g_Login->token = data.token;
    // The stored id and token are what the next start logs in with, by way of refreshAccount().
    qnGameCore::setConfigValue(CONFIG_KEY_USERID, data.userid);
    qnGameCore::setConfigValue(CONFIG_KEY_TOKEN, data.token);
    qnGameCore::setConfigValue(CONFIG_KEY_ACCOUNT, g_Login->account);
    if (!data.bind_name.empty() || !data.bind_phone.empty()) g_Login->saveLocalAccount({g_Login->account, data.token});
    g_Login->visitor_use = false;  // its user id has just been overwritten
    setLoginState(true);
    // Sent last, when everything the listeners may read is in place.
    Event_Account_Login.send();
}

void loginAccount() {
    post("login",
         withDevice({{"account", g_Login->account},
                     {"password", g_Login->pwd},
                     {"check_code", ""},
                     {"source", g_Login->source}}),
         [](auto& data) {
             g_Bubble.bubbleInfo(10671);  // "You are logged in."
             enter(data);
         });
}

void makeQuickAccount() {
    post(
        "visitor", withDevice({{"source", g_Login->source}}),
        [](auto& data) {
            g_Login->userId = data.userid;
            // There is no token yet. The id and the name are kept for registerAccount().
            g_Login->account = data.fast_name;
            Event_Account_VisitorReg_Ack.send();
        },
        [] { g_Login->visitor_use = false; });
}

void registerAccount() {
    post("register", {{"userid", g_Login->userId}, {"account", g_Login->account}, {"password", g_Login->pwd}},
         [](auto& data) {
             g_Bubble.bubbleInfo(10665);  // "Welcome! Your account is ready."
             // Not enter(): the login state stays unset until the player logs in with the new name
             // and password.
             takeLogin(data);
             Event_Account_Register.send();
         });
}

void refreshAccount(const std::string& userId, const std::string& token) {
    // If the stored token is refused, the player gets the account window to log in by hand.
    post("refresh", withDevice({{"userid", userId}, {"token", token}}), enter, showAccount);
}
