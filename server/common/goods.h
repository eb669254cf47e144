// What is sold for real money. Every purchase gives its row's awards and VIP experience. Goods that aren't always on
// offer, or whose delivery does more, are declared beside their feature's rules:
//
//     static const Goods monthCard{{
//         .is = [](const VipShopRow& goods) { return goods.goodsId == kVipBaseTable->vipCard.month.goodsId; },
//         .onOffer = [](Player& player, const VipShopRow&) { return !hasCard(player); },
//         .deliver = [](Player& player, const VipShopRow&) { ...; player.sync<GS_Pay_VipShopInfo_Req>(); },
//     }};
#pragma once
#include "game/common/tables/vip_tables.h"
#include "server/common/player.h"

struct GoodsKind {
    bool (*is)(const VipShopRow& goods);
    bool (*onOffer)(Player& player, const VipShopRow& goods) = nullptr;  // null: always
    // Must never refuse: the player has paid, even if the offer has ended since.
    void (*deliver)(Player& player, const VipShopRow& goods) = nullptr;
};
struct Goods {
    explicit Goods(GoodsKind kind);
};

// Goods without a kind are on offer if they are a plain pack of awards.
bool isOnOffer(Player& player, const VipShopRow& goods);
void deliver(Player& player, const VipShopRow& goods);
