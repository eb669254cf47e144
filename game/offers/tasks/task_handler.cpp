#include "game/offers/tasks/task_handler.h"

#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/enums.h"

ON_ACK(GS_Peerage_UpgradeTask, change, PUT(PeerageInfo), Event_Peerage_Data_Ack)

// The tasks that lead to the next title, or null while nobody knows them.
static const std::vector<TaskInfo>* tasks() {
    auto& list = g_GameData::PeerageInfo->UpgradeTask;
    return list ? &*list : nullptr;
}

int qnTaskHandler::getMaxPeerageLevel() const {
    int last = 1;
    for (auto& row : qnPeerageTable) last = std::max(last, row.id);
    return last;
}

std::optional<TaskInfo> qnTaskHandler::getPeerageTask() const {
    if (!tasks() || tasks()->empty()) return {};
    auto rank = [](const TaskInfo& task) {
        return std::pair(task.State == ECommonState::YES ? 0 : task.State == ECommonState::NO ? 1 : 2, task.TaskId);
    };
    return *std::ranges::min_element(*tasks(), {}, rank);
}

bool qnTaskHandler::hasPeerageBigNotify() const {
    return tasks() && std::ranges::all_of(*tasks(), [](auto& task) { return task.State == ECommonState::END; });
}

bool qnTaskHandler::hasPeerageNotify() const {
    if (!tasks() || g_GameData::PeerageInfo->BaseInfo.PeerageId >= getMaxPeerageLevel()) return false;
    return hasPeerageBigNotify() || std::ranges::count(*tasks(), ECommonState::YES, &TaskInfo::State);
}
