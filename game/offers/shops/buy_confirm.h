// The dialog in which every shop's goods are bought: what they are, how many the player wants, and what that costs.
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
    std::int64_t price = 0;       // of one
    int storeGoods = 0;           // instead of both: these goods of the store, for real money
    int limit = 0, bought = 0;    // a limit of 0: none
    bool locked = false;          // it can only be looked at
    Event<>* answered = nullptr;  // the shop's goods are others now
    std::function<void(int count)> buy;
};
void showShopBuyConfirm(const ShopPurchase& purchase);

int nameQuality(const AwardInfo& goods);  // the colour of its name in a shop
