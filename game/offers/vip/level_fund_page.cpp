// The level fund: a free and a paid award for each step of the role's level.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/item.h"
#include "game/entry/channel/pay.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_pages.h"

using namespace g_Self;

constexpr int FirstSteps = 10;  // up to here the list doesn't scroll by itself

// Only the first award of a list is looked at: diamonds in second place count as 0, and so does an
// empty list.
static std::int64_t diamondsIn(const AwardList& awards) {
    bool diamonds = !awards.empty() && awards[0].Type == EResourceType::Money && awards[0].Id == EMoneyType::Diamond;
    return diamonds ? awards[0].Count : 0;
}

// Includes the paid track even before it is bought.
static void showDiamonds(Panel page, const ZhanlingInfo& fund) {
    // LowAward and HighAward hold the pass of the last step taken on each track. With LowAward 10
    // and HighAward 0, the step with pass 10 adds just its paid diamonds, and the step with pass
    // 20 adds both.
    std::int64_t open = 0;
    for (auto& step : qnZhlLevelTable) {
        if (fund.LowAward < step.pass) open += diamondsIn(step.lowAward);
        if (fund.HighAward < step.pass) open += diamondsIn(step.highAward);
    }
    // The claimed sum is whatever the open one leaves of the table's total. countDiamonds() must
    // therefore count awards by the same rule as diamondsIn(), or the first line goes wrong.
    std::int64_t all = countDiamonds(&ZhlLevelRow::lowAward) + countDiamonds(&ZhlLevelRow::highAward);
    page.text("claimed", "%s%d", getStringTable(11584), all - open);  // "Claimed: "
    page.text("open", "%s%d", getStringTable(11585), open);           // "Still in the fund: "
}

// Without `tap`, a tap explains the award.
static void showAward(Panel place, const AwardList& awards, bool taken, bool waits, std::function<void()> tap) {
    place.show("", !awards.empty());
    if (awards.empty()) return;
    place.item("award").refreshAward(awards.front(), {.name = false});
    place.item("award").onTap = std::move(tap);
    place.state("", taken ? "taken" : waits ? "waits" : "");
}

// claim keeps a reference to the step, so the step must outlive the row. It does here, because
// showLevelFundPage() passes rows of the table itself and not copies.
static void showStep(Panel row, const ZhlLevelRow& step, const ZhanlingInfo& fund) {
    std::function<void()> none, claim = [&step] { send(GS_Zhanling_PassAward_Req{step.pass}); },
                                buy = [id = fund.GoodsId] { qnChannelUtil_Pay::onPay(id); };
    // Claims depend on fund.Reach, while the grey shade below compares with getLevel().
    bool reached = step.pass <= fund.Reach;
    bool lowTaken = step.pass <= fund.LowAward, highTaken = step.pass <= fund.HighAward;
    bool lowWaits = reached && !lowTaken, highWaits = reached && fund.Active && !highTaken && !step.highAward.empty();
    row.text("level", step.pass);
    row.root().grey = step.pass > getLevel();
    showAward(row.panel("low"), step.lowAward, lowTaken, lowWaits, lowWaits ? claim : none);
    // Until the fund is active, a tap on a paid award starts the purchase, whatever the step's
    // level. Once active, the tap claims a waiting award and explains the others.
    showAward(row.panel("high"), step.highAward, highTaken, highWaits, highWaits ? claim : fund.Active ? none : buy);
    row.show("get", lowWaits || highWaits);
    // The request carries the step's pass but no track, so this button and both awards send the
    // same one.
    row.onTap("get", claim);
}

void showLevelFundPage(Panel page) {
    page.text("ownLevel", "%s%d", getStringTable(13077), getLevel());  // "Your level: "
    auto* known = kActivityHandler->getZhanlingData();
    page.show("activate", known && !known->Active);
    if (!known) return;
    // The callbacks below outlive this call, so they keep a copy of the fund and not the handler's
    // pointer.
    const ZhanlingInfo fund = *known;
    if (!fund.Active) page.text("activate", storePriceText(fund.GoodsId, kVipHandler->getGoodsPrice(fund.GoodsId)));
    page.onTap("activate", [fund] { qnChannelUtil_Pay::onPay(fund.GoodsId); });
    showDiamonds(page, fund);

    std::vector<const ZhlLevelRow*> steps;
    for (auto& step : qnZhlLevelTable) steps.push_back(&step);
    // Pointers are sorted, which leaves the table's own order alone. The scrolling below needs
    // this order: only then is the number of passed steps also the position just after the last of
    // them.
    std::ranges::sort(steps, {}, &ZhlLevelRow::pass);
    auto passed = std::ranges::count_if(steps, [](auto* step) { return step->pass <= getLevel(); });
    auto list = page.list("steps").fill(steps, [fund](Panel row, auto* step) { showStep(row, *step, fund); });
    // With 12 steps passed it scrolls to index 11, the last one passed; with 10 it doesn't scroll.
    if (passed > FirstSteps) list.scrollTo(int(passed) - 1);
}
