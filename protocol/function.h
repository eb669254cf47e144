// What the player gets once for each function of the game that he opens.
#pragma once
#include "protocol/data_change.h"

// When a newly opened function is announced: never, at once, or once the main screen stands alone.
struct EFunShowTime {
    static constexpr int NoTip = 0, Imm = 1, Home = 2;
};

struct GS_Func_UnlockAward_Req {
    int FuncType = 0;  // EFuncType
    FIELDS(GS_Func_UnlockAward_Req, FuncType)
};
struct GS_Func_UnlockAward_Ack : Changed {
    ::FuncAwardInfo FuncAwardInfo;
    FIELDS_OF(Changed, GS_Func_UnlockAward_Ack, FuncAwardInfo)
};
