// The looks and taps of a <skillSlot/>.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

void showSkillIcon(Panel slot, int skillId);  // the skill alone; a tap is the caller's

// A slot of one of the player's heroes. A tap tells what opens it, explains its skill, or lets him choose one.
void showSkillSlot(Panel slot, const Ref<HeroInfo>& hero, int index);
void openSkillSlot(const Ref<HeroInfo>& hero, const HeroSkillInfo& entry);  // that tap
// A slot of another player's hero, whose template may be unknown: a tap only explains.
void showOtherSkillSlot(Panel slot, const HeroSkillInfo& entry, int templateId = 0);
