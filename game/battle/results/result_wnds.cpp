// The win and lose windows. Where their buttons lead is up to the game mode: see battle_modes.h.
#include "engine/base/settings.h"
#include "engine/scene/stage.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/results/balance_panel.h"
#include "game/battle/results/battle_figures.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/driver.h"
#include "game/battle/system/reporter.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/tips/tips.h"

// Looked up afresh on each call by the current combat type, so the answer can change once another
// battle starts. Methods that hide the window first take what they need from it.
static const BattleMode& mode() { return battleMode(g_CombatSystem->getCombatType()); }
constexpr float CelebrationSeconds = 1.5f;  // nothing else opens during this time
static bool isPractice() { return g_CombatSystem->getCombatType() == COMBAT_TYPE_LOCALTEST; }

static std::string getCombatName() {
    auto row = qnRandomSceneTable.getRecord(g_CombatSystem->getCombatType());
    return row ? row->name() : "";
}

ResultWnd::ResultWnd(std::string_view layout)
    : qnBaseWnd(layout, {.full = true, .retain = Retain::Lv3, .outside = "", .holdsNews = true}) {}

// onShow adds to it and nothing is taken out; leaveLastBattle uses it to close whichever result
// window may be open.
static std::set<std::string> resultWnds;  // the names of those that have been open

void ResultWnd::onShow() {
    resultWnds.insert(winName());
    part<qnCombatScene>("scene").load(g_CombatSystem->combatSceneId);
    testUnusedMem();
}

// Hiding a result window is what finishes the battle, by whatever way it gets hidden.
void ResultWnd::onHide() { g_CombatSystem->finish(); }

// Tells whether the way is free for another battle. An unfinished battle is ended here only if its
// window is shown but covered by something else; one in plain view goes on, and the answer is then
// false if it is still being fought.
bool leaveLastBattle() {
    if (!opensNothing()) {
        for (auto& name : resultWnds) hideWnd(name);
        auto* battle = Windows::shown("qnCombatWnd");
        if (battle && isCovered(battle->root()) && !g_CombatSystem->battle().isFinished()) g_CombatSystem->finish();
    }
    return !g_CombatSystem->isFighting();
}

int reasonOfLoss() {
    const Battle& battle = g_CombatSystem->battle();
    // Defeat goes first: if all heroes of the left side fell, that is the reason even when the
    // time ran out as well. The other two texts need isTimeOver(), and the countdown tells them
    // apart.
    if (battle.left.isAllDied() || !battle.rounds.isTimeOver()) return 13070;  // "Your heroes were defeated."
    return g_CombatSystem->driver().getCountdown() <= 0 ? 13088 : 13089;       // "Time is up.", "No rounds are left."
}

static void playTitle(Panel window, std::string_view entry, std::string_view loop) {
    window.part<qnUIAnimation>("titleEffect").playAnimationOnce(entry, loop);
    window.run("page").play("", "arrive");
}

namespace {
class tzBalanceWinWnd : public ResultWnd {
public:
    tzBalanceWinWnd() : ResultWnd("battle/balance_win") {
        onTap("anywhere", [this] { onBackspace(); });
        onTap("btnNext", [this] { onNext(); });
        onTap("statistics", [] {
            if (g_CombatSystem->isSkiped())
                g_Bubble.bubbleInfo(10271);  // "The battle was skipped, so there are no statistics."
            else showBalanceDataWnd();
        });
        onTap("share", [] {
            if (auto& result = g_CombatSystem->combatData.balanceAckData)
                shareWithWorld(*result, g_CombatReporter->tempData);
        });
    }

    void refresh() {
        // Runs before the test below, so the mode hears of the victory even if it shows a window
        // of its own instead of this one.
        fire(mode().won);
        if (mode().showsOwnWin && mode().showsOwnWin()) return hide();
        playTitle(*this, "victory", "victory_loop");
        // A mode that has `next` but no `hasNext` counts as having a next battle. The flag is kept
        // because onNext must do what the button's label promised.
        isNextFlag = mode().next && (!mode().hasNext || mode().hasNext());
        say("btnNext", isNextFlag ? 10837 : 10413);  // "Next", "Done"
        show("share", !g_CombatSystem->isSkiped() && !isPractice());
        showProgress();
        auto& awards = g_CombatSystem->combatData.awardList;
        // The panel's refresh also returns the avatar of the hero to show.
        showBestHero(panel_.refresh(awards));
        text("battleName", getCombatName());
        // The name appears only where no awards are listed.
        show("namePlate", awards.empty() && !getCombatName().empty());
        celebrate(awards);
    }

    void onHide() override {
        // The window may close in the middle of the celebration; without this the layer that
        // blocks touches would stay behind.
        hideModelWnd();
        ResultWnd::onHide();
    }

    void onNext() {
        // With the label "Done", the button does the same as closing.
        if (!isNextFlag) return onBackspace();
        auto& fought = mode();  // its `next` may start another kind of battle
        hide();
        // Asked before next(), which may already change what the answer depends on.
        bool silent = fought.nextSkipsEvent && fought.nextSkipsEvent();
        fought.next();
        if (!silent) Event_BalanceOver_Win.send();
    }

    void onBackspace() override {
        auto& fought = mode();
        hide();
        fire(fought.closed);
        Event_BalanceOver_Win.send();
    }

private:
    void showProgress() const {
        auto progress = mode().progress ? mode().progress() : WinProgress{};
        text("progress", progress.text);
        state("progress", progress.reached ? "reached" : "");
        state("hall", progress.text.empty() ? "" : "belowProgress");  // leaves room for what the hero says
    }

    // First the victory, then any heroes won, then the new level.
    void celebrate(AwardList heroes) {
        // `heroes` is a copy, so the awards in the combat data stay whole. What remains are heroes
        // without the `bHave` mark.
        std::erase_if(heroes, [](auto& award) { return award.Type != EResourceType::Hero || award.bHave; });
        auto& celebration = run().wait(CelebrationSeconds);
        if (!heroes.empty()) {
            showModelWnd();  // blocks touches, so that nobody misses the heroes by hurrying on
            // The sequence halts until the card window calls `next`, so the level-up check cannot
            // open on top of the cards. The heroes are captured by value, as this runs after
            // celebrate has returned.
            celebration.waitFor([heroes](Next next) {
                hideModelWnd();
                showBarGetHeroCardWnd(heroes, next);
            });
        }
        celebration.then(checkShowLevelUpWnd);
    }

    void showBestHero(int avatarId) const {
        auto& figure = part<qnHeroAvatar>("best");
        figure.refresh(avatarId);
        figure.playWinAnimation();
        part<tzTipTalk>("talk").refresh(avatarId, ETalkType::Introduce);
    }

    qnBalancePanel panel_{*this};
    bool isNextFlag = false;
};

class tzBalanceLoseWnd : public ResultWnd {
public:
    tzBalanceLoseWnd() : ResultWnd("battle/balance_lose") {
        link("toFormation", [] { showHeroWndTab(EHeroWndTab::Formation); });
        link("toHeroes", [] { showHeroWndTab(EHeroWndTab::Heroes); });
        link("toLegends", [] { execLink("tech"); });
        lock("toLegends", EFuncType::Formation);
        onTap("statistics", showBalanceDataWnd);
        onTap("return", [this] { onBackspace(); });
        onTap("retry", [this] {
            // Copied before hide(), because hiding finishes the battle by which mode() finds its
            // entry.
            auto retry = mode().retry;
            hide();
            fire(retry);
        });
    }

    void refresh() {
        playTitle(*this, "enter", "loop");
        text("battleName", getCombatName());
        say("reason", reasonOfLoss());
        show("links", !isPractice());
        show("retry", mode().retry);
        auto seenKey = format("%d_BanlanceLose", g_Self::getPlayerId());
        // Read before the next line stores 1, so the finger shows the first time that this player
        // sees the window and not again. The key holds the player's id, which keeps several
        // players on one device apart.
        show("finger", tonumber(qnGameCore::getConfigValue(seenKey)) == 0);
        qnGameCore::setConfigValue(seenKey, 1);
        // Goes through ownFigures, so the hero is chosen among those that the player's side shows,
        // with ties going to the later one.
        part<qnHeroAvatar>("best").refresh(mvpAvatarId(ownFigures()));
    }

    void onBackspace() override {
        auto& fought = mode();
        hide();
        // The event goes out before the mode's own handler, whereas the win window calls its
        // handler first.
        Event_BalanceOver_Lose.send();
        fire(fought.returned);
    }

private:
    // Each way to grow stronger opens over the main screen.
    void link(std::string_view id, void (*open)()) const {
        onTap(id, [open] {
            // The order matters: hideAll would also close the main screen and the target if they
            // were opened before it.
            Windows::hideAll();
            showMain();
            open();
        });
    }
};
}

void showBalanceWin() { openWnd<tzBalanceWinWnd>(); }
void showBalanceLose() { openWnd<tzBalanceLoseWnd>(); }

void showBalance() {
    // Sets the time scale back to 1 before either window opens, so that its animations run at
    // normal speed.
    g_GameStateMachine->setTimeScale(1);
    if (g_CombatSystem->combatData.result >= EBattleResult::Win1) showBalanceWin();
    else showBalanceLose();
}

void pressNextOfWinWnd() {
    // Does nothing unless the win window is showing.
    if (auto* wnd = shownWnd<tzBalanceWinWnd>()) wnd->onNext();
}

WINDOW(tzBalanceWinWnd, [] {
    fightSampleBattle();
    showBalanceWin();
})
WINDOW(tzBalanceLoseWnd, [] {
    fightSampleBattle();
    showBalanceLose();
})
