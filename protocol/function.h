// One-off awards for unlocking functions of the game
#pragma once
#include "protocol/data_change.h"

// When a new function is announced: never, at once, or when the main screen is the only window open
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
