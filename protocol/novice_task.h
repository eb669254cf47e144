// The goals of a new player's first and second week, in two tracks that work alike
#pragma once
#include "protocol/task.h"

// Declares the messages of both tracks through the macros of protocol/task.h: a request for the
// data, a claim by TaskId and a claim by Score, with an answer to each. The answers of both tracks
// carry the same type, NoviceTaskInfo, and differ in the field that holds it, so a handler must
// read the one of its own track.
TASKS_REQUEST(GS_NoviceTask7_Data_Req)
TASKS_ANSWER(GS_NoviceTask7_Data_Ack, NoviceTaskInfo, NoviceTask7Info)
TASK_CLAIM(GS_NoviceTask7_Award_Req, TaskId)
ANSWER(GS_NoviceTask7_Award_Ack, NoviceTaskInfo, NoviceTask7Info)
TASK_CLAIM(GS_NoviceTask7_TargetAward_Req, Score)
ANSWER(GS_NoviceTask7_TargetAward_Ack, NoviceTaskInfo, NoviceTask7Info)

TASKS_REQUEST(GS_NoviceTask14_Data_Req)
TASKS_ANSWER(GS_NoviceTask14_Data_Ack, NoviceTaskInfo, NoviceTask14Info)
TASK_CLAIM(GS_NoviceTask14_Award_Req, TaskId)
ANSWER(GS_NoviceTask14_Award_Ack, NoviceTaskInfo, NoviceTask14Info)
TASK_CLAIM(GS_NoviceTask14_TargetAward_Req, Score)
ANSWER(GS_NoviceTask14_TargetAward_Ack, NoviceTaskInfo, NoviceTask14Info)

struct GS_NoviceTask7_Discount_Req {
    int Day = 0;
    FIELDS(GS_NoviceTask7_Discount_Req, Day)
};
struct GS_NoviceTask7_Discount_Ack : Changed {
    NoviceTaskInfo NoviceTask7Info;
    FIELDS_OF(Changed, GS_NoviceTask7_Discount_Ack, NoviceTask7Info)
};
