// The claw machine: insert coins, steer, drop. A caught hero brings fragments, and perhaps a piece of the set.
#include "game/common/awards/awards.h"
#include "game/common/foundation/animation.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/notices.h"
#include "game/offers/games/claw_machine.h"

using State = ECommonState;

// Movement runs in fixed steps, 45 a second, so speed does not depend on the frame rate. At 3
// units a step the belt makes 135 units a second.
constexpr float StepTime = 1 / 45.f;
// The claw hangs at y = 340 and comes down to 340 - 270 = 70.
constexpr float Middle = 360, RestY = 340, Drop = 270, DropTime = 1.2f;
constexpr int Pieces = 3;

// The skeletons' names for their poses.
constexpr auto ClawOpen = "animation", ClawCloses = "animation2";
constexpr auto StickRests = "animation", StickLocked = "animation1", StickLeft = "animation2",
               StickRight = "animation3";
constexpr auto ButtonReady = "animation2", ButtonPressed = "animation3";
constexpr auto SlotWaits = "animation", SlotTakes = "animation2";

static std::string piecePicture(int id) { return format("image/tz_operate/operate_timecatcher%d.png", id); }
// One of each piece is enough. An empty list counts as complete.
static bool hasAllPieces(const CatcherEvent& event) {
    return std::ranges::all_of(event.TargetList, [](const CatcherPiece& piece) { return piece.Count > 0; });
}

namespace {
// The pieces won by a grab, floating over the screen.
class tzTimeCatcherAwardWnd : public qnBaseWnd {
public:
    tzTimeCatcherAwardWnd() : qnBaseWnd("offers/games/claw_drops", {.modal = false, .back = false, .outside = ""}) {}

    void refresh(const std::vector<CatcherPiece>& drops) {
        slots("drops").fill(drops, [](Panel place, const CatcherPiece& piece) {
            place.item("").refreshOther(piecePicture(piece.Id), std::to_string(piece.Count));
            place.item("").needTip = false;
        });
        // Keeps the pieces out of sight during the wait before the animation.
        part("float").opacity = 0;
        run()
            .wait(g_AwardShowDelayTime)
            .then([] { g_Audio->playSound(AudioDefine::UI_AWARD); })
            .play("", "float")
            .then([this] { hide(); });
    }
};

// A grab starts in onBegin(), which lowers the claw while onFrameUpdate() tests it against the
// belt. A miss goes from there straight to carryAway(). A hit sends the request, and carryAway()
// then waits in refreshGrab() for both the lift and the answer; a refusal ends in letGo() instead.
// Each path finishes with resetWawaji(), which unlocks the machine.
class tzTimeCatcherWnd : public RevealWnd<CatcherEvent> {
public:
    tzTimeCatcherWnd() : RevealWnd("offers/games/claw", &OperateInfo::LimitTimeCatcherList, fullScreen()) {
        money({EMoneyType::Diamond, EMoneyType::CatcherCoin});
        claw_.root().id = "claw";
        joystick_.onChange = [this] { tiltStick(); };
        onTap("coin", [this] { onToubi(); });
        onTap("start", [this] { onBegin(); });
        onTap("rule", [] { showRuleWnd(RuleType_TimeCatcher); });
        for (int id = 1; id <= Pieces; ++id) {
            piece(id).picture("picture", piecePicture(id));
            piece(id).onTap("", [] { g_Bubble.bubbleInfo(11958); });  // "The claw sometimes brings this piece up..."
        }
        onEvent(Event_GmLimitTimeCatcher_Ack, [this] { refreshInput(); });
        // The count under each hero depends on the coins inserted, so it is refreshed before the
        // flash draws the eye to it.
        onEvent(Event_GmLimitTimeCatcher_CoinAck, [this] {
            refreshInput();
            belt_.flash();
        });
        // Kept until the claw is up; refreshGrab() does nothing before that.
        onEvent(Event_GmLimitTimeCatcher_GrabAck, [this](const GS_Operate_LimitTimeCatcherGrab_Ack& ack) {
            drops_ = ack.DropList;
            refreshGrab();
        });
        onEvent(Event_Failed<GS_Operate_LimitTimeCatcherGrab_Req>, [this] { letGo(); });
    }

    // The base refuses while something plays, but here the answer comes in the middle of the play.
    // So the test is whether a hero hangs in the claw and no answer has come yet.
    bool canReveal(const GivenId& event) const override { return isShow() && event == uuid && awaitsAnswer(); }
    // The base ends the reveal first; then the machine is put back, so that the next opening does
    // not find a claw halfway down.
    void onHide() override {
        RevealWnd::onHide();
        resetMachine();
    }

    void onFrameUpdate(float dt) override {
        // Time left over is carried to the next frame: 0.1 seconds give four steps and leave about
        // 0.011 in `owed_`.
        for (owed_ += dt; owed_ >= StepTime; owed_ -= StepTime) {
            updateYaoganMove();
            updateZhuaqu();
            belt_.step();
        }
    }

private:
    Panel piece(int id) const { return panel(format("piece%d", id)); }
    void pose(std::string_view figure, const char* name, bool loop = false) const {
        part<qnUIAnimation>(figure).setAnimation(name, loop);
    }
    // An answer without pieces ends the wait too, because `drops_` then holds an empty list
    // instead of nothing.
    bool awaitsAnswer() const { return caught_ && !drops_; }

    // --- At rest

    void fill(const CatcherEvent& event) override {
        showGameHead(*this, EOperateType::LimitTimeCatcher, event);
        // Brings back the hero that the last grab took off the belt.
        belt_.refresh(event, true);
        showInput(event);
    }

    // Skipped during a grab; endReveal() asks for an update when it is over.
    void refreshInput() {
        if (!event() || isPlaying()) return;
        belt_.refresh(*event(), false);
        showInput(*event());
    }

    void showInput(const CatcherEvent& event) const {
        // "Coins in the machine ", "Insert a coin first."
        text("coins",
             event.CoinCount ? format("%sx%d", getStringTable(11739), event.CoinCount) : getStringTable(11779));
        // There are panels for pieces 1 to 3 alone, so other ids are passed over.
        for (const CatcherPiece& held : event.TargetList)
            if (held.Id >= 1 && held.Id <= Pieces) piece(held.Id).state("", held.Count > 0 ? "" : "missing");
        // Translates for showPrize(): a prize already taken becomes END, a complete set YES, and
        // anything else NO. Taken comes first, since the pieces may still be there.
        int state = event.AwardState == State::YES ? State::END : hasAllPieces(event) ? State::YES : State::NO;
        // "You have taken all of these.", "Something is still missing."
        const int whyNot = state == State::END ? 10466 : 10726;
        onTap("exchange", state == State::YES ? 0 : whyNot,
              [this] { send(GS_Operate_LimitTimeCatcherAward_Req{uuid}); });
        // The prize gets a copy of the button's handler, so that must be set before this line.
        showPrize(panel("prize"), event.AwardList, state, part<Button>("exchange").onTap);
    }

    void resetMachine() {
        beginZhua = lifted_ = false;
        caught_ = 0;
        drops_.reset();
        // A move still under way would pull the claw off the position set next.
        claw_.root().stopActions();
        // `pointZhuazi` itself is not reset, so the claw stays where the player last steered it.
        claw_.root().position = pointZhuazi;
        openClaw();
        joystick_.setEnabled(true);
        enable("start");
        part("button").grey = false;
        pose("button", ButtonReady, true);
        pose("stick", StickRests);
    }

    void openClaw() const {
        pose("fingers", ClawOpen, true);
        claw_.show("caught", false);
    }

    void tiltStick() const {
        int direction = joystick_.direction;
        pose("stick", direction > 0 ? StickRight : direction < 0 ? StickLeft : StickRests);
    }

    void updateYaoganMove() {
        constexpr float Leftmost = 30, Rightmost = 690, Step = 8;
        int direction = joystick_.direction;
        // This return also protects a grab: the stick is at 0 then, and the line that sets the
        // position would pull the falling claw back up.
        if (!direction) return;
        // The limit is tested before the step, so the claw may end up to one step beyond it. From
        // 360 it stops at 696 on the right and at 24 on the left.
        if (direction > 0 ? pointZhuazi.x < Rightmost : pointZhuazi.x > Leftmost) pointZhuazi.x += Step * direction;
        claw_.root().position = pointZhuazi;
    }

    void onToubi() const {
        if (!event()) return;
        // "The machine takes ten coins at most.", "Not enough materials."
        if (event()->CoinCount >= MostCatcherCoins) return g_Bubble.bubbleInfo(11780);
        if (!hasEnoughMoney(EMoneyType::CatcherCoin, 1)) return g_Bubble.bubbleInfo(10485);
        // The slot moves at once, without waiting for the server; the number of coins changes with
        // the answer.
        run("coin").play("slot", SlotTakes).then([this] { pose("slot", SlotWaits, true); });
        send(GS_Operate_LimitTimeCatcherCoin_Req{uuid, 1});
    }

    // --- A grab

    void onBegin() {
        if (isPlaying() || !event()) return;
        if (event()->CoinCount <= 0) return g_Bubble.bubbleInfo(11779);  // "Insert a coin first."
        beginZhua = true;
        // Goes before the locked pose below, because the change of direction calls tiltStick(),
        // which would put the resting pose over it. It also stops the steering if a finger is
        // still down.
        joystick_.point(0);
        joystick_.setEnabled(false);
        enable("start", false);
        part("button").grey = true;
        pose("stick", StickLocked);
        pose("button", ButtonPressed);
        // The descent for a miss. `beginZhua` stays on through the fall and the second at the
        // bottom, so a hero who runs into the claw there is still caught. It goes off before the
        // rise.
        reveal()
            .act("claw", moveTo(DropTime, {pointZhuazi.x, pointZhuazi.y - Drop}))
            .then([this] { pose("fingers", ClawCloses); })
            .wait(1)
            .then([this] { beginZhua = false; })
            .act("claw", moveTo(DropTime, pointZhuazi))
            .then([this] { carryAway(); });
    }

    void updateZhuaqu() {
        // The order matters: with `beginZhua` off, grabAt() is not called and `caught_` keeps its
        // hero during the lift.
        if (!beginZhua || !(caught_ = belt_.grabAt(claw_.root().position))) return;
        beginZhua = false;
        pose("fingers", ClawCloses);
        showHero();
        playDrawSound();
        // Takes over from the descent in onBegin(), which would otherwise go on to its ending for
        // a miss.
        run().wait(1).act("claw", moveTo(1, pointZhuazi)).then([this] {
            lifted_ = true;
            refreshGrab();
        });
        send(GS_Operate_LimitTimeCatcherGrab_Req{uuid, caught_});
    }

    void showHero() const {
        // An unknown hero has no figure to hang up, but the grab goes on without it.
        if (heightOfHero(caught_) <= 0) return;
        hanging_.refresh(caught_);
        hanging_.setAnimation("pickup", true);
        // letGo() may have left the figure falling, far below the grip, so its movement is stopped
        // and its place set anew.
        hanging_.stopActions();
        hanging_.position = {10, 40 - hanging_.height() * 0.8f};
        hanging_.visible = true;
    }

    // The lift and the server's answer can finish in either order.
    void refreshGrab() {
        if (lifted_ && drops_) carryAway();
    }

    void carryAway() {
        constexpr float LeftExit = -300, RightExit = 1020;
        // Leaves by the farther side: from x = 500 to the left, from 300 to the right. The claw
        // opens out of sight and comes back empty.
        Sequence& trip = run()
                             .act("claw", moveTo(2, {pointZhuazi.x > Middle ? LeftExit : RightExit, pointZhuazi.y}))
                             .then([this] { openClaw(); })
                             .act("claw", moveTo(1, pointZhuazi))
                             .wait(1);
        // After a miss `drops_` holds nothing and this part is left out. The list is read when the
        // step runs, so it must not be cleared before resetWawaji().
        if (drops_ && !drops_->empty()) trip.then([this] { openWnd<tzTimeCatcherAwardWnd>(*drops_); }).wait(2);
        trip.then([this] { resetWawaji(); });
    }

    // The server refused the grab.
    void letGo() {
        // A refusal may also come after the window was closed and reset, when there is nothing to
        // let go.
        if (!awaitsAnswer()) return;
        caught_ = 0;
        pose("fingers", ClawOpen, true);
        hanging_.run(sequence(moveBy(0.4f, {0, -RestY}, Ease::In), ::show(false)));
        // Replaces the lift, so `lifted_` is not set for a hero who has fallen.
        run().act("claw", moveTo(0.5f, pointZhuazi)).then([this] { resetWawaji(); });
    }

    void resetWawaji() {
        // Clears the grab before endReveal() updates the window.
        resetMachine();
        endReveal();
    }

    static qnHeroAvatar& hangInto(Panel claw) {
        auto& hero = claw.part("grip").add<qnHeroAvatar>();
        // openClaw() hides the figure by this name.
        hero.id = "caught";
        hero.visible = false;
        hero.scale = {1.4f, 1.4f};  // as on the belt
        return hero;
    }

    // The order of these members matters: the claw is placed at this point, and the hanging hero
    // is then built into the claw.
    Point pointZhuazi{Middle, RestY};  // where the claw rests
    ClawBelt belt_{part<Playfield>("belt")};
    Panel claw_ = part<Playfield>("belt").put("offers/games/claw_hand", pointZhuazi);
    qnHeroAvatar& hanging_ = hangInto(claw_);
    Joystick& joystick_ = part<Joystick>("joystick");
    float owed_ = 0;         // seconds not yet covered by a step
    bool beginZhua = false;  // the claw catches any hero it touches
    // The id of the hero in the claw, 0 for none.
    int caught_ = 0;
    // The claw is back up with its catch.
    bool lifted_ = false;
    std::optional<std::vector<CatcherPiece>> drops_;  // empty until the answer arrives
};
}

ON_ACK(GS_Operate_LimitTimeCatcherGrab, revealIn<tzTimeCatcherWnd>(Event_GmLimitTimeCatcher_GrabAck, Awards::Show),
       PUT_IN(OperateInfo, LimitTimeCatcherList), Event_Update_Operate)

void showOperateTimeCatcherWnd(GivenId uuid) { openEvent<tzTimeCatcherWnd>(uuid); }
WINDOW(tzTimeCatcherWnd, [] { showOperateTimeCatcherWnd(firstOf(&OperateInfo::LimitTimeCatcherList)); })
WINDOW(tzTimeCatcherAwardWnd, [] { openWnd<tzTimeCatcherAwardWnd>(std::vector<CatcherPiece>{{1, 1}, {3, 2}}); })
