// The VIP shop, for the rules of the things it sells.
#pragma once
#include "protocol/vip_messages.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "server/common/players.h"
#include "server/common/serve.h"

VipShopInfo& stockVipShop(Player& player);  // brings it up to date, with the tables' prices

// The parts of stockVipShop.
void stockCards(Player& player, VipShopInfo& shop);
void stockDailyPacks(DailyPackInfo& packs);

inline GiftGoods priced(int goodsId) { return {.GoodsId = goodsId, .Price = qnVipShopTable[goodsId].price}; }

// The store has refunded the player, who has a week to pay again.
void chargeBack(Player& player, double dollars);
