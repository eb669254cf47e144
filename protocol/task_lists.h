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

SECTION(ActiveTaskInfo, DailyTaskInfo)
TASKS_REQUEST(GS_DailyTask_Data_Req)
TASKS_ANSWER(GS_DailyTask_Data_Ack, ActiveTaskInfo, DailyTaskInfo)
TASK_CLAIM(GS_DailyTask_Award_Req, TaskType)
ANSWER(GS_DailyTask_Award_Ack, ActiveTaskInfo, DailyTaskInfo)
TASK_CLAIM(GS_DailyTask_TargetAward_Req, Active)
ANSWER(GS_DailyTask_TargetAward_Ack, ActiveTaskInfo, DailyTaskInfo)

SECTION(ActiveTaskInfo, MonthTaskInfo)
TASKS_REQUEST(GS_MonthTask_Data_Req)
TASKS_ANSWER(GS_MonthTask_Data_Ack, ActiveTaskInfo, MonthTaskInfo)
TASK_CLAIM(GS_MonthTask_Award_Req, TaskType)
ANSWER(GS_MonthTask_Award_Ack, ActiveTaskInfo, MonthTaskInfo)
TASK_CLAIM(GS_MonthTask_TargetAward_Req, Active)
ANSWER(GS_MonthTask_TargetAward_Ack, ActiveTaskInfo, MonthTaskInfo)

SECTION(ActiveTaskInfo, SeasonNewerTaskInfo)
TASKS_REQUEST(GS_SeasonNewerTask_Data_Req)
TASKS_ANSWER(GS_SeasonNewerTask_Data_Ack, ActiveTaskInfo, SeasonNewerTaskInfo)
TASK_CLAIM(GS_SeasonNewerTask_Award_Req, TaskType)
ANSWER(GS_SeasonNewerTask_Award_Ack, ActiveTaskInfo, SeasonNewerTaskInfo)
TASK_CLAIM(GS_SeasonNewerTask_TargetAward_Req, Active)
ANSWER(GS_SeasonNewerTask_TargetAward_Ack, ActiveTaskInfo, SeasonNewerTaskInfo)

SECTION(TaskListInfo, MijiTaskInfo)
TASKS_REQUEST(GS_MijiTask_Data_Req)
TASKS_ANSWER(GS_MijiTask_Data_Ack, TaskListInfo, MijiTaskInfo)
TASK_CLAIM(GS_MijiTask_Award_Req, TaskType)
ANSWER(GS_MijiTask_Award_Ack, TaskListInfo, MijiTaskInfo)

SECTION(TaskListInfo, SeasonChallengeTaskInfo)
TASKS_REQUEST(GS_SeasonChallengeTask_Data_Req)
TASKS_ANSWER(GS_SeasonChallengeTask_Data_Ack, TaskListInfo, SeasonChallengeTaskInfo)
TASK_CLAIM(GS_SeasonChallengeTask_Award_Req, TaskId)
ANSWER(GS_SeasonChallengeTask_Award_Ack, TaskListInfo, SeasonChallengeTaskInfo)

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
