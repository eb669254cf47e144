// The first visit to the grade race: line-up, rules and awards.
#include "game/common/window/notices.h"
#include "game/common/window/set_handler.h"
#include "game/entry/tutorial/stages.h"
#include "game/social/grade_race/grade_windows.h"

// Leads a new player through three windows in turn. Each co_await holds the script until its step
// is done, so a window has to be closed before the next tip appears.
static Script tzGuideGrade(bool) {
    constexpr double UntilFirstGrade = 0.2;  // the first grade is presented before anything is explained
    co_await linger(UntilFirstGrade);
    // Without the pause above, this could pass before that window has opened.
    co_await until([] { return !Windows::shown("tzGradeFirstWnd"); });

    co_await tipAt("tzGradeWnd.btnFormation", 20292);
    showGradeFormationWnd();
    co_await press("tzGradeFormationWnd.btnAuto");
    co_await press("tzGradeFormationWnd.close");

    co_await tipAt("tzGradeWnd.btnRule", 20293);
    showRuleWnd(RuleType_Grade);
    co_await press("tzRuleCommonWnd.close");

    co_await tipAt("tzGradeWnd.btnAward", 20294);
    showGradeAwardWnd();
    co_await press("tzGradeAwardWnd.close");
    co_await tip(20295);
}

static bool knowsRace() {
    // One recorded fight counts as knowing the race, whatever the tag says.
    return !g_Self::kSetHandler->getGradeFirstInTag() || g_GameData::GradeRaceInfo->AchieveInfo.FightCount > 0;
}

static const bool known = registerGuide(GUIDE_STEP_Grade, {tzGuideGrade, EFuncType::CrossGradeRace, knowsRace});
