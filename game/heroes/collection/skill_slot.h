// The looks and taps of a <skillSlot/>
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

void showSkillIcon(Panel slot, int skillId);  // only the skill; taps are up to the caller

// A slot of one of the player's heroes. A tap tells how to unlock it, explains its skill, or offers skills to choose.
void showSkillSlot(Panel slot, const Ref<HeroInfo>& hero, int index);
void openSkillSlot(const Ref<HeroInfo>& hero, const HeroSkillInfo& entry);  // what that tap does
// A slot of another player's hero, who may be missing from the tables. A tap only explains.
void showOtherSkillSlot(Panel slot, const HeroSkillInfo& entry);
