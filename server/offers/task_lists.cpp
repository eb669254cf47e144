/*
 * Keeps a list of tasks in line with a plan of steps and pays for what has been reached.
 * updatedTasks first repairs the saved list against the plan and then measures each task;
 * claimTask runs it before and after a claim, so the state it tests and the state it leaves are
 * both current. claimTarget pays for totals instead of tasks and keeps its own record of what was
 * taken.
 */
#include "server/offers/task_lists.h"

#include "server/common/claim.h"
#include "server/common/tasks.h"

static auto stepOf(const TaskPlan& plan, const TaskInfo& task) {
    return std::ranges::find_if(plan.steps,
                                [&](auto& step) { return step.type == task.TaskType && step.id == task.TaskId; });
}

std::vector<TaskInfo> updatedTasks(const Player& player, std::vector<TaskInfo> tasks, const TaskPlan& plan) {
    constexpr int FormerForcePass = 311;  // in worlds saved before 29 December 2026
    // Comes before the erasing below: a task under the former number matches no step and would be
    // dropped with its state.
    for (auto& task : tasks)
        if (task.TaskType == FormerForcePass) task.TaskType = ETaskType::ForcePass;
    // From here on each task has a step, so the loop below can use stepOf without a check.
    std::erase_if(tasks, [&](auto& task) { return stepOf(plan, task) == plan.steps.end(); });
    // The first step of a missing type is added and the later ones then find the type present, so
    // a type starts with its first step.
    for (auto& step : plan.steps)
        if (!std::ranges::count(tasks, step.type, &TaskInfo::TaskType))
            tasks.push_back({.TaskType = step.type, .TaskId = step.id});
    for (auto& task : tasks) {
        auto step = stepOf(plan, task);
        updateTask(player, task, step->type, step->n, step->m, plan.since);
    }
    return tasks;
}

int claimTask(Player& player, std::vector<TaskInfo>& tasks, const TaskPlan& plan, int type) {
    tasks = updatedTasks(player, tasks, plan);
    auto task = std::ranges::find(tasks, type, &TaskInfo::TaskType);
    need(task != tasks.end());
    claimOnce(task->State);
    auto step = stepOf(plan, *task);
    player.give(step->awards);
    auto next = std::ranges::find(step + 1, plan.steps.end(), type, &TaskStep::type);
    // After the last step the claimed task stays in the list. If it were removed, the update below
    // would add the first step of its type again.
    if (next != plan.steps.end()) *task = {.TaskType = type, .TaskId = next->id};
    tasks = updatedTasks(player, tasks, plan);
    return step->active;
}

void claimTarget(Player& player, ActiveTarget& reached, int target, const AwardList& awards) {
    need(reached.Active >= target, EErrorCode::TargetNotReached);
    need(!reached.isTaken(target), EErrorCode::AwardTaken);
    reached.AwardRecord.push_back(target);
    player.give(awards);
}

bool hasNews(const std::vector<TaskInfo>& told, const std::vector<TaskInfo>& now) {
    // Compares states position by position, so a longer list counts as news too, but progress
    // alone doesn't.
    return !std::ranges::equal(told, now, {}, &TaskInfo::State, &TaskInfo::State);
}
