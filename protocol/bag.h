// Things in the bag that become something else of the player's.
#pragma once
#include "protocol/data_change.h"
#include "protocol/vip.h"

struct SkillBookInfo {  // as many heroes may wear the skill at once
    int SkillId = 0;
    std::int64_t Count = 0;
    FIELDS(SkillBookInfo, SkillId, Count)
};
SECTION(std::vector<SkillBookInfo>, SkillBookList)

struct GS_Bag_SkillBookActive_Req {  // all copies of the book
    int TemplateId = 0;
    FIELDS(GS_Bag_SkillBookActive_Req, TemplateId)
};
struct GS_Bag_SkillBookActive_Ack : Changed {
    std::vector<SkillBookInfo> SkillBookList;
    FIELDS_OF(Changed, GS_Bag_SkillBookActive_Ack, SkillBookList)
};

struct GS_Bag_VoucherCouponActive_Req {
    int PropsId = 0;
    std::int64_t Count = 0;
    FIELDS(GS_Bag_VoucherCouponActive_Req, PropsId, Count)
};
struct GS_Bag_VoucherCouponActive_Ack : Changed {
    ::VoucherShopInfo VoucherShopInfo;
    FIELDS_OF(Changed, GS_Bag_VoucherCouponActive_Ack, VoucherShopInfo)
};
