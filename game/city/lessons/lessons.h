// The first nine levels of the campaign. All follow the same path, from the map through the line-up into the battle
// (campaign_steps.cpp); what each of them teaches is in lessons.cpp and growth_lesson.cpp.
#pragma once
#include "game/entry/tutorial/stages.h"

struct Lesson {
    int level = 0;
    Script (*beforeBoss)() = nullptr;  // while the popup of a boss's level is open
    Script (*lineUp)() = nullptr;      // before the finger goes to the fight button
    int legendEnergy = 0;              // given or taken as the battle begins
    int wave = 1, round = 1;           // when `battle` begins
    Script (*battle)() = nullptr;      // taught once
};
bool registerLesson(Lesson lesson);

Script walkToLevel(int level);  // from the globe until its line-up is requested or its popup opens
Script growTheTeam();           // a draw and four level-ups, for players too weak for the second boss
