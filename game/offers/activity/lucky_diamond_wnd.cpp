// The lucky cat takes diamonds and gives back more. Five reels show how many.
#include "game/common/awards/held_change.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/message_box.h"
#include "game/common/window/reel.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/activity/winners.h"
#include "game/offers/draw/rate_wnd.h"
#include "game/offers/events/event_wnd.h"
#include "game/social/chat/broadcast.h"

using g_Self::kActivityHandler;

// Five reels show values up to 99999. The same count sets how many laps each reel must finish
// before it may stop.
constexpr int Columns = 5;
// The reels move in fixed steps, 45 a second, whatever the frame rate.
constexpr float StepTime = 1 / 45.f;

namespace {

// A reel on its way to a digit. Those on the left run faster and longer, so the highest digit is revealed last.
class Roll {
public:
    // Leaves offset_ alone, so the reel sets off from wherever it stands. column must be 1 to 5,
    // because both the speed and the number of laps are computed from it.
    void start(int column, int digit) {  // columns count from 1
        column_ = column;
        target_ = offsetOf(digit);
        laps_ = 0;
        stopped_ = false;
    }
    void step() {
        // Offsets count 80 to a cell. A lap runs from -920 to -120, which is 800 or ten cells, and
        // digit() turns these ends into 0.5 and 10.5.
        constexpr int Fast = 24, Creeps = 7, FastLaps = 8, LapBegins = -920, LapEnds = -120;
        if (stopped_) return;
        // Column 1 moves 23 per step and column 5 moves 19 during the fast laps.
        offset_ += laps_ < FastLaps - column_ ? Fast - column_ : Creeps + column_;
        if (offset_ >= LapEnds) {
            ++laps_;
            offset_ = LapBegins;
        }
        // Column 1 has to finish four laps first, column 5 none. The target lies inside the lap,
        // between -880 for 1 and -160 for 0, so the reel reaches it before the lap ends.
        stopped_ = laps_ >= Columns - column_ && offset_ >= target_;
        // A step usually overshoots the target by a little, so the reel is set exactly onto the
        // digit.
        if (stopped_) offset_ = target_;
    }
    bool stopped() const { return stopped_; }
    // Gives a fraction between two digits: offset -200 is 12 - 2.5 = 9.5, halfway from 9 to 0.
    float digit() const { return Top + float(offset_) / CellHeight; }

private:
    static constexpr int CellHeight = 80, Top = 12;
    // Zero counts as 10 and so comes after 9 in a lap: 1 gives -880, 9 gives -240 and 0 gives
    // -160.
    static int offsetOf(int digit) { return CellHeight * ((digit ? digit : 10) - Top); }

    int column_ = 1, laps_ = 0, offset_ = offsetOf(0), target_ = offset_;
    bool stopped_ = true;
};

class tzActivityWnd_LuckyDiamond : public qnBaseWnd {
public:
    tzActivityWnd_LuckyDiamond() : qnBaseWnd("offers/activity/lucky_diamond", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond});
        showEventHead(*this, EOperateType::LuckyDiamond);
        onTap("close", [this] { onBackspace(); });
        onTap("get", [this] { onGet(); });
        // Until a tier is known there is no VIP level to pass on, so the tap does nothing.
        onTap("rate", [this] {
            if (tier_) showRateLuckyDiamondWnd(tier_->NeedVip);
        });
        onEvent(Event_Activity_LuckyDiamond_Ack, [this](int hit) { calNum(hit); });
        onEvent(Event_Activity_LuckyDiamondRecord_Ack, [this] { winners_.freshPlayer(kActivityHandler->RecordList); });
    }

    // Shows the stored data at once. The answer to the request only renews the list of winners,
    // through its own event.
    void refresh() {
        send(GS_Activity_LuckyDiamondRecord_Req{}, Quiet{});
        showReels();
        refreshDetail();
    }

    bool holdsNews() const override { return runLuckCat_; }
    void onBackspace() override {
        if (!runLuckCat_) hide();
    }
    // Steps the reels to their end in one go, so that endRoll still clears the flag and shows the
    // held change. Each pass adds a full StepTime and therefore makes at least one step, so the
    // loop ends.
    void onHide() override {  // something other than the player may close it while the reels run
        while (runLuckCat_) onFrameUpdate(StepTime);
    }

    void onFrameUpdate(float dt) override {
        if (!runLuckCat_) return;
        // The remainder is kept for the next frame. A frame of 0.05 s makes two steps and leaves
        // about 0.006 s owed.
        for (owed_ += dt; owed_ >= StepTime; owed_ -= StepTime)
            for (Roll& roll : rolls_) roll.step();
        showReels();
        // endRoll clears runLuckCat_, so it runs once per roll.
        if (std::ranges::all_of(rolls_, &Roll::stopped)) endRoll();
    }

private:
    void refreshDetail() {
        // Without data the window keeps the tier it had.
        if (!g_GameData::ActivityInfo->LuckyDiamond) return;
        tier_ = g_GameData::ActivityInfo->LuckyDiamond;
        bool offered = kActivityHandler->isLuckyDiamondShow();
        state("", offered ? "" : "finished");
        text("most", offered ? std::to_string(tier_->MaxIncome) : "-");
        cost("get", EMoneyType::Diamond, tier_->Diamond);
        say("vip", 10022, tier_->NeedVip);  // "Needs VIP %d"
        show("vip", offered && g_Self::getVipLevel() < tier_->NeedVip);
        badge("get", [] { return kActivityHandler->hasLuckyDiamondNotify(); });
        winners_.freshPlayer(kActivityHandler->RecordList);
    }

    // The VIP level is checked before the price, so a player below it is told about VIP first. A
    // price of 0 passes the check of the diamonds and ends at the bubble without a request.
    void onGet() const {
        if (!tier_) return;
        if (g_Self::getVipLevel() < tier_->NeedVip)  // "Your VIP level is too low. Raise it now?"
            return showMessageNewBoxWnd(getStringTable(11287), {}, [] { showRechargeWnd(); });
        if (getResourceMoneyByType(EMoneyType::Diamond) < tier_->Diamond) return showRechargeWnd();
        if (!tier_->Diamond) return g_Bubble.bubbleInfo(10690);  // "The lucky cat has nothing more to give."
        send(GS_Activity_LuckyDiamond_Req{});
    }

    void calNum(int hit) {
        // Takes the digits from the right: 388 gives 8, 8 and 3 to columns 5, 4 and 3, and 0 to
        // columns 2 and 1.
        for (int column = Columns; column >= 1; --column, hit /= 10) rolls_[column - 1].start(column, hit % 10);
        g_Audio->playSound("audio/sound/tz_ui_laohuji.mp3");
        run("machine").play("", "pull");
        setRolling(true);
    }

    void endRoll() {
        // Cuts off the sound of the roll. It has to come before the next line, or it would silence
        // the winning sound too.
        g_Audio->stopAllSound();
        g_Audio->playSound("audio/sound/tz_ui_wawajikaishi.mp3");
        // The flag must be off before the change is shown, because holdsNews answers with it.
        setRolling(false);
        run("machine").play("", "win");
        refresh();
        showHeldChange();
    }

    // Blocks closing by the player, a second request and the scrolling broadcast together, and
    // releases them together.
    void setRolling(bool rolling) {
        runLuckCat_ = g_Broadcast.stopScrolling = rolling;
        enable("get", !rolling);
        enable("rate", !rolling);
    }

    void showReels() {
        slots("reels").fill(rolls_,
                            [](Panel place, const Roll& roll) { place.part<Reel>("reel").turnTo(roll.digit()); });
    }

    std::optional<LuckyDiamond> tier_;  // while the reels run, still the tier that was paid for
    // Index 0 is column 1, the highest digit.
    std::array<Roll, Columns> rolls_;
    bool runLuckCat_ = false;
    float owed_ = 0;  // seconds not yet covered by a step
    Winners winners_{panel("winners")};
};
}

static void keepWinners(const auto& ack) { kActivityHandler->RecordList = ack.RecordList; }
// The change is put on hold before the event starts the reels, so it is ready when endRoll asks
// for it.
static void rollAndPay(const GS_Activity_LuckyDiamond_Ack& ack) {
    keepWinners(ack);
    holdChange(ack, findWnd<tzActivityWnd_LuckyDiamond>());
    Event_Activity_LuckyDiamond_Ack.send(ack.HitDiamond);
}
ON_ACK(GS_Activity_LuckyDiamond, PUT_IN(ActivityInfo, LuckyDiamond), rollAndPay, Event_Activity_Ack)
ON_ACK(GS_Activity_LuckyDiamondRecord, keepWinners<GS_Activity_LuckyDiamondRecord_Ack>,
       Event_Activity_LuckyDiamondRecord_Ack)

void showActivityLuckyDiamondWnd() { openWnd<tzActivityWnd_LuckyDiamond>(); }
WINDOW(tzActivityWnd_LuckyDiamond, [] { showActivityLuckyDiamondWnd(); })
