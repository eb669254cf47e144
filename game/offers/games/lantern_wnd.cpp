// The wishing lanterns: twelve hang on the three floors of a tower, and draws light them from the bottom up. Once all
// are lit, they grant the wish at the top.
#include "game/common/awards/awards.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/notices.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/games/game_wnd.h"
#include "game/offers/games/lantern_popups.h"

using State = ECommonState;

constexpr int Lanterns = 12, Floors = 3, Ten = 10, Coin = EMoneyType::PrayLanternCoin;

// A single draw is free while DailyFree is unset and costs one coin once it is set. Ten draws cost
// ten coins either way.
static int priceOf(const PrayLanternEvent& event, int count) { return count == 1 && !event.DailyFree ? 0 : count; }

// The light runs up to the top lantern in play, all the way once more, and then to the last one drawn.
static std::vector<int> lightRun(int from, int top, int last) {
    std::vector<int> way;
    // With from 3, top 5 and last 4 the light visits 3 4 5, then 1 2 3 4 5, then 1 2 3 4. If from
    // lies above top, the first leg is empty.
    for (auto [first, end] : {std::pair{from, top}, {1, top}, {1, last}})
        for (int id = first; id <= end; ++id) way.push_back(id);
    return way;
}

// Eleven or more awards open the large window, six to ten the one for ten, one to five the plain
// one, and none opens nothing.
static void showAwards(const AwardList& awards) {
    if (awards.size() > 10) showAwardMuchWnd(awards);
    else if (awards.size() > 5) showAwardTenWnd(awards);
    else if (!awards.empty()) showAwardWnd(awards);
}

namespace {
// A draw goes from onBar to the server, and the acknowledgement event brings its result to
// refreshDrawAck. That queues the run of the light, the hits and the counts as timed steps, then
// ends the reveal and shows the awards. preAngle carries the light's place from one draw to the
// next.
class tzOperateWnd_PrayLantern : public RevealWnd<PrayLanternEvent> {
public:
    tzOperateWnd_PrayLantern()
        : RevealWnd("offers/games/lanterns", &OperateInfo::PrayLanternList, fullScreen(Retain::Lv3)) {
        money({Coin});
        onTap("once", [this] { onBar(1); });
        onTap("ten", [this] { onBar(Ten); });
        onTap("choose", [this] { onChange(); });
        onTap("change", [this] { onChange(); });
        onTap("rule", [] { showRuleWnd(RuleType_PrayLantern); });
        onTap("preview", [this] {
            if (event()) showPrayLanternPreviewWnd(uuid);
        });
        onEvent(Event_PrayLanternDraw_Ack, [this](const GS_Operate_PrayLanternDraw_Ack& ack) { refreshDrawAck(ack); });
    }

    // Gives the price stored by onBar at the tap. Asking priceOf again could give another one, as
    // the draw may have changed DailyFree since.
    AwardInfo keptPrice() const override { return {EResourceType::Money, Coin, price_}; }

private:
    Panel lantern(int id) const { return panel(format("lantern%d", id)); }

    void fill(const PrayLanternEvent& event) override {
        showGameHead(*this, EOperateType::PrayLantern, event);
        showDraw("once", event, 1);
        showDraw("ten", event, Ten);
        picture("once", priceOf(event, 1) ? "ui/button_blue" : "ui/button_green");
        showUltimate(event);
        showLanterns(event);
        // The window has panels for floors 1 to 3, so targets of other floors are passed over.
        for (const LanternFloor& target : event.TargetList)
            if (target.Floor >= 1 && target.Floor <= Floors) refreshTarget(event, target);
    }

    void showDraw(const char* button, const PrayLanternEvent& event, int count) const {
        int price = priceOf(event, count);
        bool isWishOpen = event.Ultimate.State == State::NO;
        cost(button, Coin, price);
        // A free draw has its badge in any case. A paid one needs enough coins and a wish whose
        // state is still NO. The values are captured as copies, so the check doesn't depend on the
        // event passed in.
        badge(button, [=] { return !price || (isWishOpen && hasEnoughMoney(Coin, price)); });
    }

    void showUltimate(const PrayLanternEvent& event) const {
        const LanternChoice* chosen = getUltimateAward(event);
        int reached = event.Ultimate.State;
        show("choose", !chosen);
        show("wish", chosen);
        show("change", chosen && reached != State::END);
        // The name is cleared first, so that no earlier wish stays on show when none is chosen.
        text("wishName", "");
        if (!chosen) return;
        text("wishName", "%s x%d", getAwardName(chosen->Award.Type, chosen->Award.Id), chosen->Award.Count);
        showPrize(panel("wish"), chosen->Award, reached, [this] {
            // The event is fetched again at the tap, since it may be gone by then. Plain event
            // would name the parameter, which the lambda doesn't capture.
            if (this->event()) send(GS_Operate_PrayLanternUltimate_Req{uuid});
        });
        panel("wish").badge("award", [reached] { return reached == State::YES; });
    }

    void showLanterns(const PrayLanternEvent& event) const {
        for (int id = 1; id <= Lanterns; ++id) {
            const PrayLanternAwardRow& row = qnPrayLanternAwardTable[id];
            Panel cell = lantern(id);
            // Lit wins over closed: an unlocked lantern is shown lit even on a grey floor.
            cell.state("", isUnlock(event, id) ? "lit" : isFloorGray(event, row.floor) ? "closed" : "");
            cell.item("award").refreshAward(row.award, {.name = false});
            // In an ordinary refresh all lights go out and the counts are hidden. In the one that
            // ends a draw, drawEnd_ keeps the unlocked lanterns shining and leaves the counts set
            // by setNum.
            cell.part("light").opacity = drawEnd_ && isUnlock(event, id);
            if (!drawEnd_) cell.show("times", false);
        }
    }

    void refreshTarget(const PrayLanternEvent& event, const LanternFloor& target) const {
        Panel block = panel(format("floor%d", target.Floor));
        showPrize(block.panel("prize"), target.Award, target.State, [this, floor = target.Floor] {
            if (this->event()) send(GS_Operate_PrayLanternTarget_Req{uuid, floor});
        });
        // A grey floor shows its cover in place of the prize. The progress is written in both
        // cases.
        bool closed = isFloorGray(event, target.Floor);
        auto [lit, all] = getTargetProgress(event, target.Floor);
        block.show("prize", !closed);
        block.show("covered", closed);
        block.text("progress", "(%d/%d)", lit, all);
        block.state("", lit >= all ? "whole" : "");
    }

    void onChange() const {
        if (event()) showPrayLanternWnd(uuid);
    }

    // The checks run in order: a running event, a chosen wish, enough coins. A missing wish opens
    // the choice and missing coins the ways to get them, and neither sends a request. A free draw
    // has price 0 and so passes without coins.
    void onBar(int count) {
        if (!event()) return;
        if (!getUltimateAward(*event())) return onChange();
        price_ = priceOf(*event(), count);
        if (getResourceMoneyByType(Coin) < price_) return showGetWayWnd(EResourceType::Money, Coin, count);
        // Clears the lights and counts of the last draw before the next one is sent.
        showLanterns(*event());
        send(GS_Operate_PrayLanternDraw_Req{uuid, count});
    }

    void refreshDrawAck(const GS_Operate_PrayLanternDraw_Ack& ack) {
        constexpr float Step = 0.02f, Rest = 0.5f;
        // A copy, because unknown ids are erased from it and the steps below still need it after
        // the acknowledgement is gone.
        std::vector<int> drawn = ack.IdList;
        if (std::erase_if(drawn, [](int id) { return id < 1 || id > Lanterns; }))
            warning("a draw of %s names an unknown lantern", uuid);
        Sequence& play = reveal();
        // With no known lantern drawn, the light returns to where it last stopped.
        int last = drawn.empty() ? preAngle : drawn.back();
        // The exchange starts the run at the old stop and stores the new one in the same step.
        for (int id : lightRun(std::exchange(preAngle, last), getMaxDrawId(*event(), drawn), last))
            play.wait(Step).then([this, id] { playEffect(id); });
        for (int id : drawn) play.then([this, id] { playResult(id); });
        play.wait(Rest).then([this, drawn, awards = ack.AwardList.value_or(AwardList{})] {
            // For the draws 3, 7, 3 lantern 3 gets "x2", while lantern 7 has a count of 1, which
            // setNum hides. Repeated ids just write the same count again.
            for (int id : drawn) setNum(id, int(std::ranges::count(drawn, id)));
            // The flag is true just while endReveal runs, so later refreshes clear the lights as
            // usual.
            drawEnd_ = true;
            endReveal();
            drawEnd_ = false;
            showAwards(awards);
        });
    }

    // Each light takes 0.15 seconds to fade and the next follows after 0.02, so a tail of about
    // seven glows behind the front one.
    void playEffect(int id) const {
        Node& light = lantern(id).part("light");
        light.opacity = 1;
        light.run(fadeTo(0.15f, 0), "flash");
    }
    // Unlike in playEffect, the light ends at full opacity and marks the lantern as hit.
    void playResult(int id) const {
        lantern(id).part("light").run(fadeTo(0.1f, 1), "flash");
        lantern(id).run().play("", "hit");
        playDrawSound();
    }
    void setNum(int id, int times) const {
        lantern(id).text("times", "x%d", times);
        lantern(id).show("times", times > 1);
    }

    int preAngle = 1;       // where the light last stopped
    int price_ = 0;         // of the requested draw
    bool drawEnd_ = false;  // the refresh after a draw keeps its lights and counts
};
}

// The awards are passed as Hidden because refreshDrawAck shows them itself, once the light has
// stopped.
ON_ACK(GS_Operate_PrayLanternDraw, revealIn<tzOperateWnd_PrayLantern>(Event_PrayLanternDraw_Ack, Awards::Hidden),
       PUT_IN(OperateInfo, PrayLanternList), Event_Update_Operate)

void showOperatePrayLanternWnd(GivenId uuid) { openEvent<tzOperateWnd_PrayLantern>(uuid); }
WINDOW(tzOperateWnd_PrayLantern, [] { showOperatePrayLanternWnd(firstOf(&OperateInfo::PrayLanternList)); })
