// What all task lists share. A list shows one task of each type. Once that is claimed, the next of its type follows.
#pragma once
#include "protocol/task_lists.h"
#include "server/common/serve.h"

struct TaskStep {
    int type = 0, id = 0, n = 0, m = 0;
    int active = 0;  // activity points
    AwardList awards{};
};
struct TaskPlan {
    std::vector<TaskStep> steps;  // those of a type in order
    std::int64_t since = 0;       // when deeds start to count
};

std::vector<TaskInfo> updatedTasks(const Player& player, std::vector<TaskInfo> tasks, const TaskPlan& plan);
int claimTask(Player& player, std::vector<TaskInfo>& tasks, const TaskPlan& plan, int type);  // returns its points
void claimTarget(Player& player, ActiveTarget& reached, int target, const AwardList& awards);

// Whether a task has been completed since the client was last told, so that it should fetch the list again.
bool hasNews(const std::vector<TaskInfo>& told, const std::vector<TaskInfo>& now);

// Keeps the "TaskList" of a section up to date. The client is told by repeating the request that fetches it.
template <class Req>
void followTasks(Player& player, const auto& section, std::vector<TaskInfo> now) {
    if (!hasNews(player.read(section).TaskList, now)) return;
    player[section].TaskList = std::move(now);
    player.sync<Req>();
}
