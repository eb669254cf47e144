// The two pages that give something every day: the gifts of the VIP levels, and packs for premium points.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_pages.h"
#include "game/offers/vip/voucher.h"
#include "protocol/vip_messages.h"

static std::string groundOf(int level) {
    // Four grounds cover the levels: up to 1, 2 to 4, 5 to 9, and 10 upwards. Level 7 fails the
    // first two tests and passes the third, so it gets number 12.
    return format("image/tz_vip/vip_itembg%d.png", level <= 1 ? 6 : level <= 4 ? 13 : level <= 9 ? 12 : 14);
}

static void showFreeGift(Panel row, const VipLevelPackRow* gift) {
    int level = gift->lvl;
    // Whether the gift was claimed is asked only for a level the player has reached; above that it
    // counts as not claimed.
    bool reached = level <= g_Self::getVipLevel(),
         claimed = reached && g_Self::kVipHandler->vipLevelDailyAwardGet(level);
    row.picture("", groundOf(level));
    row.text("level", level);
    row.slots("awards").fill(gift->dailyAward);
    for (auto part : {"name", "needs"}) row.say(part, 10612, level);          // "VIP %d"
    row.say("times", 19413, getStringTable(11577), claimed ? "0/1" : "1/1");  // "%s: %s", "Left today"
    row.state("", reached ? "" : "locked");
    row.say("get", claimed ? 10213 : 10218);  // "Claimed", "Claim"
    row.enable("get", !claimed);
    row.badge("get", [claimed] { return !claimed; });
    row.onTap("get", [level] {
        // Without the activity data a tap sends nothing.
        if (g_GameData::VipActivityInfo) send(GS_Vip_DailyAward_Req{level});
    });
}

void showFreeGiftPage(Panel page) {
    // Pointers to the table's rows avoid copying them and stay usable after this function, since
    // the table owns the rows.
    std::vector<const VipLevelPackRow*> gifts;
    for (auto& row : qnVipLevelPackTable)
        if (!row.dailyAward.empty()) gifts.push_back(&row);
    // Sorting by level makes the display independent of the order of the table.
    std::ranges::sort(gifts, {}, &VipLevelPackRow::lvl);
    page.list("gifts").fill(gifts, showFreeGift);
}

static void showDailyPack(Panel row, const DailyPack& pack) {
    // NO means not bought yet and YES bought with an award waiting; any other state shows as
    // claimed for today.
    bool forSale = pack.State == ECommonState::NO, waits = pack.State == ECommonState::YES;
    // Buying and claiming send the same request, so only the state of the pack tells them apart.
    // The id is copied because both taps come after the pack reference may be gone.
    auto ask = [id = pack.Id] { send(GS_VipShop_DailyPack_Req{id}); };
    row.slots("awards").fill(qnVipDailyPackTable[pack.Id].awardList);
    row.picture("parcel", format("vip/parcel/%d", pack.Id));
    // A supply of a single day needs no label.
    row.show("days", pack.Count > 1);
    row.text("days", "%s%dd", getStringTable(11966), pack.Count);  // "Supply: "
    row.state("", forSale ? "" : "bought");
    row.cost("buy", EMoneyType::Voucher, pack.Price);
    // Buying goes through a confirmation that is given the price and the request, while claiming
    // sends the request directly.
    row.onTap("buy", [ask, price = pack.Price] { showOlvanePointCostConfirm(price, ask); });
    row.say("get", waits ? 10218 : 13076);  // "Claim", "Claimed"
    row.enable("get", waits);
    row.badge("get", [waits] { return waits; });
    row.onTap("get", ask);
}

static void showAllPacks(Panel place, DailyPackBatch offer) {
    place.text("listPrice", offer.ShowPrice);
    place.cost("buyAll", EMoneyType::Voucher, offer.SalePrice);
    // The offer is copied into the closure, so a later tap confirms the price that was shown, even
    // if newer data has replaced the stored offer.
    place.onTap("buyAll", [offer] {
        showOlvanePointCostConfirm(offer.SalePrice, [] { send(GS_VipShop_DailyPackBuyAll_Req{}); });
    });
}

void showDailyGiftPage(Panel page) {
    auto& packs = g_GameData::VipShopInfo->DailyPackInfo;
    showVipInfo(page.panel("info"));
    // The offer to buy all packs is optional, and it must be checked before it is dereferenced.
    page.show("all", packs.BatchInfo.has_value());
    if (packs.BatchInfo) showAllPacks(page.panel("all"), *packs.BatchInfo);
    page.list("packs").fill(packs.PackList, showDailyPack);
}
