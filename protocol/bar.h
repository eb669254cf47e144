// The hero draw: a normal pool, and a featured one while a banner runs
#pragma once
#include "protocol/data_change.h"
#include "protocol/enums.h"

struct EBarType {
    static constexpr int Normal = 1, Special = 2, Season = 3;
};

struct BarTarget {  // reward for reaching a number of draws
    int Count = 0, Target = 0;
    ::AwardList AwardList;
    FIELDS(BarTarget, Count, Target, AwardList)
    bool reached() const { return Target > 0 && Count >= Target; }
};
struct BarPoolInfo {
    int TotalCount = 0;  // draws made
    int RareHit = 0;     // draws left until the highest rarity is guaranteed; BeginnerDraws more during these
    int DailyFree = ECommonState::NO;
    int SpecialId = 0;       // the banner, in qnBarSpecialHeroTable
    std::int64_t EndTm = 0;  // when the banner ends
    std::optional<BarTarget> TargetAward;
    FIELDS(BarPoolInfo, TotalCount, RareHit, DailyFree, SpecialId, EndTm, TargetAward)
};
inline constexpr int BeginnerDraws = 20;  // the last of these first normal draws guarantees the highest rarity
inline constexpr int SpecialDraws = 50;   // normal draws that unlock the featured pool
inline constexpr int ManyDraws = 10;      // in a multi-draw

struct BarInfo {
    std::optional<BarPoolInfo> Normal, Special;
    FIELDS(BarInfo, Normal, Special)
};
SECTION(::BarInfo, BarInfo)

struct GS_Bar_Data_Req {
    FIELDS(GS_Bar_Data_Req)
};
struct GS_Bar_Data_Ack {
    ::BarInfo BarInfo;
    FIELDS(GS_Bar_Data_Ack, BarInfo)
};
struct GS_Bar_Draw_Req {
    int BarType = EBarType::Normal, Count = 1;
    FIELDS(GS_Bar_Draw_Req, BarType, Count)
};
struct GS_Bar_Draw_Ack : Changed {
    std::optional<::BarInfo> BarInfo;
    FIELDS_OF(Changed, GS_Bar_Draw_Ack, BarInfo)
};
struct GS_Bar_TargetAward_Req {
    int BarType = EBarType::Normal;
    FIELDS(GS_Bar_TargetAward_Req, BarType)
};
struct GS_Bar_TargetAward_Ack : Changed {
    std::optional<::BarInfo> BarInfo;
    FIELDS_OF(Changed, GS_Bar_TargetAward_Ack, BarInfo)
};
