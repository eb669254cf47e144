// The result of a battle as it stands, and the report on its heroes.
#pragma once
#include "game/battle/rules/defines.h"

int calcFightResult(const Battle& battle);  // EBattleResult
BattleResult getBattleResult(const Battle& battle);
