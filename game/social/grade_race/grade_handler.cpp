#include "game/social/grade_race/grade_handler.h"

#include "game/common/foundation/time_handler.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"

bool qnGradeHandler::isGradeRaceOpen() const {
    auto& season = g_GameData::GradeRaceInfo->OpenInfo;
    double now = g_Self::kTimeHandler->getServerTime();
    return season.StartTm <= now && now <= season.EndTm;
}

bool qnGradeHandler::hasGradeNotify() const {
    if (isLockNoTip(EFuncType::CrossGradeRace) || !isGradeRaceOpen()) return false;
    auto& self = g_GameData::GradeRaceInfo->SelfInfo;
    int grade = g_GameData::GradeRaceInfo->AchieveInfo.GradeId;
    return (grade >= 2 && grade > self.TargetAward.GradeId) || self.SelectNum < self.SelectMax;
}

RED_POINT(Grade) { return g_Self::kGradeHandler->hasGradeNotify(); }
