// The game's own accounts: players log in with a name and a password, or let the service create an account and then
// name it. One window with several panels, shown one at a time.
#pragma once
#include "game/common/window/base_wnd.h"

class qnAccountWnd : public qnBaseWnd {
public:
    qnAccountWnd();
    void refresh() { showNormalLogin(); }

    void showNormalLogin();
    void showFastReg();  // asks for the name and password of an account that the service created
    void showRegSuc();
    void showAcCenter();  // who is logged in, and a way to switch accounts
    void showMsgPop(std::string_view question, std::function<void()> confirmed);

private:
    void passwordField(const char* field, const char* eye, bool pwdShow);
    bool readAccount(const char* name, const char* password);
    void onFastlogin();
    void initAccountInfo();  // accounts used on this device
};
void showAccount();
void showAcCenter();
