// The account windows of clients from a phone's store: players use their store account or play as guests.
#pragma once
#include "game/common/window/panel.h"

void showSdkAccount();     // log in
void showChangeAccount();  // log in as somebody else
void showAccountDelWnd();  // explains what deleting an account means

// Shows those of the buttons "apple", "google" and "huawei" that this phone supports. `chosen` gets loginGame's kind.
void showChannels(const Panel& panel, std::function<void(const char* kind)> chosen);
