// Titles, and the tasks that lead to the next one.
#include "game/common/tables/progress_tables.h"
#include "protocol/enums.h"
#include "protocol/task.h"
#include "server/common/players.h"
#include "server/common/serve.h"

SERVE(GS_Peerage_UpgradeTask) {
    PeerageInfo& peerage = player[g_GameData::PeerageInfo];
    // The list is optional, and without one there is nothing to claim.
    need(peerage.UpgradeTask.has_value());
    auto task = std::ranges::find(*peerage.UpgradeTask, req.TaskType, &TaskInfo::TaskType);
    need(task != peerage.UpgradeTask->end());
    // Checked before the test for YES, so that a claimed task gets its own error code.
    need(task->State != ECommonState::END, EErrorCode::AwardTaken);
    need(task->State == ECommonState::YES, EErrorCode::TargetNotReached);
    player.give(need(qnPeerageUpgradeTaskTable.getRecord(task->TaskId)).awardList);
    // Set before the peerage is copied into the answer, so the client sees the task as claimed.
    task->State = ECommonState::END;
    ack.PeerageInfo = peerage;
}

RICH_ROLE(peerage) {  // one award waits, the other tasks are half done
    auto& peerage = player[g_GameData::PeerageInfo];
    peerage.BaseInfo.PeerageId = 3;
    auto& tasks = peerage.UpgradeTask.emplace();
    for (auto row : tasksOfPeerage[3]) {
        // targetM wins unless it is 0, then targetN counts.
        int target = row->targetM ? row->targetM : row->targetN;
        // True only for the first row, as the list is still empty then. A later task with target 5
        // gets a reach of 2.
        bool done = tasks.empty();
        tasks.push_back({.TaskType = row->type,
                         .TaskId = row->id,
                         .State = done ? ECommonState::YES : ECommonState::NO,
                         .Reach = done ? target : target / 2,
                         .Target = target});
    }
}
