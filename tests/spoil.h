// Damages good files and messages as a broken disk or a hostile peer would. Uses the general random numbers, so
// seedRandom reproduces the damage.
#pragma once
#include "engine/base/random.h"

int fuzzRounds(int usual);            // FUZZ=100 ./test Fuzz runs a hundred times as long
std::string spoil(std::string text);  // makes one to four faults
