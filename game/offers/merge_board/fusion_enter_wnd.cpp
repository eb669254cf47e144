// The windows around the merge board: the event's front page, the list of its targets, and the friends' scores.
#include "game/common/foundation/message.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/set_handler.h"
#include "game/common/window/task_row.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/event_wnd.h"
#include "game/offers/merge_board/fusion_handler.h"
#include "game/social/ranks/mode_rank_wnd.h"
#include "protocol/activity.h"

using g_Self::kFusionHandler;

// Called from the constructors of both windows, so it wires only what stays the same. What depends
// on the current event record belongs in refreshFusionScreen, which each window calls again on
// refresh.
void bindFusionScreen(Panel window) {
    window.text("title", qnOperateClientTable[EOperateType::Fusion].name);
    window.money({EMoneyType::Diamond, EMoneyType::Gold});
    window.onTap("awards", showFusionAwardWnd);
    window.badge("awards", [] { return hasFusionGift(false) || hasFusionGift(true); });
}

// fusionEvent() returns an empty record when there is no event, so a window that can be refreshed
// without one has to check first, as tzFusionEnterWnd::refresh does.
void refreshFusionScreen(Panel window) {
    window.countdown("time", double(fusionEvent().BaseInfo.EndTm), {.after = getStringTable(10021)});  // "Ended"
    g_Self::kOperateHandler->setActRead(fusionEvent());
}

// Returns an empty action unless the target's award is waiting, so callers use the result both as
// a tap handler and as a test for whether there is anything to claim. The score is copied into the
// action because each answer from the server replaces the event record, and with it the target.
static Do claimOf(const OperateTarget& target) {
    if (target.State != ECommonState::YES) return {};
    return [score = target.Target] { send(GS_Operate_FusionAward_Req{score}); };
}

// Only the saved board is dropped here. The board window then finds nothing to resume, so it
// resets the game's counters, deals, and saves the new board itself.
static void startAnew() {
    kFusionHandler->fusionData.clear();
    showFusionWnd();
}

namespace {
// The front page has no state of its own: it reads the saved board from the handler and the scores
// from the event record. A change to the awards only needs fill(), but a new board may belong to a
// new round with another end time, so it takes a full refresh().
class tzFusionEnterWnd : public qnBaseWnd {
public:
    tzFusionEnterWnd() : qnBaseWnd("offers/fusion_enter", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        bindFusionScreen(*this);
        onTap("start", startAnew);
        // "Start again from the beginning? Your progress will be lost."
        onTap("retry", [] { showMessageBoxWnd(getStringTable(11561), startAnew); });
        onTap("continue", showFusionWnd);
        onTap("rank", [] { send(GS_Operate_FusionFriendsRank_Req{}); });
        onEvent(Event_Update_FusionAwardList, [this] { fill(); });
        onEvent(Event_Fusion_NewBoard, [this] { refresh(); });
    }

    void refresh() {
        // Without an event, everything below would show the empty record, so the window closes
        // instead.
        if (!g_GameData::OperateInfo->FusionInfo) return closeOver(*this);
        g_Self::kSetHandler->setFusionRed();
        refreshFusionScreen(*this);
        fill();
    }

    void onRestoreRender() override { fill(); }  // the player may have left the board by the back key

private:
    void fill() const {
        // The handler's copy decides, and it is empty both before the first game and after a
        // finished one, because the board window clears it when a game ends.
        state("game", kFusionHandler->fusionData.empty() ? "none" : "underWay");
        text("best", fusionEvent().FusionBase.HistoryScore);
        text("score", fusionEvent().FusionBase.ActScore);
        refreshAward();
    }

    // Shows the one target that the cursor picks. With a score of 30 and a target of 50 the text
    // is "30/50"; once all are claimed it is "MAX", and the bar gets 0 as its goal.
    void refreshAward() const {
        constexpr double Fullest = 99.9;  // per cent
        const TargetCursor cursor = getFusionLastCurTarget();
        show("target", cursor.current);
        if (!cursor.current) return;
        const OperateTarget& target = *cursor.current;
        const int score = fusionEvent().FusionBase.ActScore;
        text("reach", cursor.allClaimed ? "MAX" : format("%d/%d", score, target.Target));
        showCappedBar(*this, "way", score, cursor.allClaimed ? 0 : double(target.Target), Fullest);
        slots("prizes").fill(target.AwardList, [&](Panel place, const AwardInfo& award) {
            // END gives "taken" and YES gives "waits"; a target not yet reached gets the plain
            // state.
            place.state("", target.State == ECommonState::END ? "taken" : claimOf(target) ? "waits" : "");
            place.item("award").refreshAward(award, {.name = false});
            place.item("award").onTap = claimOf(target);  // without a claim, a tap explains the award
        });
        // Bound anew on each fill, because the action carries the score of the target shown at
        // that moment. After a claim the cursor may have moved on to another target.
        for (auto id : {"claim", "box"}) onTap(id, claimOf(target));
        enable("claim", target.State == ECommonState::YES);
    }
};

class tzFusionAwardWnd : public qnBaseWnd {
public:
    tzFusionAwardWnd() : qnBaseWnd("offers/fusion_award") {
        onEvent(Event_Update_FusionAwardList, [this] { refresh(); });
    }

    void refresh() {
        list("targets").fill(fusionEvent().FusionBase.TargetList,
                             [](Panel row, const OperateTarget& target, int index) {
                                 // The ids count from 1, so the first row is "target1".
                                 row.root().id = format("target%d", index + 1);
                                 row.text("reach", "%d/%d", fusionEvent().FusionBase.ActScore, target.Target);
                                 row.slots("awards").fill(target.AwardList);
                                 row.claim("get", target.State, claimOf(target));
                                 // The badge keeps the state from the time of filling. It goes out
                                 // after a claim because the award list event fills the rows
                                 // again.
                                 row.badge("get", [waits = target.State == ECommonState::YES] { return waits; });
                             });
    }
};

// Needs the ranks when it opens, so a button never opens it directly: a tap sends the request, and
// the answer's handler calls showFusionRankWnd with the list. For the same reason its WINDOW entry
// below sends a request.
class tzFusionRankWnd : public ModeRankWnd {
public:
    tzFusionRankWnd() : ModeRankWnd(11786, 11785) {}  // "Merge ranking", "Score"
    void refresh(const std::vector<RankDetail>& ranks) { showRanks(ranks); }
};
}

void showFusionEnterWnd() { openWnd<tzFusionEnterWnd>(); }
void showFusionAwardWnd() { openWnd<tzFusionAwardWnd>(); }
void showFusionRankWnd(const std::vector<RankDetail>& ranks) { openWnd<tzFusionRankWnd>(ranks); }

WINDOW(tzFusionEnterWnd, showFusionEnterWnd)
WINDOW(tzFusionAwardWnd, showFusionAwardWnd)
WINDOW(tzFusionRankWnd, [] { send(GS_Operate_FusionFriendsRank_Req{}); })
