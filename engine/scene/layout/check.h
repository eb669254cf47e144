// What can be said of layouts without a player: for the checking command and for tests.
#pragma once
#include "engine/scene/node.h"

// Reads and builds every layout, its templates, states and timelines, and tells what is wrong, a line for each fault.
std::vector<std::string> checkLayouts();

struct ShownText {
    std::string text, where;  // "assets/layout/mail.xml:12"
};
std::vector<ShownText> layoutTexts();  // that the game must translate, each once

struct WideTitle {
    std::string written, shown;
};
std::vector<WideTitle> wideTitles();  // that don't fit their button in the present language, unless they get smaller

// What the player would stumble over on this screen: cut texts, texts and buttons that cover each other or leave the
// root's rectangle. Its places must be known: after a frame, or after arrangeNow.
std::vector<std::string> layoutProblems(Node& root);

// A node that is also this moves its children about: they may lie over each other.
struct Roaming {};
