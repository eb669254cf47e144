// The result of a battle that the test doesn't want to fight.
#pragma once
#include "protocol/combat.h"
#include "protocol/tamper.h"

inline BattleResult resultOf(const BattleInfo& info, int stars) {
    BattleResult result{
        .UUID = info.UUID, .BattleType = info.BattleType, .Round = 1, .RandomSeed = info.RandomSeed, .Result = stars};
    return signedResult(result, info);
}
