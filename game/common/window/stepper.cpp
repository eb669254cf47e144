/*
 * Lets four buttons change one shared count between a least and a most. Each button computes a
 * goal from the current count, which is then checked, limited and stored, and a real change
 * redraws the bar and number and tells the owner. The result also decides whether a held button
 * goes on repeating.
 */
#include "game/common/window/stepper.h"

#include "game/common/window/task_row.h"

// Steps of ten stop at round numbers, and at the ends.
static int tenLess(int count) {
    // Rounds up to a ten: 25 gives 15, then 20. At 10 or below it stays as it is, and the caller
    // limits it to the least.
    int less = count - 10;
    return less > 10 ? (less + 9) / 10 * 10 : less;
}
static int tenMore(int count, int most) {
    int more = std::min(most, count + 10);
    // In the same ten as the most it isn't rounded: from 20 with a most of 27, rounding would give
    // 20 again and never reach the end.
    return more > 10 && more / 10 != most / 10 ? more / 10 * 10 : more;
}

static void showCount(const Panel& place, const Stepper& stepper) {
    showCappedBar(place, "bar", stepper.count, std::max(1, stepper.most));
    if (stepper.showsMost) place.text("number", "%d/%d", stepper.count, stepper.most);
    else place.text("number", stepper.count);
    fire(stepper.changed, stepper.count);
}

// False: refused.
static bool stepTo(const Panel& place, Stepper& stepper, int count) {
    if (stepper.most < stepper.least) return false;  // not even one is possible
    // Asked before the count is limited, so also when it already stands at the most.
    if (count > stepper.count && stepper.mayAdd && !stepper.mayAdd()) return false;
    count = std::clamp(count, stepper.least, stepper.most);
    // At an end nothing changes, so `changed` isn't called again.
    if (count != std::exchange(stepper.count, count)) showCount(place, stepper);
    return true;
}

void showStepper(const Panel& place, Stepper given) {
    // Shared, as the tap handlers outlive this call and must all see the same count.
    auto stepper = std::make_shared<Stepper>(std::move(given));
    auto button = [&](const char* id, int (*goal)(const Stepper&)) {
        Button& held = place.part<Button>(id);  // after a refusal, it asks again only on the next press
        held.onEvent = [&held](std::string_view event) { held.repeats |= event == "down"; };
        place.onTap(id, [=, &held] { held.repeats = stepTo(place, *stepper, goal(*stepper)); });
    };
    button("min", [](const Stepper& now) { return now.tens ? tenLess(now.count) : now.least; });
    button("dec", [](const Stepper& now) { return now.count - 1; });
    button("add", [](const Stepper& now) { return now.count + 1; });
    button("max", [](const Stepper& now) { return now.tens ? tenMore(now.count, now.most) : now.most; });
    place.state("", stepper->tens ? "tens" : "");
    showCount(place, *stepper);
}
