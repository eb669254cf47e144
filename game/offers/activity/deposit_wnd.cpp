// The savings: diamonds deposited for a week come back with interest. A second window asks for the amount.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/event_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/common/window/notices.h"
#include "game/common/window/quality.h"
#include "game/common/window/reel.h"
#include "game/common/window/stepper.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/activity/winners.h"
#include "game/offers/events/event_wnd.h"

// Refers to the live record, which the next answer may replace; copy it if it has to last.
static const std::optional<DepositInfo>& deposit() { return g_GameData::ActivityInfo->DepositInfo; }

namespace {

class tzActivityWnd_DepositDetail : public qnBaseWnd {
public:
    tzActivityWnd_DepositDetail()
        : qnBaseWnd("offers/activity/deposit_detail", {.retain = Retain::Lv3, .begins = true}) {
        money({EMoneyType::Diamond});
        onTap("invest", [this] { onInvest(); });
        onTap("vip", [] { execLink("vip"); });
        // Any activity answer closes this window, not only the one to its own request.
        onEvent(Event_Activity_Ack, [this] { hide(); });
        // Choosing the same amount again renews its colour for the new balance.
        onEvent(Event_Update_Money, [this] { choose(numSel_); });
    }

    void refresh(const DepositInfo& running, const DepositRow& level) {
        // The lower bound of 1 keeps the step from being a divisor of zero below.
        int step = std::max(1, level.depositMin), days = running.daysThatCount(serverSecond());
        numAll_ = level.depositMax - running.Invest;
        rate_ = days * level.dailyRate;
        text("least", step);
        text("most", numAll_);
        text("days", days);
        text("rate", percent(rate_ * 100));
        // The number of steps is rounded up and the amount capped, so that the limit itself can be
        // reached. With steps of 100 and 250 left there are 349 / 100 = 3 steps, and the third
        // gives 250 instead of 300.
        showStepper(panel("amount"), {.most = (numAll_ + step - 1) / step,
                                      .changed = [=, this](int steps) { choose(std::min(steps * step, numAll_)); }});
        // The rate depends on the days that still count, so a change in their number works
        // everything out again.
        everySecond("days", [=, this] {
            if (running.daysThatCount(serverSecond()) != days) refresh(running, level);
        });
    }

private:
    void choose(int diamonds) {
        numSel_ = diamonds;
        text("number", diamonds);
        part("number").color = hasEnoughMoney(EMoneyType::Diamond, diamonds) ? FONT_COLOR_WHITE : FONT_COLOR_RED;
        text("revenue", decimal(diamonds * rate_));
    }

    void onInvest() {
        if (!afford(EMoneyType::Diamond, numSel_)) return;
        // The amount is fixed at the tap, so a change of numSel_ while the question is open
        // doesn't alter what is sent.
        auto invest = [diamonds = numSel_] { send(GS_Activity_DepositAdd_Req{diamonds}); };
        // The full amount needs no question. Otherwise the message names the interest forgone: 400
        // chosen out of 1000 at a rate of 0.07 gives 600 * 0.07 = 42.
        if (numSel_ == numAll_) return invest();
        // "With a full deposit you would earn %d more diamonds. Save only this much?", "Yes", "Let me see"
        showMessageNewBoxWnd(getStringTable(11962, std::lround((numAll_ - numSel_) * rate_)), {}, invest,
                             getStringTable(11964), {}, getStringTable(11963));
    }

    int numSel_ = 0, numAll_ = 0;  // the chosen amount, and the most that can still be deposited
    double rate_ = 0;
};
}

static void showActivityDepositDetailWnd() {
    // Opens nothing when there is no deposit record or no table row for its level.
    if (auto* level = deposit() ? qnDepositTable.getRecord(deposit()->Level) : nullptr)
        openWnd<tzActivityWnd_DepositDetail>(*deposit(), *level);
}

static void onDeposit() {
    if (!deposit()) return;
    // A set EndTm means diamonds are already deposited, so the tap claims them. refreshTime keeps
    // the button disabled until they mature.
    if (deposit()->EndTm) send(GS_Activity_DepositGain_Req{});
    else showActivityDepositDetailWnd();
}

namespace {
// Arrives with the data already fetched: opening it starts with a request, and the answer shows
// the window. Each later activity answer runs refresh() again.
class tzActivityWnd_Deposit : public qnBaseWnd {
public:
    tzActivityWnd_Deposit()
        : qnBaseWnd("offers/activity/deposit", {.full = true, .outside = "", .newTag = ENewTagType::Deposit}) {
        money({EMoneyType::Diamond});
        showEventHead(*this, EOperateType::Deposit);
        onTap("main", onDeposit);
        onTap("add", showActivityDepositDetailWnd);
        onTap("rule", [] { showRuleWnd(RuleType_Deposit); });
        onEvent(Event_Activity_Ack, [this] { refresh(); });
    }

    void refresh() {
        if (!deposit()) return;
        // A copy, because the functions set up below run later, when the live record may have
        // changed.
        const DepositInfo now = *deposit();
        auto* level = qnDepositTable.getRecord(now.Level);
        if (level) showLevel(now, *level);
        // "You have already claimed today's red envelope."
        onTap("redbag", now.DailyAward ? 11960 : 0, [] { send(GS_Activity_DepositDailyAward_Req{}); });
        badge("redbag", [now] { return !now.DailyAward; });
        showRevenue(now.Revenue);
        // Without a table row for the level nothing can be added, and the test on level also
        // guards the access to its limit.
        everySecond("main", [=, this] { refreshTime(now, level && now.Invest < level->depositMax); });
        winners_.freshPlayer(g_Self::kActivityHandler->DepositRecordList);
    }

private:
    void showLevel(const DepositInfo& now, const DepositRow& level) {
        show("best", !now.EndTm);
        text("most", decimal(level.depositMax * level.dailyRate * DepositDays));
        auto* next = qnDepositTable.getRecord(now.Level + 1);
        show("next", next);
        // With 5 deposits needed and 3 made, 2 are shown. At the last level there is no next row
        // and the line stays hidden.
        if (next) say("next", 11959, next->upNum - now.ReachCount);  // "Deposits until the next level: %d"
    }

    // Fills the digits from the right; those that aren't needed stay closed.
    void showRevenue(int revenue) {
        // Revenue 305 fills the last three places with 5, 0 and 3. The zero is shown because 30 is
        // still left at that point; after the 3 nothing is left and the remaining places stay
        // closed. Revenue 0 closes them all, and digits beyond the number of places are dropped.
        auto places = part("digits").children();
        for (std::size_t at = places.size(); at-- > 0;) {
            Panel place(*places[at]);
            place.picture("", format("image/tz_activity/deposit/deposit_%s.png", revenue > 0 ? "numbg" : "numno"));
            place.show("reel", revenue > 0);
            place.part<Reel>("reel").turnTo(float(revenue % 10));
            revenue /= 10;
        }
    }

    void refreshTime(const DepositInfo& now, bool canAdd) {
        // Three cases follow from EndTm and left. With no deposit both are 0 and the button offers
        // one; while one runs, left is positive and the button is disabled; once it matures, the
        // button claims it.
        double left = now.EndTm ? secondsUntil(now.EndTm) : 0;
        say("action", now.EndTm ? 10218 : 11961);  // "Claim", "Deposit"
        picture("main", now.EndTm ? "ui/button_green" : "ui/button_orange");
        show("left", left > 0);
        text("left", getPassTime2(left));
        enable("main", left <= 0);
        // Adding ends when exactly one day is left.
        show("add", canAdd && left > SecondsOfADay);
        show("matured", now.EndTm && left <= 0);
    }

    Winners winners_{panel("winners")};
};
}

void showActivityDepositWnd() { openWnd<tzActivityWnd_Deposit>(); }
// Only asks for the data; the handler of the answer calls showActivityDepositWnd.
WINDOW(tzActivityWnd_Deposit, [] { send(GS_Activity_DepositData_Req{}); })
WINDOW(tzActivityWnd_DepositDetail, [] { openWnd<tzActivityWnd_DepositDetail>(DepositInfo{}, qnDepositTable[1]); })
