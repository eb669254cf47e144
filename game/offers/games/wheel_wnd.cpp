/*
 * Runs the shared part of a wheel offer, from the tap on a price to the popup that lists the
 * awards. A tap ends in drawIfPaid, which calls the wheel's own draw function. beginTurn then
 * keeps the answer's awards in won_ while the light moves, and showHeroCards and endTurn close the
 * turn and hand won_ to showAwards. The windows hold only a reference to their Wheel, so it has to
 * outlive them.
 */
#include "game/offers/games/wheel_wnd.h"

#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/self_role.h"
#include "game/common/text/percent.h"
#include "game/common/window/count_dialog.h"
#include "game/offers/draw/rate_wnd.h"

constexpr int Ten = 10;

int getIndexByAward(const LuckyDrawEvent& event, const AwardInfo& award) {
    for (const auto& [index, held, rare] : event.RandList)
        if (held.Type == award.Type && held.Id == award.Id && held.Count == award.Count) return index;
    return 1;
}

int targetState(const LuckyDrawEvent& event, const OperateTarget& target) {
    // END is kept as it is, since the count alone would turn a finished target back to YES.
    if (target.State == ECommonState::END) return ECommonState::END;
    return event.BaseData.Count >= target.Target ? ECommonState::YES : ECommonState::NO;
}

void appendSlots(std::vector<int>& way, int first, int last) {
    for (int slot = first; slot <= last; ++slot) way.push_back(slot);
}

// Slots count from 1 and both ends are included. With 8 slots, going from 3 to 5 gives 3 to 8,
// then 1 to 8, then 1 to 5, 19 steps in all. A `to` past the last slot ends on the last slot.
std::vector<int> spinOf(int slots, int from, int to) {
    std::vector<int> way;
    appendSlots(way, from, slots);
    appendSlots(way, 1, slots);
    appendSlots(way, 1, std::min(to, slots));
    return way;
}

static int priceOf(const LuckyDrawEvent& event, int count) {
    return count == 1 ? event.BaseData.OnceCost : event.BaseData.TenCost;
}

static void showPrices(Panel screen, const Wheel& wheel, const LuckyDrawEvent& event) {
    screen.cost("once", wheel.money, priceOf(event, 1));
    screen.cost("ten", wheel.money, priceOf(event, Ten));
}

// If the player can't pay, offers to buy the missing money and returns false.
static bool drawIfPaid(const Wheel& wheel, const LuckyDrawEvent& event, int count) {
    std::int64_t missing = priceOf(event, count) - getResourceMoneyByType(wheel.money);
    if (missing > 0) showBuyMoneyWnd(wheel.money, int(missing));
    else wheel.draw(event.BaseInfo.UUID, count);
    return missing <= 0;
}

// --- The wheel

WheelWnd::WheelWnd(std::string_view layout, const Wheel& wheel, Retain retain)
    : RevealWnd(layout, wheel.list, fullScreen(retain)), wheel_(wheel) {
    onTap("rate", [this] { onRate(); });
}

void WheelWnd::fill(const LuckyDrawEvent& event) {
    showGameHead(*this, wheel_.type, event);
    show("draws");
    showPrices(*this, wheel_, event);
    // The VIP level is read again every second, so a player who reaches the limit while the window
    // is open can draw without reopening it.
    everySecond("draws", [this, least = event.BaseData.LimitVip] {
        const std::string whyNot = g_Self::getVipLevel() < least ? getStringTable(wheel_.vipText, least) : "";
        for (auto [id, count] : {std::pair("once", 1), {"ten", Ten}}) onTap(id, whyNot, [=, this] { onTouch(count); });
    });
    say("count", 11760, event.BaseData.Count);  // "Draws made: %d"
}

void WheelWnd::showSlot(int index, const LuckyDrawSlot* entry) const {
    Panel place = slot(index);
    // The light's running actions stop before the reset, or they could change its opacity again
    // afterwards.
    light(index).stopActions();
    light(index).opacity = 0;
    place.show("award", entry);
    place.show("rare", entry && entry->Rare == ECommonState::YES);
    if (entry) place.item("award").refreshAward(entry->AwardDetail, {.name = false});
}

void WheelWnd::onTouch(int count) const {
    if (event()) drawIfPaid(wheel_, *event(), count);
}

void WheelWnd::onRate() const {
    if (!event()) return;
    std::vector<RateEntry> rates;
    // A prize with id 0 stands for the hero of the current event, so its id comes from HeroTid.
    for (auto& prize : wheel_.rates)
        rates.push_back(
            {{prize.type, prize.id ? prize.id : event()->BaseData.HeroTid, prize.count}, percent(prize.rate, 2)});
    showRateWnd(rates, true);
}

Sequence& WheelWnd::beginTurn(const Changed& ack) {
    won_ = ack.AwardList.value_or(AwardList{});
    markOwnedHeroes(won_);
    return reveal();
}

void WheelWnd::showHeroCards() {
    AwardList heroes = won_;
    std::erase_if(heroes, [](auto& award) { return award.Type != EResourceType::Hero; });
    if (heroes.empty()) return endTurn();
    hideModelWnd();
    // The cards may close after this window is gone or after its turn has ended, and the callback
    // must not end the turn in either case.
    showBarGetHeroCardWnd(heroes, [this, alive = Weak<Node>(&root())] {
        if (alive && isPlaying()) endTurn();
    });
}

void WheelWnd::endTurn() {
    endReveal();
    onTurned();
    wheel_.showAwards(uuid, won_);
}

// --- The awards

WheelAwardWnd::WheelAwardWnd(const Wheel& wheel)
    : qnBaseWnd("offers/games/wheel_award", {.holdsNews = true}), wheel_(wheel) {
    onTap("once", [this] { onBuy(1); });
    onTap("ten", [this] { onBuy(Ten); });
}

void WheelAwardWnd::refresh(const GivenId& event, const AwardList& awards) {
    uuid_ = event;
    auto* running = qnOperateHandler::byActId(wheel_.list, uuid_);
    show("draws", running);
    if (running) showPrices(*this, wheel_, *running);
    g_Audio->playSound(AudioDefine::UI_ITEM_GET);
    bool alone = awards.size() == 1;
    state("won", alone ? "alone" : "");
    PanelSlots places = slots(alone ? "single" : "awards");
    places.fill(awards, {.effect = true});
    places.appear();
}

// The popup keeps only the event's id and looks the event up at each tap, because it may end while
// the popup is open. If money is missing, the popup stays open.
void WheelAwardWnd::onBuy(int count) {
    auto* running = qnOperateHandler::byActId(wheel_.list, uuid_);
    if (!running) return g_Bubble.bubbleInfo(10454);  // "This event is over."
    if (drawIfPaid(wheel_, *running, count)) hide();
}

AwardList sampleDraw(const Wheel& wheel, std::size_t count) {
    AwardList awards;
    // Takes slots in list order, so a short list gives fewer than `count` awards and a missing
    // event gives none.
    if (auto* event = qnOperateHandler::byActId(wheel.list, firstOf(wheel.list)))
        for (auto& slot : event->RandList)
            if (awards.size() < count) awards.push_back(slot.AwardDetail);
    return awards;
}
