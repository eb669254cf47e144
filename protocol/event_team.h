// The team for the mirage or a board: copies of the player's heroes that keep their wounds between battles
#pragma once
#include "protocol/combat.h"
#include "protocol/formation.h"

inline constexpr int FullPct = 100;

// Index is 0 while the hero is off the field.
struct EventHeroInfo : BattleHeroDetail {
    int HPPct = FullPct, MPPct = 0;
    bool Frozen = false;  // by ice on a board: the hero sits out the next battle
    FIELDS_OF(BattleHeroDetail, EventHeroInfo, HPPct, MPPct, Frozen)
    bool lives() const { return HPPct > 0; }
    bool canFight() const { return lives() && !Frozen; }
    int ability() const { return Arms.AbilityList.empty() ? 0 : Arms.AbilityList.front(); }
};
using EventHeroes = std::vector<EventHeroInfo>;

struct EventTeamChoice {
    int FormationId = 0;
    std::vector<int> Layout;  // hero templates by slot; 0: empty
    FIELDS(EventTeamChoice, FormationId, Layout)
};
