// Packs for premium points that give their awards on several days. Missing a day loses nothing.
#include "server/offers/vip/vip_shop.h"
#include "server/tables/vip_terms.h"

// State carries the whole course of a pack: NO is not bought, YES has an award waiting, END has
// been claimed today.
static bool isForSale(const DailyPack& pack) { return pack.State == ECommonState::NO; }

// For packs that the player has bought, Count is the number of days left.
void stockDailyPacks(DailyPackInfo& packs) {
    // Taking the old list out also empties BatchInfo, so the offer for all packs exists only if it
    // is set again below.
    auto before = std::exchange(packs, {}).PackList;
    int sum = 0;
    for (auto& row : qnVipDailyPackTable) {
        auto old = std::ranges::find(before, row.id, &DailyPack::Id);
        bool bought = old != before.end() && !isForSale(*old);
        // A bought pack keeps its days and state. One that isn't bought is made anew, so it
        // follows the table's price and days.
        packs.PackList.push_back(bought ? *old : DailyPack{.Id = row.id, .Count = row.days, .Price = row.price});
        sum += row.price;
    }
    // Once a single pack is bought the joint offer is gone, until all of them are for sale again.
    if (std::ranges::all_of(packs.PackList, isForSale))
        packs.BatchInfo = {.ShowPrice = sum, .SalePrice = sum * kVipTerms->allPacksPercent / 100};
}

static DailyPackInfo& packsOf(Player& player) { return stockVipShop(player).DailyPackInfo; }

NEW_DAY(dailyPacks) {
    // A pack of 3 days bought on Monday and missed on Tuesday is claimed on Monday, Wednesday and
    // Thursday, since only a claim lowers Count. On Friday Count is 0 and the pack is for sale
    // again, with its full days after the next stocking.
    for (DailyPack& pack : packsOf(player).PackList)
        if (!isForSale(pack)) pack.State = pack.Count > 0 ? ECommonState::YES : ECommonState::NO;
}

static void claim(Player& player, DailyPack& pack) {
    need(pack.State == ECommonState::YES, EErrorCode::AwardTaken);
    pack.State = ECommonState::END;
    --pack.Count;
    player.give(qnVipDailyPackTable[pack.Id].awardList);
}

SERVE(GS_VipShop_DailyPack) {
    auto& list = packsOf(player).PackList;
    auto pack = std::ranges::find(list, req.Id, &DailyPack::Id);
    need(pack != list.end());
    // The same request buys a pack and later claims from it. Buying gives nothing yet: it opens
    // the first award, which takes a second request.
    if (isForSale(*pack)) {
        player.pay(EMoneyType::Voucher, pack->Price);
        pack->State = ECommonState::YES;
    } else claim(player, *pack);
    ack.VipShopInfo = stockVipShop(player);
}

SERVE(GS_VipShop_DailyPackBuyAll) {
    DailyPackInfo& packs = packsOf(player);
    // BatchInfo is present only when no pack is bought, so setting all of them to YES can't reopen
    // one claimed today.
    need(packs.BatchInfo.has_value(), EErrorCode::SoldOut);
    player.pay(EMoneyType::Voucher, packs.BatchInfo->SalePrice);
    for (DailyPack& pack : packs.PackList) pack.State = ECommonState::YES;
    // Stocking again takes the joint offer out of the answer.
    ack.VipShopInfo = stockVipShop(player);
}

SERVE(GS_VipShop_DailyPackGetAll) {
    auto& list = packsOf(player).PackList;
    // claim refuses a pack with nothing waiting, so the loop passes over those, and the request as
    // a whole is refused if none waits.
    need(std::ranges::count(list, ECommonState::YES, &DailyPack::State), EErrorCode::AwardTaken);
    for (DailyPack& pack : list)
        if (pack.State == ECommonState::YES) claim(player, pack);
    ack.VipShopInfo = stockVipShop(player);
}
