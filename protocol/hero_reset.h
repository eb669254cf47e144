// Resetting a hero to its initial state, which refunds what was spent on it
#pragma once
#include "protocol/data_change.h"

struct GS_Smelt_HeroResetCalc_Req {  // asks what a reset would refund
    int TemplateId = 0;
    FIELDS(GS_Smelt_HeroResetCalc_Req, TemplateId)
};
struct GS_Smelt_HeroResetCalc_Ack {
    std::optional<::AwardList> AwardList;
    FIELDS(GS_Smelt_HeroResetCalc_Ack, AwardList)
};

struct GS_Smelt_HeroResetConfirm_Req {
    int TemplateId = 0;
    FIELDS(GS_Smelt_HeroResetConfirm_Req, TemplateId)
};
struct GS_Smelt_HeroResetConfirm_Ack : Changed {
    FIELDS_OF(Changed, GS_Smelt_HeroResetConfirm_Ack)
};
