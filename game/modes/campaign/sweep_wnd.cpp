/*
 * Shows what each round of a sweep brought and lets the player sweep again. refresh fills all rows
 * but leaves them transparent, then reveal runs one timed sequence that uncovers them in turn,
 * scrolls along and finally gives back the buttons and free scrolling. The SweepAgain that comes
 * with the rounds holds the price of one round, the function whose event may double drops, and the
 * action behind the buttons. The normal and the elite window differ in their highest number of
 * rounds and in a title.
 */
#include "game/modes/campaign/sweep_wnd.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/offers/events/operate_handler.h"

constexpr float Step = 0.05f;  // seconds between two things that appear
constexpr float RowHeight = 140;
constexpr std::size_t DropsInSight = 6, MostDrops = 10;

// Hidden until `after` has passed, the node appears at once, grows to `size` in half a Step and
// shrinks back to 1 in the other half. One pop thus lasts exactly one Step, which reveal counts
// on.
static void pop(Node& node, float after, float size) {
    node.opacity = 0;
    node.run(sequence(delay(after), fadeTo(0, 1), scaleTo(Step / 2, size), scaleTo(Step / 2, 1)), "pop");
}

static bool isEventProps(const AwardInfo& drop) {
    return drop.Type == EResourceType::Props && qnPropsTable[drop.Id].isOperateProps();
}

namespace {
class SweepWnd : public qnBaseWnd {
public:
    explicit SweepWnd(int mostRounds)
        : qnBaseWnd("modes/force_sweep"), mostRounds_(mostRounds), rounds_(part<ScrollView>("rounds")) {
        onTap("once", [this] { sweep(1); });
        onTap("many", [this] { sweep(mostRounds_); });
        onEvent(Event_Update_Money, [this] { showStamina(); });
    }

    void refresh(SweepRounds rounds, SweepAgain again) {
        again_ = std::move(again);
        // Rounds beyond the window's maximum are dropped, not shown.
        if (std::ssize(rounds) > mostRounds_) rounds.resize(mostRounds_);
        rows_.clear();
        slots("rows").fill(rounds, [&](Panel row, const AwardList& drops, int index) {
            if (rounds.size() == 1) row.say("round", 10143);  // "Rewards"
            else row.say("round", 10144, index + 1);          // "Round %d"
            showDrops(row, drops);
            row.root().opacity = 0;
            // Only the first ten drops pop up one by one. Later ones appear together with their
            // row, so a long list doesn't hold up the next round.
            rows_.push_back({row, std::min(drops.size(), MostDrops)});
        });
        showStamina();
        reveal();
    }

private:
    struct Row {
        Panel panel;
        std::size_t drops;
    };

    void showDrops(Panel row, const AwardList& drops) const {
        // Without a function in doubledBy the event handler isn't asked, and no drop gets the
        // mark.
        bool doubled = again_.doubledBy && g_Self::kOperateHandler->isOperateDoubleDrop(again_.doubledBy);
        row.slots("drops").fill(drops, [=](Panel place, const AwardInfo& drop) {
            place.item("drop").refreshAward(drop, {.name = false});
            place.show("double", doubled && canBeDoubled(drop));
            place.show("event", isEventProps(drop));
        });
        auto& strip = row.part<ScrollView>("strip");
        strip.movable = drops.size() > DropsInSight;
        // Brings the strip back to its start, in case it was left scrolled by an earlier result.
        strip.scrollTo({}, 0);
    }

    void showStamina() const {
        auto have = getResourceMoneyByType(EMoneyType::Tili);
        // The label shows the price before the holdings: at 6 a round, five rounds with 20 in hand
        // read "30/20" and the button turns "short".
        for (auto [button, count] : {std::pair{"once", 1}, {"many", mostRounds_}}) {
            text(std::string(button) + "Tili", "%d/%d", again_.tili * count, have);
            state(button, have < again_.tili * count ? "short" : "");
        }
    }

    // Each row gets one Step for its heading and one for each popping drop, so 4 drops take 0.05 *
    // 5 = 0.25 seconds before the next row. Scrolling begins after the second row, one row further
    // each time, and there is none after the last. Without rounds the window is over at once.
    void reveal() {
        setOver(false);
        rounds_.scrollTo({}, 0);
        Sequence& steps = run("rounds");
        for (std::size_t i = 0; i < rows_.size(); ++i) {
            steps.then([row = rows_[i]] { revealRow(row); }).wait(Step * float(1 + rows_[i].drops));
            if (i + 1 == rows_.size()) break;
            if (i > 0) steps.then([this, i] { scrollBy(i); });
            steps.wait(Step);
        }
        steps.then([this] { setOver(true); });
    }

    static void revealRow(const Row& row) {
        row.panel.root().opacity = 1;
        pop(row.panel.part("round"), 0, 1.2f);
        auto places = row.panel.part("drops").children();
        // The heading takes the first Step, so drop i starts at i + 1 Steps.
        for (std::size_t i = 0; i < row.drops; ++i) pop(*places[i], Step * float(i + 1), 1.4f);
    }

    // The end of the scroll area caps the offset: three rows ask for 420, but never more than
    // end().y.
    void scrollBy(std::size_t rows) { rounds_.scrollTo({0, std::min(RowHeight * float(rows), rounds_.end().y)}, Step); }

    // During the reveal the player can neither scroll nor reach the buttons, so no new sweep
    // starts from here while the rows still appear.
    void setOver(bool over) {
        rounds_.movable = rounds_.bounces = over;
        show("close", over);
        show("buttons", over);
    }

    void sweep(int count) const {
        // The price is checked for all rounds together; if the stamina falls short, nothing is
        // swept, not even a part.
        if (afford(EMoneyType::Tili, again_.tili * count)) again_.sweep(count);
    }

    const int mostRounds_;
    ScrollView& rounds_;
    std::vector<Row> rows_;
    SweepAgain again_;
};

class tzForceSweepWnd : public SweepWnd {
public:
    tzForceSweepWnd() : SweepWnd(MostForceSweeps) {}
};

class tzForceEliteSweepWnd : public SweepWnd {
public:
    tzForceEliteSweepWnd() : SweepWnd(MostEliteSweeps) { say("manyTitle", 11717); }  // "Quick fight x5"
};
}

void showLevelSweepWnd(const SweepRounds& rounds, int levelId) {
    // The id is copied, so the buttons go on sweeping this level after the call has returned.
    auto sweep = [levelId](int count) { send(GS_Force_SaoDang_Req{levelId, count}); };
    openWnd<tzForceSweepWnd>(rounds, SweepAgain{ForceTili, EFuncType::Force, sweep});
}

// For callers with a price and an action of their own; the overload below builds both from a
// level's id.
void showEliteSweepWnd(const SweepRounds& rounds, SweepAgain again) {
    openWnd<tzForceEliteSweepWnd>(rounds, std::move(again));
}

void showEliteSweepWnd(const SweepRounds& rounds, int levelId) {
    auto sweep = [levelId](int count) { send(GS_ForceElite_SaoDang_Req{levelId, count}); };
    showEliteSweepWnd(rounds, {kForceEliteBaseTable->constTili, EFuncType::ForceElite, sweep});
}

// Each round gets the full list of possible drops, so all of them can be seen in the sample.
static SweepRounds sampleRounds(const std::vector<DropInfo>& drops, int count) {
    return SweepRounds(count, AwardList(drops.begin(), drops.end()));
}
WINDOW(tzForceSweepWnd, [] { showLevelSweepWnd(sampleRounds(qnForceLevelTable[5006].awardList, 1), 5006); })
WINDOW(tzForceEliteSweepWnd, [] { showEliteSweepWnd(sampleRounds(qnForceEliteLevelTable[1001].awardList, 3), 1001); })
