// The buildings of the city that the player builds as the campaign goes on.
#pragma once
#include "protocol/message.h"
#include "protocol/role.h"

struct GS_Func_BuildingReport_Req {  // this one is built
    int BuildingId = 0;
    FIELDS(GS_Func_BuildingReport_Req, BuildingId)
};
struct GS_Func_BuildingReport_Ack {
    std::vector<BuildingEntry> BuildingList;
    FIELDS(GS_Func_BuildingReport_Ack, BuildingList)
};
