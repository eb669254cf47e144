/*
 * Windows for signing in, changing the account and asking for its deletion. The first two share a
 * layout and showChannels, which offers the ways to log in and passes the chosen kind on to
 * loginGame. On the qooapp channel neither opens, and loginGame is called directly.
 */
#include "game/account/sdk_account_wnd.h"

#include "engine/base/device.h"
#include "engine/base/settings.h"
#include "engine/channel/channel.h"
#include "game/foundation/message.h"
#include "game/foundation/settings_keys.h"
#include "game/foundation/version.h"
#include "game/foundation/web.h"
#include "game/login/login.h"
#include "game/text/language.h"
#include "game/window/base_wnd.h"
#include "protocol/directory.h"
#include "protocol/enums.h"

void showChannels(const Panel& panel, std::function<void(const char*)> chosen) {
    panel.show("apple", getTargetPlatform() == "ios");
    panel.show("google", getTargetPlatform() != "ios");
    panel.show("huawei", g_Login->channel == EChannelType::huawei);
    // Apple and Google share kind "1", as only one of them is shown on a platform. Each handler
    // keeps its own copy of `chosen`, because it runs after this call has returned.
    for (auto [id, kind] : {std::pair{"apple", "1"}, {"google", "1"}, {"huawei", "2"}}) panel.onTap(id, [chosen, kind] { chosen(kind); });
}

class qnAccountSdkPop : public qnBaseWnd {
public:
    qnAccountSdkPop() : qnBaseWnd("account/sdkaccount") {
        onTap("guest", [this] {
            hide();
            send(US_User_VisitorInit_Req{});
        });
    }
    void refresh() {
        showChannels(*this, [this](const char* kind) {
            hide();
            loginGame(kind);
        });
        // Both values must be stored: a user id without a token still counts as unknown, so the
        // guest button stays.
        bool known = !qnGameCore::getConfigValue(CONFIG_KEY_USERID).empty() && !qnGameCore::getConfigValue(CONFIG_KEY_TOKEN).empty();
        show("guest", !known || g_CloundGame);
        show("channels", !g_CloundGame);
    }
};

class qnAccountChange : public qnBaseWnd {
public:
    qnAccountChange() : qnBaseWnd("account/sdkaccount") {
        text("title", getLayoutTable("Change account"));
        onTap("guest", [this] { hide(); });  // nobody else can play here
    }
    void refresh() {
        showChannels(*this, [this](const char* kind) {
            hide();
            // Reset only once a channel is chosen, so closing the window leaves the current login
            // as it is.
            g_Login->bSendLoginServer = false;
            setLoginState(false);
            loginGame(kind);
        });
        show("guest", g_CloundGame);
        show("channels", !g_CloundGame);
    }
};

class tzAccountDelWnd : public qnBaseWnd {
public:
    tzAccountDelWnd() : qnBaseWnd("account/accountdel") {
        text("text", getStringTable(12021));
        onTap("keep", [this] { hide(); });
        // Decided once, when the window is made, so g_site has to be set before that.
        show("delete", !g_site.empty());
        onTap("delete", [] { openCommunity("/community/#/account_deletion"); });
    }
};

// QooApp asks for the account itself.
void showSdkAccount() {
    if (g_Login->channel == EChannelType::qooapp) loginGame("1");
    else openWnd<qnAccountSdkPop>();
}
void showChangeAccount() {
    if (g_Login->channel != EChannelType::qooapp) return openWnd<qnAccountChange>();
    // No window asks first here, so the login state is reset at once, before loginGame gets
    // "logout" in place of a kind.
    g_Login->bSendLoginServer = false;
    setLoginState(false);
    qnGameCore::setConfigValue(CONFIG_KEY_TICKET, "");  // else the next login would be the last one again
    loginGame("logout");
}
void showAccountDelWnd() { openWnd<tzAccountDelWnd>(); }

WINDOW(qnAccountSdkPop, showSdkAccount)
WINDOW(qnAccountChange, showChangeAccount)
WINDOW(tzAccountDelWnd, showAccountDelWnd)
