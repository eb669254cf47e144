// A battle for the samples of the result screens: the test battle, fought unseen, with a record and awards as from a server.
#pragma once
#include "protocol/combat.h"

void fightSampleBattle();  // it is then the battle just fought
ResultInfo sampleResult();
