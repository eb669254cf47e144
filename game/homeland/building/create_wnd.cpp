// The cost and benefits of a new building, shown once its place is chosen.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/costs.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/windows.h"

namespace {
// Refresh has to run first, since it stores the type and place from which the texts, the cost and
// the request are made. Both buttons end in build and differ in the flag that says whether
// diamonds pay.
class tzHomeLandBuildCreateWnd : public qnBaseWnd {
public:
    tzHomeLandBuildCreateWnd() : qnBaseWnd("homeland/homeland_buildcreate") {
        onTap("build", [this] {
            // The ordinary button sends nothing unless affordAll accepts the whole cost list of
            // level 1.
            if (affordAll(first().costList)) build(false);
        });
        onTap("diamonds", [this] { spendDiamonds([this] { build(true); }); });
        onEvent(Event_Update_Money, [this] { showCost(); });
    }

    void refresh(int buildType, HomeCell place) {
        type = buildType;
        cell = place;
        text("title", homeBuildRecords[type].name);
        text("desc", homeBuildRecords[type].desc);
        showBuildPicture(*this, type, 1);
        setHomelandAttrTip(panel("figure"), type, levelText(first(), {.perHour = false}));
        show("places", first().heroNum > 0);
        setHomelandAttrTip(panel("places"), 0, std::to_string(first().heroNum));
        showCost();
    }

private:
    const HomeLevelRow& first() const { return homeBuildUpgradeRecords(type, 1); }

    void showCost() {
        // A building without costs has no front entry to read, so the cost, the diamonds button
        // and the price are left as they are.
        if (first().costList.empty()) return;
        auto& need = first().costList.front();
        std::int64_t owned = getResourceByType(need.Type, need.Id);
        showHomeCost(panel("cost"), need);
        panel("cost").text("num", "%d/%d", owned, need.Count);
        // With 30 owned of 50 needed the diamonds button is shown. With exactly 50 owned it is
        // hidden, because the comparison is strict.
        show("diamonds", owned < need.Count);
        text("price", diamondsForShortfall(need, owned));
    }

    // The window closes as soon as the request is sent and does not wait for an answer.
    void build(bool withDiamonds) {
        send(GS_Homeland_BuildCreate_Req{type, cell, withDiamonds});
        hide();
    }

    int type = 0;
    HomeCell cell{};
};
}

void showHomeLandBuildCreateWnd(int type, HomeCell cell) { openWnd<tzHomeLandBuildCreateWnd>(type, cell); }

WINDOW(tzHomeLandBuildCreateWnd, [] { showHomeLandBuildCreateWnd(EHomeBuildType::MagicHut, {100, 10}); })
