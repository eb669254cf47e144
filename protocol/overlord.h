// The overlord's track: levels earned by daily tasks within a period, with a free and a paid line of awards
#pragma once
#include "protocol/data_change.h"
#include "protocol/rank.h"

struct OverlordBaseInfo {
    std::int64_t StartTm = 0, EndTm = 0;
    int Active = 0;   // 1: the paid line is bought for this period
    int HeroTid = 0;  // hero whose fragments it gives; 0: not chosen yet
    int GoodsId = 0;
    FIELDS(OverlordBaseInfo, StartTm, EndTm, Active, HeroTid, GoodsId)
};
struct OverlordLevelOffer {
    int Index = 0, LimitNum = 0, BuyCount = 0, Diamond = 0;  // Diamond: price of one level
    FIELDS(OverlordLevelOffer, Index, LimitNum, BuyCount, Diamond)
    int left() const { return std::max(0, LimitNum - BuyCount); }
};
struct OverlordLevelInfo {
    int Level = 0, Exp = 0;
    int LowAward = 0, HighAward = 0;  // free and paid line: claimed up to this level
    std::vector<OverlordLevelOffer> BuyLevelList;
    FIELDS(OverlordLevelInfo, Level, Exp, LowAward, HighAward, BuyLevelList)
};
struct OverlordScoreInfo {
    int Score = 0;
    std::map<int, int> Exchange;  // times exchanged, by index
    FIELDS(OverlordScoreInfo, Score, Exchange)
};
struct OverlordInfo {
    OverlordBaseInfo BaseInfo;
    OverlordLevelInfo LevelInfo;
    OverlordScoreInfo ScoreInfo;
    FIELDS(OverlordInfo, BaseInfo, LevelInfo, ScoreInfo)
};
SECTION(::OverlordInfo, OverlordInfo)

struct OverlordAnswer : Changed {
    std::optional<::OverlordInfo> OverlordInfo;
    FIELDS_OF(Changed, OverlordAnswer, OverlordInfo)
};
struct GS_Overlord_Data_Req {
    FIELDS(GS_Overlord_Data_Req)
};
struct GS_Overlord_Data_Ack {
    std::optional<::OverlordInfo> OverlordInfo;
    FIELDS(GS_Overlord_Data_Ack, OverlordInfo)
};
struct GS_Overlord_ThemeSet_Req {
    int HeroTid = 0;
    FIELDS(GS_Overlord_ThemeSet_Req, HeroTid)
};
struct GS_Overlord_ThemeSet_Ack : OverlordAnswer {
    FIELDS_OF(OverlordAnswer, GS_Overlord_ThemeSet_Ack)
};
struct GS_Overlord_BuyLevel_Req {
    int Index = 0, Count = 1;
    FIELDS(GS_Overlord_BuyLevel_Req, Index, Count)
};
struct GS_Overlord_BuyLevel_Ack : OverlordAnswer {
    FIELDS_OF(OverlordAnswer, GS_Overlord_BuyLevel_Ack)
};
struct GS_Overlord_LevelAward_Req {  // claims everything up to this level, on both lines
    int Level = 0;
    FIELDS(GS_Overlord_LevelAward_Req, Level)
};
struct GS_Overlord_LevelAward_Ack : OverlordAnswer {
    FIELDS_OF(OverlordAnswer, GS_Overlord_LevelAward_Ack)
};
struct GS_Overlord_Exchange_Req {
    int Index = 0;
    FIELDS(GS_Overlord_Exchange_Req, Index)
};
struct GS_Overlord_Exchange_Ack : OverlordAnswer {
    FIELDS_OF(OverlordAnswer, GS_Overlord_Exchange_Ack)
};

struct GS_Overlord_RankList_Req {
    FIELDS(GS_Overlord_RankList_Req)
    bool open = false;  // the answer opens the window
};
struct GS_Overlord_RankList_Ack {
    std::optional<std::vector<RankDetail>> RankList;  // sorted by level on the track
    FIELDS(GS_Overlord_RankList_Ack, RankList)
};
