// A new player's first steps
#pragma once
#include "protocol/data_change.h"
#include "protocol/force.h"

struct GL_Game_Process_Req {  // the player has reached this step
    std::string Name;
    FIELDS(GL_Game_Process_Req, Name)
};
struct GL_Game_Process_Ack {
    FIELDS(GL_Game_Process_Ack)
};

struct GS_Game_SkipGuide_Req {
    FIELDS(GS_Game_SkipGuide_Req)
};
struct GS_Game_SkipGuide_Ack : Changed {
    ::ForceInfo ForceInfo;
    FIELDS_OF(Changed, GS_Game_SkipGuide_Ack, ForceInfo)
};
