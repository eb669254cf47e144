// Windows for raising a hero
#pragma once

void showHeroDetailWnd(int templateId);
void showHeroSkillInheritWnd(int templateId);             // the hero who teaches
void showHeroEquipSelectWnd(int heroTid, int equipType);  // EEquipType of the slot
void showHeroEquipStarWnd(int heroTid);
void showHeroGemWnd(int heroTid);

void showHeroShare(int hero);  // defined by the chat: asks, then shows the hero to the world
