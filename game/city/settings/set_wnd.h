// The windows that the settings lead to. game/common/window/set_handler.h opens the settings themselves.
#pragma once
#include "game/common/window/set_handler.h"

void showSetLanguageTestWnd();  // on the login screen, for translators
void showCodeWnd();             // exchanges a gift code
void showCommunityWnd();
