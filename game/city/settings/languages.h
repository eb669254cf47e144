// The choice of the language, as each settings window shows it: a layout that uses "city/languages".
#pragma once
#include "game/common/window/panel.h"

// `leave` closes the window that the choice stands in. The login screen is built anew in the new language; the game is left for it.
void showLanguages(Panel panel, std::function<void()> leave);
// Names in other scripts come one after the other: each opens a font, and all at once they would hold up a frame.
void spellOutLanguages(Panel panel);
