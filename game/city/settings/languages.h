// The choice of the language, as each settings window shows it: a layout that uses "city/languages".
#pragma once
#include "game/common/window/panel.h"

// `leave` closes the window that the choice stands in. In the game a new language leads back to the login.
void showLanguages(Panel panel, std::function<void()> leave);
