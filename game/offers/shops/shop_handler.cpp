/*
 * Keeps the loaded shops in g_GameData::ShopList and derives everything else from them on demand:
 * the visible slots, the next spending target, the state of its award and the red point. Acks from
 * the server drive the changes. GS_Shop_Data can add a shop, while those for buying and claiming
 * can just replace one that is already listed. Windows learn of a change through the event sent
 * after it.
 */
#include "game/offers/shops/shop_handler.h"

#include "engine/base/log.h"
#include "game/common/foundation/message.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/entry_of.h"

void qnShopHandler::updateShopList(const std::optional<ShopDetail>& shop) {
    if (!shop) return warning("invalid shopDetail");
    // A shop that is already listed gets replaced, so that ShopType stays unique in the list.
    // Listeners then receive Event_Update_ShopDetail instead of Event_Update_Shop.
    if (getShopData(shop->ShopType)) return updateShopDetail(shop);
    g_GameData::ShopList.edit().push_back(*shop);
    Event_Update_Shop.send();
}

void qnShopHandler::updateShopDetail(const std::optional<ShopDetail>& shop) {
    if (!shop) return warning("invalid shopInfo");
    // Guarantees that the search below finds an entry, since its result is dereferenced without a
    // check.
    if (!getShopData(shop->ShopType)) return;
    *std::ranges::find(g_GameData::ShopList.edit(), shop->ShopType, &ShopDetail::ShopType) = *shop;
    Event_Update_ShopDetail.send();
}

const ShopDetail* qnShopHandler::getShopData(int shopType) const {
    auto& shops = *g_GameData::ShopList;
    return entryOf(shops, &ShopDetail::ShopType, shopType);
}

std::vector<ShopSlot> qnShopHandler::getShopListByType(int shopType) const {
    auto* shop = getShopData(shopType);
    auto slots = shop ? shop->SlotList : std::vector<ShopSlot>{};
    // Works on a copy, so the stored list keeps its slots. A slot goes when its row names a locked
    // function; one without a row stays.
    std::erase_if(slots, [=](const ShopSlot& slot) {
        auto* row = getShopGoods(shopType, slot.Index);
        return row && row->function && isLockNoTip(row->function);
    });
    // A slot without a row sorts by its own index among the others' sort values. Equal keys keep
    // the order of SlotList.
    std::ranges::stable_sort(slots, {}, [=](const ShopSlot& slot) {
        auto* row = getShopGoods(shopType, slot.Index);
        return row ? row->sort : slot.Index;
    });
    return slots;
}

// With targets 100, 200 and 300 of which 100 is claimed, this gives 200; once all are claimed,
// 300. The result is null just for a shop without targets. A shop that isn't loaded has nothing
// claimed and gives its first.
const ShopTargetRow* qnShopHandler::getTargetRecord(int shopType) const {
    auto& targets = targetsOfShop[shopType];
    for (auto* row : targets)
        if (!isGainByTypeAndTarget(shopType, row->target)) return row;
    return targets.empty() ? nullptr : targets.back();
}

bool qnShopHandler::isGainByTypeAndTarget(int shopType, int target) const {
    auto* shop = getShopData(shopType);
    return shop && std::ranges::count(shop->TargetRecord, target);
}

int qnShopHandler::stateOf(const ShopTargetRow& target) const {
    // Must come before the comparison, because the amount spent still reaches a target after its
    // award is claimed. With 150 spent, target 100 is YES until it enters TargetRecord and END
    // from then on, while 200 is NO.
    if (isGainByTypeAndTarget(target.shopType, target.target)) return ECommonState::END;
    auto* shop = getShopData(target.shopType);
    return shop && shop->TargetCount >= target.target ? ECommonState::YES : ECommonState::NO;
}

bool qnShopHandler::hasShopNotifyByType(int shopType) const {
    return !isLockNoTip(shopFunction(shopType)) && std::ranges::any_of(targetsOfShop[shopType], [this](auto* row) {
        return stateOf(*row) == ECommonState::YES;
    });
}

bool qnShopHandler::hasRedPoint() const {
    return std::ranges::any_of(AllShops, [this](int shop) { return hasShopNotifyByType(shop); });
}

RED_POINT(Shop) { return g_Self::kShopHandler->hasRedPoint(); }

static const auto replaceShop = [](auto& ack) { g_Self::kShopHandler->updateShopDetail(ack.ShopDetail); };

ON_ACK(GS_Shop_Data, [](auto& ack) { g_Self::kShopHandler->updateShopList(ack.ShopDetail); })
ON_ACK(GS_Shop_Buy, change, replaceShop)
ON_ACK(GS_Shop_TargetAward, change, replaceShop)
