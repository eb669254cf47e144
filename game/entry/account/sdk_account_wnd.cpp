/*
 * Lets players of store clients log in, change accounts or read about deletion. Both account
 * windows use the same layout and leave the channel buttons to showChannels(), which passes the
 * chosen kind to loginGame(). Guests go another way: "guest" sends a request, and its
 * acknowledgement sets the login data and state. The flag wantsToBeGuest ties the two ends
 * together, so an answer that comes after another choice has no effect.
 */
#include "game/entry/account/sdk_account_wnd.h"

#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/version.h"
#include "game/common/foundation/web.h"
#include "game/common/text/language.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"
#include "protocol/directory.h"

static bool wantsToBeGuest = false;  // and has neither become one nor chosen another way in since

void showChannels(const Panel& panel, std::function<void(const char*)> chosen) {
    panel.show("apple", getTargetPlatform() == "ios");
    panel.show("google", getTargetPlatform() != "ios");
    panel.show("huawei", g_Login->channel == EChannelType::huawei);
    // Apple and Google can share kind "1" because the platform shows just one of them.
    for (auto [id, kind] : {std::pair{"apple", "1"}, {"google", "1"}, {"huawei", "2"}})
        panel.onTap(id, [chosen, kind] {
            // Withdraws a guest request that is still on its way. Its late answer would otherwise
            // replace the login begun here.
            wantsToBeGuest = false;
            chosen(kind);
        });
}

namespace {
class qnAccountSdkPop : public qnBaseWnd {
public:
    qnAccountSdkPop() : qnBaseWnd("entry/sdkaccount") {
        onTap("guest", [this] {
            hide();
            // Must be set before the answer arrives, as the handler at the end ignores answers
            // that nobody waits for.
            wantsToBeGuest = true;
            send(US_User_VisitorInit_Req{});
        });
    }
    void refresh() {
        showChannels(*this, [this](const char* kind) {
            hide();
            loginGame(kind);
        });
        // It takes both the id and the token to count as a known player, who is then no longer
        // offered a guest account, except in cloud games.
        bool known = !qnGameCore::getConfigValue(CONFIG_KEY_USERID).empty() &&
                     !qnGameCore::getConfigValue(CONFIG_KEY_TOKEN).empty();
        show("guest", !known || g_CloundGame);
        show("channels", !g_CloundGame);
    }
};

class qnAccountChange : public qnBaseWnd {
public:
    qnAccountChange() : qnBaseWnd("entry/sdkaccount") {
        text("title", getLayoutTable("Change account"));
        onTap("guest", [this] { hide(); });  // only shown in cloud games, where everybody is a guest
    }
    void refresh() {
        showChannels(*this, [this](const char* kind) {
            hide();
            // The old account has to be out before the new login starts, or the logout would hit
            // the new one.
            g_Login->logOut();
            loginGame(kind);
        });
        show("guest", g_CloundGame);
        show("channels", !g_CloundGame);
    }
};

class tzAccountDelWnd : public qnBaseWnd {
public:
    tzAccountDelWnd() : qnBaseWnd("entry/accountdel") {
        text("text", getStringTable(12021));  // "If you delete your account, all heroes, goods and purchases are..."
        onTap("keep", [this] { hide(); });
        show("delete", !g_site.empty());
        // The handler captures nothing, as it only opens a page; the window stays open behind it.
        onTap("delete", [] { openCommunity("/community/#/account_deletion"); });
    }
};
}

// QooApp has its own account dialog.
void showSdkAccount() {
    if (g_Login->channel == EChannelType::qooapp) loginGame("1");
    else openWnd<qnAccountSdkPop>();
}
void showChangeAccount() {
    if (g_Login->channel != EChannelType::qooapp) return openWnd<qnAccountChange>();
    g_Login->logOut();
    for (auto& key : {CONFIG_KEY_TICKET, CONFIG_KEY_TOKEN})  // else the next login would reuse the last account
        qnGameCore::setConfigValue(key, "");
    loginGame("logout");
}
void showAccountDelWnd() { openWnd<tzAccountDelWnd>(); }

ON_ACK(US_User_VisitorInit, [](auto& ack) {
    // Takes the wish back while testing it, so one tap on "guest" leads to one login at most.
    if (!std::exchange(wantsToBeGuest, false)) return;
    setLoginUserData(ack.Token, ack.AccountId, "visitor");
    setLoginState(true);
})

WINDOW(qnAccountSdkPop, showSdkAccount)
WINDOW(qnAccountChange, showChangeAccount)
WINDOW(tzAccountDelWnd, showAccountDelWnd)
