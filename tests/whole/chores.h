// What a regular player does in the game. Each chore starts on the main screen, and may end anywhere.
#pragma once
#include "tests/whole/regular.h"

enum class Habit {
    Once,    // tried every day until it has worked
    Weekly,  // the same, and again after a week, when there is more to do it with
    Daily,   // each morning
    Always   // on each visit
};

struct Chore {
    int function;       // the EFuncType that must be unlocked, and that it uses; 0: none
    const char* proof;  // the request that is served, or the window that opens, when this has really worked
    Habit habit;
    void (*play)(Regular&);
};

// In the order of the player's day.
std::vector<Chore> awardChores(), heroChores(), fightChores();
