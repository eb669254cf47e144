// The upgrade of a building other than the main tower: what it will do, what that costs, and the progress of the work.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/costs.h"
#include "game/common/window/openers.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/windows.h"

// For a warehouse, the next limit is the present one scaled by the ratio of the two levels'
// values: a limit of 1000 with values 200 and 250 becomes 1250. This is done for each of the
// homeland's moneys.
static void showStores(Panel window, const HomeLevelRow& now, const HomeLevelRow& next) {
    window.slots("rises").fill(HomeMoneys, [&](Panel row, int money) {
        auto limit = double(home->getMoneyLimit(money));
        showStoreAttr(row.panel("now"), money, limit);
        showStoreAttr(row.panel("next"), money, limit * next.value / now.value);
    });
}

static void showFigures(Panel window, const HomeLevelRow& now, const HomeLevelRow& next) {
    struct Rise {
        int type;
        std::string now, next;
    };
    std::vector<Rise> rises{{now.type, levelText(now, {.plus = true}), levelText(next)}};
    // The places for heroes get a row of their own if either level has some, so a rise from 0 to 1
    // is shown too. Type 0 marks this row, which has no attribute type of its own.
    if (now.heroNum || next.heroNum) rises.push_back({0, std::to_string(now.heroNum), std::to_string(next.heroNum)});
    window.slots("rises").fill(rises, [](Panel row, const Rise& rise) {
        setHomelandAttrTip(row.panel("now"), rise.type, rise.now);
        setHomelandAttrTip(row.panel("next"), rise.type, rise.next);
    });
}

namespace {
// The window keeps a copy of the building as it was last shown. Events compare the home's live
// data with that copy to tell a finished upgrade from a mere change of money or work.
class tzHomeLandBuildUpgradeWnd : public qnBaseWnd {
public:
    tzHomeLandBuildUpgradeWnd() : qnBaseWnd("homeland/homeland_buildupgrade") {
        onTap("research", [this] {
            hide();
            // The technology may have become active since the button was drawn, and then the
            // window just closes.
            if (!home->isTechActived(next().techId)) showHomeTechWnd(next().techId);
        });
        onEvent(Event_Update_Money, [this] { follow(); });
        onEvent(Event_Homeland_Build_Ack, [this] { follow(); });
    }

    void refresh(int buildId) {
        auto* found = home->getBuild(buildId);
        // A building that is gone or has no further level closes the window before the copy is
        // replaced. The rest of refresh relies on this, as next reads the row of the level above.
        if (!found || !nextLevelOf(*found)) return hide();
        // This has to be a copy. A pointer into the home's data would change along with it, and
        // follow could no longer see that the level rose.
        build = *found;
        text("title", homeBuildRecords[build.Type].name);
        text("levelNow", "Lv.%d", build.Level);
        text("levelNext", "Lv.%d", build.Level + 1);
        showYard(*this, build);
        (build.Type == EHomeBuildType::Warehouse ? showStores : showFigures)(*this, levelOf(build), next());
        showWayUp();
    }

private:
    const HomeLevelRow& next() const { return homeBuildUpgradeRecords(build.Type, build.Level + 1); }

    // If the copy says level 4 and the home now says 5, the work is done. Otherwise everything is
    // drawn again, and refresh closes the window if the building no longer exists.
    void follow() {
        if (auto* now = home->getBuild(build.BuildId); now && now->Level > build.Level) risen();
        else refresh(build.BuildId);
    }

    void showWayUp() {
        // Research is asked for only while no work is running. An upgrade already under way, with
        // its end time set, keeps its buttons whatever the state of the technology.
        bool needsResearch = !build.EndTm && !home->isTechActived(next().techId);
        showWork(panel("work"), {.costs = next().costList,
                                 .time = next().time,
                                 .endTm = build.EndTm,
                                 .begin = [this] { begin(); },
                                 .diamonds = [this] { spendDiamonds([this] { payDiamonds(); }); },
                                 .speedUp = [this] { speedUp(); },
                                 .over = [this] { risen(); }});
        show("buttons", !needsResearch);
        show("research", needsResearch);
        picture("techIcon", homeTechRecords[next().techId].icon);
        text("techName", homeTechRecords[next().techId].name);
    }

    void begin() {
        // With a queue below 2 and a building already at work, the player is offered another queue
        // instead. This comes before the check of the costs, so a full queue is reported first.
        if (homeland().BaseInfo.BuildQueue < 2 && home->busyBuilds() > 0)
            return showHomeLandBuyQueueWnd(HomeWork::Build);
        if (!affordAll(next().costList)) return;
        send(GS_Homeland_BuildUpgrade_Req{build.BuildId});
        hide();
    }

    // One button serves two cases: with an end time set it pays to finish the running work, and
    // without one it starts the upgrade with diamonds in place of the usual costs.
    void payDiamonds() {
        if (!isShow()) return;  // the work may have ended while the player was asked
        if (build.EndTm > 0) send(GS_Homeland_BuildSpeedDiamond_Req{build.BuildId});
        else send(GS_Homeland_BuildUpgrade_Req{.BuildId = build.BuildId, .UseDiamond = 1});
        hide();
    }

    void speedUp() {
        hide();
        showHomeLandBuildSpeedWnd(HomeWork::Build, build.BuildId);
    }

    // Both the end of the work and an event can lead here. The first call hides the window, so a
    // second one does not repeat the bubble.
    void risen() {
        if (isShow()) g_Bubble.bubbleInfo(13225);  // "Building upgraded!"
        hide();
    }

    HomeBuild build;
};
}

void showHomeLandBuildUpgradeWnd(int buildId) { openWnd<tzHomeLandBuildUpgradeWnd>(buildId); }

// The main tower has a window of its own, which needs no building id.
void openUpgrade(const HomeBuild& build) {
    if (build.Type == EHomeBuildType::MainTower) showHomeLandMainTowerUpgradeWnd();
    else showHomeLandBuildUpgradeWnd(build.BuildId);
}

static void openSample(int type) {
    withHomeland([type] { showHomeLandBuildUpgradeWnd(firstBuildOf(type)); });
}
WINDOW(tzHomeLandBuildUpgradeWnd,
       [] { withHomeland([] { showHomeLandBuildUpgradeWnd(homeland().MapInfo.HouseList.at(1).BuildId); }); })
WINDOW(tzHomeLandBuildUpgradeWnd__Warehouse, [] { openSample(EHomeBuildType::Warehouse); })
