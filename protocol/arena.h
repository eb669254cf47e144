// The arena, and the grade race between servers.
#pragma once
#include "protocol/message.h"
#include "protocol/section.h"

struct ArenaInfo {
    int CombatCount = 0, DailyCount = 0;  // attempts of today: used, allowed
    int Rank = 0;
    FIELDS(ArenaInfo, CombatCount, DailyCount, Rank)
};
SECTION(::ArenaInfo, ArenaInfo)

struct GS_Arena_Data_Req {
    FIELDS(GS_Arena_Data_Req)
};
struct GS_Arena_Data_Ack {
    ::ArenaInfo ArenaInfo;
    FIELDS(GS_Arena_Data_Ack, ArenaInfo)
};

struct GradeRaceOpenInfo {
    std::int64_t StartTm = 0, EndTm = 0;
    FIELDS(GradeRaceOpenInfo, StartTm, EndTm)
};
struct GradeRaceTarget {
    int GradeId = 0;  // up to which the awards were taken
    FIELDS(GradeRaceTarget, GradeId)
};
struct GradeRaceSelfInfo {
    int SelectNum = 0, SelectMax = 0;  // fights against opponents of his choice: used, allowed
    GradeRaceTarget TargetAward;
    FIELDS(GradeRaceSelfInfo, SelectNum, SelectMax, TargetAward)
};
struct GradeRaceAchieveInfo {
    int GradeId = 0;  // he begins in grade 1, which has no award
    FIELDS(GradeRaceAchieveInfo, GradeId)
};
struct GradeRaceInfo {
    GradeRaceOpenInfo OpenInfo;
    GradeRaceSelfInfo SelfInfo;
    GradeRaceAchieveInfo AchieveInfo;
    FIELDS(GradeRaceInfo, OpenInfo, SelfInfo, AchieveInfo)
};
SECTION(::GradeRaceInfo, GradeRaceInfo)
