// Accounts of our own: the player logs in with a name and a password, or lets the service make an account and names it.
// One window with a few panels, of which one is shown at a time.
#pragma once
#include "game/common/window/base_wnd.h"

class qnAccountWnd : public qnBaseWnd {
public:
    qnAccountWnd();
    void refresh() { showNormalLogin(); }

    void showNormalLogin();
    void showFastReg();  // the service has made an account: it wants a name and a password
    void showRegSuc();
    void showAcCenter();  // who is logged in, and the way to another account
    void showMsgPop(std::string_view question, std::function<void()> confirmed);

private:
    void passwordField(const char* field, const char* eye, bool pwdShow);
    bool readAccount(const char* name, const char* password);
    void onFastlogin();
    void initAccountInfo();  // the accounts that were used on this device
};
void showAccount();
void showAcCenter();
