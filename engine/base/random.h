// Two streams of random numbers, each the same on every machine for the same seed: one for whatever wants a quick
// choice, and one for battles alone, so that a battle can be played again from its seed.
#pragma once

int random(int low, int high);  // both included
void seedRandom(std::uint64_t seed);
std::vector<int> getRandomIndex(int n, int k);  // k different numbers from 1 to n, in random order

void RandomSeed(std::uint64_t seed);  // the battle's
int RandomRange();                    // the battle's next number, from 0 to 100
