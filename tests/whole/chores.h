// What a regular player does in the game. Each chore begins on the main screen, and ends anywhere.
#pragma once
#include "tests/whole/regular.h"

enum class Habit {
    Once,    // he tries it day after day until it has worked
    Weekly,  // the same, and again when a week has brought him more for it
    Daily,   // in the morning
    Always   // at each visit
};

struct Chore {
    int function;       // the EFuncType that it waits for, and uses; 0: none
    const char* proof;  // the request that is granted, or the window that opens, when he has really used it
    Habit habit;
    void (*play)(Regular&);
};

// In the order of his day.
std::vector<Chore> awardChores(), heroChores(), fightChores();
