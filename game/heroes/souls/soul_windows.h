// The windows of the halls of souls. The link "herosoul" leads to the halls.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero_soul.h"

void showHeroSoulList(int hallType = EHeroType::AGI);
void showHeroSoulUpgradeWnd(int templateId);
void showHeroSoulUpgradeAllWnd(const GS_HeroSoul_UpgradeAllCalc_Ack& preview);
void showHeroSoulActiveWnd(const std::vector<int>& templateIds);
void showHeroSoulResultWnd(const std::vector<HeroSoulStep>& steps);

// Rows of <heroAttr/> for a hall's bonus: health, the attack its heroes use, and both defences
void showHallAttrs(const PanelSlots& rows, int hallType, const std::function<void(Panel row, int attr)>& show);
