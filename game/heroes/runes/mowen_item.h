// What the screens of the runes share, above all the looks and the tap of a <mowenItem/>.
#pragma once
#include "game/common/window/panel.h"

std::string getMowenLevelString(const MowenInfo& rune);  // "+2"; empty at its first level
int countExcellent(const MowenInfo& rune);               // of its sub attributes

void showMowenSubAttr(Panel row, const SubAttrInfo& sub);  // in a <heroAttr/> with "excellent"
void showMowenItem(Panel cell, const MowenInfo& rune);     // a tap on its "rune" is the caller's
// One that this hero could wear: a tap offers it to him, or compares it with the one that he wears.
void showMowenChangeItem(Panel cell, const Ref<MowenInfo>& rune, int heroTid);

// What so many runes of each suit give, in a <suitBonuses/>.
void showSuitBonuses(const PanelSlots& badges, const std::map<int, int>& runes);
inline constexpr int MostForBonus = 4;  // runes of one suit
void bindMowenWays(Panel screen);       // its "decompose", "trialBoss" and "rule"
