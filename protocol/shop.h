// The four shops that sell for the game's moneys
#pragma once
#include "protocol/goods.h"
#include "protocol/short_forms.h"

inline constexpr std::array AllShops{EShopType::Shop1, EShopType::Shop2, EShopType::Shop3, EShopType::Shop4};

struct ShopSlot {
    int Index = 0;
    AwardInfo Goods;
    int MoneyType = 0, Price = 0;
    int Limit = 0, Count = 0, RefreshType = 0;  // allowed (0: any number) and bought in a period (ERefreshType)
    FIELDS(ShopSlot, Index, Goods, MoneyType, Price, Limit, Count, RefreshType)
    bool soldOut() const { return Limit && Count >= Limit; }
};
struct ShopDetail {
    int ShopType = 0;
    std::vector<ShopSlot> SlotList;
    std::vector<int> TargetRecord;  // the spending targets that are claimed
    std::int64_t TargetCount = 0;   // amount spent in this shop
    FIELDS(ShopDetail, ShopType, SlotList, TargetRecord, TargetCount)
};
SECTION(std::vector<ShopDetail>, ShopList)

struct GS_Shop_Data_Req {
    int ShopType = 0;
    FIELDS(GS_Shop_Data_Req, ShopType)
};
ANSWER(GS_Shop_Data_Ack, std::optional<::ShopDetail>, ShopDetail)

struct GS_Shop_Buy_Req {
    int ShopType = 0, Index = 0, Count = 1;
    FIELDS(GS_Shop_Buy_Req, ShopType, Index, Count)
};
ANSWER(GS_Shop_Buy_Ack, std::optional<::ShopDetail>, ShopDetail)

struct GS_Shop_TargetAward_Req {
    int ShopType = 0, Target = 0;
    FIELDS(GS_Shop_TargetAward_Req, ShopType, Target)
};
ANSWER(GS_Shop_TargetAward_Ack, std::optional<::ShopDetail>, ShopDetail)
