// Who has won a battle as it stands, and what is reported of its heroes.
#pragma once
#include "game/battle/rules/defines.h"

int calcFightResult(const Battle& battle);  // EBattleResult
BattleResult getBattleResult(const Battle& battle);
