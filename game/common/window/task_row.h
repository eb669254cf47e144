// A task in a list: its text, progress and award, and one button to claim it or go there. In a layout
// <template id="task"><taskRow/></template>, and
//
//     list("tasks").fill(sortedTasks(tasks), [](Panel row, const TaskInfo& task) {
//         showTaskRow(row, task, {.desc = getTaskDesc(...), .awards = ..., .claim = [=] { send(...); }});
//     });
#pragma once
#include "game/common/window/panel.h"
#include "protocol/task.h"

struct TaskShow {
    std::string desc;
    AwardList awards{};                 // the first one is shown; empty: the points are
    int points = 0;                     // towards the targets of its list
    std::optional<std::string> link{};  // where to do it; none: the link of its type
    int subject = 0;                    // id for that link, such as a hero
    int grade = 1;                      // from 1 to 6: the colour of the row
    double cap = 99.9;                  // per cent at which its bar stops
    bool later = false;                 // opens tomorrow
    std::function<void()> claim;
};
void showTaskRow(Panel row, const TaskInfo& task, TaskShow show);
void showLockedTaskRow(Panel row);  // a task that the player may not see yet

// A bar that stops at `cap` per cent, just short of its end, and only gets there once the target is reached.
void showCappedBar(Panel panel, std::string_view id, double now, double full, double cap = 99);

// Claimable tasks come first, claimed ones last. `place` orders tasks of the same state.
inline int taskRank(int state) { return state == ECommonState::YES ? 0 : state == ECommonState::END ? 2 : 1; }
template <class Place = int TaskInfo::*>
std::vector<TaskInfo> sortedTasks(std::vector<TaskInfo> tasks, Place place = &TaskInfo::TaskId) {
    std::ranges::stable_sort(
        tasks, {}, [&](const TaskInfo& task) { return std::pair(taskRank(task.State), std::invoke(place, task)); });
    return tasks;
}
// Drops tasks that `rowOf` can't find in their table, with a warning.
void keepKnown(std::vector<TaskInfo>& tasks, const std::function<bool(const TaskInfo&)>& rowOf);
inline bool hasClaimable(const std::vector<TaskInfo>& tasks) {
    return std::ranges::count(tasks, ECommonState::YES, &TaskInfo::State);
}
