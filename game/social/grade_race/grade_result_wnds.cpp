// After a fight of the grade race: the change in points and streak, or the state of the promotion series.
#include "game/battle/results/balance_panel.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/item_icon.h"
#include "game/social/grade_race/grade_emblem.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"

using g_Self::kGradeHandler;

// Returns false if the race isn't in that state.
static bool confirmSeries(int raceState) {
    // Asking for a confirmation in any other state is pointless, so callers can try this freely
    // and use the return value to decide what comes next.
    if (kGradeHandler->fightInfo().RaceState != raceState) return false;
    // Raised before sending, so that a refresh of the main window doesn't send a second
    // confirmation.
    kGradeHandler->isUpResultAck = true;
    send(GS_GradeRace_UpgradeConfirm_Req{});
    return true;
}

namespace {
// The common part of the victory and defeat windows. showGradeResult picks one of them, begin()
// sets up the title and the emblem, and showFight() fills in points or series marks. They differ
// in when they confirm a finished series: the victory window does so whenever it is hidden, the
// defeat window when the player tries to leave.
class GradeResultWnd : public ResultWnd {
public:
    explicit GradeResultWnd(std::string_view outcome) : ResultWnd("social/grade_result") {
        state("", outcome);
        text("bonusPoints", "+%d", kGradeBaseTable->score.victory3);
        picture("cardIcon", getAwardIconPath(EResourceType::Money, EMoneyType::GradeRaceScore));
        // Both areas call the virtual onBackspace, so the defeat window's own version applies to
        // them as well.
        for (auto id : {"anywhere", "return"}) onTap(id, [this] { onBackspace(); });
    }

    void onBackspace() override {
        hide();
        showGradeWnd();
    }

protected:
    void begin(std::string_view entry, std::string_view loop) const {
        part<qnUIAnimation>("titleEffect").playAnimationOnce(entry, loop);
        part<tzGradeEffect>("emblem").refreshGradeId(g_GameData::GradeRaceInfo->AchieveInfo.GradeId);
        // The defeat window can also open from a confirmation, when there may be no battle left to
        // take figures from.
        show("figures", g_CombatSystem->hasBattle());
        if (g_CombatSystem->hasBattle()) panel_.refresh();
        // Shown again each time, because the window may be refreshed after the end of a series had
        // hidden them.
        show("buttons");
    }

    void showFight(bool won) const {
        const int type = g_CombatSystem->getCombatType();
        const bool isSingle = type == COMBAT_TYPE_GRADERACERANDOM || type == COMBAT_TYPE_GRADERACESELECT;
        // A series may have ended with the season.
        const bool inSeries = !isSingle && !kGradeHandler->fightInfo().UpgradeRecord.empty();
        auto& fight = kGradeHandler->resultFightInfo;
        // A running series takes precedence over points. With neither a series nor a stored
        // change, the block stays empty.
        state("blocks", inSeries ? "series" : fight ? "points" : "");
        if (inSeries) return showSeries(won);
        if (!fight) return;
        auto [streakBefore, streak] = fight->VictoryChange;
        const bool saved = !won && fight->ScoreProtect == 1;
        showScore(fight->ScoreChange);
        showStreakMarks(slots("streak"), streak);
        // The bonus mark needs a victory that brings the streak to exactly GradeStreak.
        show("bonus", won && streak == GradeStreak);
        // A streak going from 2 to 0 is reported as lost, unless the protection saved it. After a
        // defeat with no streak before it, nothing is said.
        show("streakLost", !won && !saved && streakBefore != 0);
        show("protection", saved);
        text("cardCount", "x%d", getResourceMoneyByType(EMoneyType::GradeRaceScore));
    }

    void showScore(BeforeAndAfter score) const {
        // From 160 to 180 gives "+20" and the upward look, and from 160 to 158 gives " -2" and the
        // downward one. The score shown is the old one, with the gain beside it; no change leaves
        // the gain blank.
        const int gain = score[1] - score[0];
        text("score", score[0]);
        text("gain", gain > 0 ? format("+%d", gain) : gain < 0 ? format(" %d", gain) : "");
        state("scoreRow", gain > 0 ? "up" : gain < 0 ? "down" : "");
    }

private:
    void showSeries(bool won) const {
        const auto fights = kGradeHandler->fightInfo();
        // If two wins decide a series, one win leaves 1 needed. The same limit applies to defeats,
        // so a single defeat would leave the series open.
        const int needed = GradeSeriesDecided - fights.count(EUpgradeRaceState::Win);
        const bool isLost = fights.count(EUpgradeRaceState::Fail) >= GradeSeriesDecided;
        showSeriesMarks(slots("marks"), fights.UpgradeRecord);
        if (won && needed <= 0) say("seriesText", 11819);  // "Promoted!"
        else if (won) say("seriesText", 11820, needed);    // "Wins until promotion: %d"
        else if (isLost) say("seriesText", 11825);         // "Promotion missed. Try again!"
        else say("seriesText", 11826, needed);             // "Wins still needed: %d"
    }

    qnBalancePanel panel_{*this};
};

class tzGradeWinWnd : public GradeResultWnd {
public:
    tzGradeWinWnd() : GradeResultWnd("won") {
        onTap("statistics", [] {
            if (g_CombatSystem->isSkiped()) g_Bubble.bubbleInfo(10271);  // "The battle was skipped..."
            else showBalanceDataWnd();
        });
    }

    void refresh() {
        begin("victory", "victory_loop");
        showFight(true);
    }

    void onHide() override {
        ResultWnd::onHide();
        // Doing this on hiding covers each way of closing the window. Outside a won series nothing
        // is sent.
        confirmSeries(EGradeRaceState::UpgradSucess);
    }
};

class tzGradeLoseWnd : public GradeResultWnd {
public:
    tzGradeLoseWnd() : GradeResultWnd("lost") {
        onTap("statistics", showBalanceDataWnd);
        // This window can stay open while new race data arrives, so the emblem follows it, except
        // under the grade change popup, where the old grade must remain.
        onEvent(Event_Update_GradeRaceInfo, [this] {
            if (isGradeChangeShown()) return;
            part<tzGradeEffect>("emblem").refreshGradeId(g_GameData::GradeRaceInfo->AchieveInfo.GradeId);
        });
    }

    // Without a series this is an ordinary defeat. With one, the window is opened by the answer to
    // the confirmation and shows how the series ended.
    void refresh(const std::optional<GradeUpgradeInfo>& series) {
        begin("enter", "loop");
        if (!series) return showFight(false);
        state("blocks", "over");
        // Undoes what begin() has just shown.
        show("buttons", false);
        showScore(series->ScoreChange);
        // This path is taken when the grade before and after is the same, so the first value is
        // the grade that was kept.
        text("keptGrade", qnGradeTable[series->GradeChange[0]].name);
    }

    // After confirming, the window stays open beneath whatever the answer opens.
    void onBackspace() override {
        // The first attempt to leave a lost series sends the confirmation and keeps the window
        // open. Once the answer has moved the race out of that state, the next attempt goes on to
        // the main window.
        if (!confirmSeries(EGradeRaceState::UpgradFail)) GradeResultWnd::onBackspace();
    }
};
}

void showGradeLose(std::optional<GradeUpgradeInfo> series) { openWnd<tzGradeLoseWnd>(series); }

void showGradeResult() {
    // Whatever speed the battle ran at, the result animations start at normal speed.
    g_GameStateMachine->setTimeScale(1);
    // Relies on the order of the enum: Win1 and the values above it are victories.
    if (g_CombatSystem->combatData.result >= EBattleResult::Win1) openWnd<tzGradeWinWnd>();
    else showGradeLose();
}

WINDOW(tzGradeWinWnd, [] {
    fightSampleBattle();
    kGradeHandler->resultFightInfo = {.ScoreChange = {160, 180}, .VictoryChange = {2, 3}};
    openWnd<tzGradeWinWnd>();
})
WINDOW(tzGradeLoseWnd, [] {
    fightSampleBattle();
    // A drop of 2 points and a streak of 2 that ends, to try out the downward look.
    kGradeHandler->resultFightInfo = {.ScoreChange = {160, 158}, .VictoryChange = {2, 0}};
    showGradeLose();
})
