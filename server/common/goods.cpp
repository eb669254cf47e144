#include "server/common/goods.h"

#include "protocol/goods.h"
#include "server/common/tasks.h"

static std::vector<GoodsKind>& kinds() {
    static std::vector<GoodsKind> all;
    return all;
}
Goods::Goods(GoodsKind kind) { kinds().push_back(kind); }

static const GoodsKind* kindOf(const VipShopRow& goods) {
    auto found = std::ranges::find_if(kinds(), [&](auto& kind) { return kind.is(goods); });
    return found == kinds().end() ? nullptr : &*found;
}

bool isOnOffer(Player& player, const VipShopRow& goods) {
    if (auto kind = kindOf(goods)) return !kind->onOffer || kind->onOffer(player, goods);
    return goods.goodsType == EGoodsType::Func && !goods.awardList.empty();
}

void deliver(Player& player, const VipShopRow& goods) {
    player.give(goods.awardList);
    player.give({{EResourceType::Money, EMoneyType::VipExp, goods.vipExp}}, false);
    if (goods.vipExp) {  // repaying a chargeback is not a purchase
        did(player, ETaskType::Recharge, std::llround(goods.price * 100));
        did(player, ETaskType::Recharge, 1, int(std::lround(goods.price)));  // single purchases, by dollar price
    }
    if (auto kind = kindOf(goods); kind && kind->deliver) kind->deliver(player, goods);
}
