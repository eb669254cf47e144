// The monthly season, and the personal one of a new player
#pragma once
#include "protocol/holdings.h"

struct ESeasonHeroType {
    static constexpr int First = 1;
};

struct SeasonScoreEntry {                               // what the score from a season's draws can buy
    int Index = 0, Score = 0, Count = 0, LimitNum = 0;  // a limit of 0 is none
    ::AwardList AwardList;
    FIELDS(SeasonScoreEntry, Index, Score, Count, LimitNum, AwardList)
    bool soldOut() const { return LimitNum > 0 && Count >= LimitNum; }
};
struct SeasonHeroPool {
    int DrawType = 0, Id = 0;                      // ESeasonHeroType; its row of the season's hero lists
    std::optional<std::int64_t> ActStart, ActEnd;  // if the pool has its own dates
    int RareHit = 0;                               // draws left until a hero of the list is guaranteed
    std::vector<SeasonScoreEntry> ScoreList;
    FIELDS(SeasonHeroPool, DrawType, Id, ActStart, ActEnd, RareHit, ScoreList)
};
struct SeasonShopEntry {  // each is sold once
    int Id = 0, State = 0;
    FIELDS(SeasonShopEntry, Id, State)
    bool bought() const { return State == 1; }
};
struct SeasonShopInfo {
    std::vector<SeasonShopEntry> RecordList;
    FIELDS(SeasonShopInfo, RecordList)
};
struct SeasonChallengeGoods {
    int Id = 0, LimitNum = 0, BuyCount = 0;  // a limit of 0 is none
    FIELDS(SeasonChallengeGoods, Id, LimitNum, BuyCount)
    bool soldOut() const { return LimitNum != 0 && BuyCount >= LimitNum; }
};
struct SeasonInfo {
    int IsOpen = 0, MonthAward = 0;  // MonthAward 1: the month's gift is claimed
    std::int64_t StartTm = 0, EndTm = 0;
    int RaceYm = 0;  // 202612
    std::vector<SeasonHeroPool> SeasonHero;
    SeasonShopInfo SeasonShop;
    std::vector<SeasonChallengeGoods> SeasonChallengeShop;
    FIELDS(SeasonInfo, IsOpen, MonthAward, StartTm, EndTm, RaceYm, SeasonHero, SeasonShop, SeasonChallengeShop)
    std::int64_t challengeStart() const { return StartTm + 19 * 24 * 60 * 60; }  // when the challenge shop opens
};
struct SeasonNewerInfo {
    int IsOpen = 0, Id = 0;  // Id: the chosen pool; 0: none yet
    std::int64_t StartTm = 0, EndTm = 0;
    int RaceYm = 0;                  // pools up to this month can be chosen
    SeasonHeroPool SeasonNewerHero;  // only its RareHit and its ScoreList
    SeasonShopInfo SeasonNewerShop;
    FIELDS(SeasonNewerInfo, IsOpen, Id, StartTm, EndTm, RaceYm, SeasonNewerHero, SeasonNewerShop)
};

SECTION(::SeasonInfo, SeasonInfo)
SECTION(::SeasonNewerInfo, SeasonNewerInfo)

struct GS_Season_Data_Req {
    FIELDS(GS_Season_Data_Req)
    std::optional<std::string> open{};  // the answer opens the window on this tab; empty: on the first
};
struct GS_Season_Data_Ack {
    ::SeasonInfo SeasonInfo;
    FIELDS(GS_Season_Data_Ack, SeasonInfo)
};
struct GS_SeasonNewer_Data_Req {
    FIELDS(GS_SeasonNewer_Data_Req)
    std::optional<std::string> open{};  // the answer opens the window on this tab; empty: on the first
};
struct GS_SeasonNewer_Data_Ack {
    ::SeasonNewerInfo SeasonNewerInfo;
    FIELDS(GS_SeasonNewer_Data_Ack, SeasonNewerInfo)
};
