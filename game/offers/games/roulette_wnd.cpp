// The roulette: a light runs round twelve awards, or all flash for ten draws. The number of draws earns the targets.
#include "engine/base/settings.h"
#include "game/common/window/task_row.h"
#include "game/offers/games/wheel_wnd.h"

static const std::string CONFIG_KEY_ROULETTE_SKIPANIM = "roulette_skip";
constexpr int Slots = 12;

// Declared ahead, because the wheel below points to it while its body needs the award window,
// which in turn is built from the wheel.
static void showTimeRouletteAwardWnd(const GivenId& event, const AwardList& awards);
static const Wheel roulette{
    .type = EOperateType::LimitTimeRoulette,
    .list = &OperateInfo::LimitTimeRouletteList,
    .money = EMoneyType::SeasonHeroJade,
    .vipText = 13039,
    .rates = qnLimitTimeRouletteTable,
    .draw = [](const GivenId& event, int count) { send(GS_Operate_LimitTimeRouletteDraw_Req{event, count}); },
    .showAwards = showTimeRouletteAwardWnd};

// The bar leads to the next target.
static void showTarget(Panel cell, const LuckyDrawEvent& event, const OperateTarget& target) {
    cell.root().id = format("target%d", target.Index);
    cell.text("value", target.Target);
    showPrize(cell.panel("prize"), target.AwardList, targetState(event, target),
              [ask = GS_Operate_LimitTimeRouletteTarget_Req{event.BaseInfo.UUID, target.Index}] { send(ask); });
    // Takes the first larger target in the list, which is the nearest one as long as the list
    // ascends. The last target has no bar.
    auto next = std::ranges::find_if(event.TargetList, [&](auto& other) { return other.Target > target.Target; });
    cell.show("bar", next != event.TargetList.end());
    if (next == event.TargetList.end()) return;
    // With targets 20 and 50 and 25 draws made, the bar shows 5 of 30. Before 20 draws the
    // difference is negative and counts as 0.
    double beyond = std::max<double>(0, double(event.BaseData.Count - target.Target));
    showCappedBar(cell, "bar", beyond, double(next->Target - target.Target), 99.99);
}

namespace {
// The acknowledgement event starts toTurn, which puts out the lights, works out stop_ and queues
// the run or the flashes. onTurned then lights the slot won. A refresh of the window fills slots,
// targets and luck from the event.
class tzTimeRouletteWnd : public WheelWnd {
public:
    tzTimeRouletteWnd() : WheelWnd("offers/games/roulette", roulette, Retain::Lv2) {
        money({EMoneyType::Diamond, EMoneyType::SeasonHeroJade});
        onTap("skip", [this] { onSkip(); });
        // The stored setting is read by the initializer of bSkipAnim, which runs before this body,
        // so the tick is right from the start.
        showSkip();
        onEvent(Event_TimeRoulette_Ack, [this](const Changed& ack) { toTurn(ack); });
        // The draw buttons stay hidden while a turn is playing, unless the player skips the
        // animation.
        onEvent(Event_TimeRouletteHide_Ack, [this] { show("draws", bSkipAnim || !isPlaying()); });
        onEvent(Event_LimitTimeRouletteTarget_Ack, [this] { update(); });
    }

private:
    void fill(const LuckyDrawEvent& event) override {
        WheelWnd::fill(event);
        for (int index = 1; index <= Slots; ++index) {
            // Slots are matched by Index and not by their place in the list. A slot without an
            // entry gets null.
            auto entry = std::ranges::find(event.RandList, index, &LuckyDrawSlot::Index);
            showSlot(index, entry == event.RandList.end() ? nullptr : &*entry);
            // Reads what showSlot has just set on "rare", so it has to come after it.
            slot(index).show("shine", slot(index).part("rare").visible);
        }
        refreshTargetList(event);
        showLuck(event.BaseData);
    }

    void refreshTargetList(const LuckyDrawEvent& event) {
        auto& targets = event.TargetList;
        // The event is captured as a copy, so that cells filled after this call still have it.
        list("targets").fill(targets, [event](Panel cell, auto& target) { showTarget(cell, event, target); });
        // The list scrolls when the number of targets changes, as on the first fill, where the
        // count was 0. Other refreshes, such as after a claim, leave the player's place alone.
        if (std::exchange(targetsShown_, targets.size()) == targets.size()) return;
        auto waiting = std::ranges::find(targets, ECommonState::YES, &OperateTarget::State);
        // Goes to the first target that can be claimed, or to the top if there is none.
        list("targets").scrollTo(waiting == targets.end() ? 0 : int(waiting - targets.begin()));
    }

    void showLuck(const LuckyDrawData& draws) const {
        // With MaxLucky 100 and OnceLucky 10 the cycle is 10 draws. After 23 draws 7 remain, and
        // after 20 the full 10. A cycle of 0 would divide by zero below, so the text is hidden
        // instead.
        int cycle = draws.OnceLucky > 0 ? draws.MaxLucky / draws.OnceLucky : 0;
        show("luck", cycle > 0);
        if (cycle > 0) say("luck", 13040, cycle - draws.Count % cycle);  // "Guaranteed prize in %d draws"
        else warning("the roulette %s has no cycle of luck", uuid);
    }

    void onSkip() {
        bSkipAnim = !bSkipAnim;
        qnGameCore::setConfigValue(CONFIG_KEY_ROULETTE_SKIPANIM, int(bSkipAnim));
        showSkip();
    }
    void showSkip() const { picture("tick", bSkipAnim ? "ui/check_on" : "ui/check"); }

    void toTurn(const Changed& ack) {
        Sequence& turn = beginTurn(ack);
        bool isTen = ack.AwardList && ack.AwardList->size() >= 10;
        // Ten draws stop at no slot, which 0 stands for. A single draw without awards stops at
        // slot 1.
        stop_ = isTen ? 0 : won_.empty() ? 1 : getIndexByAward(*event(), won_.front());
        for (int index = 1; index <= Slots; ++index) light(index).opacity = 0;
        if (!isTen) playDrawSound();
        // When skipped, no steps are added and the turn goes straight to the hero cards.
        if (!bSkipAnim) isTen ? toTurnTen(turn) : toTurnOne(turn);
        turn.then([this] { showHeroCards(); });
    }

    void toTurnOne(Sequence& turn) {
        // One slot is lit at a time, for WheelStep each. The last goes dark as well, and onTurned
        // lights it again.
        for (int index : spinOf(Slots, std::exchange(preAngle, stop_), stop_)) {
            Node& lit = light(index);
            turn.then([&lit] { lit.opacity = 1; }).wait(WheelStep).then([&lit] { lit.opacity = 0; });
        }
    }

    void toTurnTen(Sequence& turn) const {
        constexpr int Flashes = 5;
        constexpr float FlashTime = 0.1f;
        for (int flash = 1; flash <= Flashes; ++flash)
            turn.wait(FlashTime).then([this, flash] {
                playDrawSound();
                // Odd and even slots take turns: flashes 1, 3 and 5 light the odd ones, 2 and 4
                // the even ones.
                for (int index = 1; index <= Slots; ++index) light(index).opacity = index % 2 == flash % 2;
            });
        turn.wait(FlashTime);  // so that the last flash is drawn as well
    }

    void onTurned() override {
        // Skips the 0 of ten draws and any index outside the wheel, for which there is no light.
        if (stop_ >= 1 && stop_ <= Slots) light(stop_).opacity = 1;
    }

    bool bSkipAnim = tonumber(qnGameCore::getConfigValue(CONFIG_KEY_ROULETTE_SKIPANIM)) != 0;
    int stop_ = 0;  // the slot of a single draw; ten draws have none
    std::size_t targetsShown_ = 0;
};

struct tzTimeRouletteAwardWnd : WheelAwardWnd {
    tzTimeRouletteAwardWnd() : WheelAwardWnd(roulette) {}
};
}

static void showTimeRouletteAwardWnd(const GivenId& event, const AwardList& awards) {
    openWnd<tzTimeRouletteAwardWnd>(event, awards);
}

ON_ACK(GS_Operate_LimitTimeRouletteDraw, revealIn<tzTimeRouletteWnd>(Event_TimeRoulette_Ack, Awards::Hidden),
       PUT_IN(OperateInfo, LimitTimeRouletteList), Event_TimeRouletteHide_Ack)

void showTimeRouletteWnd(GivenId uuid) { openEvent<tzTimeRouletteWnd>(uuid); }
WINDOW(tzTimeRouletteWnd, [] { showTimeRouletteWnd(firstOf(roulette.list)); })
WINDOW(tzTimeRouletteAwardWnd, [] { showTimeRouletteAwardWnd(firstOf(roulette.list), sampleDraw(roulette, 10)); })
