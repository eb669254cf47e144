#pragma once
#include "protocol/message.h"

struct GS_Game_FightQuit_Ntf {  // the server calls the battle off
    int ErrorCode = 0;
    FIELDS(GS_Game_FightQuit_Ntf, ErrorCode)
};
