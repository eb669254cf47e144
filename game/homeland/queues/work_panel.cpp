/*
 * Fills the panel of a job that takes time, in one of two forms. A job with an end time gets a
 * countdown that is rewritten every second, and any other gets its costs, duration and diamond
 * price written once. Both forms, and hiding the panel, register a callback under the one timer
 * name "work", so that a countdown from an earlier showing does not go on writing into the panel.
 */
#include "game/homeland/queues/work_panel.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/item_icon.h"
#include "game/homeland/state/home_handler.h"

void showHomeCost(Panel cost, const AwardInfo& need) {
    std::int64_t owned = getResourceByType(need.Type, need.Id);
    bool enough = owned >= need.Count;
    cost.picture("icon", getAwardIconPath(need.Type, need.Id));
    // Owning 30 of 50 gives "30/50", while owning 80 gives just "50".
    cost.text("num", enough ? std::to_string(need.Count) : format("%d/%d", owned, need.Count));
    cost.quality("num", enough ? EQuality::Green : EQuality::Red);
}

// If the work has just ended when the window opens, the window still stays for a moment.
void showWorkTimer(Panel panel, std::int64_t endTm, int time, std::function<void()> over) {
    panel.everySecond("work", [=, opening = true]() mutable {
        std::int64_t left = endTm - serverSecond();
        panel.text("left", homeDuration(double(left)));
        panel.bar("elapsed", workPercent(endTm, time), 100);
        panel.text("price", diamondsForTime(left));
        // The exchange returns true on the first run only, which skips `over` that once. It has to
        // stay on the left of the && so that it is evaluated on each run.
        if (!std::exchange(opening, false) && left <= 0) fire(over);
    });
}

static void showPrices(Panel panel, const WorkShow& work) {
    std::int64_t diamonds = diamondsForTime(work.time);
    // The price for finishing at once is the price of the whole duration plus that of whatever is
    // lacking from each cost.
    for (auto& cost : work.costs) diamonds += diamondsForShortfall(cost, getResourceByType(cost.Type, cost.Id));
    panel.slots("costs").fill(work.costs, showHomeCost);
    panel.text("time", homeDuration(work.time));
    panel.text("price", diamonds);
    panel.everySecond("work", [] {});
}

void showWork(Panel panel, const WorkShow& work) {
    panel.show("");
    panel.state("", work.endTm > 0 ? "running" : "");
    panel.onTap("begin", work.begin);
    panel.onTap("diamonds", work.diamonds);
    panel.onTap("speedUp", work.speedUp);
    if (work.endTm > 0) showWorkTimer(panel, work.endTm, work.time, work.over);
    else showPrices(panel, work);
}

void hideWork(Panel panel) {
    panel.show("", false);
    panel.everySecond("work", [] {});
}
