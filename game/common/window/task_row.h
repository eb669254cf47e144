// A task in a list: what to do, how far it is, what it brings, and one button that claims or leads there. In a layout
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
    AwardList awards{};                 // the first one is shown; without any, the points stand in its place
    int points = 0;                     // towards the targets of its list
    std::optional<std::string> link{};  // where it is done; none: where its type says
    int subject = 0;                    // whom that link is to show
    int grade = 1;                      // from 1 to 6: the colour of the row
    double cap = 99.9;                  // per cent, at which its bar stops
    bool later = false;                 // it opens tomorrow
    std::function<void()> claim;
};
void showTaskRow(Panel row, const TaskInfo& task, TaskShow show);
void showLockedTaskRow(Panel row);  // one that he may not see yet

// A bar that stops short of its end, at so many per cent. That is all but full, and only what is reached comes so far.
void showCappedBar(Panel panel, std::string_view id, double now, double full, double cap);

// What can be claimed comes first and what was claimed last; `place` orders the tasks of one state.
inline int taskRank(int state) { return state == ECommonState::YES ? 0 : state == ECommonState::END ? 2 : 1; }
template <class Place = int TaskInfo::*>
std::vector<TaskInfo> sortedTasks(std::vector<TaskInfo> tasks, Place place = &TaskInfo::TaskId) {
    std::ranges::stable_sort(
        tasks, {}, [&](const TaskInfo& task) { return std::pair(taskRank(task.State), std::invoke(place, task)); });
    return tasks;
}
// Drops, with a warning, those for which `rowOf` finds nothing in their table.
void keepKnown(std::vector<TaskInfo>& tasks, const std::function<bool(const TaskInfo&)>& rowOf);
inline bool hasClaimable(const std::vector<TaskInfo>& tasks) {
    return std::ranges::count(tasks, ECommonState::YES, &TaskInfo::State);
}
