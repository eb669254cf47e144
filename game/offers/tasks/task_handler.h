// Tasks: of the day, of the secret book, and those that lead to the next title.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"
#include "protocol/task_lists.h"

EVENT(Event_TaskAck)
EVENT(Event_Peerage_Data_Ack)
EVENT(Event_Update_MijiTask)

inline int g_PeerageGuide = 0;  // above 0: a finger is to point at the title's first task, once

class qnTaskHandler : public Handler {
public:
    bool hasDailyTaskNotify() const;

    int getMaxPeerageLevel() const;
    std::optional<TaskInfo> getPeerageTask() const;  // to point at: one to claim, else the first that is open
    bool hasPeerageNotify() const;                   // something can be claimed, or the title itself
    bool hasPeerageBigNotify() const;                // all is done for the next title

    std::vector<TaskInfo> getMijiTasks() const;  // those that this client has, in the order shown
    bool hasMijiNotify() const;

    bool hasRedPoint() const { return hasDailyTaskNotify() || hasPeerageNotify(); }
};
HANDLER(kTaskHandler, qnTaskHandler)

namespace ERedPointType {
inline RedPoint Task;
inline RedPoint Miji;
}

// A task or a box of such a list waits. `targets`: a table whose rows have their points in `active`.
bool hasActiveNotify(const ActiveTaskInfo& tasks, const auto& targets) {
    auto& reached = tasks.TaskTarget;
    return std::ranges::count(tasks.TaskList, ECommonState::YES, &TaskInfo::State) ||
           std::ranges::any_of(targets,
                               [&](auto& row) { return row.active <= reached.Active && !reached.isTaken(row.active); });
}

// "Arena(3/3) " for the first task that has been fulfilled between two lists; empty if there is none.
std::string getFulfilledNotice(const std::vector<TaskInfo>& before, const std::vector<TaskInfo>& now);
