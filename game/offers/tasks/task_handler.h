// Tasks: the daily ones, those of the secret book, and those that lead to the next title.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"
#include "protocol/task_lists.h"

EVENT(Event_TaskAck)
EVENT(Event_Peerage_Data_Ack)
EVENT(Event_Update_MijiTask)

inline int g_PeerageGuide = 0;  // above 0, a finger points at the title's first task, once

class qnTaskHandler : public Handler {
public:
    bool hasDailyTaskNotify() const;

    int getMaxPeerageLevel() const;
    std::optional<TaskInfo> getPeerageTask() const;  // for the finger: a claimable one, or else the first open one
    bool hasPeerageNotify() const;                   // an award or the title itself can be claimed
    bool hasPeerageBigNotify() const;                // everything for the next title is done

    std::vector<TaskInfo> getMijiTasks() const;  // those known to this client, in display order
    bool hasMijiNotify() const;

    bool hasRedPoint() const { return hasDailyTaskNotify() || hasPeerageNotify(); }
};
HANDLER(kTaskHandler, qnTaskHandler)

namespace ERedPointType {
inline RedPoint Task;
}

// Whether a task or a box of such a list can be claimed. `targets`: a table whose rows have their points in `active`.
bool hasActiveNotify(const ActiveTaskInfo& tasks, const auto& targets) {
    auto& reached = tasks.TaskTarget;
    return std::ranges::count(tasks.TaskList, ECommonState::YES, &TaskInfo::State) ||
           std::ranges::any_of(targets, [&](auto& row) { return reached.waits(row.active); });
}

// "Arena(3/3) " for the first task that was completed between the two lists; empty if there is none.
std::string getFulfilledNotice(const std::vector<TaskInfo>& before, const std::vector<TaskInfo>& now);
