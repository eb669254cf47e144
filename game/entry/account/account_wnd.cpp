/*
 * Runs the window for the game's own accounts, where each show method switches the root to one
 * panel and fills it. Input is read by readAccount() into g_Login, from where the account service
 * takes it, and the service's events move the window on: a login hides it, a quick account leads
 * to the naming panel, and its registration to the success panel. The flag g_Login->visitor_use
 * marks a quick account that still lacks its name and password.
 */
#include "game/entry/account/account_wnd.h"

#include "engine/base/text.h"
#include "engine/scene/edit_box.h"
#include "game/common/foundation/version.h"
#include "game/common/text/language.h"
#include "game/common/window/bubble.h"
#include "game/entry/account/account_service.h"
#include "game/entry/account/sdk_account_wnd.h"
#include "game/entry/login/login.h"

constexpr int LeastPassword = 6;

qnAccountWnd::qnAccountWnd() : qnBaseWnd("entry/account", {.retain = Retain::Lv3, .back = false, .outside = ""}) {
    part<EditBox>("account").setHint(getStringTable(10778));     // "Account"
    part<EditBox>("newAccount").setHint(getStringTable(10777));  // "Account"
    passwordField("password", "eye", false);
    passwordField("newPassword", "newEye", true);

    onTap("doLogin", [this] {
        show("accounts", false);
        if (readAccount("account", "password")) loginAccount();
    });
    onTap("fastLogin", [this] { onFastlogin(); });
    show("pull", !g_IOSTSCheck);
    onTap("pull", [this] {
        show("accounts", !part("accounts").visible);
        // Built anew at each tap, as the list may have changed since the last time.
        initAccountInfo();
    });
    onTap("doRegister", [this] {
        if (!readAccount("newAccount", "newPassword")) return;
        // "Choose a password of at least %d characters."
        if (letterCount(g_Login->pwd) < LeastPassword) g_Bubble.bubbleInfo(10773, LeastPassword);
        else registerAccount();
    });
    onTap("backToLogin", [this] { showNormalLogin(); });
    // Registering has left the new name and password in g_Login, so a plain login completes it.
    onTap("enter", loginAccount);
    onTap("centerBack", [this] { hide(); });
    onTap("changeAccount", [this] {
        g_Login->logOut();
        showNormalLogin();
    });
    onTap("deleteAccount", showAccountDelWnd);

    // Return in the name field goes on to the password, and there it taps the panel's button, so
    // that the keyboard takes the same checks as a tap.
    for (auto [name, pwd, go] :
         {std::array{"account", "password", "doLogin"}, {"newAccount", "newPassword", "doRegister"}}) {
        part<EditBox>(name).onReturn = [this, pwd] { stage().focus(&part<EditBox>(pwd)); };
        part<EditBox>(pwd).onReturn = [this, go] { part<Button>(go).tap(); };
    }

    onEvent(Event_Account_Login, [this] { hide(); });
    onEvent(Event_Account_VisitorReg_Ack, [this] { showFastReg(); });
    onEvent(Event_Account_Register, [this] {
        // The quick account is complete, so the next tap on "fastLogin" asks for a new one.
        g_Login->visitor_use = false;
        showRegSuc();
    });
}

void qnAccountWnd::passwordField(const char* field, const char* eye, bool pwdShow) {
    part<EditBox>(field).setHint(getStringTable(10776));  // "Password"
    // The tap handler keeps a copy of this, and the copy holds bare pointers to the names: they
    // must outlive the window, as string literals do.
    auto turn = [this, field, eye](bool shown) {
        part<EditBox>(field).secret = !shown;
        part<Button>(eye).setIcon(shown ? "lg_eye1" : "lg_eye");
    };
    turn(pwdShow);
    // The field's secret flag is the only state: a secret field is passed as shown = true, and the
    // other way round.
    onTap(eye, [this, field, turn] { turn(part<EditBox>(field).secret); });
}

// Copies both fields into g_Login, without spaces around them. If either is empty it tells the
// player, changes nothing and returns false; the missing name is reported first.
bool qnAccountWnd::readAccount(const char* name, const char* password) {
    std::string account = trim(part<EditBox>(name).text()), pwd = trim(part<EditBox>(password).text());
    // "Enter your account name first.", "Enter your password first."
    if (account.empty() || pwd.empty()) {
        g_Bubble.bubbleInfo(account.empty() ? 10774 : 10775);
        return false;
    }
    g_Login->account = account;
    g_Login->pwd = pwd;
    return true;
}

void qnAccountWnd::onFastlogin() {
    if (g_Login->visitor_use) return showFastReg();  // the last one still needs its name
    show("accounts", false);
    makeQuickAccount();
}

void qnAccountWnd::initAccountInfo() {
    auto accounts = g_Login->getLocalAccount();
    auto rows = part("accounts").children();
    // The layout sets the number of rows. With five rows and two accounts the last three are
    // hidden, and accounts beyond the fifth wouldn't appear.
    for (std::size_t i = 0; i < rows.size(); ++i) {
        Panel row(*rows[i]);
        row.show("", i < accounts.size());
        if (i >= accounts.size()) continue;
        std::string name = accounts[i].account;
        row.text("name", name);
        // The name is copied into the handlers, since the list of accounts is gone by the time of
        // a tap.
        row.onTap("choose", [this, name] {
            part<EditBox>("account").setText(name);
            part<EditBox>("password").setText("");
            show("accounts", false);
        });
        row.onTap("forget", [this, name] {
            showMsgPop(getStringTable(10846), [this, name] {  // "Forget this account on this device?"
                g_Login->delLocalAccount(name);
                // The rows below the forgotten one move up.
                initAccountInfo();
            });
        });
    }
}

void qnAccountWnd::showNormalLogin() {
    state("", "login");
    show("accounts", false);
    part<EditBox>("account").setText(g_Login->username);
    part<EditBox>("password").setText("");
}

void qnAccountWnd::showFastReg() {
    // Until registration succeeds, "fastLogin" comes back to this panel instead of creating one
    // more account.
    g_Login->visitor_use = true;
    state("", "register");
    part<EditBox>("newAccount").setText(g_Login->account);
    part<EditBox>("newPassword").setText("");
    stage().focus(&part<EditBox>("newPassword"));  // the only thing still missing
}

void qnAccountWnd::showRegSuc() {
    state("", "registered");
    text("registeredAccount", getStringTable(10433) + g_Login->account);  // "Account:"
}

void qnAccountWnd::showAcCenter() {
    state("", "center");
    text("centerAccount", g_Login->account);
}

void qnAccountWnd::showMsgPop(std::string_view question, std::function<void()> confirmed) {
    state("", "ask");
    text("question", question);
    onTap("no", [this] { showNormalLogin(); });
    // Set for each question, as the action differs. It runs before the login panel is filled, so
    // the panel shows its result.
    onTap("yes", [this, confirmed] {
        confirmed();
        showNormalLogin();
    });
}

void showAccount() { openWnd<qnAccountWnd>(); }
void showAcCenter() {
    showAccount();
    if (auto* wnd = findWnd<qnAccountWnd>()) wnd->showAcCenter();
}
WINDOW(qnAccountWnd, showAccount)
