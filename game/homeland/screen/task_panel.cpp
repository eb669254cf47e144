/*
 * Decides what the main tower's bar shows and fills it. showMainTask looks for the first thing
 * that holds back the next level: an unfinished task, then a missing research, and last the price.
 * Each of the three helpers sets the state, the content and the tap action, so one call of one
 * helper completes the bar.
 */
#include "game/homeland/screen/task_panel.h"

#include "game/common/foundation/message.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/costs.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/task_row.h"
#include "game/common/window/ticker.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

constexpr float StripWidth = 344;

static void showTask(Panel panel, const TaskInfo& task) {
    bool ready = task.State == ECommonState::YES;
    panel.state("", ready ? "claim" : "task");
    if (auto* row = homeMainTaskRecords.getRecord(task.TaskId))
        runTicker(panel.part("strip"), StripWidth, getTaskDesc(task.TaskType, row->targetN, row->targetM));
    showCappedBar(panel, "reach", double(task.Reach), double(task.Target));
    // "Ready to claim"
    panel.text("taskCount", ready ? getStringTable(11617) : format("%d/%d", task.Reach, task.Target));
    // Keeps the id and the readiness of this moment, not a reference to the task, which needn't
    // outlive this call.
    panel.onTap("mainTask", [ready, id = task.TaskId] {
        if (ready) send(GS_Homeland_MainTaskAward_Req{id});
        else showHomeLandMainTowerUpgradeWnd();
    });
}

static void showResearch(Panel panel, int techId) {
    panel.state("", "research");
    panel.text("needTech", getStringTable(13195) + homeTechRecords[techId].name());  // "Needs research: "
    panel.onTap("mainTask", [techId] { showHomeTechWnd(techId); });
}

static void showPrice(Panel panel, const HomeBuild& tower, const HomeLevelRow& next) {
    panel.state("", "price");
    panel.slots("price").fill(next.costList, [](Panel slot, const AwardInfo& cost) {
        slot.picture("icon", getAwardIconPath(cost.Type, cost.Id));
        slot.text("num", cost.Count);
    });
    panel.show("canPay", !tower.EndTm && ownsAll(next.costList));
    panel.onTap("mainTask", [] { showHomeLandMainTowerUpgradeWnd(); });
}

void showMainTask(Panel panel) {
    auto* tower = home->getMainBuild();
    // Null without a tower or without a further level; the bar is then hidden.
    auto* next = tower ? nextLevelOf(*tower) : nullptr;
    panel.show("mainTask", next);
    if (!next) return;
    panel.picture("tower", levelOf(*tower).icon);
    // Only showPrice sets this again, so the other two views rely on it being off.
    panel.show("canPay", false);
    // front() is valid here: an empty task list counts as completed and never gets this far.
    if (!home->isMainTaskCompleted()) return showTask(panel, sortedTasks(homeland().MainTask).front());

    runTicker(panel.part("strip"), StripWidth, getStringTable(13175));  // "Raise the Tower of Light"
    if (home->isTechActived(next->techId)) showPrice(panel, *tower, *next);
    else showResearch(panel, next->techId);
}
