// What the player gets once for each function of the game that he opens.
#pragma once
#include "protocol/data_change.h"

struct GS_Func_UnlockAward_Req {
    int FuncType = 0;  // EFuncType
    FIELDS(GS_Func_UnlockAward_Req, FuncType)
};
struct GS_Func_UnlockAward_Ack : Changed {
    ::FuncAwardInfo FuncAwardInfo;
    FIELDS_OF(Changed, GS_Func_UnlockAward_Ack, FuncAwardInfo)
};
