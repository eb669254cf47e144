/*
 * Answers what the player has bought, what is on offer and what can be claimed. Each answer is
 * worked out when asked, from the data in g_GameData joined with the VIP tables, so no result is
 * stored that could go stale. The claim tests come together in hasVipNotify, which drives the Vip
 * red point, and through it the mark on the diamonds of the money bar. Lookups give null for goods
 * or offers that aren't there, and the tests built on them decide what a missing one means.
 */
#include "game/offers/vip/vip_handler.h"

#include "engine/base/at_start.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/money.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "game/offers/activity/activity_handler.h"
#include "protocol/entry_of.h"
#include "protocol/goods.h"
#include "protocol/operate.h"

// VipShopInfo must have arrived before this is called. Its VipShopBaseInfo may still be empty, so
// that one is tested at each use.
static const VipShopInfo& shop() { return *g_GameData::VipShopInfo; }

template <class Goods>
static const Goods* findGoods(const std::vector<Goods>& list, int goodsId) {
    return entryOf(list, &Goods::GoodsId, goodsId);
}

// The result is null both while the base info is empty and when it has no such offer.
// `*base.*which` reads as `(*base).*which`, the optional field itself; the outer `&*` turns its
// content into a plain pointer.
static const RechargeOffer* offerOf(std::optional<RechargeOffer> VipShopBase::* which) {
    auto& base = shop().VipShopBaseInfo;
    return base && *base.*which ? &*(*base.*which) : nullptr;
}

// ---- The two offers that are claimed day by day

const RechargeOffer* qnVipHandler::getNoviceRechargeData() const { return offerOf(&VipShopBase::NoviceRecharge); }
const GiftGoods* qnVipHandler::getNoviceShop() const {
    return findGoods(shop().NoviceShop, kVipBaseTable->noviceGoods.goodsId);
}
bool qnVipHandler::isNoviceRecharge() const { return getNoviceRechargeData() && getNoviceRechargeData()->isBought(); }
bool qnVipHandler::isNoviceRechargeOver() const {
    return !getNoviceRechargeData() || getNoviceRechargeData()->isOver();
}

// In state 0 the mark depends on firstNoviceRecharge alone, so it goes out once that flag is
// cleared. In other states it stays for as long as the offer waits.
bool qnVipHandler::hasNoviceRechargeGift() const {
    auto* offer = getNoviceRechargeData();
    return offer && (offer->State == 0 ? firstNoviceRecharge : offer->waits());
}

const RechargeOffer* qnGiftHandler::getFirstRechargeData() const { return offerOf(&VipShopBase::FirstRecharge); }
bool qnGiftHandler::isFirstRecharge() const { return getFirstRechargeData() && getFirstRechargeData()->isBought(); }
// A missing offer is not over here, while isNoviceRechargeOver counts a missing one as over.
bool qnGiftHandler::isFirstRechargeOver() const { return getFirstRechargeData() && getFirstRechargeData()->isOver(); }

bool qnGiftHandler::hasFirstBuyGift() const {
    auto* offer = getFirstRechargeData();
    // Unlike the newcomer's offer, state 0 gives a mark that no flag can switch off.
    return offer && (offer->State == 0 || offer->waits());
}

// ---- Cards

const VipCardInfo* qnVipHandler::getVipCard(int card) const {
    auto& cards = kVipBaseTable->vipCard;
    // Any value but Week selects the monthly card.
    return findGoods(shop().VipCardShop, (card == EVipCard::Week ? cards.week : cards.month).goodsId);
}

bool qnVipHandler::isVipCardExpire(int card) const { return !getVipCard(card) || getVipCard(card)->ExpireTm <= 0; }

bool qnVipHandler::hasCardAward(int card) const {
    return getVipCard(card) && getVipCard(card)->DailyAward == ECommonState::YES;
}

int qnVipHandler::getDailyTwoCard() const {
    return shop().VipShopBaseInfo ? shop().VipShopBaseInfo->DailyTwoCard : ECommonState::NO;
}

bool qnVipHandler::hasTwoCardNotify() const {
    return getDailyTwoCard() == ECommonState::YES || hasCardAward(EVipCard::Month) || hasCardAward(EVipCard::Week);
}

// ---- Goods of the store

std::vector<GiftGoods> qnVipHandler::getGrowthGiftList() const {
    // This is a copy, so the erasing below leaves the shared shop data whole.
    auto gifts = shop().GiftShop;
    double now = serverNow();
    std::erase_if(gifts, [=](auto& gift) {
        // A gift ends at its very ExpireTm: at time 1000, one with 1000 is dropped and one with
        // 1001 stays. GoodsType is checked too, as being in GiftShop is not enough.
        return gift.ExpireTm <= now || qnVipShopTable[gift.GoodsId].goodsType != EGoodsType::Gift;
    });
    return gifts;
}

bool qnVipHandler::isAllGrowthNewTag() const {
    // One gift whose tag isn't opened is enough, and an empty list gives false.
    return std::ranges::any_of(getGrowthGiftList(), [](auto& gift) {
        return g_Self::kNewTagHandler->growth.get(gift.GoodsId) != NEWTAG_STATE_OPENED;
    });
}

const GiftGoods* qnVipHandler::getPathwayGoods(int goodsId) const { return findGoods(shop().PathwayShop, goodsId); }

double qnVipHandler::getGoodsPrice(int goodsId) const {
    auto* goods = findGoods(shop().FuncShop, goodsId);
    // Goods missing from FuncShop give 0 as well, so 0 can't be read as "free".
    return goods && qnVipShopTable[goodsId].goodsType == EGoodsType::Func ? goods->Price : 0;
}

// ---- What can be claimed

bool qnVipHandler::isLevelPackBuy(int level) const {
    return std::ranges::count(g_GameData::VipActivityInfo->LevelPack, level);
}

bool qnVipHandler::vipLevelDailyAwardGet(int level) const {
    return std::ranges::count(g_GameData::VipActivityInfo->DailyAward, level);
}

bool qnVipHandler::hasLevelPackNotify() const {
    // VipActivityInfo is tested first because isLevelPackBuy reads it unchecked. At VIP 3 with
    // free packs for levels 1 to 3 and LevelPack {1, 2}, the pack of level 3 makes this true.
    return g_GameData::VipActivityInfo && std::ranges::any_of(qnVipLevelPackTable, [this](auto& pack) {
               return pack.lvl <= g_Self::getVipLevel() && pack.salePrice == 0 && !isLevelPackBuy(pack.lvl);
           });
}

bool qnVipHandler::hasDailyAwardNotify() const {
    // Only the numbers are compared, not the levels. With three awards within reach and DailyAward
    // {1, 2}, 2 < 3 means that one is left. This relies on DailyAward listing each claimed level
    // once.
    auto gifts = std::ranges::count_if(
        qnVipLevelPackTable, [](auto& pack) { return pack.lvl <= g_Self::getVipLevel() && !pack.dailyAward.empty(); });
    return g_GameData::VipActivityInfo && std::ssize(g_GameData::VipActivityInfo->DailyAward) < gifts;
}

bool qnVipHandler::hasDailyPackInfoNotify() const {
    return std::ranges::count(shop().DailyPackInfo.PackList, ECommonState::YES, &DailyPack::State);
}

bool qnVipHandler::hasRechargeGiftNotify() const {
    auto& gift = g_GameData::OperateInfo->RechargeGiftFreeAward;
    return gift && gift->State == 0;
}

bool qnVipHandler::hasVipNotify() const {
    // These are the same tests that mark the tabs in vip_shop_wnd.cpp. A tab with a new kind of
    // mark needs its test here too, or the shop's red point won't lead the player to it.
    return g_Self::kNewTagHandler->levelPacks.anyOpen() || hasDailyAwardNotify() || hasDailyPackInfoNotify() ||
           hasRechargeGiftNotify() || hasTwoCardNotify() || hasLevelPackNotify() ||
           g_Self::kActivityHandler->hasZhanlingNotify();
}

RED_POINT(Vip) { return g_Self::kVipHandler->hasVipNotify(); }

static bool hasMoneyNotice(int money) { return money == EMoneyType::Diamond && hasRedPoint(ERedPointType::Vip); }
static const AtStart tellsMoneyBar([] { g_moneyNotice = hasMoneyNotice; });
