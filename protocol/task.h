// Tasks of every kind, and the tracks that lead new players through their first weeks
#pragma once
#include "protocol/short_forms.h"

struct TaskInfo {
    int TaskType = 0, TaskId = 0, State = 0;  // ECommonState
    std::int64_t Reach = 0, Target = 0;
    FIELDS(TaskInfo, TaskType, TaskId, State, Reach, Target)
};

struct PeerageBase {
    int PeerageId = 0;  // the player's title; from 1
    FIELDS(PeerageBase, PeerageId)
};
struct PeerageInfo {
    PeerageBase BaseInfo;
    std::optional<std::vector<TaskInfo>> UpgradeTask;  // leads to the next title
    FIELDS(PeerageInfo, BaseInfo, UpgradeTask)
};

struct NoviceTaskBase {
    std::int64_t StartTm = 0, EndTm = 0;
    int Day = 0;
    FIELDS(NoviceTaskBase, StartTm, EndTm, Day)
};
struct NoviceTarget {
    int Score = 0;
    std::vector<int> ScoreRecord;  // targets whose boxes are claimed
    FIELDS(NoviceTarget, Score, ScoreRecord)
};
struct NoviceTaskInfo {
    NoviceTaskBase BaseInfo;
    std::vector<TaskInfo> TaskList;
    NoviceTarget TaskTarget;
    std::vector<int> Discount;  // days whose offer is bought
    FIELDS(NoviceTaskInfo, BaseInfo, TaskList, TaskTarget, Discount)
};

SECTION(::PeerageInfo, PeerageInfo)
SECTION(NoviceTaskInfo, NoviceTask7Info)
SECTION(NoviceTaskInfo, NoviceTask14Info)

struct GS_Peerage_UpgradeTask_Req {  // claims a task's award
    int TaskType = 0;
    FIELDS(GS_Peerage_UpgradeTask_Req, TaskType)
};
struct GS_Peerage_UpgradeTask_Ack : Changed {
    ::PeerageInfo PeerageInfo;
    FIELDS_OF(Changed, GS_Peerage_UpgradeTask_Ack, PeerageInfo)
};

// --- Every list of tasks has these messages

#define TASKS_REQUEST(Name)                                 \
    struct Name {                                           \
        bool open = false; /* the window, with the answer */ \
        FIELDS(Name)                                        \
    };
#define TASKS_ANSWER(Name, List, Info) \
    struct Name {                      \
        List Info;                     \
        FIELDS(Name, Info)             \
    };
#define TASK_CLAIM(Name, Key) \
    struct Name {             \
        int Key = 0;          \
        FIELDS(Name, Key)     \
    };
