// Task lists. Those of the day, the month and a newcomer's season earn points for boxes; the others belong to the
// secret book, the titles and the season's challenge. All but the last have one task per type: claims name only that.
#pragma once
#include "protocol/task.h"

struct ActiveTarget {
    int Active = 0;                // points
    std::vector<int> AwardRecord;  // targets whose boxes are claimed
    FIELDS(ActiveTarget, Active, AwardRecord)
    bool isTaken(int target) const { return std::ranges::count(AwardRecord, target); }
    bool waits(int target) const { return target <= Active && !isTaken(target); }
};
struct ActiveTaskInfo {
    std::vector<TaskInfo> TaskList;
    ActiveTarget TaskTarget;
    FIELDS(ActiveTaskInfo, TaskList, TaskTarget)
};
struct TaskListInfo {
    std::vector<TaskInfo> TaskList;
    FIELDS(TaskListInfo, TaskList)
};

#define TASK_LIST(Name, List, Key)                                 \
    SECTION(List, Name##Info)                                      \
    struct GS_##Name##_Data_Req {                                  \
        bool open = false; /* the window, with the answer */       \
        FIELDS(GS_##Name##_Data_Req)                               \
    };                                                             \
    struct GS_##Name##_Data_Ack {                                  \
        List Name##Info;                                           \
        FIELDS(GS_##Name##_Data_Ack, Name##Info)                   \
    };                                                             \
    struct GS_##Name##_Award_Req {                                 \
        int Key = 0;                                               \
        FIELDS(GS_##Name##_Award_Req, Key)                         \
    };                                                             \
    struct GS_##Name##_Award_Ack : Changed {                       \
        List Name##Info;                                           \
        FIELDS_OF(Changed, GS_##Name##_Award_Ack, Name##Info)      \
    };
#define ACTIVE_TASK_LIST(Name)                                      \
    TASK_LIST(Name, ActiveTaskInfo, TaskType)                       \
    struct GS_##Name##_TargetAward_Req {                            \
        int Active = 0; /* the target that was reached */           \
        FIELDS(GS_##Name##_TargetAward_Req, Active)                 \
    };                                                              \
    struct GS_##Name##_TargetAward_Ack : Changed {                  \
        ActiveTaskInfo Name##Info;                                  \
        FIELDS_OF(Changed, GS_##Name##_TargetAward_Ack, Name##Info) \
    };
ACTIVE_TASK_LIST(DailyTask)
ACTIVE_TASK_LIST(MonthTask)
ACTIVE_TASK_LIST(SeasonNewerTask)
TASK_LIST(MijiTask, TaskListInfo, TaskType)
TASK_LIST(SeasonChallengeTask, TaskListInfo, TaskId)

struct GS_Peerage_Data_Req {
    FIELDS(GS_Peerage_Data_Req)
};
struct GS_Peerage_Data_Ack {
    ::PeerageInfo PeerageInfo;
    FIELDS(GS_Peerage_Data_Ack, PeerageInfo)
};
struct GS_Peerage_Upgrade_Req {  // asks for the next title
    FIELDS(GS_Peerage_Upgrade_Req)
};
struct GS_Peerage_Upgrade_Ack : Changed {
    ::PeerageInfo PeerageInfo;
    FIELDS_OF(Changed, GS_Peerage_Upgrade_Ack, PeerageInfo)
};
