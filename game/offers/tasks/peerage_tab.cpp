// The player's title, what the next one brings, and the tasks that lead to it.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/bubble.h"
#include "game/common/window/task_row.h"
#include "game/offers/tasks/peerage_badge.h"
#include "game/offers/tasks/task_handler.h"
#include "game/offers/tasks/task_wnd.h"

using g_Self::kTaskHandler;

constexpr int GuidedBelow = 20;  // role level

// The row is found by TaskId, but the claim names the task by its TaskType, copied because the tap
// comes later.
static void showTask(Panel cell, const TaskInfo& task) {
    auto& row = qnPeerageUpgradeTaskTable[task.TaskId];
    showTaskRow(cell, task,
                {.desc = getTaskDesc(row.type, row.targetN, row.targetM),
                 .awards = row.awardList,
                 .grade = qnPeerageTable[row.peerageId].taskIcon,
                 .claim = [type = task.TaskType] { send(GS_Peerage_UpgradeTask_Req{type}); }});
}

// The counts are taken before unknown tasks are dropped, so the total covers the whole list from
// the server: 3 claimed of 8 reads "3/8" even if one of the 8 has no row.
static void showTasks(Panel page, std::vector<TaskInfo> tasks) {
    auto claimed = std::ranges::count(tasks, ECommonState::END, &TaskInfo::State);
    page.text("done", "%d/%d", claimed, tasks.size());
    showCappedBar(page, "progress", double(claimed), double(tasks.size()));
    // The exchange stands first so that it runs on every drawing: it resets the wish to -1 even if
    // the level or a claimable award then rules the finger out.
    bool guides =
        std::exchange(g_PeerageGuide, -1) > 0 && g_Self::getLevel() < GuidedBelow && !kTaskHandler->hasPeerageNotify();
    keepKnown(tasks, [](const TaskInfo& task) { return qnPeerageUpgradeTaskTable.getRecord(task.TaskId); });
    // The finger goes to index 0 of the sorted list, so sorting decides which task it points at.
    page.list("tasks").fill(sortedTasks(tasks), [guides](Panel cell, const TaskInfo& task, int index) {
        showTask(cell, task);
        cell.show("finger", guides && index == 0);
    });
}

static void rise() {
    if (kTaskHandler->hasPeerageNotify()) send(GS_Peerage_Upgrade_Req{});
    else g_Bubble.bubbleInfo(11396);  // "You can't rank up yet."
}

void showPeerageTab(Panel page) {
    if (!g_GameData::PeerageInfo) return;
    auto& [base, tasks] = *g_GameData::PeerageInfo;
    auto& title = qnPeerageTable[base.PeerageId];
    // The scene is loaded only when the title calls for another one, as this page is drawn again
    // on each update.
    if (auto& scene = page.part<qnCombatScene>("scene"); scene.getSceneId() != title.sceneId) scene.load(title.sceneId);
    showPeerageBadge(page.panel("badge"), base.PeerageId);
    bool highest = base.PeerageId >= kTaskHandler->getMaxPeerageLevel();
    page.state("", highest ? "highest" : "");
    // The highest title has no row after it, so the lookup of PeerageId + 1 below must not be
    // reached.
    if (highest) return;
    page.slots("awards").fill(qnPeerageTable[base.PeerageId + 1].upgradeAwardList);
    page.show("rise", kTaskHandler->hasPeerageBigNotify());
    page.badge("rise", [] { return true; });
    page.onTap("rise", rise);
    page.onTap("preview", showPeerageAwardWnd);
    // A list that has not been loaded is shown as an empty one.
    showTasks(page, tasks.value_or(std::vector<TaskInfo>{}));
}
