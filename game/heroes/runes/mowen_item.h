// Shared parts of the rune screens, mainly the looks and taps of a <mowenItem/>
#pragma once
#include "game/common/window/panel.h"

std::string getMowenLevelString(const MowenInfo& rune);  // "+2"; empty at its first level
int countExcellent(const MowenInfo& rune);               // number of excellent sub-attributes

void showMowenSubAttr(Panel row, const SubAttrInfo& sub);  // in a <heroAttr/> with "excellent"
void showMowenItem(Panel cell, const MowenInfo& rune);     // taps on its "rune" are up to the caller
// A rune this hero could wear. A tap offers to put it on, or compares it with the one worn now.
void showMowenChangeItem(Panel cell, const Ref<MowenInfo>& rune, int heroTid);

// Fills a <suitBonuses/> with the bonuses for these numbers of runes per suit.
void showSuitBonuses(const PanelSlots& badges, const std::map<int, int>& runes);
inline constexpr int MostForBonus = 4;  // runes of one suit that count
void bindMowenWays(Panel screen);       // the buttons "decompose", "trialBoss" and "rule"
