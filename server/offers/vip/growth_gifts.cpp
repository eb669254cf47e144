// Gifts that are offered only once, for a few hours, when the player's level reaches their step.
#include "protocol/goods.h"
#include "server/offers/vip/vip_shop.h"
#include "server/tables/vip_terms.h"

namespace {
struct Offered {
    int level = 0;   // the last step offered
    int untold = 0;  // the newest gift, until the client has asked for it
    FIELDS(Offered, level, untold)
};
}
static const Kept<Offered> offered{"GrowthGifts"};

static void offer(Player& player, int goodsId, std::int64_t lasts) {
    player[g_GameData::VipShopInfo].GiftShop.emplace_back(priced(goodsId)).ExpireTm = serverTime() + lasts;
}

TIME_PASSES(growthGifts) {
    for (const GrowthStep& step : kVipTerms->growthGifts) {
        // Each step is offered once, as the level on record rises with it. A jump from level 10 to
        // 30 with steps at 20 and 30 offers both in one pass, while untold keeps only the later.
        // The steps must be in rising order: a lower one after a higher would be skipped.
        if (step.level <= player.read(offered).level || step.level > player.level()) continue;
        player[offered] = {step.level, step.goodsId};
        offer(player, step.goodsId, kVipTerms->growthHours * Hour);
        if (player.online) player.sync<GS_VipShop_GrowthGiftActive_Req>();
    }
}

RICH_ROLE(growthGifts) {
    constexpr std::size_t Shown = 3;  // one of each look
    // Puts the steps up to this level behind the player, so that the rule above doesn't offer them
    // all at once.
    player[offered].level = player.level();
    // The exchange hands out the old value and adds 13 hours for the next gift, so the three last
    // for 0.5, 13.5 and 26.5 hours.
    for (std::int64_t lasts = Hour / 2;
         const GrowthStep& step :
         std::span(kVipTerms->growthGifts).first(std::min(Shown, kVipTerms->growthGifts.size())))
        offer(player, step.goodsId, std::exchange(lasts, lasts + 13 * Hour));
}

SERVE(GS_VipShop_GrowthGiftActive) {
    // The new gift's id is handed out once. Later requests get 0 until another step is reached.
    ack = {.GiftShop = stockVipShop(player).GiftShop, .GoodsId = std::exchange(player[offered].untold, 0)};
}

static const Goods gifts{{
    .is = [](const VipShopRow& goods) { return goods.goodsType == EGoodsType::Gift; },
    .onOffer =
        [](Player& player, const VipShopRow& goods) {
            // Stocking throws out expired gifts first, so a gift whose time is up can't be bought
            // any more.
            return std::ranges::count(stockVipShop(player).GiftShop, goods.goodsId, &GiftGoods::GoodsId) > 0;
        },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            // Once bought, a gift that was offered for a level doesn't return, because its step
            // stays on record. If it has expired in the meantime, nothing is removed.
            std::erase_if(player[g_GameData::VipShopInfo].GiftShop,
                          [&](const GiftGoods& gift) { return gift.GoodsId == goods.goodsId; });
        },
}};
