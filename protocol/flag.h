// Battle flags: their stars, the one in use, and the look it is given
#pragma once
#include "protocol/line_up.h"

struct GS_Flag_StarUpgrade_Req {
    GivenId FlagId;
    std::vector<GivenId> CostList;  // the flags that are used up
    FIELDS(GS_Flag_StarUpgrade_Req, FlagId, CostList)
};
struct GS_Flag_StarUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Flag_StarUpgrade_Ack)
};

struct GS_Flag_RemoveNew_Req {
    GivenId FlagId;
    FIELDS(GS_Flag_RemoveNew_Req, FlagId)
};
struct GS_Flag_RemoveNew_Ack : Changed {
    FIELDS_OF(Changed, GS_Flag_RemoveNew_Ack)
};

struct GS_Flag_Set_Req {
    GivenId FlagId;
    FIELDS(GS_Flag_Set_Req, FlagId)
};
struct GS_Flag_Set_Ack : LineUpChanged {
    FIELDS_OF(LineUpChanged, GS_Flag_Set_Ack)
};

struct GS_Flag_ChangeSet_Req {
    GivenId FlagId;  // any owned flag with that look
    FIELDS(GS_Flag_ChangeSet_Req, FlagId)
};
struct GS_Flag_ChangeSet_Ack : LineUpChanged {
    FIELDS_OF(LineUpChanged, GS_Flag_ChangeSet_Ack)
};

struct GS_Flag_ChangeCancel_Req {
    FIELDS(GS_Flag_ChangeCancel_Req)
};
struct GS_Flag_ChangeCancel_Ack : LineUpChanged {
    FIELDS_OF(LineUpChanged, GS_Flag_ChangeCancel_Ack)
};
