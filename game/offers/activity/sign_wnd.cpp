// The daily sign-in: a gift for each day of a month, and extra awards for the total number of days.
#include "game/common/foundation/message.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/item.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_wnd.h"

static void showDay(Panel cell, const SignRow& row, const DailySignInfo& sign) {
    // With SignDay 5 and DailyState YES, days 1 to 4 are taken, day 5 waits and day 6 is neither.
    // Once DailyState is END, day 5 is taken as well.
    bool today = row.day == sign.SignDay, waits = today && sign.DailyState == ECommonState::YES;
    bool taken = row.day < sign.SignDay || (today && sign.DailyState == ECommonState::END);
    cell.root().id = format("day%d", row.day);
    cell.say("day", 11124, row.day);  // "Day %d"
    cell.show("double", row.double_ == 1);
    cell.item("award").refreshAward(row.award, {.name = false});
    cell.picture("sheet", format("image/tz_activity/sign/sign_cell%d.png", today ? 2 : 1));
    cell.state("", taken ? "taken" : waits ? "waits" : "");
    // Only today's cell can send the request, and only while its gift waits. The request names no
    // day.
    cell.part<Button>("sign").setEnabled(waits);
    cell.onTap("sign", [] { send(GS_Activity_Sign_Req{}); });
    // Copies the handler set on the line above, so it has to come after it. Assigning null also
    // clears what the cell may have kept from another day.
    cell.item("award").onTap = waits ? cell.part<Button>("sign").onTap : nullptr;  // otherwise a tap explains the award
}

namespace {
class tzActivityWnd_Sign : public qnBaseWnd {
public:
    tzActivityWnd_Sign() : qnBaseWnd("offers/activity/sign", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        showEventHead(*this, EOperateType::DailySign);
        // An answer refills the window but doesn't scroll, so the list stays where the player left
        // it.
        onEvent(Event_Activity_Ack, [this] { fill(); });
    }

    // Brings today's row into view. The clamp turns a SignDay of 0 into the first row, and one
    // past the end of the table into the last.
    void refresh() {
        fill();
        if (auto& sign = g_GameData::ActivityInfo->DailySign)
            list("days").scrollTo(std::clamp(sign->SignDay, 1, int(qnSignTable.size())) - 1);
    }

private:
    void fill() {
        auto& sign = g_GameData::ActivityInfo->DailySign;
        if (!sign) return;
        showTarget(*sign);
        // The function holds its own copy of sign, so it doesn't depend on ActivityInfo staying
        // unchanged.
        list("days").fill(qnSignTable, [sign = *sign](Panel cell, auto& row) { showDay(cell, row, sign); });
    }

    // Once all are claimed, the last one stays.
    void showTarget(const DailySignInfo& sign) {
        // Without a TargetAward everything is claimed, and the last record stands in. So target
        // can be null only if TargetAward is set, which the warning below relies on.
        auto* target = sign.TargetAward ? qnSignTargetTable.getRecord(sign.TargetAward->TargetIndex)
                                        : &qnSignTargetTable.records().back();
        show("target", target);
        if (!target) return warning("the sign-in has no target %d", sign.TargetAward->TargetIndex);
        // Once all is claimed, the target's own number is used, so the count and the ring are
        // full.
        int days = sign.TargetAward ? sign.SignTotal : target->day;
        // Either the state or the count is enough: 7 days of 7 can be claimed even if TargetState
        // isn't YES yet.
        bool waits = sign.TargetAward && (sign.TargetState == ECommonState::YES || days >= target->day);
        claim("get",
              !sign.TargetAward ? ECommonState::END
              : waits           ? ECommonState::YES
                                : ECommonState::NO,
              [] { send(GS_Activity_SignTargetAward_Req{}); });
        badge("get", [waits] { return waits; });
        text("count", "%d/%d", days, target->day);
        say("goal", 13081, target->day);  // "Sign in on %d days"
        bar("ring", days, target->day);
        slots("awards").fill(target->awardList);
        // Flashes only if the number has grown since the last fill, as from 5 to 6. The first fill
        // has nothing to compare with and stays still.
        if (lastTarget_ && *lastTarget_ < days) run("progress").play("", "flash");
        lastTarget_ = days;
    }

    // The number of days shown by the last fill, empty before the first.
    std::optional<int> lastTarget_;
};
}

void showActivitySignWnd() { openWnd<tzActivityWnd_Sign>(); }
WINDOW(tzActivityWnd_Sign, [] { showActivitySignWnd(); })
