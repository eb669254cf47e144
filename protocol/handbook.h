// The handbook: an entry for each rare hero, and awards for the number of entries
#pragma once
#include "protocol/data_change.h"

struct HandbookInfo {
    std::vector<int> HeroList;  // heroes whose entries are activated
    int HeroTarget = 0;         // number of entries of the last claimed target
    FIELDS(HandbookInfo, HeroList, HeroTarget)
};
SECTION(::HandbookInfo, HandbookInfo)

struct GS_Handbook_HeroActivate_Req {
    int HeroTid = 0;
    FIELDS(GS_Handbook_HeroActivate_Req, HeroTid)
};
struct GS_Handbook_HeroActivate_Ack : Changed {
    std::optional<::HandbookInfo> HandbookInfo;
    FIELDS_OF(Changed, GS_Handbook_HeroActivate_Ack, HandbookInfo)
};

struct GS_Handbook_HeroTarget_Req {
    int Target = 0;
    FIELDS(GS_Handbook_HeroTarget_Req, Target)
};
struct GS_Handbook_HeroTarget_Ack : Changed {
    std::optional<::HandbookInfo> HandbookInfo;
    FIELDS_OF(Changed, GS_Handbook_HeroTarget_Ack, HandbookInfo)
};
