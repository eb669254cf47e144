// The windows of the grade race.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/grade_race.h"

void showGradeWnd();
void showGradeSubjectWnd();  // last season's award, with which the new one begins
void showGradeAwardWnd();
void showGradeHistoryWnd();
void showGradeFormationWnd();
void showGradeLogWnd(const std::vector<GradeLogEntry>& log);

enum class EGradeFightType { Random, Select, Upgrade };
void showGradeBuffWnd();
void showGradeMatchWnd(EGradeFightType kind);

void showGradeResult();                                           // of the battle that has just ended
void showGradeLose(std::optional<GradeUpgradeInfo> series = {});  // `series`: it is over, and the grade has stayed
void showGradeChangeWnd(const GradeUpgradeInfo& change);
void showGradeFirstWnd();
bool isGradeChangeShown();  // meanwhile the windows beneath keep the old grade; Event_Update_GradeRaceInfo ends that

// A row of marks, for the fights of a series or the wins of a streak.
void showSeriesMarks(PanelSlots marks, std::vector<int> record);
void showStreakMarks(PanelSlots marks, int wins);
