// The window for playing a board: the die, the team, the guardian's entrance, and the automatic run.
#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/notices.h"
#include "game/common/window/task_row.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/event_team/hero_cells.h"
#include "game/modes/monopoly/auto_run.h"
#include "game/modes/monopoly/board_view.h"
#include "game/modes/monopoly/monopoly_wnds.h"
#include "game/modes/monopoly/scenes.h"
#include "game/offers/shops/shop_handler.h"

static auto& monopoly = g_Self::kMonopolyHandler;

// DieShown is how long the die covers the board before the redraw, and HoldForRun how long "go"
// must be held to start the automatic run.
constexpr float DieShown = 1, HoldForRun = 2, BubbleFading = 1.5f;  // seconds
constexpr double RunPace = 3, HintHidden = 30, HintShown = 10;

static void buyDice() { showGoldenTouch(EMoneyType::Dice); }

namespace {
class tzMonopolyWnd : public qnBaseWnd {
public:
    tzMonopolyWnd() : qnBaseWnd("modes/monopoly", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Dice});
        bindGo();
        onTap("close", [this] { onClose(); });
        onTap("btnRule", [] { showRuleWnd(RuleType_Monopoly); });
        onTap("btnSceneInfo", [] { showMonopolySceneInfoWnd(monopoly->openBoard()); });
        onTap("btnNumTouzi", [this] { showNumbers(!part("numbers").visible); });
        onTap("hourglass", [this] { goAutoRun(false); });
        onTap("addDice", buyDice);
        // Numbers start at 1 because onThrow keeps 0 for a throw that the die decides.
        for (int number = 1; number <= DieFaces; ++number)
            onTap(format("number%d", number), [this, number] { onThrow(number); });
        map_.onHeroesChanged = [this](int event) { onHeroesChanged(event); };

        // Data that comes while the die is showing isn't drawn at once, as it would give the
        // result away; onGoStartAck redraws when the die is gone.
        onEvent(Event_Monopoly_Info_Ack, [this] {
            if (!monopoly->openBoard()) onClose();
            else if (!isRolling_) refresh();
        });
        onEvent(Event_Monopoly_GoStart_Ack, [this] { onGoStartAck(); });
        onEvent(Event_Monopoly_Close_Ack, [this] { onClose(); });
        onEvent(Event_Update_Money, [this] { refreshDiceInfo(); });
        onEvent(Event_UpgradeLand_Ack, [this](auto& cells) { map_.onUpgradeLandAck(cells); });
    }

    void onShow() override {
        // The run's flag lives in the handler and outlasts this window, so showing it again
        // restores the button, hourglass and overlay to match.
        goAutoRun(monopoly->bAutoRun);
        map_.onShow();
        showHint(false);
        showNumbers(false);
    }
    void onHide() override {
        run("die");
        // Also resets isRolling_. If the window closed during a throw and the flag stayed set,
        // mayGo would block every later throw.
        showDie(false);
        map_.onHide();
        part<qnUIAnimation>("weather").free();
    }
    void onFrameUpdate(float) override {
        for (auto* id : {"go", "numbers"}) part(id).touchable = mayGo();
        // Counts from the last showHint call. A hint hidden at second 100 appears after 130 and
        // goes again after 140. While the numbers are open the clock restarts each frame, so the
        // full 30 seconds begin when they close.
        double shownFor = getGlobalTime() - hintChangedAt_;
        if (monopoly->bAutoRun) onAutoRun();
        else if (part("numbers").visible) showHint(false);  // it would cover them
        else if (part("hint").visible ? shownFor > HintShown : shownFor > HintHidden) showHint(!part("hint").visible);
    }

    void refresh() {
        g_Guide->execGuide(GUIDE_STEP_Monopoly);
        // Without an open board there is no scene or map to draw, but the team and dice are still
        // brought up to date.
        if (monopoly->openBoard()) {
            refreshSceneEffect();
            refreshBossStep();
            map_.refresh();
        }
        refreshHeroItems();
        refreshDiceInfo();
    }

    void goAutoRun(bool on) {
        monopoly->bAutoRun = on;
        part<qnUIAnimation>("goLook").setAnimation("idle", true);
        show("go", !on);
        show("hourglass", on);
        // Removes any earlier overlay first, so switching the run on twice leaves one. It hangs on
        // the window layer, not on this window, and wouldn't go away with it.
        if (overlay_) std::exchange(overlay_, {})->remove();
        if (!on) return;
        leaveLastBattle();  // the run stands still during a battle
        showHint(false);
        overlay_ = &Windows::layer()->adopt(loadLayout("modes/monopoly_autorun"), ZORDER_TOP - 1);
        overlay_->anchor = {0, 0};
        Panel(*overlay_).onTap("stopRun", setMonopolyAutoFalse);
    }

private:
    void bindGo() {
        auto& go = part<Button>("go");
        // A short tap throws once and a hold of 2 seconds starts the run. Pressing plays the look
        // for holding, and any other button event puts it back to idle.
        go.longPressTime = HoldForRun;
        go.onLongPress = [this] { goAutoRun(true); };
        go.onTap = [this] { onGo(); };
        go.onEvent = [this](std::string_view event) {
            if (event == "down") part<qnUIAnimation>("goLook").setAnimation("longtouch");
            else part<qnUIAnimation>("goLook").setAnimation("idle", true);
        };
    }

    void refreshSceneEffect() const {
        auto& scene = sceneEffect(monopoly->openBoard());
        if (auto board = qnMonopolyTable.getRecord(monopoly->openBoard())) {
            // Remembered in the handler for the coming battle. A board without a table row leaves
            // the earlier scene in place.
            monopoly->monopolyCombatSceneId = board->sceneId;
            text("boardName", board->name());
        }
        picture("backdrop", scene.bg());
        picture("landmark", scene.landmark());
        auto& weather = part<qnUIAnimation>("weather");
        // The animation starts only if refreshBone reports success.
        if (weather.refreshBone(scene.effect())) weather.setAnimation("animation", true);
    }

    void refreshBossStep() const {
        int taken = monopoly->monopolyInfo.BossInfo.MoveStep;
        // Counts the marks from 1. With 2 steps taken, the first two turn grey and the rest keep
        // their colour.
        for (int step = 1; Node * mark : part("bossSteps").children()) mark->grey = step++ <= taken;
        text("stepsLeft", BossSteps - taken);
    }

    void refreshHeroItems() const {
        slots("team").fill(monopoly->heroList, [](Panel cell, const EventHeroInfo& hero) {
            showEventHero(cell, hero, [hero] { explainHero(hero); });
        });
    }

    void refreshDiceInfo() const {
        auto held = getResourceMoneyByType(EMoneyType::Dice);
        int limit = kMonopolyBaseTable->dice.recoverLimit;
        text("dice", "%d/%d", held, limit);
        showCappedBar(*this, "diceBar", double(held), limit);
    }

    void onHeroesChanged(int event) const {
        refreshHeroItems();
        // The team is redrawn for every event, the bubble appears only for some.
        if (!eventNeedBubble(event)) return;
        text("bubbleText", qnMonopolyEventTypeTable[event].desc());
        Node& bubble = part("bubble");
        bubble.visible = true;
        // An earlier fade ends at opacity 0, so the bubble would stay invisible without this.
        bubble.opacity = 1;
        bubble.run(sequence(fadeTo(BubbleFading, 0, Ease::In), ::show(false)), "fade");
    }

    void showNumbers(bool on) const {
        // Numbers and team are shown in turn, never together.
        show("numbers", on);
        show("team", !on);
    }
    void showHint(bool on) {
        show("hint", on);
        // Restarts the clock even if the hint's visibility doesn't change.
        hintChangedAt_ = getGlobalTime();
    }
    // The assignment ties isRolling_ to the die's visibility, so the two can't drift apart.
    void showDie(bool on) { show("die", isRolling_ = on); }

    bool mayGo() const { return !isRolling_ && !map_.isMove(); }

    void onGo() {
        showNumbers(false);
        g_Audio->playSound("audio/sound/tz_ui_wawajikaishi.mp3");
        onThrow(0);
    }

    // With 0, the die decides.
    void onThrow(int number) {
        // If a throw isn't allowed now, the journey continues instead: no dice are checked and the
        // chosen number is ignored.
        if (!monopoly->monopolyInfo.RoleState.mayThrow()) {
            send(GS_Monopoly_GoContinue_Req{});
        } else if (hasEnoughMoney(EMoneyType::Dice, number ? ChosenThrowCost : ThrowCost)) {
            send(GS_Monopoly_GoStart_Req{number});
        } else {
            // The run has to stop before the purchase opens, because its overlay lies on top and
            // would catch the player's touches.
            goAutoRun(false);
            buyDice();
        }
    }

    void onGoStartAck() {
        showDie(true);
        // Relies on the handler having stored randStep before it sent the event.
        part<qnUIAnimation>("die").setAnimation(format("num%d", monopoly->randStep));
        run("die").wait(DieShown).then([this] {
            // Clears isRolling_ ahead of the redraw, which shows the data held back during the
            // throw.
            showDie(false);
            refresh();
        });
    }

    void onAutoRun() {
        // The run pauses while the die or walker moves, while touches are disabled and during a
        // battle.
        if (!mayGo() || !stage().touchEnabled || g_CombatSystem->isFighting()) return;
        // Pushes the start of the wait forward as long as the run can't continue, so more than 3
        // seconds must pass after the obstacle is gone.
        if (!bCanContinue()) pacedAt_ = getGlobalTime();
        if (getGlobalTime() - pacedAt_ <= RunPace) return;
        // Set before the throw, or the next frame would throw again while the server's answer is
        // still on its way.
        pacedAt_ = getGlobalTime();
        onGo();
    }

    void onClose() {
        // Comes first, because the run's overlay would otherwise stay above the map choice.
        goAutoRun(false);
        hide();
        showMonopolyForceWnd();
    }

    tzMonopolyMap map_{*this};
    Weak<Node> overlay_;  // catches all touches during the run, on top of every window
    bool isRolling_ = false;
    double pacedAt_ = getGlobalTime(), hintChangedAt_ = 0;
};
}

void showMonopolyWnd() { openWnd<tzMonopolyWnd>(); }

void setMonopolyAutoFalse() {
    // With no such window found, nothing changes, not even the handler's flag.
    if (auto* wnd = findWnd<tzMonopolyWnd>()) wnd->goAutoRun(false);
}

void enterSampleBoard(int board) {
    constexpr int Dangers[] = {4, 12, 19, 26}, Elite = 9, Chest = 22;
    // info refers to the handler's own board, so the lines below change it in place.
    MonopolyInfo& info = monopoly->monopolyInfo = makeBoard(board);
    for (int cell : Dangers) info.LandList[cell].EventType = qnMonopolyTable[board].danger;
    info.LandList[Elite].EventType = EMonopolyEventType::FightElite;
    info.LandList[Chest].EventType = EMonopolyEventType::Random7;
    // One value for three fields: land 1 gets 4 stars, the walker stands on cell 4, and the boss
    // has taken 4 steps.
    info.LandList[1].LandStar = info.RoleState.Index = info.BossInfo.MoveStep = 4;
    monopoly->monopolyList = {{1, ETrueORFalse::True, ECommonState::YES}};
    giveSampleHeroes(boardTeam());
}

WINDOW(tzMonopolyWnd, [] {
    // Needed before the window opens, since refresh skips the scene and map without an open board.
    enterSampleBoard();
    showMonopolyWnd();
})
