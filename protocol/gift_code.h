/*
 * Sends a gift code as text; the reply is a bare Changed.
 */
#pragma once
#include "protocol/data_change.h"

struct GS_Game_ActCode_Req {
    std::string Code;
    FIELDS(GS_Game_ActCode_Req, Code)
};
struct GS_Game_ActCode_Ack : Changed {
    FIELDS_OF(Changed, GS_Game_ActCode_Ack)
};
