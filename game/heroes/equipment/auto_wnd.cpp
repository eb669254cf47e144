// Windows that keep trying for the player, at most once a second and never while waiting for an answer
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/heroes/equipment/detail_pages.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_hole.h"
#include "game/heroes/equipment/openers.h"

constexpr int NotEnough = 10485;  // "Not enough materials."

namespace {

// A loop of single tries. refreshDetail looks at the piece and either closes with a reason or sets
// ready_; the next one-second tick clears ready_ and sends one request; the answer leads back to
// refreshDetail. Derived windows supply the reason to stop, the display and the request.
class RepeatingWnd : public qnBaseWnd {
public:
    RepeatingWnd(int words, Event<>& answered) : qnBaseWnd("heroes/equipautostar", {.outside = "", .begins = true}) {
        say("words", words);
        onTap("cancel", [this] { hide(); });
        onEvent(answered, [this] { refreshDetail(); });
    }
    void refresh(int heroTid, const std::string& equipId) {
        slot_ = slotOf(heroTid, equipId);
        refreshDetail();
    }
    void onFrameUpdate(float) override {
        // The order matters: ready_ is taken only when the second has passed, otherwise a frame in
        // between would lose it. It is cleared before sending, so no further try starts until
        // refreshDetail allows it.
        if (g_GameStateMachine->isOneSecondPassed() && std::exchange(ready_, false)) tryOnce(slot_);
    }
    void stall() { ready_ = false; }  // pauses as if waiting for an answer

private:
    virtual int whyStop(const EquipInfo& piece) const = 0;  // text id of the reason; 0: go on
    virtual void showProgress(const EquipInfo& piece) const = 0;
    virtual void tryOnce(const EquipSlot& slot) const = 0;

    void refreshDetail() {
        // The piece is looked up anew each time, because an answer may have changed it. If it no
        // longer exists, the window closes without a message.
        auto piece = g_Self::kEquipHandler->getEquipById(slot_.EquipId).equip;
        if (!piece) return hide();
        if (int why = whyStop(*piece)) {
            g_Bubble.bubbleInfo(why);
            return hide();
        }
        item("piece").refreshEquip({.equip = *piece});
        showProgress(*piece);
        // Set only after whyStop has agreed, since the next tick sends without checking again.
        ready_ = true;
    }

    EquipSlot slot_;
    bool ready_ = false;
};

// Raises a piece star by star until the top, or until materials or its level fall short.
class tzEquipAutoStarWnd : public RepeatingWnd {
public:
    tzEquipAutoStarWnd() : RepeatingWnd(11514, Event_WS_Equip_StarUpgrade_Ack) {  // "Raise stars until..."
        state("", "stars");
        // A failed request ends the run instead of being repeated.
        onEvent(Event_Failed<GS_Equip_StarUpgrade_Req>, [this] { hide(); });
    }

private:
    int whyStop(const EquipInfo& piece) const override {
        // The row of the next star holds the price: a piece with 3 stars reads row 4. No such row
        // means the top is reached, which has to be settled before next is used.
        auto next = qnEquipStarUpgradeTable.getRecord(piece.Star + 1);
        if (!next) return 11709;  // "Highest star reached"
        for (auto& cost : next->costList(qnEquipTable[piece.TemplateId].type))
            if (getResourceByType(cost.Type, cost.Id) < cost.Count) return NotEnough;
        // Checked after the materials, so a player who lacks both hears about the materials.
        return piece.Level < next->equipLvl ? 10743 : 0;  // "Raise the equipment's level first."
    }
    void showProgress(const EquipInfo& piece) const override {
        // Row Star + 1 exists here, because refreshDetail calls this only after whyStop has found
        // it.
        bar("luck", piece.SLucky, qnEquipStarUpgradeTable[piece.Star + 1].luckyValue);
    }
    void tryOnce(const EquipSlot& slot) const override { sendEquipStarUpgrade(slot); }
};

// Reshapes the sockets of a piece until isAddition gives at least the goal, or the materials run
// out.
class tzEquipAutoGemWnd : public RepeatingWnd {
public:
    tzEquipAutoGemWnd() : RepeatingWnd(11515, Event_WS_Equip_HoleRefresh_Ack) {  // "Reshape sockets until..."
        state("", "holes");
        onEvent(Event_Failed<GS_Equip_HoleRefresh_Req>, [this] { hide(); });
    }
    void refresh(int heroTid, const std::string& equipId, int goal) {
        // Set before the base refresh, which calls whyStop at once and would compare with the old
        // goal.
        autoIndex_ = goal;
        RepeatingWnd::refresh(heroTid, equipId);
    }

private:
    int whyStop(const EquipInfo& piece) const override {
        // Asked before the price, so reaching the goal with the last materials counts as success.
        // More than the goal is enough too: 4 ends a run for 3.
        if (isAddition(piece.GemList) >= autoIndex_) return 11513;  // "The goal is reached!"
        return getResourceMoneyByType(EMoneyType::EquipHole) < HoleRefreshCost ? NotEnough : 0;
    }
    void showProgress(const EquipInfo& piece) const override { slots("sockets").fill(piece.GemList, showSocket); }
    void tryOnce(const EquipSlot& slot) const override { send(GS_Equip_HoleRefresh_Req{slot}); }

    int autoIndex_ = 0;
};

// Lets the player pick the goal for reshaping and hands it to the caller; it sends nothing itself.
class tzEquipAutoSelWnd : public qnBaseWnd {
public:
    tzEquipAutoSelWnd() : qnBaseWnd("heroes/equipautosel") {
        for (int goal = LeastGoal; goal <= MaxHoles; ++goal) {
            option(goal).say("name", 19413, getLayoutTable("Links"), goal);  // "%s: %s"
            // goal is copied into each handler, as the loop variable moves on.
            option(goal).onTap("", [=, this] { onAuto(goal); });
        }
        onTap("start", [this] { closeAfter([this] { fire(refreshAuto_, autoIndex_); }); });
    }
    void refresh(int goal, std::function<void(int)> refreshAuto) {
        refreshAuto_ = std::move(refreshAuto);
        cost("price", EMoneyType::EquipHole, HoleRefreshCost);
        // Marks the given goal at once, so start works without a tap. Only goals from LeastGoal to
        // MaxHoles have an option to mark.
        onAuto(goal);
    }

private:
    static constexpr int LeastGoal = 2;
    Panel option(int goal) const { return panel(format("goal%d", goal)); }
    void onAuto(int chosen) {
        autoIndex_ = chosen;
        for (int goal = LeastGoal; goal <= MaxHoles; ++goal) option(goal).state("", goal == chosen ? "chosen" : "free");
    }

    int autoIndex_ = LeastGoal;
    std::function<void(int)> refreshAuto_;
};

}

void showEquipAutoStarWnd(int heroTid, const std::string& equipId) { openWnd<tzEquipAutoStarWnd>(heroTid, equipId); }
void hideEquipAutoStarWnd() { hideWnd<tzEquipAutoStarWnd>(); }
void showEquipAutoGemWnd(int heroTid, const std::string& equipId, int goal) {
    openWnd<tzEquipAutoGemWnd>(heroTid, equipId, goal);
}
void showEquipAutoSelWnd(int goal, std::function<void(int)> refreshAuto) {
    openWnd<tzEquipAutoSelWnd>(goal, std::move(refreshAuto));
}

// Samples are only for looking at, so they don't try anything.
template <class Wnd>
static void showSample(auto... goal) {
    auto [piece, heroTid] = sampleEquip();
    openWnd<Wnd>(heroTid, piece->EquipId, goal...);
    // Has to follow openWnd, whose refresh sets ready_; the next tick would otherwise send a real
    // request.
    findWnd<Wnd>()->stall();
}
WINDOW(tzEquipAutoStarWnd, [] { showSample<tzEquipAutoStarWnd>(); })
WINDOW(tzEquipAutoGemWnd, [] { showSample<tzEquipAutoGemWnd>(MaxHoles); })
WINDOW(tzEquipAutoSelWnd, [] { showEquipAutoSelWnd(3, {}); })
