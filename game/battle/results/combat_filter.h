// Which saved battles the player wants to see.
#pragma once
#include "protocol/combat.h"

struct CombatFilter {
    std::set<int> modes;      // of CombatFuncType; empty: all
    std::set<bool> outcomes;  // true: won; empty: both

    bool any() const { return !modes.empty() || !outcomes.empty(); }
    bool isFIt(const ResultInfo& battle) const;
};

void showCombatFilterWnd(const CombatFilter& filter, std::function<void(const CombatFilter&)> confirmed);
