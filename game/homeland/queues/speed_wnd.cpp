// Shortens a running upgrade or research: step by step with items, or at once with diamonds.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/stepper.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

static std::int64_t ownedOf(int itemId) { return getResourceByType(EResourceType::Item, itemId); }

// Items that the player owns come first.
static std::vector<HomeSpeedItemRow> getHomeSpeedItemRecordList(int itemType) {
    std::vector<HomeSpeedItemRow> items;
    for (auto& item : homeSpeedItemRecords)
        if (item.speeds(itemType)) items.push_back(item);
    // Stable, so that within the owned and the missing items the order of the table is kept.
    std::ranges::stable_partition(items, [](auto& item) { return ownedOf(item.id) > 0; });
    return items;
}

namespace {
class tzHomeLandBuildSpeedWnd : public qnBaseWnd {
public:
    tzHomeLandBuildSpeedWnd() : qnBaseWnd("homeland/homeland_buildspeed", {.begins = true}) {
        onTap("use", [this] { useItems(); });
        onTap("diamonds", [this] { payDiamonds(); });
        // Used items and a changed stock come back as events; showWork() then reads everything
        // anew, or closes the window if the work is done.
        for (auto* event : {&Event_Homeland_Speed_Ack, &Event_Update_Item}) onEvent(*event, [this] { showWork(); });
    }
    void refresh(HomeWork workKind, int workId) {
        kind = workKind;
        id = workId;
        // Items for building and for research differ, so a choice made for earlier work must not
        // carry over.
        chosen = 0;
        showWork();
    }

private:
    bool isBuilding() const { return kind == HomeWork::Build; }

    void showWork() {
        auto* build = isBuilding() ? home->getBuild(id) : nullptr;
        auto* tech = isBuilding() ? nullptr : home->getTech(id);
        // Work that is no longer found counts as ended at 0, so the next line closes the window.
        endTm = build ? build->EndTm : tech ? tech->EndTm : 0;
        if (endTm <= serverSecond()) return hide();

        // Research has no building row; the row (0, 0) just gives the reference something to bind
        // to and is not read. For a building the next level counts, as that is what it is being
        // raised to.
        auto& level = build ? homeBuildUpgradeRecords(build->Type, build->Level + 1) : homeBuildUpgradeRecords(0, 0);
        picture("subject", build ? level.icon : homeTechRecords[id].icon);
        text("name", build ? homeBuildRecords[build->Type].name : homeTechRecords[id].name);
        showWorkTimer(*this, endTm, build ? level.time : homeTechRecords[id].time, [this] { hide(); });
        choose(chosen);
    }

    void choose(int itemId) {
        chosen = itemId;
        auto items = getHomeSpeedItemRecordList(isBuilding() ? EItemType::HomeBuildSpeed : EItemType::HomeTechSpeed);
        slots("items").fill(items, [this](Panel cell, const HomeSpeedItemRow& item) { showItem(cell, item); });

        // At least one minute, so that the division below never has a divisor of 0.
        std::int64_t each = std::max(homeSpeedItemRecords[chosen].minute, 1) * 60;
        // Rounded up, so the last item may save more than is left: 601 seconds with items of 5
        // minutes need (601 + 299) / 300 = 3. A player who owns 2 can use 2.
        int most = int(std::min(ownedOf(chosen), (endTm - serverSecond() + each - 1) / each));
        showStepper(
            panel("count"),
            {.most = most, .count = std::min(most, 1), .showsMost = false, .changed = [this](int n) { showCount(n); }});
    }

    void showItem(Panel cell, const HomeSpeedItemRow& item) {
        std::int64_t owned = ownedOf(item.id);
        cell.item("item").refreshAward(EResourceType::Item, item.id, owned, {.name = false});
        cell.item("item").grey = owned < 1;
        cell.text("minutes", "%dm", item.minute);
        cell.show("frame", item.id == chosen);
        // The id is copied because item belongs to a list that is gone once choose() returns. The
        // stock is read again on the tap, as it may have changed since the cell was drawn.
        cell.onTap("item", [this, itemId = item.id] {
            if (ownedOf(itemId) > 0) choose(itemId);
            else showGetWayWnd(EResourceType::Item, itemId, 0);
        });
    }

    void showCount(int items) {
        count = items;
        text("saved", "%dm", count * homeSpeedItemRecords[chosen].minute);
        // Keeps a request for 0 items from being sent.
        enable("use", count > 0);
    }

    void useItems() {
        // The window stays open, so that the player can go on with more items after the answer.
        if (isBuilding()) send(GS_Homeland_BuildSpeedItem_Req{id, {{chosen, count}}});
        else send(GS_HomelandTech_SpeedItem_Req{id, {{chosen, count}}});
    }

    void payDiamonds() {
        // The price is worked out from the time left at the moment of the tap, so it falls as the
        // work goes on. Too few diamonds lead to the recharge window, and nothing is sent.
        if (getResourceMoneyByType(EMoneyType::Diamond) < diamondsForTime(endTm - serverSecond()))
            return showRechargeWnd();
        if (isBuilding()) send(GS_Homeland_BuildSpeedDiamond_Req{id});
        else send(GS_HomelandTech_SpeedDiamond_Req{id});
        hide();
    }

    HomeWork kind = HomeWork::Build;
    int id = 0, chosen = 0, count = 0;  // the chosen item, and how many to use
    std::int64_t endTm = 0;
};
}

void showHomeLandBuildSpeedWnd(HomeWork kind, int id) { openWnd<tzHomeLandBuildSpeedWnd>(kind, id); }

WINDOW(tzHomeLandBuildSpeedWnd, [] {
    withHomeland([] {
        auto& techs = homeland().TechInfo.TechList;
        showHomeLandBuildSpeedWnd(HomeWork::Tech, techs.at(techs.size() - 1).TechId);  // the last one begun
    });
})
