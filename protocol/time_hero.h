// The event in which one hero can be drawn for a limited time, mostly in fragments
#pragma once
#include "protocol/data_change.h"
#include "protocol/enums.h"
#include "protocol/operate.h"

// Holds the odds of the limited hero draw and the messages for drawing and for the score rewards.
// Both answers share a base that brings the list of events along with the changed holdings.
struct TimeHeroPrize {
    int type = 0, count = 0;
    int weight = 0;  // hundredths of a per cent
};
// The weights add up to 10000: 10 + 3 * 1998 + 2997 + 999. The whole hero thus comes in 0.1% of
// draws and fragments in the other 99.9%. When changing one weight, balance it with another to
// keep that sum.
inline constexpr TimeHeroPrize TimeHeroPrizes[] = {
    {EResourceType::Hero, 1, 10},       {EResourceType::HeroFrag, 2, 1998}, {EResourceType::HeroFrag, 3, 1998},
    {EResourceType::HeroFrag, 4, 1998}, {EResourceType::HeroFrag, 5, 2997}, {EResourceType::HeroFrag, 10, 999}};

struct TimeHeroChanged : Changed {
    std::vector<TimeHeroEvent> LimitTimeHeroList;
    FIELDS_OF(Changed, TimeHeroChanged, LimitTimeHeroList)
};
struct GS_Operate_LimitTimeHeroDraw_Req {
    GivenId UUID;
    int Count = 1;  // always 1
    FIELDS(GS_Operate_LimitTimeHeroDraw_Req, UUID, Count)
};
struct GS_Operate_LimitTimeHeroDraw_Ack : TimeHeroChanged {
    FIELDS_OF(TimeHeroChanged, GS_Operate_LimitTimeHeroDraw_Ack)
};
struct GS_Operate_LimitTimeHeroScore_Req {
    GivenId UUID;
    int Index = 0;
    FIELDS(GS_Operate_LimitTimeHeroScore_Req, UUID, Index)
};
struct GS_Operate_LimitTimeHeroScore_Ack : TimeHeroChanged {
    FIELDS_OF(TimeHeroChanged, GS_Operate_LimitTimeHeroScore_Ack)
};
