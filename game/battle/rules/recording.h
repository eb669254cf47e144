// All that decides a battle: its record, its set-up and its commands. The same three always give the same battle.
#pragma once
#include "protocol/combat.h"

struct CarriedHero {  // of the player's, in the modes that don't heal between battles
    int TemplateId = 0;
    double HPPct = 100, MPPct = 0;
    FIELDS(CarriedHero, TemplateId, HPPct, MPPct)
};

struct BattleSetup {
    int combatType = COMBAT_TYPE_UNKNOWN;
    int trialType = 0;  // ETrialType; 0: no trial
    std::int64_t playerId = 0;
    int playerLevel = 1;  // timed taps come from level 5
    bool autoCombat = true;
    bool desktop = false;  // there the heroes of a practice have 500 times their health, to watch skills at length
    std::vector<CarriedHero> carried{};
    FIELDS(BattleSetup, combatType, trialType, playerId, playerLevel, autoCombat, desktop, carried)
};

// What reaches a battle from outside, between two ticks. One that is not allowed just then does nothing.
struct Command {
    enum Kind {            // these numbers are stored in recordings
        BigSkill = 1,      // value: the unit's `serial`
        Legend = 2,        // the player's fires
        Focus = 3,         // value: the unit's `serial`
        Ball = 4,          // value: the ball's id
        Auto = 5,          // value: 1 or 0
        LegendEnergy = 6,  // value: how much the tutorial gives, or takes
        Reborn = 7,        // the player's side rises again
        Skip = 8,          // deaths take no time from now on
        FullMorale = 9,    // the tutorial's gift; value: the unit's `serial`
        // The driver gives these, by its clocks.
        StartRounds = 20,
        TapGrade = 21,  // value: EQTEEval
        RingEnd = 22,
        GuardsGone = 23,
        TimeUp = 24,
    };
    Kind kind = StartRounds;
    int value = 0;
    int tick = 0;  // the battle stamps it
    FIELDS(Command, kind, value, tick)
};

struct Recording {
    BattleInfo info;
    BattleSetup setup;
    std::vector<Command> commands;
    std::string checksum;  // of the battle that they gave
    FIELDS(Recording, info, setup, commands, checksum)
};
