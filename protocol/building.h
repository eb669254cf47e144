// City buildings, which the player builds as the campaign progresses
#pragma once
#include "protocol/message.h"
#include "protocol/role.h"

struct GS_Func_BuildingReport_Req {  // the player has built this one
    int BuildingId = 0;
    FIELDS(GS_Func_BuildingReport_Req, BuildingId)
};
struct GS_Func_BuildingReport_Ack {
    std::vector<BuildingEntry> BuildingList;
    FIELDS(GS_Func_BuildingReport_Ack, BuildingList)
};
