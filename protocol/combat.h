#pragma once
#include "protocol/message.h"

struct EBattleResult {
    static constexpr int Fail = 0, Win1 = 1, Win2 = 2, Win3 = 3;
};

struct EBattleHeroState {
    static constexpr int Normal = 0, Boss = 1, Helper = 2;
};

struct GS_Game_FightQuit_Ntf {  // the server calls the battle off
    int ErrorCode = 0;
    FIELDS(GS_Game_FightQuit_Ntf, ErrorCode)
};
