// Around a fight of the contest: the question before it, then the streak, the win, the loss or the end of the run.
#include "game/battle/results/balance_panel.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/animation.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/message_box.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/bloody_contest/bloody_pieces.h"
#include "game/social/bloody_contest/bloody_windows.h"

using g_Self::kBloodyHandler;

// Relies on the order of EBattleResult: every value from Win1 upwards counts as a win.
static bool hasWon() { return g_CombatSystem->combatData.result >= EBattleResult::Win1; }
static bool isTopLevel() { return bloodyContest().AttackLevelId == BloodyTopLevel; }

namespace {
// Asks whether the food left over should be kept for diamonds or given up. Both buttons only send
// the request, and the window stays open until the fight's answer arrives.
class tzBloodyConfirmWnd : public qnBaseWnd {
public:
    tzBloodyConfirmWnd() : qnBaseWnd("social/bloody_confirm") {
        onTap("keep", [] {
            // Checked before sending, so that a player with too few diamonds is led to the
            // recharge page instead.
            if (hasEnoughMoney(EMoneyType::Diamond, kBloodyBaseTable->attack.foodRetain))
                send(GS_Bloody_FightStart_Req{.FoodRetain = 1});
            else showUnDiamondBoxWnd([] { showVipWnd("recharge"); });
        });
        onTap("waste", [] { send(GS_Bloody_FightStart_Req{.FoodRetain = 0}); });
        onEvent(Event_CommFight_Ack, [this] { hide(); });
    }

    void refresh() {
        cost("keep", EMoneyType::Diamond, kBloodyBaseTable->attack.foodRetain);
        panel("waste").picture("icon", "image/tz_bloody/food.png");
        panel("waste").text("num", bloodyContest().Food);
    }
};

// The result of a fight after which the run goes on.
class BloodyFightWnd : public ResultWnd {
public:
    explicit BloodyFightWnd(std::string_view outcome) : ResultWnd("social/bloody_result") {
        state("", outcome);
        onTap("statistics", showBalanceDataWnd);
        // Both taps go through the virtual onBackspace, so they leave the window exactly as the
        // back key does.
        for (auto id : {"anywhere", "return"}) onTap(id, [this] { onBackspace(); });
    }

    void onBackspace() override {
        hide();
        showBloodyMainWnd();
    }

protected:
    // The subclasses call this from refresh. SettleFood has to be set before the window opens, as
    // it is only read here.
    void begin(std::string_view entry, std::string_view loop) const {
        part<qnUIAnimation>("titleEffect").playAnimationOnce(entry, loop);
        panel_.refresh();
        text("food", "+%d", kBloodyHandler->SettleFood);
    }

    // Shows ten signs: the first `lit` are coloured, and those from `first` to `last` pop up.
    void showRow(std::string_view sign, int lit, int first, int last) const {
        constexpr float PopScale = 2, PopTime = 0.2f;
        // The array's zeros are not used; its length alone tells fill how many places to lay out.
        slots("signs").fill(std::array<int, BloodyShields>{}, [=](Panel place, int, int index) {
            const int number = index + 1;
            place.picture("", sign);
            place.root().grey = number > lit;
            place.root().opacity = number > lit ? 0.55f : 1;
            // Signs are numbered from 1 and both ends are included; if first is greater than last,
            // nothing pops. A sign jumps to double size and shrinks back within 0.2 seconds.
            if (number >= first && number <= last)
                place.root().run(sequence(scaleTo(0, PopScale), scaleTo(PopTime, 1)), "pop");
        });
    }

private:
    qnBalancePanel panel_{*this};
};

class tzBloodyWinWnd : public BloodyFightWnd {
public:
    tzBloodyWinWnd() : BloodyFightWnd("won") {}

    void refresh() {
        const int wins = bloodyContest().WinCount;
        begin("victory", "victory_loop");
        // Below the pass count the wins are a row of cups, and from there on a number, which can
        // grow beyond the row.
        show("signs", wins < BloodyPassWins);
        show("streak", wins >= BloodyPassWins);
        text("wins", wins);
        // All three numbers are the same, so the cups up to the new one are coloured and only the
        // new one pops.
        showRow("bloody/cup", wins, wins, wins);
    }
};

class tzBloodyLoseWnd : public BloodyFightWnd {
public:
    tzBloodyLoseWnd() : BloodyFightWnd("lost") {}

    void refresh() {
        const int shields = bloodyContest().Shiel;
        begin("complete", "complete_loop");
        // The signs that pop are the shields lost in this fight. With 6 left of 8, signs 7 and 8
        // pop up grey.
        showRow("bloody/shield", shields, shields + 1, kBloodyHandler->lastShiel);
    }
};

// The end of a run: the level has been passed, the shields are used up, or the player starts again.
class tzBloodyBalanceWnd : public ResultWnd {
public:
    tzBloodyBalanceWnd() : ResultWnd("social/bloody_balance") {
        // isRestart is read at the tap, because the constructor runs before refresh has set it.
        for (auto id : {"anywhere", "return"})
            onTap(id, [this] { isRestart ? send(GS_Bloody_LevelStart_Req{}) : send(GS_Bloody_Data_Req{}); });
        onTap("statistics", showBalanceDataWnd);
        // Closes on the answer and not on the tap, so the result stays in view until then.
        for (auto* answered : {&Event_BloodyData_Ack, &Event_BloodyLevelStart_Ack})
            onEvent(*answered, [this] { hide(); });
        auto refused = [this](auto&, int code) {  // as after the season's end
            // When no answer came at all the window stays, and another tap sends the request
            // again.
            if (code != NoAnswer) hide();
        };
        onEvent(Event_Failed<GS_Bloody_LevelStart_Req>, refused);
        onEvent(Event_Failed<GS_Bloody_Data_Req>, refused);
    }

    void refresh(bool restart) {
        constexpr int DuskArena = 137;
        auto& contest = bloodyContest();
        // A restart does not follow a fight, so the last combat result is not asked.
        const bool passed = !restart && hasWon();
        isRestart = restart;
        part<qnCombatScene>("scene").load(DuskArena);
        state("", passed ? "passed" : "ended");
        // The target is dropped once it is exceeded: with a pass count of 10, 7 wins read "7/10"
        // and 12 wins read "12".
        text("wins", contest.WinCount > BloodyPassWins ? "%d" : "%d/%d", contest.WinCount, BloodyPassWins);
        slots("heroes").fill(kBloodyHandler->BloodyTeamInfo.HeroList,
                             [](Panel card, const BloodyHero& hero) { showBloodyCard(card, hero); });
        show("buttons", !restart);
        show("nextLevel", passed && contest.PassLevelId < BloodyTopLevel);
        // passed only says that the last fight was won, so the stamp asks for the exact count as
        // well.
        show("stamp", passed && contest.WinCount == BloodyPassWins);
        text("initFood", contest.InitFood);
        text("resetFood", "+%d", contest.ResetFood);

        if (passed) showEffect("ui_jiesuan2", "victory");
        else if (isTopLevel()) showEffect("ui_jiesuan2", "result");
        else showEffect("ui_jiesuan3", "animation");
    }

private:
    void showEffect(std::string_view figure, std::string_view animation) const {
        // The second wait starts when the content appears: 0.5 and about 1.53 seconds make touch
        // possible after about 2.03. The f keeps 46 / 30 from being cut to 1.
        constexpr float UntilContent = 0.5f, UntilTouch = 46 / 30.f;
        part<qnUIAnimation>("effect").refreshBone(format("effect/spine/%s/%s", figure, figure));
        part<qnUIAnimation>("effect").setAnimation(animation);
        // Hiding "anywhere" also holds back the tap that leaves the window until the effect has
        // had its time.
        for (auto id : {"content", "anywhere", "hint"}) show(id, false);
        run().wait(UntilContent).then([this] { show("content"); }).wait(UntilTouch).then([this] {
            for (auto id : {"anywhere", "hint"}) show(id);
        });
    }

    bool isRestart = false;
};

// Shows the streak growing by one.
class tzBloodyEffectWnd : public qnBaseWnd {
public:
    tzBloodyEffectWnd() : qnBaseWnd("social/bloody_effect", {.outside = ""}) {}

    void refresh() {
        // WinCount already includes the fight just won, so the old number is one less.
        text("oldCount", getBloodyWinsText(bloodyContest().WinCount - 1));
        text("newCount", getBloodyWinsText(bloodyContest().WinCount));
        for (auto id : {"cup", "oldCount", "newCount"}) part(id).opacity = 0;
        part<qnUIAnimation>("effect").setAnimation("animation");
        // The end of the animation takes the same way out as the back key, so the next window is
        // chosen in one place.
        run().play("", "count").then([this] { onBackspace(); });
    }

    void onBackspace() override {
        // Without this check the end of the animation would open the next window a second time.
        if (!isShow()) return;  // the back key may have closed it already
        hide();
        // Reaching the pass count ends the run below the top level. On the top level, or with any
        // other count, the run goes on and the normal win window follows.
        if (bloodyContest().WinCount == BloodyPassWins && !isTopLevel()) openWnd<tzBloodyBalanceWnd>(false);
        else openWnd<tzBloodyWinWnd>();
    }
};
}

void showBloodyConfirmWnd() { openWnd<tzBloodyConfirmWnd>(); }
void showBloodyRestartWnd() { openWnd<tzBloodyBalanceWnd>(true); }

// A win goes through the streak first, which then picks the next window. A loss with shields left
// shows the lost ones, and a loss without any ends the run.
void showBloodyBalance() {
    // Comes first, so that the windows' animations do not run at a speed left over from the fight.
    g_GameStateMachine->setTimeScale(1);
    if (hasWon()) openWnd<tzBloodyEffectWnd>();
    else if (bloodyContest().Shiel > 0) openWnd<tzBloodyLoseWnd>();
    else openWnd<tzBloodyBalanceWnd>(false);
}

// Prepares what these windows read after a real fight: the combat result and the food earned,
// taken here from the settle row for the current number of wins.
template <class Wnd>
static void showAfterSampleBattle() {
    fightSampleBattle();
    kBloodyHandler->SettleFood = bloodySettles[bloodyContest().WinCount].food;
    openWnd<Wnd>();
}
WINDOW(tzBloodyConfirmWnd, showBloodyConfirmWnd)
WINDOW(tzBloodyEffectWnd, showAfterSampleBattle<tzBloodyEffectWnd>)
WINDOW(tzBloodyWinWnd, showAfterSampleBattle<tzBloodyWinWnd>)
WINDOW(tzBloodyLoseWnd, showAfterSampleBattle<tzBloodyLoseWnd>)
WINDOW(tzBloodyBalanceWnd, [] {
    // One hero has an ability and the other has none, so both forms of the card can be seen.
    kBloodyHandler->BloodyTeamInfo.HeroList = {{.TemplateId = 1001, .AbilityId = 101}, {.TemplateId = 1805}};
    showBloodyRestartWnd();
})
