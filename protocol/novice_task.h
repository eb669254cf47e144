// The goals of a new player's first and second week, in two tracks that work alike
#pragma once
#include "protocol/data_change.h"
#include "protocol/task.h"

#define NOVICE_TRACK(days)                                                                        \
    struct GS_NoviceTask##days##_Data_Req {                                                       \
        bool open = false; /* the window, with the answer */                                      \
        FIELDS(GS_NoviceTask##days##_Data_Req)                                                    \
    };                                                                                            \
    struct GS_NoviceTask##days##_Data_Ack {                                                       \
        NoviceTaskInfo NoviceTask##days##Info;                                                    \
        FIELDS(GS_NoviceTask##days##_Data_Ack, NoviceTask##days##Info)                            \
    };                                                                                            \
    struct GS_NoviceTask##days##_Award_Req {                                                      \
        int TaskId = 0;                                                                           \
        FIELDS(GS_NoviceTask##days##_Award_Req, TaskId)                                           \
    };                                                                                            \
    struct GS_NoviceTask##days##_TargetAward_Req {                                                \
        int Score = 0; /* the target that was reached */                                          \
        FIELDS(GS_NoviceTask##days##_TargetAward_Req, Score)                                      \
    };                                                                                            \
    struct GS_NoviceTask##days##_Award_Ack : Changed {                                            \
        NoviceTaskInfo NoviceTask##days##Info;                                                    \
        FIELDS_OF(Changed, GS_NoviceTask##days##_Award_Ack, NoviceTask##days##Info)               \
    };                                                                                            \
    struct GS_NoviceTask##days##_TargetAward_Ack : Changed {                                      \
        NoviceTaskInfo NoviceTask##days##Info;                                                    \
        FIELDS_OF(Changed, GS_NoviceTask##days##_TargetAward_Ack, NoviceTask##days##Info)         \
    };
NOVICE_TRACK(7)
NOVICE_TRACK(14)

struct GS_NoviceTask7_Discount_Req {
    int Day = 0;
    FIELDS(GS_NoviceTask7_Discount_Req, Day)
};
struct GS_NoviceTask7_Discount_Ack : Changed {
    NoviceTaskInfo NoviceTask7Info;
    FIELDS_OF(Changed, GS_NoviceTask7_Discount_Ack, NoviceTask7Info)
};
