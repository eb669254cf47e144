// The villages of the wild: each trades once a day, and can be upgraded after enough exchanges.
#include "game/common/foundation/message.h"
#include "game/common/window/costs.h"
#include "game/common/window/item.h"
#include "game/common/window/task_row.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/wild/wild_windows.h"
#include "protocol/homeland_wild.h"

// One limit and one count serve the villages together, so a trade with one leaves fewer for the
// others.
static int tradesLeft() { return homeland().WildVillage.DailyLimit - homeland().WildVillage.DailyCount; }
static std::string tradesLeftText() { return format("%s%d", getStringTable(13185), tradesLeft()); }  // "Left today: "

static void showProgress(Panel place, const VillageInfo& village, std::string_view caption) {
    place.text("count", "%s%d/%d", caption, village.TaskCount, village.TaskTarget);
    showCappedBar(place, "progress", village.TaskCount, village.TaskTarget, 99.9);
}

static void showExchange(Panel row, const VillageInfo& village, const WildVillageLevelRow& level) {
    row.state("", village.TaskState == 1 ? "traded" : "exchange");
    row.item("give").refreshAward(level.cost, {.name = false});
    row.item("take").refreshAward(level.award, {.name = false});
    // The text in the middle is empty while trades are left. With a limit of 5 and a count of 5
    // nothing remains, and the notice about today's trades is passed instead. The tap keeps copies
    // of the id and the cost, since it outlives this call.
    row.onTap("exchange", tradesLeft() < 1 ? tradesLeftText() : "", [id = village.VillageId, cost = level.cost] {
        if (afford(cost)) send(GS_HomelandWild_VillageTask_Req{id});
    });
}

static void showUpgrade(Panel row, const VillageInfo& village, const WildVillageLevelRow& level) {
    // Looks one level ahead: a village at level 3 can be upgraded only if the table has a row for
    // level 4, and otherwise counts as grown.
    row.state("", wildVillageUpgradeRecords.getRecord(village.VillageId, village.Level + 1) ? "upgrade" : "grown");
    // A copy, because the next line removes entries and the table's own row must keep them. If
    // only zero counts were listed, nothing is left and `free` is shown.
    auto costs = level.buildCost;
    std::erase_if(costs, [](auto& cost) { return !cost.Count; });  // the first step is free
    row.slots("buildCost").fill(costs);
    row.show("free", costs.empty());
    row.onTap("upgrade", [id = village.VillageId, costs] {
        if (affordAll(costs)) send(GS_HomelandWild_VillageUpgrade_Req{id});
    });
}

// Expects the table to have a row for the village's present level. `tzHomeLandVillageWnd` sees to
// that by leaving out the villages that have none.
static void showVillage(Panel row, const VillageInfo& village) {
    auto& level = wildVillageUpgradeRecords(village.VillageId, village.Level);
    row.root().id = format("village%d", village.VillageId);
    row.text("name", wildVillageRecords[village.VillageId].name);
    row.picture("view", wildVillageRecords[village.VillageId].image);
    row.text("level", "Lv.%d", village.Level);
    showProgress(row, village, "");
    // Reaching the target replaces the exchange with the upgrade: at 4 of 5 the row still trades,
    // at 5 of 5 it no longer does.
    if (village.TaskCount >= village.TaskTarget) showUpgrade(row, village, level);
    else showExchange(row, village, level);
}

namespace {

// Tells about a single village and offers no trade itself; its button leads on to the list, where
// trades and upgrades are made.
class tzHomeLandWildVillageWnd : public qnBaseWnd {
public:
    tzHomeLandWildVillageWnd() : qnBaseWnd("homeland/wild_village") {
        onTap("villages", [this] {
            hide();
            showHomeLandVillageWnd();
        });
    }

    void refresh(int villageId) {
        auto* village = entryOf(homeland().WildVillage.VillageList, &VillageInfo::VillageId, villageId);
        auto* record = wildVillageRecords.getRecord(villageId);
        // The village comes from the homeland's state and the record from the tables. Both are
        // dereferenced below, so the lack of either closes the window.
        if (!village || !record) return hide();
        text("title", record->name);
        text("desc", record->desc);
        picture("banner", record->image);
        text("level", village->Level);
        showProgress(*this, *village, getStringTable(13184));  // "Progress: "
    }
};

// The rows only send requests. Their answers end in the update event, which draws the whole list
// again, so progress, costs and trades left change together.
class tzHomeLandVillageWnd : public qnBaseWnd {
public:
    tzHomeLandVillageWnd() : qnBaseWnd("homeland/villages", {.outside = ""}) {
        money({EMoneyType::HomeFood});
        onEvent(Event_Update_HomelandWild, [this] { refresh(); });
    }

    void refresh() {
        // Works on a copy, as the filter erases from it and the rest is moved into the list, while
        // the homeland's own villages must stay as they are.
        auto villages = homeland().WildVillage.VillageList;
        std::erase_if(villages, [](auto& village) {
            return !wildVillageUpgradeRecords.getRecord(village.VillageId, village.Level);
        });
        text("left", tradesLeftText());
        // Asked after the filter, so that a list with no showable village counts as empty, and
        // before the move below.
        show("empty", villages.empty());
        list("rows").fill(std::move(villages), showVillage);
    }
};

}
// Goes through `withHomeland` itself, so callers needn't, as the preview at the end shows.
void showHomeLandVillageWnd() {
    withHomeland([] { openWnd<tzHomeLandVillageWnd>(); });
}

void showHomeLandWildVillageWnd(int villageId) { openWnd<tzHomeLandWildVillageWnd>(villageId); }

WINDOW(tzHomeLandWildVillageWnd, [] { withHomeland([] { showHomeLandWildVillageWnd(1); }); })
WINDOW(tzHomeLandVillageWnd, [] { showHomeLandVillageWnd(); })
