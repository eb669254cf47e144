// Selling, opening and activating things from the bag
#pragma once
#include "protocol/data_change.h"
#include "protocol/voucher_shop.h"

struct GS_Bag_ItemSale_Req {
    AwardList SaleList;  // items and props
    FIELDS(GS_Bag_ItemSale_Req, SaleList)
};
struct GS_Bag_ItemSale_Ack : Changed {
    FIELDS_OF(Changed, GS_Bag_ItemSale_Ack)
};

inline constexpr int MostBoxes = 100, MostUnfoldedBoxes = 10;  // opened at once

struct GS_Bag_RandBoxOpen_Req {
    int TemplateId = 0, Count = 1;
    FIELDS(GS_Bag_RandBoxOpen_Req, TemplateId, Count)
};
struct GS_Bag_RandBoxOpen_Ack : Changed {
    FIELDS_OF(Changed, GS_Bag_RandBoxOpen_Ack)
};

struct GS_Bag_SelectBoxView_Req {
    int TemplateId = 0;
    FIELDS(GS_Bag_SelectBoxView_Req, TemplateId)
};
struct GS_Bag_SelectBoxView_Ack {
    AwardList SelectList;
    FIELDS(GS_Bag_SelectBoxView_Ack, SelectList)
};
struct GS_Bag_SelectBoxOpen_Req {
    int TemplateId = 0;
    std::vector<std::array<int, 2>> OpenList;  // place in the SelectList (from 1), number of boxes (may be 0)
    FIELDS(GS_Bag_SelectBoxOpen_Req, TemplateId, OpenList)
};
struct GS_Bag_SelectBoxOpen_Ack : Changed {
    FIELDS_OF(Changed, GS_Bag_SelectBoxOpen_Ack)
};

struct SkillBookInfo {  // Count: how many heroes can have the skill at once
    int SkillId = 0;
    std::int64_t Count = 0;
    FIELDS(SkillBookInfo, SkillId, Count)
};
SECTION(std::vector<SkillBookInfo>, SkillBookList)

struct GS_Bag_SkillBookActive_Req {  // uses up all copies of the book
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
