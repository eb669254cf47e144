// The targets for perfect chapters as a ladder, with a line that shows how far the player has come.
#include "engine/scene/layout/box.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/force_tables.h"
#include "game/common/window/item.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_wnd.h"
#include "protocol/force_fights.h"

// The line between two rungs is drawn in two halves, one in the row of each.
RungLines linesOfRung(int target, int perfectCount) {
    auto halves = [=](int from, int to) { return 2. * (perfectCount - from) / (to - from); };
    auto below = forceTargets.reached(target - 1), above = forceTargets.next(target);
    double lower = halves(below ? below->target : 0, target) - 1, upper = above ? halves(target, above->target) : 0;
    return {std::clamp(lower, 0., 1.), std::clamp(upper, 0., 1.)};
}

static auto& campaign = g_Self::kForceHandler;
static const ForceTargetInfo& targets() { return g_GameData::ForceInfo->ForceTarget; }

static void showRung(Panel rung, const ForceTargetRow& row) {
    auto [lower, upper] = linesOfRung(row.target, targets().PerfectCount);
    bool claimed = targets().TargetAward >= row.target;
    rung.text("target", row.target);
    rung.part("plate").grey = targets().PerfectCount < row.target;
    rung.bar("lower", lower, 1);
    rung.bar("upper", upper, 1);
    rung.show("lower", forceTargets.reached(row.target - 1));
    rung.show("upper", forceTargets.next(row.target));
    rung.slots("awards").fill(row.awardList, [=](Panel place, const AwardInfo& award) {
        place.item("award").refreshAward(award, {.name = false});
        place.state("", claimed ? "claimed" : "");
    });
}

namespace {
class tzForceTargetWnd : public qnBaseWnd {
public:
    tzForceTargetWnd() : qnBaseWnd("modes/force_target") {
        onEvent(Event_Update_TargetAward, [this] { refresh(); });
    }

    void refresh() {
        auto rungs = qnForceTargetTable.records();
        std::ranges::sort(rungs, std::greater(), &ForceTargetRow::target);
        slots("rungs").fill(rungs, showRung);
        text("perfect", targets().PerfectCount);
        // "Finish more chapters with all stars to claim this.", "You have claimed everything here."
        const int whyNot = forceTargets.next(targets().TargetAward) ? 13118 : 10265;
        onTap("get", campaign->hasForceTargetNotify() ? 0 : whyNot, [] { send(GS_Force_TargetAward_Req{}); });
        badge("get", [] { return campaign->hasForceTargetNotify(); });
        if (!isUnasked()) scrollToTarget(int(rungs.size()));
    }

private:
    // Shows the rung below the current one at the lower edge, except near the ladder's ends.
    void scrollToTarget(int rungs) const {
        constexpr int InSight = 5;
        constexpr float RungHeight = 120, Cut = 5;
        arrangeNow(root());
        auto& ladder = part<ScrollView>("ladder");
        int cell = campaign->getCurForceTargetAndCell().cell;
        if (cell <= InSight) ladder.setContentOffset({0, 0});
        else if (cell > rungs - InSight) ladder.scrollTo({}, 0);
        else ladder.setContentOffset({0, -RungHeight * float(cell - 2) - Cut});
    }
};
}

void showForceTargetWnd() { openWnd<tzForceTargetWnd>(); }
WINDOW(tzForceTargetWnd, showForceTargetWnd)
