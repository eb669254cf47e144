// The windows of the grade race.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/grade_race.h"

void showGradeWnd();
void showGradeSubjectWnd();  // last season's award, shown at the start of a new season
void showGradeAwardWnd();
void showGradeHistoryWnd();
void showGradeFormationWnd();
void showGradeLogWnd(const std::vector<GradeLogEntry>& log);

enum class EGradeFightType { Random, Select, Upgrade };
void showGradeBuffWnd();
void showGradeMatchWnd(EGradeFightType kind);

void showGradeResult();  // for the battle that has just ended
// With the promotion fights, if this defeat has ended them.
void showGradeLose(std::optional<GradeUpgradeInfo> series = {});
void showGradeChangeWnd(const GradeUpgradeInfo& change);
void showGradeFirstWnd();
// Until Event_Update_GradeRaceInfo, the windows beneath keep showing the old grade.
bool isGradeChangeShown();

// A row of marks: the fights of a series, or the wins of a streak.
void showSeriesMarks(PanelSlots marks, std::vector<int> record);
void showStreakMarks(PanelSlots marks, int wins);
