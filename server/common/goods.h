// What is sold for real money. Every purchase gives its row's awards and VIP experience. Goods that aren't always on
// offer, or whose delivery does more, are declared beside their feature's rules:
//
//     static const Goods superCard{{
//         .is = [](const VipShopRow& goods) { return goods.goodsId == kActivityBase->superCard.goodsId; },
//         .owned = [](Player& player, const VipShopRow&) { return hasCard(player); },
//         .deliver = [](Player& player, const VipShopRow&) { ...; player.sync<GS_Activity_Data_Req>(); },
//     }};
#pragma once
#include "game/common/tables/vip_tables.h"
#include "server/common/calendar.h"
#include "server/common/player.h"

struct GoodsKind {
    bool (*is)(const VipShopRow& goods);
    bool (*onOffer)(Player& player, const VipShopRow& goods) = nullptr;  // null: always
    // For goods that are of no use twice. They aren't on offer then, and what two devices have paid for waits, and is
    // delivered once the first has ended.
    bool (*owned)(Player& player, const VipShopRow& goods) = nullptr;
    // For goods of which each round sells a few: when the round began. What was ordered before uses none of them up.
    std::int64_t (*round)(const Player& player) = nullptr;
    // Must never refuse: the player has paid, even if the offer has ended since.
    void (*deliver)(Player& player, const VipShopRow& goods) = nullptr;
};
struct Goods {
    explicit Goods(GoodsKind kind);
};

// Goods without a kind are on offer if they are a plain pack of awards.
bool isOnOffer(Player& player, const VipShopRow& goods);
void deliver(Player& player, const VipShopRow& goods, std::int64_t ordered = serverTime());
