// The guild's party: three dishes a day, each at its own hours. The one being served takes up more room.
#include "game/common/foundation/server_clock.h"
#include "game/common/window/bubble.h"
#include "game/common/window/set_handler.h"
#include "game/social/guild/legion_help.h"

// Finishing a dish outranks its hours, so one that was eaten stays "eaten" after EndTm. Both
// bounds count as open: with StartTm 100 and EndTm 200, second 99 is "waiting", 100 and 200 are
// "open", and 201 is "missed".
static std::string_view stateOf(const LegionDish& dish) {
    if (dish.State == ECommonState::END) return "eaten";
    if (double(dish.EndTm) < serverSecond()) return "missed";
    return serverSecond() < double(dish.StartTm) ? "waiting" : "open";
}

// Runs at each redraw of a dish that has ended, so it leaves early unless a reminder is still set.
// refreshSetState() then copies the change into the handler's flags, which the party's red point
// reads, without waiting for its ten-second turn.
static void forgetReminder(int number) {
    if (!g_Self::kSetHandler->getLegionPartyRequireRed(number)) return;
    g_Self::kSetHandler->setLegionPartyRequireRed(number);
    kLegionHandler->refreshSetState();
}

static void showMeals(Panel row, int number) {
    auto* level = qnLegionLevelTable.getRecord(kLegionHandler->getMyLegionLevel());
    // A level without a record falls back on the stamina of a default row.
    const int stamina = level ? level->tili : LegionLevelRow{}.tili, price = kLegionBaseTable->dinner.diamondCost;
    for (int helpings = 0; auto* meal : {"plain", "feast"}) {
        row.panel(meal).picture("food", format("guild/%s/%d", meal, number));
        // The first meal gives one helping and the second two: a level worth 30 stamina shows +30
        // and +60.
        row.panel(meal).text("stamina", "+%d", ++helpings * stamina);
    }
    row.cost("eatWell", EMoneyType::Diamond, price);
    row.cost("makeUp", EMoneyType::Diamond, 2 * price);
    row.onTap("eat", [number] { send(GS_LegionAux_Dinner_Req{number, 0}); });
    // Both paid buttons send the same request. The price shown is the only difference made here.
    for (auto* paid : {"eatWell", "makeUp"})
        row.onTap(paid, [number] { send(GS_LegionAux_Dinner_Req{number, EMoneyType::Diamond}); });
}

static void showDish(Panel row, const LegionDish& dish, int index) {
    constexpr int FirstTitle = 10937;  // "Breakfast", "Lunch", "Dinner"
    // The list counts from 0, but pictures, reminders and requests count dishes from 1.
    const int number = index + 1;
    const std::string_view state = stateOf(dish);
    row.state("", state);
    row.picture("banner", format("guild/meal_time/%d", number));
    row.say("meal", FirstTitle + index);
    row.text("wait", SprintfHHMMSSNo24(std::max(0., double(dish.StartTm) - serverSecond())));
    showMeals(row, number);
    // The view points at a string literal, so the lambda can keep it after this call returns.
    row.onTap("table", [state] {
        if (state == "eaten") g_Bubble.bubbleInfo(11083);         // "Already claimed"
        else if (state == "waiting") g_Bubble.bubbleInfo(11294);  // "This dish isn't served yet."
    });
    // Holds for eaten dishes too, not just "missed" ones: seeing an ended dish here is what stops
    // its reminder.
    if (double(dish.EndTm) < serverSecond()) forgetReminder(number);
}

namespace {
class tzLegionDinnerWnd : public qnBaseWnd {
public:
    tzLegionDinnerWnd() : qnBaseWnd("social/legion_dinner") {
        onEvent(Event_LegionDinner, [this] { refresh(); });
    }

    void refresh() {
        shownAt_ = serverSecond();
        slots("dishes").fill(g_GameData::LegionInfo->DinnerList, showDish);
    }
    void onFrameUpdate(float) override {  // checked each frame, so that a price changes in the right second
        if (serverSecond() != shownAt_) refresh();
    }

private:
    double shownAt_ = 0;
};
}

void showLegionDinner() { openWnd<tzLegionDinnerWnd>(); }
WINDOW(tzLegionDinnerWnd, showLegionDinner)
