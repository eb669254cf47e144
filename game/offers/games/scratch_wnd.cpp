// The scratch card: nine fields that cost a ticket each, and the winning lines below them.
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/money.h"
#include "game/common/window/notices.h"
#include "game/common/window/task_row.h"
#include "game/offers/games/game_wnd.h"
#include "protocol/scratch_card.h"

static std::string symbolPicture(int symbol) { return format("image/tz_operate/scratch/scratch_card%d.png", symbol); }

// Gives 0 for a field that is still covered. That includes fields beyond the end of the list and
// negative values: with four entries, cell 4 counts as covered.
static int symbolIn(const ScratchCardEvent& card, int cell) {
    return cell < std::ssize(card.ScratchList) ? std::max(0, card.ScratchList[cell]) : 0;
}
static bool isScratched(const ScratchCardEvent& card) {
    return std::ranges::any_of(card.ScratchList, [](int symbol) { return symbol > 0; });
}

// A field glows if it lies on a line that shows a target whose award can be claimed. Once that
// target leaves the state YES, it no longer makes the field glow.
static bool glows(const ScratchCardEvent& card, int cell) {
    for (const ScratchLine& line : scratchLines)
        for (const ScratchTarget& target : card.TargetList)
            if (target.State == ECommonState::YES && std::ranges::count(line, cell) &&
                showsTarget(card.ScratchList, line, target))
                return true;
    return false;
}

static void showTarget(Panel row, const ScratchTarget& target, const GivenId& event) {
    constexpr int FirstPrize = 11751, SmallPrize = 11754;  // the second and third lie in between
    row.root().id = format("target%d", target.Index);
    // Prize 0 gives text 11751, 1 gives 11752, 2 gives 11753, and 3 or more gives 11754. Negative
    // values fall to the smallest prize too.
    row.say("desc", target.Prize >= 0 ? std::min(FirstPrize + target.Prize, SmallPrize) : SmallPrize);
    row.slots("symbols").fill(target.CardList,
                              [](Panel place, int symbol) { place.picture("", symbolPicture(symbol)); });
    row.slots("awards").fill(target.AwardList);
    // Captures copies of the event id and the target, so a tap works after the caller's sorted
    // list is gone.
    row.claim("get", target.State, [=] { send(GS_Operate_ScratchCardTarget_Req{event, target.Index}); });
    row.show("get", target.State != ECommonState::NO);
    row.show("notYet", target.State == ECommonState::NO);
}

namespace {
// A tap on a field sends a request, and nothing is uncovered on the spot. The symbol appears when
// fill gets a card that holds it, and comparing that card with seen_ tells which fields were
// rubbed since.
class tzOperateWnd_Scratch : public EventWnd<ScratchCardEvent> {
public:
    tzOperateWnd_Scratch() : EventWnd("offers/games/scratch", &OperateInfo::ScratchCardList, fullScreen()) {
        // NotMoney keeps the second place of the money bar free for the tickets, which showTickets
        // puts there as item 1.
        money({EMoneyType::Diamond, NotMoney});
        for (int cell = 0; cell < ScratchCells; ++cell) field(cell).onTap("scratch", [this, cell] { onCard(cell); });
        onTap("rule", [] { showRuleWnd(RuleType_OperateScratch); });
        // The number of tickets can change without a change to the card, so it is refreshed by
        // itself.
        onEvent(Event_Update_Item, [this] {
            if (event()) showTickets(event()->PropsId);
        });
    }
    void onRestoreRender() override { update(); }
    // With nothing seen, the next fill plays no rubbing. Otherwise fields scratched long ago could
    // be rubbed again, or compared with another card.
    void onHide() override { seen_.clear(); }

private:
    Panel field(int cell) const { return panel(format("cell%d", cell + 1)); }

    void fill(const ScratchCardEvent& card) override {
        showEventHead(*this, EOperateType::ScratchCard, card);
        showTickets(card.PropsId);
        // A copy is sorted, as the card is const. The rank of the state decides first and Index
        // breaks ties.
        auto targets = card.TargetList;
        std::ranges::sort(targets, {}, [](auto& target) { return std::pair(taskRank(target.State), target.Index); });
        list("targets").fill(targets, [this](Panel row, auto& target) { showTarget(row, target, uuid); }).scrollTo(0);
        // "Scratch at least one square first."
        onTap("reset", isScratched(card) ? 0 : 11759, [this] { onReset(); });
        cost("reset", EMoneyType::Diamond, card.ResetDiamond);
        for (int cell = 0; cell < ScratchCells; ++cell) showField(card, cell);
        // Must follow the loop, because showField compares the new card with the old one. A field
        // that goes from 0 to 3 is rubbed once; at the next fill seen_ holds 3 and it stays still.
        seen_ = card.ScratchList;
    }

    void showTickets(int props) const {
        part<qnMoneyPanel>("money").refreshOtherItem(1, getAwardIconPath(EResourceType::Props, props),
                                                     formatMoney(getResourceByType(EResourceType::Props, props)),
                                                     [props] { showGetWayWnd(EResourceType::Props, props, 0); });
    }

    void showField(const ScratchCardEvent& card, int cell) const {
        Panel place = field(cell);
        int symbol = symbolIn(card, cell);
        // A covered field has a picture of its own, number 0.
        place.picture("symbol", symbolPicture(symbol));
        place.part<Button>("scratch").setEnabled(!symbol);
        place.show("glow", glows(card, cell));
        if (symbol && cell < std::ssize(seen_) && !seen_[cell]) place.run().play("", "rub");
    }

    void onCard(int cell) const {
        // Checked against the current card, so a field already scratched costs no second request.
        // Without a ticket the player is shown where to get one.
        if (!event() || symbolIn(*event(), cell)) return;
        int ticket = event()->PropsId;
        if (!hasEnoughCount(EResourceType::Props, ticket, 1)) return showGetWayWnd(EResourceType::Props, ticket, 0);
        // The server counts the fields from 1, as the panel names do.
        send(GS_Operate_ScratchCard_Req{uuid, cell + 1});
    }

    void onReset() const {
        // The id is copied when the question is asked, so the answer resets that card even if the
        // window has moved to another event.
        if (!event()) return;
        // "Take a new card? The one you have will be lost."
        showMessageBoxWnd(getStringTable(11758), [event = uuid] { send(GS_Operate_ScratchCardReset_Req{event}); });
    }

    std::vector<int> seen_;  // the card as last shown; fields new since then are rubbed free
};
}

void showOperateScratchWnd(GivenId uuid) { openEvent<tzOperateWnd_Scratch>(uuid); }
WINDOW(tzOperateWnd_Scratch, [] { showOperateScratchWnd(firstOf(&OperateInfo::ScratchCardList)); })
