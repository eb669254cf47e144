// The way to the main tower's next level: first its five tasks, then the upgrade. The map stays in view above it.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/costs.h"
#include "game/common/window/link.h"
#include "game/common/window/task_row.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/windows.h"

// Then the link only explains why it can't be followed.
static bool leadsNowhere(int taskType) {
    // Both cases are about the goal and not the task: wild events are scouted by the airship's
    // heroes, so there must be an airship, and a force that is over can no longer be passed.
    if (taskType == ETaskType::HomelandWildEventCount) return !home->getAirshipBuild();
    return taskType == ETaskType::HomelandForcePass && home->getForceState() == EForceState::Over;
}

namespace {
// Has two faces, chosen anew at each refresh: the list while a main task is still open, and the
// upgrade once they are completed. `refresh` copies the main tower into `tower`, which the private
// methods read in place of `home`, so it has to run before they do.
class tzHomeLandMainTowerUpgradeWnd : public qnBaseWnd {
public:
    tzHomeLandMainTowerUpgradeWnd() : qnBaseWnd("homeland/homeland_maintower_upgrade", {.outside = ""}) {
        onEvent(Event_Update_Money, [this] { refresh(); });
        onEvent(Event_Homeland_Build_Ack, [this] { refresh(); });
    }
    // Takes back the `true` that `refresh` sends, so that listeners don't go on treating the tower
    // as in view.
    void onHide() override { Event_Homeland_TowerInView.send(false); }

    void refresh() {
        // At the top level there is no next row for `next` to return. The window therefore also
        // closes itself when a redraw finds that the last upgrade has been reached.
        if (!home->getMainBuild() || !nextLevelOf(*home->getMainBuild())) return hide();
        tower = *home->getMainBuild();
        Event_Homeland_TowerInView.send(true);
        text("title", nameAndLevel(tower));
        bool tasksDone = home->isMainTaskCompleted();
        show("tasks", !tasksDone);
        show("upgrade", tasksDone);
        if (tasksDone) return showUpgrade();
        hideWork(panel("work"));
        slots("tasks").fill(sortedTasks(homeland().MainTask),
                            [this](Panel row, const TaskInfo& task) { showTask(row, task); });
    }

private:
    // Holds only after `refresh` has found a next level. For a tower at level 4 it gives the row
    // of level 5.
    const HomeLevelRow& next() const { return homeBuildUpgradeRecords(tower.Type, tower.Level + 1); }

    void showTask(Panel row, const TaskInfo& task) {
        auto& record = homeMainTaskRecords[task.TaskId];
        showTaskRow(row, task,
                    {.desc = getTaskDesc(task.TaskType, record.targetN, record.targetM),
                     .awards = record.awardList,
                     .claim = [id = task.TaskId] { send(GS_Homeland_MainTaskAward_Req{id}); }});
        // `targetN` is handed on as a building type, and `goToTask` uses it as such only for the
        // two tasks that concern a building.
        if (task.State == ECommonState::NO)
            row.onTap("button", [this, type = task.TaskType, what = record.targetN] { goToTask(type, what); });
    }

    void goToTask(int type, int buildType) {
        // A type that isn't in the building list yet needs research first, so the research for its
        // level 1 opens. This returns before `hide`, and the tasks stay open.
        if (type == ETaskType::HomelandBuildCount && !std::ranges::count(home->getBuildList(), buildType))
            return showHomeLandTechUpgradeWnd(homeBuildUpgradeRecords(buildType, 1).techId);
        // Must come before the links below, which open other windows or move the map. A link that
        // leads nowhere keeps this window, since the player isn't taken elsewhere.
        if (!leadsNowhere(type)) hide();
        if (type == ETaskType::ForcePass) hideHomeLandWnd();
        // The link to the land itself would only lead through the clouds once more.
        if (getTaskLink(type) != "homeland") execLink(getTaskLink(type));
        else if (type == ETaskType::HomelandBuildLevel && firstBuildOf(buildType)) gotoBuild(firstBuildOf(buildType));
        else if (type == ETaskType::HomelandHeroHoused || type == ETaskType::HomelandHeroAtWork) showHomeLandHeroWnd();
    }

    void showUpgrade() {
        setHomelandAttrTip(panel("now"), tower.Type, std::to_string(levelOf(tower).score));
        setHomelandAttrTip(panel("next"), tower.Type, std::to_string(next().score));
        picture("subject", next().icon);
        text("level", "Lv.%d", next().level);
        showWork(panel("work"), {.costs = next().costList,
                                 .time = next().time,
                                 .endTm = tower.EndTm,
                                 .begin = [this] { begin(); },
                                 .diamonds = [this] { payDiamonds(); },
                                 .speedUp = [this] { showHomeLandBuildSpeedWnd(HomeWork::Build, tower.BuildId); },
                                 .over = [this] { hide(); }});
        for (auto button : {"begin", "diamonds"})
            part(button).grey = !home->getHomeBuildCanUpgrade(tower.Type, next().level);
    }

    // Not a plain question: if the research is lacking, it also opens the window for it. Call it
    // in answer to a tap and not while drawing.
    bool hasResearch() {
        bool has = home->isTechActived(next().techId);
        if (!has) showHomeLandTechUpgradeWnd(next().techId);
        return has;
    }

    // Research is checked before the costs, so a player who lacks it is led there first and
    // `affordAll` isn't reached.
    void begin() {
        if (hasResearch() && affordAll(next().costList)) send(GS_Homeland_BuildUpgrade_Req{tower.BuildId});
    }

    void payDiamonds() {
        if (!hasResearch()) return;
        // The id and `runs` are captured by value, which fixes the choice at the moment of the tap
        // and frees the callback from this window. An end time above 0 means that work is under
        // way and gets sped up; otherwise the diamonds pay for a new upgrade.
        spendDiamonds([id = tower.BuildId, runs = tower.EndTm > 0] {
            if (runs) send(GS_Homeland_BuildSpeedDiamond_Req{id});
            else send(GS_Homeland_BuildUpgrade_Req{.BuildId = id, .UseDiamond = 1});
        });
    }

    HomeBuild tower;
};
}

void showHomeLandMainTowerUpgradeWnd() { openWnd<tzHomeLandMainTowerUpgradeWnd>(); }

WINDOW(tzHomeLandMainTowerUpgradeWnd, [] { withHomeland(showHomeLandMainTowerUpgradeWnd); })
WINDOW(tzHomeLandMainTowerUpgradeWnd__TasksDone, [] {
    withHomeland([] {
        // The tasks are taken out while the window opens, so that its first drawing finds none
        // left to do, and are then put back. A later refresh sees the real tasks again.
        auto tasks = std::exchange(home->HomelandInfo.MainTask, {});
        showHomeLandMainTowerUpgradeWnd();
        home->HomelandInfo.MainTask = tasks;
    });
})
