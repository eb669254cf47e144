// The season of the month, and the one that a new player has for himself.
#pragma once
#include "protocol/section.h"

struct SeasonHeroPool {
    int DrawType = 0, Id = 0;                      // ESeasonHeroType; its row of the season's hero lists
    std::optional<std::int64_t> ActStart, ActEnd;  // where it has a time of its own
    FIELDS(SeasonHeroPool, DrawType, Id, ActStart, ActEnd)
};
struct SeasonInfo {
    int IsOpen = 0, MonthAward = 0;
    std::int64_t StartTm = 0, EndTm = 0;
    std::vector<SeasonHeroPool> SeasonHero;
    FIELDS(SeasonInfo, IsOpen, MonthAward, StartTm, EndTm, SeasonHero)
};
struct SeasonNewerInfo {
    int IsOpen = 0, Id = 0;  // Id: the pool that he has chosen; 0: none yet
    std::int64_t StartTm = 0, EndTm = 0;
    FIELDS(SeasonNewerInfo, IsOpen, Id, StartTm, EndTm)
};

SECTION(::SeasonInfo, SeasonInfo)
SECTION(::SeasonNewerInfo, SeasonNewerInfo)
