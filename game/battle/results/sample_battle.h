// A sample for the result screens: the test battle, fought unseen, with a record and awards as if from a server.
#pragma once
#include "protocol/combat.h"

void fightSampleBattle();  // it becomes the battle just fought
ResultInfo sampleResult();
