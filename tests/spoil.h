// Good files and messages as a broken disk or a hostile peer would give them: by the general random numbers, so
// seedRandom brings the same ones again.
#pragma once
#include "engine/base/random.h"

int fuzzRounds(int usual);            // FUZZ=100 ./test Fuzz goes on for a hundred times as long
std::string spoil(std::string text);  // with one to four faults
