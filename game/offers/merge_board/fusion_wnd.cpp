// The window for playing the merge board. It saves the board every minute, and whenever it is left or compared.
#include "engine/base/log.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/bubble.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/message_box.h"
#include "game/common/window/news.h"
#include "game/offers/merge_board/fusion_handler.h"
#include "game/offers/merge_board/fusion_view.h"

using g_Self::kFusionHandler;

constexpr float Settles = 0.5f;  // seconds until the last piece has landed
constexpr float SavesEvery = 60;

static const FusionBase& counters() { return fusionEvent().FusionBase; }

namespace {
class tzFusionWnd : public qnBaseWnd {
public:
    tzFusionWnd() : qnBaseWnd("offers/fusion", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        bindFusionScreen(*this);
        view().onTouch = [this](FusionCell cell) { onTouch(cell); };
        onTap("rank", [this] {
            if (isLockAndTip(EFuncType::Friends)) return;
            commitData();  // or the ranking would show the player's last saved score
            send(GS_Operate_FusionFriendsRank_Req{});
        });
        onTap("close", [this] { leave(); });
        onEvent(Event_Fusion_NewBoard, [this] {
            if (!std::exchange(isInPlay_, false)) return;
            closeAbove(*this);
            hide();
            news(showFusionEnterWnd);
        });
    }

    void refresh() {
        refreshFusionScreen(*this);
        isInPlay_ = true;
        sinceSaved_ = 0;
        if (!restore()) {
            beginFusionGame(editFusionCounters());
            board_.deal();
            commitData();
        }
        savedBest_ = counters().BestScore;
        part("counters").opacity = 0;
        follow({.fresh = allFusionCells()});
    }

    void onFrameUpdate(float dt) override {
        if ((sinceSaved_ += dt) >= SavesEvery) commitData();
    }

    void onHide() override {
        run();
        if (std::exchange(isInPlay_, false)) commitData();
    }

private:
    FusionView& view() const { return part<FusionView>("board"); }

    bool restore() {
        auto& saved = kFusionHandler->fusionData;
        if (board_.restore(saved)) return true;
        if (!saved.empty()) warning("the saved merge board is damaged; a new game begins");
        return false;
    }

    void onTouch(FusionCell cell) {
        if (board_.canMerge(cell)) {
            move(&FusionBoard::merge, cell);
            g_Audio->playSound("audio/sound/tz_fusion_compose.mp3");
        } else if (counters().Clean > 0) {
            showMessageBoxWnd(getStringTable(11784), [this, cell] { clean(cell); });  // "Clear this piece?"
        }
    }

    // The next save would come after the event's end, when scores no longer count.
    static bool isLastMinute() {
        const double left = secondsUntil(double(fusionEvent().BaseInfo.EndTm));
        return left > 0 && left < SavesEvery;
    }

    void clean(FusionCell cell) {
        if (!isInPlay_ || counters().Clean <= 0) return;
        --editFusionCounters().Clean;
        move(&FusionBoard::clean, cell);
        g_Audio->playSound("audio/sound/tz_fusion.mp3");
    }

    // The server only counts scores that it has seen on a board, so the best one is saved before it is lost.
    void move(FusionMove (FusionBoard::*change)(FusionCell, int), FusionCell cell) {
        FusionBoard next = board_;
        const FusionMove made = (next.*change)(cell, counters().Score);
        const bool losesBest = board_.score() > std::max(savedBest_, next.score());
        if (losesBest) commitData();
        board_ = next;
        // Or a game that is killed now would return with the piece, but not the clean.
        if (losesBest || isLastMinute()) commitData();
        follow(made);
    }

    void follow(const FusionMove& move) {
        view().showMove(board_, move);
        run().wait(Settles).then([this] { refreshRowCol(); });
    }

    void refreshRowCol() {
        view().showConnectors(board_);
        caclScore();
        part("counters").opacity = 1;
        text("cleans", counters().Clean);
        text("score", counters().Score);
        text("best", counters().HistoryScore);
        if (board_.hasMove()) return;
        if (counters().Clean > 0) return showMessageBoxWnd(getStringTable(11781));  // "...Clear a piece to go on!"
        // "No moves are left. Your score: ", "New game", "Give up"
        showMessageNewBoxWnd(
            getStringTable(11782) + std::to_string(counters().Score), {}, [this] { playAgain(); },
            getStringTable(11783), [this] { giveUp(); }, getStringTable(10458));
    }

    void caclScore() const {
        countFusionScore(editFusionCounters(), board_.score());
        if (!arePlausible(counters())) g_Bubble.bubbleInfo(getLayoutTable("Something is wrong with this board."));
    }

    void commitData() {
        sinceSaved_ = 0;
        caclScore();
        kFusionHandler->fusionData = board_.save();
        savedBest_ = counters().BestScore;
        sendFusionBoard();
    }

    // The server has to receive the finished game's score before the next game resets the counters.
    void endGame() {
        isInPlay_ = false;
        commitData();
        kFusionHandler->fusionData.clear();
        sendFusionBoard();
    }

    void playAgain() {
        endGame();
        showFusionWnd();
    }

    void giveUp() {
        endGame();
        leave();
    }

    void leave() {
        hide();
        showFusionEnterWnd();
    }

    FusionBoard board_;
    bool isInPlay_ = false;
    float sinceSaved_ = 0;
    int savedBest_ = 0;
};
}

void showFusionWnd() { openWnd<tzFusionWnd>(); }

// A board with every picture and every colour.
static FusionData sampleBoard() {
    constexpr std::array Levels{15, 11, 8, 3, 1, 10, 10, 5, 2, 1, 9, 7, 4, 2, 2, 6, 5, 3, 1, 2, 4, 3, 3, 1, 1};
    constexpr std::array Colors{6, 6, 1, 1, 2, 5, 5, 1, 2, 2, 3, 4, 4, 2, 2, 3, 3, 1, 1, 3, 3, 3, 2, 1, 4};
    FusionData board;
    for (std::size_t i = 0; auto [x, y] : allFusionCells()) {
        board.push_back({x + 1, y + 1, qnFusionTable[Levels[i]].exp, Levels[i], Colors[i]});
        ++i;
    }
    return board;
}
WINDOW(tzFusionWnd, [] {
    kFusionHandler->fusionData = sampleBoard();
    showFusionWnd();
})
