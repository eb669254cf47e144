// Checks of layouts that need no player: for the check command and for tests.
#pragma once
#include "engine/scene/node.h"

// Reads and builds every layout with its templates, states and timelines, and returns a line for each fault.
std::vector<std::string> checkLayouts();

struct ShownText {
    std::string text, where;  // "assets/layout/mail.xml:12"
};
std::vector<ShownText> layoutTexts();  // those that the game must translate, each once

struct WideTitle {
    std::string written, shown;
};
std::vector<WideTitle> wideTitles();  // too wide for their button in the current language, unless they get smaller

// What would bother the player on this screen: cut texts, and texts and buttons that overlap or leave the root's
// rectangle. Positions must be known: call it after a frame, or after arrangeNow.
std::vector<std::string> layoutProblems(Node& root);
