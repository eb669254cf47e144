// The board game's side of the windows that both events share: team editor, roster, line-up and result.
#include "game/battle/results/sample_battle.h"
#include "game/common/foundation/message.h"
#include "game/modes/event_team/event_line_up.h"
#include "game/modes/event_team/event_result.h"
#include "game/modes/event_team/roster.h"
#include "game/modes/event_team/team_editor.h"
#include "game/modes/monopoly/auto_run.h"
#include "game/modes/monopoly/monopoly_wnds.h"

static auto& monopoly = g_Self::kMonopolyHandler;

constexpr int EditorScene = 12;

// value_or keeps this callable before a battle has left a result; a default BattleResult then
// decides.
static bool hasLost() { return monopoly->battleResult.value_or(BattleResult{}).Result == EBattleResult::Fail; }

namespace {
// Picks the team for one board and opens that board. The window stays until the server confirms
// the opening, and only then gives way to the board itself.
class tzMonopolyFormationWnd : public EventTeamEditor {
public:
    tzMonopolyFormationWnd() : EventTeamEditor(boardTeam(), EditorScene) {
        onEvent(Event_Monopoly_Open_Ack, [this] {
            hide();
            showMonopolyWnd();
        });
    }
    void refresh(int board) {
        // Kept for sendChoice, which runs later, when the player confirms the team.
        monopolyId = board;
        EventTeamEditor::refresh();
    }

private:
    void sendChoice(EventTeamChoice choice) override { send(GS_Monopoly_Open_Req{std::move(choice), monopolyId}); }
    int monopolyId = 0;
};

class tzMonopolyHeroWnd : public EventRosterWnd {
public:
    void refresh() { showHeroes(monopoly->heroList); }
};

class tzMonopolyEmbattleWnd : public AutoAnswering<EventLineUpWnd> {
public:
    tzMonopolyEmbattleWnd() : AutoAnswering(boardTeam(), Rules{.hasAutoFormation = true}) {}
    void refresh() { refreshOn(monopoly->monopolyCombatSceneId, COMBAT_TYPE_MONOPOLY); }

private:
    void sendFight() override { send(GS_Monopoly_FightStart_Req{}); }
    // With nobody in the line-up the automatic run is switched off first; onFight(false) follows
    // in both cases.
    void onAutoRun() override {
        if (team_.isEmpty()) setMonopolyAutoFalse();
        onFight(false);
    }
};

// Shows the result of a fight on the board and, when it closes, decides which window comes next.
// Player and automatic run leave it the same way, through onBackspace.
class tzMonopolyBalanceWnd : public AutoAnswering<EventResultWnd> {
public:
    tzMonopolyBalanceWnd() {
        onTap("statistics", [] {
            // The automatic run closes this window by itself, so it is stopped before the player
            // starts to read the statistics.
            setMonopolyAutoFalse();
            showBalanceDataWnd();
        });
    }
    void refresh() { showResult(boardTeam(), hasLost()); }
    // A lost fight comes first: its window is shown even if the board counts as passed. After any
    // other result the pass window follows once the board is passed; otherwise closing is all that
    // happens.
    void onBackspace() override {
        hide();
        if (hasLost()) showMonopolyFightAckWnd();
        else if (monopoly->monopolyInfo.OpenInfo.Passed == ETrueORFalse::True) showMonopolyPassWnd();
    }

private:
    void onAutoRun() override { onBackspace(); }
};
}

void showMonopolyFormationWnd(int board) { openWnd<tzMonopolyFormationWnd>(board); }
void showMonopolyHeroWnd() { openWnd<tzMonopolyHeroWnd>(); }
void showMonopolyBalanceWnd() { openWnd<tzMonopolyBalanceWnd>(); }
void showMonopolyEmbattleWnd() { openWnd<tzMonopolyEmbattleWnd>(); }

WINDOW(tzMonopolyFormationWnd, [] { showMonopolyFormationWnd(1); })
WINDOW(tzMonopolyHeroWnd, [] {
    enterSampleBoard();
    showMonopolyHeroWnd();
})
WINDOW(tzMonopolyEmbattleWnd, [] {
    enterSampleBoard();
    showMonopolyEmbattleWnd();
})
WINDOW(tzMonopolyBalanceWnd, [] {
    enterSampleBoard();
    fightSampleBattle();
    // Cleared between the fight and the window, so that awards the sample battle may have left are
    // not shown.
    g_CombatSystem->combatData.awardList.clear();
    showMonopolyBalanceWnd();
})
