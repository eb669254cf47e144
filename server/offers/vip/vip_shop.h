// The VIP shop, for the rules of what it sells.
#pragma once
#include "protocol/vip_messages.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "server/common/players.h"
#include "server/common/serve.h"

VipShopInfo& stockVipShop(Player& player);  // as it is now, at the tables' prices

// What that is made of.
void stockCards(Player& player, VipShopInfo& shop);
void stockDailyPacks(DailyPackInfo& packs);

inline GiftGoods priced(int goodsId) { return {.GoodsId = goodsId, .Price = qnVipShopTable[goodsId].price}; }

// The store has given him back what he paid, and he has a week to pay it again.
void chargeBack(Player& player, double dollars);
