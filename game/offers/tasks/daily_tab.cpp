// The tasks of the day, and the boxes that their points fill.
#include "game/common/awards/target_track.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/task_row.h"
#include "game/offers/tasks/task_wnd.h"
#include "protocol/task_lists.h"

// The row is reached by indexing, with no check for a missing type, so showDailyTab must drop
// unknown tasks before this runs. The claim closure holds a reference to the table's row, not to a
// local copy, because it runs on a later tap.
static void showTask(Panel cell, const TaskInfo& task) {
    auto& row = qnDailyTaskTable[task.TaskType];
    showTaskRow(cell, task,
                {.desc = getTaskDesc(row.type, row.targetN, row.targetM),
                 .awards = row.awardList,
                 .points = row.active(g_Self::getLevel()),
                 .claim = [&row] { send(GS_DailyTask_Award_Req{row.type}); }});
}

static void showTargets(Panel place, const ActiveTarget& reached) {
    TargetTrack track{.points = reached.Active,
                      .taken = reached.AwardRecord,
                      .claim = [](int points) { send(GS_DailyTask_TargetAward_Req{points}); },
                      .toScale = true,
                      .cap = 99.9,
                      .lastIsDouble = true};
    // Each row of the target table becomes one box on the track, in table order, with its points
    // and awards.
    for (auto& row : qnDailyTaskTargetTable) track.targets.push_back({row.active, row.awardList});
    showTargetTrack(place, track);
}

void showDailyTab(Panel page) {
    // Until the daily data has been loaded there is nothing to draw, and both the task list and
    // the track would dereference null.
    if (!g_GameData::DailyTaskInfo) return;
    page.say("hint", 11627, kOverlordBaseTable->levelExp);  // "Every %d points earn one Overlord level"
    page.everySecond("time", [page] { page.text("time", g_Self::kTimeHandler->getRefreshLeftTime()); });
    auto tasks = sortedTasks(g_GameData::DailyTaskInfo->TaskList,
                             [](const TaskInfo& task) { return qnDailyTaskTable[task.TaskType].index; });
    // A task type that the tables lack is taken out here, since showTask reads its row without
    // checking.
    keepKnown(tasks, [](const TaskInfo& task) { return qnDailyTaskTable.getRecord(task.TaskType); });
    page.list("tasks").fill(tasks, showTask);
    showTargets(page.panel("track"), g_GameData::DailyTaskInfo->TaskTarget);
}
