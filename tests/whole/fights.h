// How hard a player's fights are.
#pragma once
#include "game/battle/rules/battle.h"

// The share of health that the player's team has left, less the enemy's.
double marginOf(const Battle& battle);
// Multiplies the enemies' health, attacks and defences.
BattleInfo withStronger(BattleInfo info, double factor);
// How many times stronger the enemies could be before half of such battles would be lost.
double headroomIn(const BattleInfo& info, const BattleSetup& setup);

// How long the player watches it at the highest speed open to them, in seconds.
double lengthOf(const Battle& battle);

struct Fights {
    int won = 0, lost = 0, close = 0;  // close: won with less than a third of the health left
    double healthLeft = 0;             // sum over all fights; 1 is a whole team

    int all() const { return won + lost; }
    void add(const Battle& battle) {
        if (isCombatTypeBigBoss(battle.setup.combatType)) return;  // nobody is meant to beat these alone
        double have = 0, whole = 0;
        for (auto& hero : battle.left.heros) {
            have += std::max(0., hero->curHp);
            whole += hero->maxHp;
        }
        const double left = whole ? have / whole : 0;
        const bool wins = battle.result().Result >= EBattleResult::Win1;
        ++(wins ? won : lost);
        close += wins && left < 1. / 3;
        healthLeft += left;
    }
};
