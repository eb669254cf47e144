#include "game/offers/vip/vip_handler.h"

#include "game/common/foundation/time_handler.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/new_tag.h"
#include "protocol/goods.h"

bool qnVipHandler::isNoviceRecharge() const {
    auto& base = g_GameData::VipShopInfo->VipShopBaseInfo;
    return base && base->NoviceRecharge && base->NoviceRecharge->isBought();
}

bool qnVipHandler::isVipCardExpire(int card) const {
    auto& goods = kVipBaseTable->vipCard;
    int id = (card == EVipCard::Week ? goods.week : goods.month).goodsId;
    return std::ranges::none_of(g_GameData::VipShopInfo->VipCardShop,
                                [=](auto& own) { return own.GoodsId == id && own.ExpireTm > 0; });
}

std::vector<GiftGoods> qnVipHandler::getGrowthGiftList() const {
    auto gifts = g_GameData::VipShopInfo->GiftShop;
    double now = g_Self::kTimeHandler->getServerTime();
    std::erase_if(gifts, [=](auto& gift) {
        return gift.ExpireTm <= now || qnVipShopTable[gift.GoodsId].goodsType != EGoodsType::Gift;
    });
    return gifts;
}

const GiftGoods* qnVipHandler::getPathwayGoods(int goodsId) const {
    auto& shop = g_GameData::VipShopInfo->PathwayShop;
    auto goods = std::ranges::find(shop, goodsId, &GiftGoods::GoodsId);
    return goods == shop.end() ? nullptr : &*goods;
}

bool qnVipHandler::isAllGrowthNewTag() const {
    return std::ranges::any_of(getGrowthGiftList(), [](auto& gift) {
        return g_Self::kNewTagHandler->growth.get(gift.GoodsId) != NEWTAG_STATE_OPENED;
    });
}
