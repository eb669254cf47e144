// The tutorial's path through each of its levels.
#include "engine/base/settings.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/results/results.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/city/lessons/lessons.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "protocol/force_fights.h"
#include "protocol/guide.h"

static bool isPassed(int level) { return g_GameData::ForceInfo->LevelId >= level; }
static bool isBig(int level) { return qnForceLevelTable[level].isBig(); }

static bool isLiningUp() { return Windows::shown("tzEmbattleWnd") && lastFight().combatType == COMBAT_TYPE_FORCE; }

static Script askForLineUp(Target button, int level) {
    co_await fingerUntil(
        button, [level] { send(GS_Force_FightPreview_Req{level}); },
        [] { return isLiningUp() || isInVain<GS_Force_FightPreview_Req>(); });
}

Script walkToLevel(int level) {
    hideWnd("tzForceLevelWnd");  // where the player lands after leaving a battle
    co_await finger("tzForceWnd.btnChapter");
    showForceLevelWnd(qnForceLevelTable[level].fid);
    Target fight = "tzForceLevelWnd.btnFight";
    if (!isBig(level)) {
        co_await askForLineUp(fight, level);
    } else {
        co_await finger(fight);
        showLevelWnd(qnForceLevelTable[level]);
    }
}

static Script awaitVictory() {
    return until([] { return Windows::shown("tzBalanceWinWnd") || !g_isFighting(); });
}

static Script leaveLastVictory() {
    co_await played("tzBalanceWinWnd");
    co_await finger("tzBalanceWinWnd.btnNext");
    pressNextOfWinWnd();
}

// For players who have played on this device before. Closing the box in any other way means no.
static Script offerSkip() {
    if (qnGameCore::getConfigValue(CONFIG_KEY_SKIP_GUIDE) != "1") co_return;
    auto skips = std::make_shared<bool>();
    // "You know your way around. Skip the tutorial?": "OK", "Cancel"
    showMessageNewBoxWnd(
        getStringTable(11317), "", [skips] { *skips = true; }, getStringTable(10442), {}, getStringTable(10443));
    co_await until([] { return !Windows::shown("tzMessageNewBoxWnd"); });
    if (!*skips) co_return;
    send(GS_Game_SkipGuide_Req{});
    auto& failed = Event_Failed<GS_Game_SkipGuide_Req>;
    co_await until([&] { return isPassed(GUIDE_STEP_Force009) || g_Guide->hasHeard(failed); });
    if (!isPassed(GUIDE_STEP_Force009)) co_return;
    g_Self::kFormation->onAutoFormation();
    co_await endStep();
}

static Script comeToLevel(Lesson lesson, bool resumed) {
    if (lesson.level == GUIDE_STEP_FRISTIN) co_await tip(1002);
    else if (!resumed) co_await awaitVictory();
    // The player may have left the last battle before the server had its result.
    if (Windows::shown("tzBalanceWinWnd")) co_await leaveLastVictory();
    else co_await walkToLevel(lesson.level);
    if (!isBig(lesson.level)) co_return;
    if (lesson.beforeBoss) co_await lesson.beforeBoss();
    co_await askForLineUp("tzLevelWnd.btnFight", lesson.level);
}

static bool isBattleOver(int level) { return isPassed(level) || !g_isFighting(); }

// Not while a boss is being introduced, or a hero's enlarged card covers what the finger may point at.
static bool isTimeFor(const Lesson& lesson) {
    const Battle& battle = g_CombatSystem->battle();
    const auto* wnd = findWnd<qnCombatWnd>();
    return battle.isFighting() && battle.right.curSection == lesson.wave &&
           battle.rounds.getCurRound() >= lesson.round && !g_CombatSystem->isPaused() &&
           !wnd->part("bossComing").visible && std::ranges::none_of(wnd->heroUIList, &qnCombatHeroUI::isFlashing);
}

// From the campaign's next line-up to the end of the battle, won or lost. The last victory may be reported late.
static Script fight(Lesson& lesson) {
    int level = lesson.level;
    co_await until([level] { return isPassed(level) || isLiningUp(); });
    if (isPassed(level)) co_return;
    if (lesson.lineUp) co_await lesson.lineUp();
    co_await fingerUntil("tzEmbattleWnd.btnFight", [level] { send(GS_Force_FightStart_Req{level}); }, g_isFighting);
    if (lesson.legendEnergy) g_CombatSystem->command(Command::LegendEnergy, lesson.legendEnergy);
    if (lesson.battle) {
        co_await until([&] { return isBattleOver(level) || isTimeFor(lesson); });
        if (!isBattleOver(level)) co_await std::exchange(lesson.battle, nullptr)();
    }
    co_await until([level] { return isBattleOver(level); });
}

static Script tzGuideForce(Lesson lesson, bool resumed) {
    if (lesson.level == GUIDE_STEP_FRISTIN) co_await offerSkip();
    reportProcess(format("mainlevel_start_%d", lesson.level));
    co_await comeToLevel(lesson, resumed);
    while (!isPassed(lesson.level)) co_await fight(lesson);
    reportProcess(format("mainlevel_end_%d", lesson.level));
    if (lesson.level == GUIDE_STEP_Force009) co_await awaitVictory();
    else g_Guide->execGuide(lesson.level + 1);
}

bool registerLesson(Lesson lesson) {
    return registerGuide(lesson.level, {[lesson](bool resumed) { return tzGuideForce(lesson, resumed); }});
}

ON_ACK(GS_Game_SkipGuide, PUT(ForceInfo), change, Event_StarAward_Ack, Event_Update_Force)
