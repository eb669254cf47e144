// Shared parts of the tooltips. All are kept for reuse, and begin with a <tipHead/> in the colour of their subject.
#pragma once
#include "game/common/window/base_wnd.h"

inline const WndOptions TipOptions{.retain = Retain::Lv3};

void showTipHead(const Panel& tip, std::string_view name, int quality);  // everything except the icon
void showAwardHead(const Panel& tip, int type, int id);                  // with icon, name and quality from the tables
void showLine(const Panel& tip, std::string_view id, std::string_view text);  // an empty text takes no space

std::string getOwnedText(std::int64_t owned);                     // "Owned: 3"
std::string getOwnedText(std::int64_t owned, std::int64_t need);  // "Owned: 3/10"

void showGemAttrs(const PanelSlots& rows, const std::vector<AttrTriple>& attrs);  // in <heroAttr/> rows
std::vector<int> getOwnSkills(int heroId);  // the skills a hero is born with, except the normal attack

void showLock(const Panel& tip, bool locked);  // the mark "locked" and the button "lock"
void onLastTap(qnBaseWnd& tip, std::string_view button, std::function<void()> action);  // closes the tooltip afterwards

// Plays an animation of a <figure> once and then, if one is named, another in a loop.
void playFigure(const Panel& place, std::string_view id, std::string_view once, std::string_view loop = {});
