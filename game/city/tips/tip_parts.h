// What all tooltips have in common: they are kept for the next time, and begin with a <tipHead/> in the colour of what
// they explain.
#pragma once
#include "game/common/window/base_wnd.h"

inline const WndOptions TipOptions{.retain = Retain::Lv3};

void showTipHead(const Panel& tip, std::string_view name, int quality);  // all but its icon
void showAwardHead(const Panel& tip, int type, int id);                  // with icon, name and quality of the tables
void showLine(const Panel& tip, std::string_view id, std::string_view text);  // an empty one takes no room

std::string getOwnedText(std::int64_t owned);                     // "Owned: 3"
std::string getOwnedText(std::int64_t owned, std::int64_t need);  // "Owned: 3/10"

void showGemAttrs(const PanelSlots& rows, const std::vector<AttrTriple>& attrs);  // in <heroAttr/> rows
std::vector<int> getOwnSkills(int heroId);  // what a hero is born with, but for his normal attack

void showLock(const Panel& tip, bool locked);  // its mark "locked", and its button "lock"
void onLastTap(qnBaseWnd& tip, std::string_view button, std::function<void()> action);  // then the tooltip closes

// Plays an animation of a <figure> once and then, if one is named, another in a loop.
void playFigure(const Panel& place, std::string_view id, std::string_view once, std::string_view loop = {});
