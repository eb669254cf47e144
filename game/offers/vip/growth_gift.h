// A growth gift, as its window and the carousel of the VIP shop show it.
#pragma once
#include "game/common/window/panel.h"
#include "game/offers/vip/store_price.h"
#include "protocol/vip.h"

// Fills "ground", "figure", "name", "awards", "time" and "buy". From now on the gift is no longer new.
void showGrowthGift(Panel place, const GiftGoods& gift, Won won);
