/*
 * Greets the player by name, waits two seconds and then logs in with the stored id and token
 * through refreshAccount(). A tap on "change" cancels this and opens the account window.
 */
#include "game/entry/account/login_loading.h"

#include "game/common/text/language.h"
#include "game/entry/account/account_service.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/login/login.h"

namespace {
class qnAcLoginloading : public qnBaseWnd {
public:
    qnAcLoginloading() : qnBaseWnd("entry/account_loading", {.modal = false, .retain = Retain::Lv3, .back = false}) {
        onTap("change", [this] {
            // Comes first: if the wait went on, it would log the old account in again after the
            // logout.
            run().end();
            hide();
            g_Login->logOut();
            showAccount();
        });
    }
    void refresh(const std::string& userId, const std::string& token) {
        text("name", getStringTable(10425, g_Login->username));  // "Welcome back, %s!"
        // The id and token are copied, as the references won't last for the two seconds.
        run().wait(2).then([=, this] {
            hide();
            refreshAccount(userId, token);
        });
    }
};
}
void showLoginLoading(const std::string& userId, const std::string& token) {
    if (auto* wnd = shownWnd<qnAcLoginloading>()) return wnd->skip();  // asked again: the player is in a hurry
    openWnd<qnAcLoginloading>(userId, token);
}
WINDOW(qnAcLoginloading, [] {
    g_Login->username = "Aurelia";
    showLoginLoading("", "");
    findWnd<qnAcLoginloading>()->run().end();  // keeps the window open
})
