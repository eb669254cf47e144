// The choice of language in the settings windows, for layouts that use "city/languages"
#pragma once
#include "game/common/window/panel.h"

// `leave` closes the window with the choice. The login screen is rebuilt in the new language; the game is left for it.
void showLanguages(Panel panel, std::function<void()> leave);
// Shows names in other scripts one by one: each loads a font, and loading all of them at once would delay a frame.
void spellOutLanguages(Panel panel);
