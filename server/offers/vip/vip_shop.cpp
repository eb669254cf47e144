// Premium points, diamonds for them, and the two offers that are claimed day by day.
#include "server/offers/vip/vip_shop.h"

#include "game/common/tables/task_tables.h"
#include "protocol/goods.h"
#include "server/common/tasks.h"
#include "server/tables/vip_terms.h"

// Goods count as points only if these are their single award. A bundle that adds anything else is
// not listed among them.
static bool bringsPoints(const VipShopRow& goods) {
    return goods.awardList.size() == 1 && goods.awardList[0].Type == EResourceType::Money &&
           goods.awardList[0].Id == EMoneyType::Voucher;
}

static void stockStoreGoods(VipShopInfo& shop) {
    // Both lists are built from nothing each time, since stocking runs again and again and would
    // otherwise repeat the goods.
    shop.CommonShop.clear();
    shop.FuncShop.clear();
    for (auto* goods : goodsOfType[EGoodsType::Func]) {
        if (bringsPoints(*goods))
            shop.CommonShop.push_back({goods->goodsId, int(goods->awardList[0].Count), goods->price});
        else if (goods->referId) shop.FuncShop.push_back(priced(goods->goodsId));
    }
    shop.NoviceShop = {priced(kVipBaseTable->noviceGoods.goodsId)};
}

static void stockDiamonds(std::vector<DiamondGoods>& list) {
    auto before = std::exchange(list, {});
    for (auto& row : qnVipDiamondShopTable) {
        auto old = std::ranges::find(before, row.id, &DiamondGoods::Id);
        // Only BoughtCount is carried over from the old list; amounts and prices are the table's.
        // The count must survive, because the first purchase earns a bonus.
        list.push_back({row.id, row.diamond, row.giveDiamond, row.price, old == before.end() ? 0 : old->BoughtCount});
    }
}

static void stockOffers(const Player& player, VipShopBase& base) {
    // Makes sure that both offers exist, so the code after this can use them without a check.
    for (auto* offer : {&base.NoviceRecharge, &base.FirstRecharge})
        if (!*offer) offer->emplace();
    base.NoviceRecharge->Total = int(kVipBaseTable->noviceGoods.dayAwardList.size());
    base.FirstRecharge->Total = int(kVipTerms->firstRecharge.size());
    // The first recharge has no goods of its own: any recharge counted for the player opens it.
    // The newcomer's offer is opened by the delivery of its goods at the end of the file.
    base.FirstRecharge->State = counted(player, ETaskType::Recharge) > 0;
}

// Nearly every request of the shop starts here. It returns the saved shop itself, so what callers
// change is kept, and it can be run again at any time because it rebuilds lists from the tables
// and carries over what the player has bought or claimed.
VipShopInfo& stockVipShop(Player& player) {
    VipShopInfo& shop = player[g_GameData::VipShopInfo];
    // Must come first: the offers and the award for both cards live in VipShopBaseInfo and are
    // used below without a check.
    if (!shop.VipShopBaseInfo) shop.VipShopBaseInfo.emplace();
    stockOffers(player, *shop.VipShopBaseInfo);
    stockStoreGoods(shop);
    stockDiamonds(shop.DiamondShop);
    stockCards(player, shop);
    stockDailyPacks(shop.DailyPackInfo);
    std::erase_if(shop.GiftShop, [](auto& gift) { return gift.ExpireTm <= serverTime(); });
    return shop;
}

ENTERS(vipShop) { stockVipShop(player); }
SERVE(GS_Pay_VipShopInfo) { ack.VipShopInfo = stockVipShop(player); }

SERVE(GS_VipShop_DiamondShop) {
    VipShopInfo& shop = stockVipShop(player);
    // This points into DiamondShop, which stocking rebuilds, so stockVipShop mustn't be called
    // again before the last use of goods.
    auto goods = std::ranges::find(shop.DiamondShop, req.Id, &DiamondGoods::Id);
    need(goods != shop.DiamondShop.end());
    player.pay(EMoneyType::Voucher, goods->Price);
    // The increment yields the old count, so only the first purchase gets the bonus. With 100
    // diamonds and 20 extra, the first brings 120 and later ones 100.
    int bonus = goods->BoughtCount++ ? 0 : goods->GiveDiamond;
    player.give(EResourceType::Money, EMoneyType::Diamond, goods->Diamond + bonus);
    ack.VipShopInfo = shop;
}

// ---- The newcomer's offer, and the first recharge

static VipShopBase& offersOf(Player& player) { return *stockVipShop(player).VipShopBaseInfo; }

static void claimDay(Player& player, RechargeOffer& offer, const std::vector<AwardList>& days) {
    need(offer.isBought(), EErrorCode::NotOwned);
    need(offer.waits(), EErrorCode::AwardTaken);
    offer.TodayState = 1;
    // Count is both the number of days claimed and the index of the next award: at 2, the third
    // day's award is given and Count becomes 3.
    player.give(days[offer.Count++]);
}

NEW_DAY(rechargeOffers) {
    VipShopBase& offers = offersOf(player);
    // Only the mark for today is cleared. Count stays, so a missed day delays the remaining awards
    // and loses none.
    offers.NoviceRecharge->TodayState = offers.FirstRecharge->TodayState = 0;
}

SERVE(GS_VipShop_NoviceRecharge) {
    claimDay(player, *offersOf(player).NoviceRecharge, kVipBaseTable->noviceGoods.dayAwardList);
    ack.VipShopInfo = stockVipShop(player);
}

SERVE(GS_VipShop_FirstRecharge) {
    claimDay(player, *offersOf(player).FirstRecharge, kVipTerms->firstRecharge);
    ack.VipShopInfo = stockVipShop(player);
}

static const Goods noviceOffer{{
    .is = [](const VipShopRow& goods) { return goods.goodsId == kVipBaseTable->noviceGoods.goodsId; },
    .onOffer = [](Player& player, const VipShopRow&) { return !offersOf(player).NoviceRecharge->isBought(); },
    .deliver = [](Player& player, const VipShopRow&) { offersOf(player).NoviceRecharge->State = 1; },
}};
