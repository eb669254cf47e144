// A growth gift, as shown in its window and in the carousel of the VIP shop.
#pragma once
#include "game/common/window/panel.h"
#include "game/offers/vip/store_price.h"
#include "protocol/vip.h"

// Fills "ground", "figure", "name", "awards", "time" and "buy". Also marks the gift as seen.
void showGrowthGift(Panel place, const GiftGoods& gift, Won won);
