// Everything that determines a battle: its record, set-up and commands. The same three always give the same battle.
#pragma once
#include "protocol/combat.h"

struct CarriedHero {  // one of the player's heroes, in modes that don't heal between battles
    int TemplateId = 0;
    double HPPct = 100, MPPct = 0;
    FIELDS(CarriedHero, TemplateId, HPPct, MPPct)
};

struct BattleSetup {
    int combatType = COMBAT_TYPE_UNKNOWN;
    int trialType = 0;  // ETrialType; 0: no trial
    std::int64_t playerId = 0;
    int playerLevel = 1;  // timed taps start at level 5
    bool autoCombat = true;
    bool desktop = false;  // practice heroes have 500 times their health, so that skills can be watched at length
    std::vector<CarriedHero> carried{};
    FIELDS(BattleSetup, combatType, trialType, playerId, playerLevel, autoCombat, desktop, carried)
};

// Input from outside, between two ticks. A command that isn't allowed at that moment does nothing.
struct Command {
    enum Kind {            // these numbers are stored in recordings
        BigSkill = 1,      // value: the unit's `serial`
        Legend = 2,        // fires the player's legend
        Focus = 3,         // value: the unit's `serial`
        Ball = 4,          // value: the ball's id
        Auto = 5,          // value: 1 or 0
        LegendEnergy = 6,  // value: what the tutorial adds or takes away
        Reborn = 7,        // the player's side rises again
        Skip = 8,          // deaths take no time from now on
        FullMorale = 9,    // the tutorial's gift; value: the unit's `serial`
        // The driver gives these, by its own clocks.
        StartRounds = 20,
        TapGrade = 21,  // value: EQTEEval
        RingEnd = 22,
        GuardsGone = 23,
        TimeUp = 24,
    };
    Kind kind = StartRounds;
    int value = 0;
    int tick = 0;  // set by the battle
    FIELDS(Command, kind, value, tick)
};

struct Recording {
    BattleInfo info;
    BattleSetup setup;
    std::vector<Command> commands;
    std::string checksum;  // of the resulting battle
    FIELDS(Recording, info, setup, commands, checksum)
};
