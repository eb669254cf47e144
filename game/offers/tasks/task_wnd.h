// The task window with its three tabs, and the windows around it.
#pragma once
#include "game/common/window/panel.h"

struct ETaskTab {
    static constexpr int Peerage = 0, Daily = 1, Overlord = 2;
};
void showTaskWnd(int tab = ETaskTab::Peerage);
void showMijiWnd();
void showPeerageAwardWnd();   // every title with its awards
void showPeerageUpShowWnd();  // celebrates the player's new title

// Each fills its page from the player's data.
void showDailyTab(Panel page);
void showPeerageTab(Panel page);
