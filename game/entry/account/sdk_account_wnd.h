// The windows of clients that come from a phone's shop: the player is known by the shop's own account, or plays as a guest.
#pragma once
#include "game/common/window/panel.h"

void showSdkAccount();     // log in
void showChangeAccount();  // log in as somebody else
void showAccountDelWnd();  // what deleting an account means

// Shows the buttons "apple", "google" and "huawei" that this phone can serve; `chosen` gets the kind for loginGame.
void showChannels(const Panel& panel, std::function<void(const char* kind)> chosen);
