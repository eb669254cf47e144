/*
 * Fills the result window after an event's fight. A subclass passes its team and the outcome to
 * showResult; the awards come from g_CombatSystem, the heroes from ownFigures, and their wounds
 * from the team.
 */
#include "game/modes/event_team/event_result.h"

#include "game/battle/results/battle_figures.h"
#include "game/common/foundation/state_machine.h"
#include "game/modes/event_team/hero_cells.h"

EventResultWnd::EventResultWnd() : ResultWnd("modes/event_balance") {
    onTap("anywhere", [this] { onBackspace(); });
    onTap("return", [this] { onBackspace(); });
    onTap("statistics", showBalanceDataWnd);
}

void EventResultWnd::showResult(const EventTeam& team, bool lost) {
    // Resets the time scale, so that the window doesn't inherit the speed of the fight.
    g_GameStateMachine->setTimeScale(1);
    state("page", lost ? "lost" : "won");
    auto& title = part<qnUIAnimation>("titleEffect");
    title.refreshBone(lost ? "effect/spine/ui_lose/ui_lose" : "effect/spine/ui_win/ui_win");
    title.playAnimationOnce(lost ? "enter" : "victory", lost ? "loop" : "victory_loop");

    auto& awards = g_CombatSystem->combatData.awardList;
    panel_.refresh(awards);
    show("noAward", awards.empty());
    say("reason", lost ? reasonOfLoss() : 13071);  // "Victory!"

    BattleFigures fought = ownFigures();
    // Without recorded sides the list is filled with nobody instead of reading a missing front
    // entry.
    auto heroes = fought.sides ? fought.sides->front().heroes : std::vector<HeroFigures>{};
    slots("survivors").fill(heroes, [&team](Panel cell, const HeroFigures& figures) {
        auto hero = team.getHeroData(figures.hero.HeroBaseInfo.TemplateId);
        cell.part<qnHeroAvatar>("figure").refresh(figures.avatarId());
        // A fighter that isn't in the team's hero list is neither greyed nor given bars.
        cell.part("figure").grey = hero && !hero->lives();
        cell.show("vitals", hero);
        if (hero) showVitals(cell, *hero);
    });
}
