/*
 * Delivers what was bought, and decides what is on offer. Features register their kinds through
 * `Goods` objects, and `kindOf` matches a shop row to one of them. `deliver` gives the awards at
 * once but puts any further effect on a waiting list stored with the player, which is tried
 * immediately and again as time passes.
 */
#include "server/common/goods.h"

#include "protocol/goods.h"
#include "server/common/players.h"
#include "server/common/tasks.h"

// A static inside a function exists from its first use, so `Goods` objects in other files can
// register during startup in any order.
static std::vector<GoodsKind>& kinds() {
    static std::vector<GoodsKind> all;
    return all;
}
Goods::Goods(GoodsKind kind) { kinds().push_back(kind); }

// The first match wins, so kinds shouldn't overlap.
static const GoodsKind* kindOf(const VipShopRow& goods) {
    auto found = std::ranges::find_if(kinds(), [&](auto& kind) { return kind.is(goods); });
    return found == kinds().end() ? nullptr : &*found;
}

static bool isOwned(const GoodsKind& kind, Player& player, const VipShopRow& goods) {
    return kind.owned && kind.owned(player, goods);
}

bool isOnOffer(Player& player, const VipShopRow& goods) {
    if (auto kind = kindOf(goods))
        return (!kind->onOffer || kind->onOffer(player, goods)) && !isOwned(*kind, player, goods);
    return goods.goodsType == EGoodsType::Func && !goods.awardList.empty();
}

// What the goods do beyond their awards. They wait for it while the player still has the same.
static const Kept<std::vector<int>> waiting{"WaitingGoods"};

static void deliverWaiting(Player& player) {
    // Of two equal purchases the first is delivered; if the player then owns the goods, the second
    // stays. A kind's `deliver` mustn't change this list, which is being walked.
    std::erase_if(player[waiting], [&player](int id) {
        const VipShopRow& goods = qnVipShopTable[id];
        auto kind = kindOf(goods);
        if (!kind) return true;  // the shop no longer knows them
        if (isOwned(*kind, player, goods)) return false;
        kind->deliver(player, goods);
        return true;
    });
}
TIME_PASSES(waitingGoods) {
    if (!player.read(waiting).empty()) deliverWaiting(player);
}

void deliver(Player& player, const VipShopRow& goods, std::int64_t ordered) {
    player.give(goods.awardList);
    player.give({{EResourceType::Money, EMoneyType::VipExp, goods.vipExp}}, false);
    if (goods.vipExp) {  // repaying a chargeback is not a purchase
        // Rounded, not cut off: 19.99 times 100 may come out just below 1999.
        did(player, ETaskType::Recharge, std::llround(goods.price * 100));
        did(player, ETaskType::Recharge, 1, int(std::lround(goods.price)));  // single purchases, by dollar price
    }
    auto kind = kindOf(goods);
    // Goods ordered before the current round began keep their awards but get no further effect.
    if (!kind || !kind->deliver || (kind->round && ordered < kind->round(player))) return;
    player[waiting].push_back(goods.goodsId);
    deliverWaiting(player);
}
