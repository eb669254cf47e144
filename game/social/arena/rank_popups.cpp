// The popups after a win in the arena: the rank counting down, or the celebration of a new personal best.
#include "game/common/foundation/animation.h"
#include "game/common/foundation/audio.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/arena/arena_windows.h"

using g_Self::kArenaHandler;

namespace {
// Shows one of two popups after a win, from the ranks kept in kArenaHandler and ArenaInfo. The
// first counts the old rank down to the new one: the opening animation leads to doShowPower,
// onFrameUpdate lowers the number, and the closing animation hides the window. The second sets the
// old rank against the best one and ignores closing until its animation has ended. oldRank must
// hold the rank before the win when either opens.
class tzArenaRankUpWnd : public qnBaseWnd {
public:
    tzArenaRankUpWnd() : qnBaseWnd("social/arena_rankup", {.modal = false, .outside = ""}) {
        root().touchable = false;
        root().setOrder(ZORDER_TOP);
    }

    void refresh() {
        // Holds the countdown back until the opening animation has ended, and stops one left over
        // from an earlier call.
        gotoEnd = true;
        maxPower = g_GameData::ArenaInfo->Rank;
        curPower = kArenaHandler->oldRank;
        // There is something to count down only if the old rank is the larger number.
        if (curPower <= maxPower) return hide();
        text("rank", curPower);
        run().play("", "drop").then([this] { doShowPower(); });
    }

    void onFrameUpdate(float) override {
        if (gotoEnd) return;
        if (curPower == maxPower) {
            gotoEnd = true;
            run().play("", "rise").then([this] { hide(); });
            return;
        }
        // The last step may be too long, so max stops it exactly at the new rank; the equality
        // test above relies on that.
        curPower = std::max(curPower - step, maxPower);
        text("rank", curPower);
    }

private:
    void doShowPower() {
        constexpr int Frames = 40;  // at most this many to count down
        // Rounds up, so the count fits into 40 frames. From 300 to 50 it gives (250 + 39) / 40 = 7
        // ranks per frame, which takes 36 frames, the last one cut from 7 ranks to 5.
        step = (curPower - maxPower + Frames - 1) / Frames;
        gotoEnd = false;
    }

    int curPower = 0, maxPower = 0;  // the rank on screen, and the rank to stop at
    int step = 1;                    // ranks per frame
    bool gotoEnd = true;             // no countdown is running
};

class tzArenaHistoryBestWnd : public qnBaseWnd {
public:
    tzArenaHistoryBestWnd() : qnBaseWnd("social/arena_historybest", {.outside = ""}) {
        onTap("anywhere", [this] { onBackspace(); });
    }

    void refresh() {
        if (!g_GameData::ArenaInfo) return hide();
        showDetails();
        part<qnUIAnimation>("effect").playAnimationOnce("in", "loop");
        g_Audio->playSound("audio/sound/tz_ui_herostar.mp3");
        part("details").opacity = 0;
        run().play("", "appear").then([this] { isRevealed_ = true; });
        isRevealed_ = false;
    }

    void onBackspace() override {
        if (isRevealed_) hide();
    }

private:
    void showDetails() const {
        const int before = kArenaHandler->oldRank, best = g_GameData::ArenaInfo->BestRank;
        text("oldRank", before);
        text("newRank", best);
        const int oldDaily = getArenaDailyAward(before), newDaily = getArenaDailyAward(best);
        // A better rank may bring the same daily award; this part is hidden then.
        show("daily", newDaily > oldDaily);
        text("oldDaily", oldDaily);
        text("newDaily", newDaily);
        slots("awards").fill(kArenaHandler->AwardList);
    }

    bool isRevealed_ = false;  // can't be closed before that
};
}

void showArenaRankUp() { openWnd<tzArenaRankUpWnd>(); }
void showArenaHistoryBestWnd() { openWnd<tzArenaHistoryBestWnd>(); }

// Sets up a win so that the popups can be opened without a fight: an old rank 250 places worse
// than the current one makes the countdown run.
static void pretendWin() {
    constexpr int Gain = 250;
    kArenaHandler->oldRank = g_GameData::ArenaInfo->Rank + Gain;
    kArenaHandler->AwardList = {{EResourceType::Money, EMoneyType::Arena, 20},
                                {EResourceType::Money, EMoneyType::Diamond, 300}};
}
WINDOW(tzArenaRankUpWnd, [] {
    pretendWin();
    showArenaRankUp();
})
WINDOW(tzArenaHistoryBestWnd, [] {
    pretendWin();
    showArenaHistoryBestWnd();
})
