// The daily tasks, whose points are also the overlord's experience, and the tasks of the secret book.
#include "game/common/tables/task_tables.h"
#include "game/common/window/link.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/offers/overlord.h"
#include "server/offers/task_lists.h"

// Only tasks that the player can do: those whose link leads somewhere.
static TaskPlan dailyPlan(const Player& player) {
    // Counts from the start of today, unlike mijiPlan(), which sets no start.
    TaskPlan plan{.since = today().start};
    // A task is listed only if every function that its link passes through is open. A link without
    // locks is always open.
    auto isOpen = [&](int function) { return hasFunction(player, function); };
    for (auto& row : qnDailyTaskTable)
        if (std::ranges::all_of(locksOfLink(getTaskLink(row.type)), isOpen))
            plan.steps.push_back(
                {row.type, row.index, row.targetN, row.targetM, row.active(player.level()), row.awardList});
    return plan;
}
// Works out the list without storing it, so that the regular check can compare it with what is
// stored.
static std::vector<TaskInfo> dailyTasks(const Player& player) {
    return updatedTasks(player, player.read(g_GameData::DailyTaskInfo).TaskList, dailyPlan(player));
}
static ActiveTaskInfo& updateDaily(Player& player) {
    auto& daily = player[g_GameData::DailyTaskInfo];
    daily.TaskList = dailyTasks(player);
    return daily;
}

SERVE(GS_DailyTask_Data) { ack.DailyTaskInfo = updateDaily(player); }

SERVE(GS_DailyTask_Award) {
    needFunction(player, EFuncType::DailyTask);
    auto& daily = player[g_GameData::DailyTaskInfo];
    // The plan is built anew for the claim, so it rests on the functions and level of this moment.
    // The points then go two ways: to today's total, which the targets and the daily-active events
    // read, and to the overlord.
    int points = claimTask(player, daily.TaskList, dailyPlan(player), req.TaskType);
    daily.TaskTarget.Active += points;
    addOverlordExp(player, points);
    ack.DailyTaskInfo = daily;
}

SERVE(GS_DailyTask_TargetAward) {
    needFunction(player, EFuncType::DailyTask);
    // The client sends only the number of points. The award comes from the table, and a number
    // without a record is refused.
    auto& target = need(qnDailyTaskTargetTable.getRecord(req.Active));
    claimTarget(player, player[g_GameData::DailyTaskInfo].TaskTarget, target.active, target.awardList);
    ack.DailyTaskInfo = updateDaily(player);
}

// Clears the points and the claimed targets along with the tasks. updateDaily() fills the list
// again.
NEW_DAY(dailyTask) { player[g_GameData::DailyTaskInfo] = {}; }

// Depends on no player, and its tasks give 0 points, so GS_MijiTask_Award can ignore what
// claimTask() returns.
static TaskPlan mijiPlan() {
    TaskPlan plan;
    for (auto& row : qnMijiTaskTable)
        if (row.released()) plan.steps.push_back({row.type, row.id, row.targetN, row.targetM, 0, row.awardList});
    return plan;
}
static std::vector<TaskInfo> mijiTasks(const Player& player) {
    return updatedTasks(player, player.read(g_GameData::MijiTaskInfo).TaskList, mijiPlan());
}

// The new list is worked out from the stored one before it replaces it.
SERVE(GS_MijiTask_Data) { ack.MijiTaskInfo = player[g_GameData::MijiTaskInfo] = {mijiTasks(player)}; }

SERVE(GS_MijiTask_Award) {
    needFunction(player, EFuncType::Miji);
    auto& book = player[g_GameData::MijiTaskInfo];
    claimTask(player, book.TaskList, mijiPlan(), req.TaskType);
    ack.MijiTaskInfo = book;
}

// Fills both lists even if their functions are still locked. Only awards and the regular check ask
// for the function.
ENTERS(tasks) {
    updateDaily(player);
    player[g_GameData::MijiTaskInfo] = {mijiTasks(player)};
}

TIME_PASSES(tasks) {
    if (hasFunction(player, EFuncType::DailyTask))
        followTasks<GS_DailyTask_Data_Req>(player, g_GameData::DailyTaskInfo, dailyTasks(player));
    if (hasFunction(player, EFuncType::Miji))
        followTasks<GS_MijiTask_Data_Req>(player, g_GameData::MijiTaskInfo, mijiTasks(player));
}
