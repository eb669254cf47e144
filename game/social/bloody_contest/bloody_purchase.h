// What an offer of the contest's shop would do to a place in the team.
#pragma once
#include "protocol/bloody.h"

enum class PurchaseMark { None, Add, AddStar, Exchange };
PurchaseMark getPurchaseMark(const BloodyTeamInfo& team, int place, const BloodyShopSlot& offer, int food);

enum class Pip { Gathered, Added, Missing };  // one copy towards the next star
struct StarProgress {
    int stars = 0;
    std::vector<Pip> pips;  // empty at the last star
};
StarProgress getStarProgress(const BloodyHero& hero, int moreCopies = 0);

// Attack, control, healing, defence and support.
std::array<double, 5> getTendencies(const BloodyTeamInfo& team);
