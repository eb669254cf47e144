// The world events that are games of chance: the dice, rock paper scissors, and the wheel.
#include "engine/base/random.h"
#include "game/common/awards/awards.h"
#include "game/common/window/item.h"
#include "game/modes/world/event_wnd.h"

using g_Self::kWorldHandler;

static std::string diePicture(int face) { return format("world/die/%d", face); }
static std::string handPicture(int finger) { return format("world/hand/%d", finger); }

namespace {
// A throw goes to the server first, and its answer starts the tumble. Meanwhile shown_ still holds
// the dice from before the throw, and showEvent replaces them with the result once the tumble is
// over.
class tzWorldRollingWnd : public WorldEventWnd {
public:
    tzWorldRollingWnd() : WorldEventWnd("modes/world_rolling", EWorldEventType::Rolling) {
        onTap("btnThrow", [this] {
            // A throw is refused while the dice still tumble. The price matters only when no free
            // throws are left, as afford isn't called before that.
            if (!isRolling_ && (freeThrows() || afford(kEventBaseTable->throwCost)))
                send(GS_WorldEvent_Rolling_Req{node});
        });
        onTap("btnTake", [this] { finishWith<GS_WorldEvent_RollingEnd_Req>(); });
        resumeIfRefused<GS_WorldEvent_RollingEnd_Req>();
        cost("btnThrow", kEventBaseTable->throwCost);
        onEvent(Event_WorldEvent_Rolling_Ack, [this] { roll(); });
        onEvent(Event_WorldEvent_RollingEnd_Ack, [this] { hide(); });
    }

private:
    RollingEvent game() const {
        auto* running = eventIn(&WorldEventInfo::RollingList);
        return running ? *running : RollingEvent{};
    }
    // Paid throws count in Throws too, so the difference can fall below zero: 3 free and 5 thrown
    // gives 0, not -2.
    int freeThrows() const { return std::max(kEventBaseTable->freeThrows - game().Throws, 0); }

    // If a tumble was cut short the flag would stay set, and both the throw button and showEvent
    // would do nothing.
    void begin() override { isRolling_ = false; }

    void showEvent() override {
        // An update during the tumble would reveal the result early and overwrite the faces that
        // roll works from.
        if (isRolling_) return;
        RollingEvent now = game();
        shown_ = now.Dice;
        // Before the first throw there may be fewer dice than places, so the missing ones show
        // face 1.
        shown_.resize(RollingEvent::DiceCount, 1);
        slots("dice").fill(shown_, [](Panel die, int face) {
            die.picture("face", diePicture(face));
            die.show("lucky", face == RollingEvent::Lucky);
        });
        auto& awards = kEventBaseTable->rolling;
        // The number of lucky dice picks the award row, and counts beyond the table take its last
        // row: with 5 rows, 6 lucky dice read index 4.
        slots("awards").fill(awards.at(std::min<std::size_t>(now.luckyDice(), awards.size() - 1)));
        say("sixes", 18030, now.luckyDice());  // "Sixes: %d"
        say("free", 18031, freeThrows());      // "Free rolls: %d"
        panel("btnThrow").show("cost", !freeThrows());
        // With all dice lucky there is nothing left to throw for, and before the first throw there
        // is nothing to take.
        enable("btnThrow", now.luckyDice() < RollingEvent::DiceCount);
        enable("btnTake", now.Throws > 0);
    }

    // The dice that aren't lucky hop and tumble before they show the result.
    void roll() {
        constexpr float Tumble = 0.7f, Hop = 70;
        constexpr int Faces = 7;
        isRolling_ = true;
        slots("dice").fill(shown_, [](Panel die, int face) {
            if (face == RollingEvent::Lucky) return;
            Node& cube = die.part("face");
            // The faces stop below Lucky, so a tumbling die doesn't promise a lucky face it may
            // not get. The panel is copied because this runs after the surrounding function has
            // returned.
            auto anyFace = [die] { die.picture("face", diePicture(random(1, RollingEvent::Lucky - 1))); };
            // The delay divides by one more than the number of faces, so the changes end before
            // the hop: 0.7 / 8 = 0.0875 seconds each, and 7 of them take about 0.61 of the 0.7
            // seconds.
            cube.run(together(jumpTo(Tumble, cube.position, Hop + float(random(0, 30)), 2),
                              rotateBy(Tumble, 720, Ease::Out),
                              repeat(sequence(call(anyFace), delay(Tumble / (Faces + 1))), Faces)));
        });
        run().wait(Tumble).then([this] {
            // Must come before showEvent, which returns at once while the flag is set.
            isRolling_ = false;
            showEvent();
        });
    }

    std::vector<int> shown_;
    bool isRolling_ = false;
};

// A choice is sent to the server, and the hands shake before showEvent reveals the outcome. After
// a draw the choice is open again. Taking the awards doesn't close the window: it shows what was
// received, and "done" hides it.
class tzWorldFingerWnd : public WorldEventWnd {
public:
    tzWorldFingerWnd() : WorldEventWnd("modes/world_finger", EWorldEventType::Finger) {
        for (auto [button, finger] :
             {std::pair{"rock", EFinger::Rock}, {"paper", EFinger::Paper}, {"scissors", EFinger::Scissors}})
            onTap(button, [this, select = finger] { send(GS_WorldEvent_FingerStart_Req{node, select}); });
        onTap("btnTake", [this] { finishWith<GS_WorldEvent_FingerEnd_Req>(); });
        onTap("done", [this] { hide(); });
        resumeIfRefused<GS_WorldEvent_FingerEnd_Req>();
        onEvent(Event_WorldEvent_FingerStart_Ack, [this] {
            // Both hands go back to rock and the verdict is cleared, so the outcome that has
            // already arrived stays hidden until the shake ends.
            showHands(EFinger::None, EFinger::None);
            text("verdict", "");
            state("choice", "shaking");
            run().play("table", "shake").then([this] { showEvent(); });
        });
        onEvent(Event_WorldEvent_FingerEnd_Ack, [this] {
            slots("awards").fill(kWorldHandler->fingerAwardList);
            state("choice", "taken");
        });
    }

private:
    void showHands(int own, int rival) const {
        picture("own", handPicture(own ? own : EFinger::Rock));
        picture("rival", handPicture(rival ? rival : EFinger::Rock));
    }

    // Returns the number of a text. The order counts: without a choice there is no draw to report,
    // and isWon is asked only once the game is decided.
    static int verdictOf(const FingerEvent& game) {
        if (!game.Select) return 18032;       // "Beat me, and the purse is yours!"
        if (!game.isDecided()) return 18033;  // "A draw! Once more."
        return game.isWon() ? 18034 : 18035;  // "You win!", "You lose. Take this for your trouble."
    }

    void showEvent() override {
        auto* game = eventIn(&WorldEventInfo::FingerList);
        if (!game) return;
        showHands(game->Select, game->Rival);
        say("verdict", verdictOf(*game));
        bool isLost = game->isDecided() && !game->isWon();
        // The winner's purse is shown as the prize to play for until the game is lost; just then
        // the consolation replaces it.
        slots("awards").fill(isLost ? kEventBaseTable->fingerLose : kEventBaseTable->fingerWin);
        state("choice", game->isDecided() ? "decided" : "open");
    }
};

class tzWorldTurntableWnd : public WorldEventWnd {
public:
    tzWorldTurntableWnd() : WorldEventWnd("modes/world_turntable", EWorldEventType::Turntable) {
        constexpr float Radius = 172;
        Node& wheel = part("wheel");
        // Each prize sits on a spoke of its own, moved out by Radius and turned around the hub, so
        // no coordinates need working out. With 8 prizes, field 2 is turned by 90 degrees.
        for (int field = 0; auto& prize : kEventBaseTable->turntable) {
            Node& spoke = wheel.add();
            spoke.rotation = angleOf(field++);
            auto& cell = spoke.add<tzItem>();
            cell.position = {0, Radius};
            cell.scale = {0.8f, 0.8f};
            cell.refreshAward(prize.award, {.name = false});
        }
        onTap("btnSpin", [this] { finishWith<GS_WorldEvent_Turntable_Req>(); });
        resumeIfRefused<GS_WorldEvent_Turntable_Req>();
        // The answer may arrive when the window is no longer shown; spin then hands out the awards
        // without turning the wheel.
        Panel::onEvent(Event_WorldEvent_Turntable_Ack, [this] { spin(kWorldHandler->turnTableAckData); });
    }

    // Runs both when the spin ends by itself and when the player closes the window early, so the
    // awards are shown either way.
    void onHide() override {
        part("wheel").stopActions();
        showWon();
    }

private:
    static float angleOf(int field) { return 360.f * float(field) / float(kEventBaseTable->turntable.size()); }

    // The stopping angle is counted from zero, so a wheel left turned by the last spin would stop
    // at the wrong field.
    void begin() override { part("wheel").rotation = 0; }

    void spin(const GS_WorldEvent_Turntable_Ack& turn) {
        constexpr float Spin = 4, Rest = 0.6f, Rounds = 5;
        // Stored before the window is tested, because both the early return and onHide show the
        // awards from here.
        won_ = turn.AwardList.value_or(AwardList{});
        if (!isShow()) return showWon();
        // Five full turns less the field's own angle bring that field to where field 0 began. For
        // field 2 of 8 this is 1800 - 90 = 1710, and 1710 + 90 is again five whole turns.
        float stop = 360 * Rounds - angleOf(turn.Index);
        // Starts fast and slows to a stop: halfway through the time the wheel has covered 1 - 0.5³
        // = 0.875 of the way.
        auto slowDown = [stop](Node& wheel, float part) { wheel.rotation = stop * (1 - std::pow(1 - part, 3.f)); };
        run().act("wheel", tween(Spin, slowDown)).wait(Rest).then([this] { hide(); });
    }

    void showWon() {
        // The exchange empties won_ as it passes the awards on, so a later call, such as from
        // onHide, doesn't show them twice.
        if (!won_.empty()) showAwardWnd(std::exchange(won_, {}));
    }

    AwardList won_;  // already owned, but not shown yet
};
}

void showWorldRollingWnd(int nodeId) { openWnd<tzWorldRollingWnd>(nodeId); }
void showWorldFingerWnd(int nodeId) { openWnd<tzWorldFingerWnd>(nodeId); }
void showWorldTurntableWnd(int nodeId) { openWnd<tzWorldTurntableWnd>(nodeId); }
// The window needs a node to work on, so opening it by name uses a sample node of the matching
// event type.
WINDOW(tzWorldRollingWnd, [] { showWorldRollingWnd(sampleEventNode(EWorldEventType::Rolling)); })
WINDOW(tzWorldFingerWnd, [] { showWorldFingerWnd(sampleEventNode(EWorldEventType::Finger)); })
WINDOW(tzWorldTurntableWnd, [] { showWorldTurntableWnd(sampleEventNode(EWorldEventType::Turntable)); })
