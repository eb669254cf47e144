// The windows about a legend's skills
#pragma once
#include "game/common/window/panel.h"

void showTechSkillWnd(int tech);   // the passive ones
void showTechStarUpWnd(int tech);  // raises the active one

void showBuffButtons(const PanelSlots& buttons, const std::vector<int>& buffs);  // a tap on a button explains its buff
std::string getActSkillText(int tech, int level);                                // without colours
