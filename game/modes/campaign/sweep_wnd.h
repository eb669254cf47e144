// What a sweep dropped, round by round, and the buttons to sweep the same level again.
#pragma once
#include "protocol/force_fights.h"

struct SweepAgain {
    int tili = 0;                          // per round
    int doubledBy = 0;                     // the EFuncType whose event doubles the drops, 0 if none does
    std::function<void(int count)> sweep;  // sends the request
};

void showLevelSweepWnd(const SweepRounds& rounds, int levelId);
void showEliteSweepWnd(const SweepRounds& rounds, int levelId);
void showEliteSweepWnd(const SweepRounds& rounds, SweepAgain again);  // for the trial bosses
