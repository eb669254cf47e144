// The purchase dialog of all shops: what the goods are, how many the player wants, and what that costs.
//
//     showShopBuyConfirm({.type = EBuyConfirmType::WorldShop, .goods = row.award, .moneyType = row.cost.Id,
//                         .price = row.cost.Count, .limit = row.limit, .bought = bought,
//                         .answered = &Event_WorldEvent_ShopBuy_Ack,
//                         .buy = [=](int count) { send(GS_WorldEvent_ShopBuy_Req{node, row.index, count}); }});
//
// It stays until the shop has answered.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/holdings.h"

enum class EBuyConfirmType {
    Shop,
    SeasonChallengeShop,
    WorldShop,
    SeasonShop,  // this one and the next sell one at a time
    SeasonScore
};

struct ShopPurchase {
    EBuyConfirmType type = EBuyConfirmType::Shop;
    AwardInfo goods;
    int moneyType = 0;
    std::int64_t price = 0;       // per item
    int storeGoods = 0;           // instead of moneyType and price: an item of the store, for real money
    int limit = 0, bought = 0;    // limit 0 means unlimited
    bool locked = false;          // can be viewed, but not bought
    Event<>* answered = nullptr;  // sent once the purchase has been answered; closes the dialog
    std::function<void(int count)> buy;
};
void showShopBuyConfirm(const ShopPurchase& purchase);

int nameQuality(const AwardInfo& goods);  // the colour of its name in a shop
