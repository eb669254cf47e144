// Drawing the heroes of a season, and spending the score it earns
#pragma once
#include "protocol/data_change.h"
#include "protocol/season.h"

// A draw and a purchase with score both end in the same kind of answer: the changes of Changed
// plus the new state of the pools. The season's pair names its pool by DrawType and gets a list
// back. The newcomer's pair names none, as that player has a single chosen pool.
struct SeasonDrawn : Changed {
    std::vector<SeasonHeroPool> SeasonHero;
    FIELDS_OF(Changed, SeasonDrawn, SeasonHero)
};
struct GS_Season_HeroDraw_Req {
    int DrawType = ESeasonHeroType::First, Count = 1;
    FIELDS(GS_Season_HeroDraw_Req, DrawType, Count)
};
struct GS_Season_HeroDraw_Ack : SeasonDrawn {
    FIELDS_OF(SeasonDrawn, GS_Season_HeroDraw_Ack)
};
struct GS_Season_HeroScore_Req {
    int DrawType = ESeasonHeroType::First, Index = 0, Count = 1;
    FIELDS(GS_Season_HeroScore_Req, DrawType, Index, Count)
};
struct GS_Season_HeroScore_Ack : SeasonDrawn {
    FIELDS_OF(SeasonDrawn, GS_Season_HeroScore_Ack)
};

struct SeasonNewerDrawn : Changed {
    // As in SeasonNewerInfo, this is one pool and not a list, so code written for SeasonHero has
    // to be adapted to it.
    SeasonHeroPool SeasonNewerHero;
    FIELDS_OF(Changed, SeasonNewerDrawn, SeasonNewerHero)
};
struct GS_SeasonNewer_HeroDraw_Req {
    int Count = 1;
    FIELDS(GS_SeasonNewer_HeroDraw_Req, Count)
};
struct GS_SeasonNewer_HeroDraw_Ack : SeasonNewerDrawn {
    FIELDS_OF(SeasonNewerDrawn, GS_SeasonNewer_HeroDraw_Ack)
};
struct GS_SeasonNewer_HeroScore_Req {
    int Index = 0, Count = 1;
    FIELDS(GS_SeasonNewer_HeroScore_Req, Index, Count)
};
struct GS_SeasonNewer_HeroScore_Ack : SeasonNewerDrawn {
    FIELDS_OF(SeasonNewerDrawn, GS_SeasonNewer_HeroScore_Ack)
};
