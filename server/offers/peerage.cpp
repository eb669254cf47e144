// Titles, and the tasks that lead to the next one.
#include "game/common/tables/progress_tables.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/offers/task_lists.h"

static TaskPlan planOf(const PeerageInfo& peerage) {
    TaskPlan plan;
    for (auto row : tasksOfPeerage[peerage.BaseInfo.PeerageId])
        plan.steps.push_back({row->type, row->id, row->targetN, row->targetM, 0, row->awardList});
    return plan;
}

static PeerageInfo updated(const Player& player) {
    PeerageInfo peerage = player.read(g_GameData::PeerageInfo);
    peerage.BaseInfo.PeerageId = std::max(1, peerage.BaseInfo.PeerageId);
    auto tasks = peerage.UpgradeTask.value_or(std::vector<TaskInfo>{});
    peerage.UpgradeTask.reset();  // until they can be claimed, as the client raises its red point for them
    if (hasFunction(player, EFuncType::Peerage))
        peerage.UpgradeTask = updatedTasks(player, std::move(tasks), planOf(peerage));
    return peerage;
}
static PeerageInfo& update(Player& player) { return player[g_GameData::PeerageInfo] = updated(player); }

SERVE(GS_Peerage_Data) { ack.PeerageInfo = update(player); }

SERVE(GS_Peerage_UpgradeTask) {
    needFunction(player, EFuncType::Peerage);
    PeerageInfo& peerage = update(player);
    claimTask(player, *peerage.UpgradeTask, planOf(peerage), req.TaskType);
    ack.PeerageInfo = peerage;
}

SERVE(GS_Peerage_Upgrade) {
    needFunction(player, EFuncType::Peerage);
    PeerageInfo& peerage = update(player);
    auto& next = need(qnPeerageTable.getRecord(peerage.BaseInfo.PeerageId + 1), EErrorCode::MaxLevel);
    for (auto& task : *peerage.UpgradeTask) need(task.State == ECommonState::END, EErrorCode::TargetNotReached);
    peerage = {.BaseInfo = {next.id}};
    player.give(next.upgradeAwardList);
    ack.PeerageInfo = update(player);
}

NEW_ROLE(peerage) { player[g_GameData::PeerageInfo].BaseInfo.PeerageId = 1; }
ENTERS(peerage) { update(player); }

// The main screen shows the progress, so the client is told of every step.
TIME_PASSES(peerage) {
    if (toJson(updated(player)) == toJson(player.read(g_GameData::PeerageInfo))) return;
    update(player);
    player.sync<GS_Peerage_Data_Req>();
}

RICH_ROLE(peerage) {  // one more claim leads to the next title
    player[g_GameData::PeerageInfo] = {.BaseInfo = {3}};
    auto& tasks = *update(player).UpgradeTask;
    for (std::size_t i = 1; i < tasks.size(); ++i) tasks[i].State = ECommonState::END;
}
