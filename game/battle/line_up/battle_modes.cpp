/*
 * Keeps a table of battle modes by combat type, in which a later registration replaces an earlier
 * one.
 */
#include "game/battle/line_up/battle_modes.h"

static std::map<int, BattleMode>& modes() {
    // Created on first use, as modes register during static initialisation.
    static std::map<int, BattleMode> byCombatType;
    return byCombatType;
}

const BattleMode& battleMode(int combatType) {
    static const BattleMode none;
    auto found = modes().find(combatType);
    return found == modes().end() ? none : found->second;
}

bool addBattleMode(std::initializer_list<int> combatTypes, const BattleMode& mode) {
    for (int type : combatTypes) modes()[type] = mode;
    return true;
}
