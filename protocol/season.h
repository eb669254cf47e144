// The season of the month, and the one that a new player has for himself.
#pragma once
#include "protocol/holdings.h"

struct ESeasonHeroType {
    static constexpr int First = 1;
};

struct SeasonScoreEntry {                               // what the score of a season's draws buys
    int Index = 0, Score = 0, Count = 0, LimitNum = 0;  // a limit of 0 is none
    ::AwardList AwardList;
    FIELDS(SeasonScoreEntry, Index, Score, Count, LimitNum, AwardList)
    bool soldOut() const { return LimitNum > 0 && Count >= LimitNum; }
};
struct SeasonHeroPool {
    int DrawType = 0, Id = 0;                      // ESeasonHeroType; its row of the season's hero lists
    std::optional<std::int64_t> ActStart, ActEnd;  // where it has a time of its own
    int RareHit = 0;                               // draws until one surely brings a hero of the list
    std::vector<SeasonScoreEntry> ScoreList;
    FIELDS(SeasonHeroPool, DrawType, Id, ActStart, ActEnd, RareHit, ScoreList)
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
    SeasonHeroPool SeasonNewerHero;  // only its RareHit and its ScoreList
    FIELDS(SeasonNewerInfo, IsOpen, Id, StartTm, EndTm, SeasonNewerHero)
};

SECTION(::SeasonInfo, SeasonInfo)
SECTION(::SeasonNewerInfo, SeasonNewerInfo)

struct GS_Season_Data_Req {
    FIELDS(GS_Season_Data_Req)
};
struct GS_Season_Data_Ack {
    ::SeasonInfo SeasonInfo;
    FIELDS(GS_Season_Data_Ack, SeasonInfo)
};
struct GS_SeasonNewer_Data_Req {
    FIELDS(GS_SeasonNewer_Data_Req)
};
struct GS_SeasonNewer_Data_Ack {
    ::SeasonNewerInfo SeasonNewerInfo;
    FIELDS(GS_SeasonNewer_Data_Ack, SeasonNewerInfo)
};
