// The VIPs' wheel: a light with a fading tail runs round fourteen awards and blinks on each that is won.
#include "engine/scene/progress.h"
#include "game/common/window/stroll.h"
#include "game/offers/games/wheel_wnd.h"

constexpr int Slots = 14, Boxes = 5, StripCells = 10;
constexpr float BarTime = 0.1f;

static void showVipHeroAwardWnd(const GivenId& event, const AwardList& awards);
static const Wheel vipWheel{
    .type = EOperateType::LimitVipHero,
    .list = &OperateInfo::LimitVipHeroList,
    .money = EMoneyType::LimitVipHero,
    .vipText = 11761,
    .rates = qnLimitVipHeroTable,
    .draw = [](const GivenId& event, int count) { send(GS_Operate_LimitVipHeroDraw_Req{event, count}); },
    .showAwards = showVipHeroAwardWnd};

// From 0 to 1: each box owns a fifth of the bar.
static float boxProgress(const LuckyDrawEvent& event) {
    // Before the first box is reached, this default must stand for box 0 at 0 draws. The loop
    // keeps the last box that passes, so the list has to ascend.
    OperateTarget reached;
    for (auto& box : event.TargetList)
        if (box.Target <= event.BaseData.Count) reached = box;
    auto next = std::ranges::find(event.TargetList, reached.Index + 1, &OperateTarget::Index);
    float beyond = 0;
    // With boxes 2 and 3 at 20 and 50 draws and 35 made, beyond is 15 / 30 = 0.5 and the bar
    // stands at 2.5 / 5 = 0.5. Equal targets would divide by zero and are left out.
    if (next != event.TargetList.end() && next->Target > reached.Target)
        beyond = float(event.BaseData.Count - reached.Target) / float(next->Target - reached.Target);
    return std::min(1.f, (float(reached.Index) + beyond) / Boxes);
}

namespace {
// The acknowledgement event starts toTurn, which queues the whole show on one sequence: runs of
// the light, blinks, the strip for ten draws, and the hero cards last. preAngle remembers the last
// slot, where the next turn sets off.
class tzVipHeroWnd : public WheelWnd {
public:
    tzVipHeroWnd() : WheelWnd("offers/games/vip_wheel", vipWheel, Retain::Lv3) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::LimitVipHero});
        // A hero to begin with, until fill puts in the one named by the event.
        showWalker(1001);
        onEvent(Event_VipHero_Ack, [this](const Changed& ack) { toTurn(ack); });
        onEvent(Event_VipHeroHide_Ack, [this] { show("draws", !isPlaying()); });
        onEvent(Event_VipHeroBox_Ack, [this] { update(); });
    }

private:
    void fill(const LuckyDrawEvent& event) override {
        WheelWnd::fill(event);
        showWalker(event.BaseData.HeroTid);
        // Takes away the strip that a turn of ten left in the middle.
        state("middle", "");
        // Awards go to the slots by their place in the list: entry 0 to slot 1. Slots beyond the
        // end of the list get null.
        for (int index = 1; index <= Slots; ++index)
            showSlot(index, index <= std::ssize(event.RandList) ? &event.RandList[index - 1] : nullptr);
        slot(1).show("shine");
        showLuck(event.BaseData);
        showBoxes(event);
    }

    void showWalker(int hero) {
        // The walker is rebuilt only when the hero changes, so ordinary refreshes don't disturb
        // it.
        if (std::exchange(walker_, hero) != hero) part<Stroll>("walk").refresh(std::vector{hero});
    }

    void showLuck(const LuckyDrawData& draws) const {
        show("luckPanel", draws.MaxLucky > 0);
        // Leaves before the division by MaxLucky below.
        if (draws.MaxLucky <= 0) return warning("the wheel %s has no measure of luck", uuid);
        text("luck", getStringTable(11762) + std::to_string(draws.Lucky));  // "Luck: "
        text("luckNumbers", "%d/%d", draws.Lucky, draws.MaxLucky);
        part<ProgressBar>("luckBar").setValue(float(draws.Lucky) / float(draws.MaxLucky), BarTime);
    }

    void showBoxes(const LuckyDrawEvent& event) const {
        for (int index = 1; index <= Boxes; ++index) {
            Panel box = panel(format("box%d", index));
            // Boxes are found by Index. One without a target is hidden and its other parts are
            // left as they were.
            auto target = std::ranges::find(event.TargetList, index, &OperateTarget::Index);
            box.show("", target != event.TargetList.end());
            if (target == event.TargetList.end()) continue;
            box.text("value", target->Target);
            showPrize(box.panel("prize"), target->AwardList, targetState(event, *target), [this, index] {
                if (this->event()) send(GS_Operate_LimitVipHeroAward_Req{uuid, index});
            });
        }
        part<ProgressBar>("boxBar").setValue(boxProgress(event), BarTime);
    }

    // The clamp keeps the result within 1 to 14, so there is a light for it even if the award
    // isn't found on the wheel.
    int slotOf(const AwardInfo& award) const { return std::clamp(getIndexByAward(*event(), award), 1, Slots); }

    void toTurn(const Changed& ack) {
        Sequence& turn = beginTurn(ack);
        playDrawSound();
        // Ten awards or more are shown one by one in the strip. Fewer get a single run, which
        // stops at the first.
        if (won_.size() >= StripCells) toTurnTen(turn);
        else toTurnOne(turn);
        turn.then([this] { showHeroCards(); });
    }

    void toTurnOne(Sequence& turn) {
        int stop = won_.empty() ? 1 : slotOf(won_.front());
        runAlong(turn, spinOf(Slots, std::exchange(preAngle, stop), stop));
        blink(turn, stop);
    }

    void toTurnTen(Sequence& turn) {
        runAlong(turn, spinOf(Slots, preAngle, 0));
        auto cells = part("strip").children();
        for (Node* cell : cells) cell->opacity = 0;
        int at = 1;
        // Each cell of the strip takes the award of the same place, so the strip may not have more
        // cells than there are awards.
        for (std::size_t n = 0; n < cells.size(); ++n) {
            int stop = slotOf(won_[n]);
            std::vector<int> way;
            // From 3 to 7 the light goes straight on. From 12 to 3 it runs 12 to 14 and then 1 to
            // 3. If the same slot wins twice, it makes a full round, so that the second win is
            // seen as well.
            if (stop <= at) appendSlots(way, std::exchange(at, 1), Slots);
            appendSlots(way, std::exchange(at, stop), stop);
            runAlong(turn, way);
            // Cell and award are captured as copies, because this step runs long after the loop.
            // The strip appears with the first award.
            turn.then([this, cell = cells[n], award = won_[n]] {
                state("middle", "strip");
                Panel(*cell).item("").refreshAward(award, {.name = false});
                cell->opacity = 1;
            });
            blink(turn, stop);
        }
        preAngle = at;
    }

    void runAlong(Sequence& turn, const std::vector<int>& way) const {
        constexpr float Tail = 0.09f;
        for (int index : way)
            turn.then([&lit = light(index)] {
                    lit.opacity = 1;
                    lit.run(sequence(delay(WheelStep), fadeTo(Tail, 0)), "fade");
                })
                .wait(WheelStep);
    }

    void blink(Sequence& turn, int index) const {
        constexpr float Beat = 0.05f, Dim = 0.4f;
        constexpr int Blinks = 3;
        // Three blinks of 0.05 down and 0.05 up take 0.3 seconds, which is what the turn waits.
        // The closing fade of 0.05 overlaps the next step.
        turn.then([&lit = light(index)] {
                playDrawSound();
                lit.run(sequence(repeat(sequence(fadeTo(Beat, Dim), fadeTo(Beat, 1)), Blinks), fadeTo(Beat, 0)),
                        "fade");
            })
            .wait(2 * Blinks * Beat);
    }

    int walker_ = 0;
};

struct tzVipHeroAwardWnd : WheelAwardWnd {
    tzVipHeroAwardWnd() : WheelAwardWnd(vipWheel) {}
};
}

static void showVipHeroAwardWnd(const GivenId& event, const AwardList& awards) {
    openWnd<tzVipHeroAwardWnd>(event, awards);
}

// The awards are passed as Hidden, since the turn reveals them and the wheel has its own award
// window.
ON_ACK(GS_Operate_LimitVipHeroDraw, revealIn<tzVipHeroWnd>(Event_VipHero_Ack, Awards::Hidden),
       PUT_IN(OperateInfo, LimitVipHeroList), Event_VipHeroHide_Ack)

void showOperateVipHeroWnd(GivenId uuid) { openEvent<tzVipHeroWnd>(uuid); }
WINDOW(tzVipHeroWnd, [] { showOperateVipHeroWnd(firstOf(vipWheel.list)); })
WINDOW(tzVipHeroAwardWnd, [] { showVipHeroAwardWnd(firstOf(vipWheel.list), sampleDraw(vipWheel, 1)); })
