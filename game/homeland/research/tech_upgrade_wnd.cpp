// One research: what it still needs, what it costs, its progress, or that it is finished.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/costs.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

namespace {
// Each refresh sorts the research into one of four cases: locked, ready to begin, running or done.
// Locked shows the needs, done shows only its mark, and the other two share the work panel.
class tzHomeLandTechUpgradeWnd : public qnBaseWnd {
public:
    tzHomeLandTechUpgradeWnd() : qnBaseWnd("homeland/homeland_techup") {
        onEvent(Event_Update_Money, [this] { refresh(techId); });
        onEvent(Event_Homeland_TechActive_Ack, [this] { refresh(techId); });
    }

    void refresh(int id) {
        // Kept because the event handlers and the button callbacks run later and read the id from
        // here.
        techId = id;
        auto& tech = homeTechRecords[id];
        text("title", tech.name);
        text("desc", tech.description());
        picture("subject", tech.icon);

        auto* begun = home->getTech(id);
        // A begun research whose end has been reached counts as done, even though its record still
        // holds an end time. With EndTm 1000 it is running at second 999 and done at second 1000.
        endTm = begun && begun->EndTm > serverSecond() ? begun->EndTm : 0;
        // A research that has begun is never locked, whatever getTechCanActive would say about it
        // now.
        bool isDone = begun && !endTm, isLocked = !begun && !home->getTechCanActive(id);
        show("done", isDone);
        show("needs", isLocked);
        if (isLocked) showNeeds(tech);
        if (isDone || isLocked) return hideWork(panel("work"));
        showWork(panel("work"), {.costs = tech.costList,
                                 .time = tech.time,
                                 .endTm = endTm,
                                 .begin = [this] { begin(); },
                                 .diamonds = [this] { spendDiamonds([this] { payDiamonds(); }); },
                                 .speedUp = [this] { speedUp(); },
                                 .over = [this] { hide(); }});
    }

private:
    struct Need {
        std::string text;
        bool isMet = false;
        std::function<void()> go;
    };

    // Builds one row for the tower level, if one is required, and one for each research that has
    // to come first. A tap on an unmet row leads to where it can be met, and a met row has no tap
    // action.
    void showNeeds(const HomeTechRow& tech) {
        std::vector<Need> needs;
        if (tech.unlockLvl > 0)  // "%s: %s", "Needs"
            needs.push_back(
                {getStringTable(19413, getStringTable(13154),
                                format("%s Lv.%d", homeBuildRecords[EHomeBuildType::MainTower].name(), tech.unlockLvl)),
                 home->getMainLevel() >= tech.unlockLvl, [this] { toTower(); }});
        // The id is captured by value, since the tap comes long after this loop has ended.
        for (int id : tech.unlock)  // "Needs research"
            needs.push_back({getStringTable(19413, getStringTable(13153), homeTechRecords[id].name()),
                             home->isTechActived(id), [id] { showHomeLandTechUpgradeWnd(id); }});
        slots("needs").fill(needs, [](Panel row, const Need& need) {
            row.state("", need.isMet ? "met" : "");
            row.text("what", need.text);
            row.onTap("", need.isMet ? nullptr : need.go);
        });
    }

    void toTower() {
        hide();
        showHomeLandMainTowerUpgradeWnd();
    }

    void begin() {
        // With fewer than two queues, a single running research is enough to block another, so the
        // player is offered a queue instead.
        if (homeland().BaseInfo.TechQueue < 2 && home->busyTechs() > 0) return showHomeLandBuyQueueWnd(HomeWork::Tech);
        if (affordAll(homeTechRecords[techId].costList)) send(GS_HomelandTech_Active_Req{techId});
    }

    void payDiamonds() {
        if (!isShow()) return;  // the work may have ended while the player was asked
        // `endTm` dates from the last refresh and decides what the diamonds buy: the rest of a
        // running research, or the start of one that has not begun.
        if (endTm > 0) send(GS_HomelandTech_SpeedDiamond_Req{techId});
        else send(GS_HomelandTech_Active_Req{.TechId = techId, .UseDiamond = 1});
        hide();
    }

    void speedUp() {
        hide();
        showHomeLandBuildSpeedWnd(HomeWork::Tech, techId);
    }

    int techId = 0;
    // Set by refresh and 0 if the research has not begun or is done.
    std::int64_t endTm = 0;  // while it runs
};
}

void showHomeLandTechUpgradeWnd(int techId) { openWnd<tzHomeLandTechUpgradeWnd>(techId); }

// Builds a sample that opens the research named in the main tower's upgrade record for `level`.
// The level is copied into both lambdas because they run after this function has returned.
static auto towerSample(int level) {
    return [level] {
        withHomeland(
            [level] { showHomeLandTechUpgradeWnd(homeBuildUpgradeRecords(EHomeBuildType::MainTower, level).techId); });
    };
}
WINDOW(tzHomeLandTechUpgradeWnd, towerSample(6))
WINDOW(tzHomeLandTechUpgradeWnd__Locked, towerSample(7))
WINDOW(tzHomeLandTechUpgradeWnd__Running, [] {
    withHomeland([] {
        auto& techs = homeland().TechInfo.TechList;
        showHomeLandTechUpgradeWnd(techs.at(techs.size() - 1).TechId);  // the last one begun
    });
})
