// The windows that the settings lead to. game/common/window/main_screen.h opens the settings themselves.
#pragma once
#include "game/common/window/main_screen.h"

void showSetLanguageTestWnd();  // on the login screen, for translators
void showCodeWnd();             // exchanges a gift code
void showCommunityWnd();
