// The team that goes into the mirage or onto a board: copies of the player's heroes, whose wounds stay.
#pragma once
#include "protocol/combat.h"
#include "protocol/formation.h"

inline constexpr int FullPct = 100;

// His Index is 0 while he is off the field.
struct EventHeroInfo : BattleHeroDetail {
    int HPPct = FullPct, MPPct = 0;
    bool Frozen = false;  // by a board's ice: he sits out the next battle
    FIELDS_OF(BattleHeroDetail, EventHeroInfo, HPPct, MPPct, Frozen)
    bool lives() const { return HPPct > 0; }
    bool canFight() const { return lives() && !Frozen; }
    int ability() const { return Arms.AbilityList.empty() ? 0 : Arms.AbilityList.front(); }
};
using EventHeroes = std::vector<EventHeroInfo>;

struct EventTeamChoice {
    int FormationId = 0;
    std::vector<int> Layout;  // templates by slot; 0: nobody
    FIELDS(EventTeamChoice, FormationId, Layout)
};
