// The four shops: daily, weekly and monthly limits, and awards for spending.
#include "protocol/shop.h"

#include "game/common/tables/shop_tables.h"
#include "game/common/tables/task_tables.h"
#include "protocol/entry_of.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"

// Runs the shops whose goods come from a table while the player's record keeps what was bought and
// spent. Requests go through openShop, which checks the shop and its function and lets stock
// rebuild the slots, so a purchase is judged by the current goods and prices. Purchases fill two
// counters: one in each limited slot, which renew clears by period, and one for the whole shop,
// which pays for the target awards and isn't cleared by renew. functionOf relies on the shops'
// functions being numbered in a row: shop type 1 gives Shop1 itself, 2 the next.
static int functionOf(int shopType) { return EFuncType::Shop1 + shopType - 1; }

static ShopSlot* findSlot(ShopDetail& shop, int index) { return entryOf(shop.SlotList, &ShopSlot::Index, index); }

// Goods and prices come from today's table. What the player has bought stays counted, even if the goods have moved.
static void stock(ShopDetail& shop) {
    std::vector<ShopSlot> slots;
    for (auto& row : goodsOfShop(shop.ShopType)) {
        // Matched by what is sold, not by Index or price. Goods that leave the table lose their
        // count, and the same goods in another amount start at 0.
        auto old = std::ranges::find_if(shop.SlotList, [&row](auto& slot) {
            return slot.Goods.Type == row.type && slot.Goods.Id == row.id && slot.Goods.Count == row.count;
        });
        slots.push_back({.Index = row.index,
                         .Goods = {row.type, row.id, row.count},
                         .MoneyType = row.moneyType,
                         .Price = row.price,
                         .Limit = row.limit,
                         .Count = old != shop.SlotList.end() ? old->Count : 0,
                         .RefreshType = row.refresh});
    }
    // Replaced only now, because the loop still searches the old list.
    shop.SlotList = std::move(slots);
}

static ShopDetail& openShop(Player& player, int shopType) {
    // Has to come first: functionOf only calculates and would turn any number into some function.
    need(std::ranges::count(AllShops, shopType));
    needFunction(player, functionOf(shopType));
    ShopDetail& shop = entryFor(player[g_GameData::ShopList], &ShopDetail::ShopType, shopType);
    stock(shop);
    return shop;
}

static void renew(Player& player, int period) {
    for (ShopDetail& shop : player[g_GameData::ShopList])
        for (ShopSlot& slot : shop.SlotList)
            if (slot.RefreshType == period) slot.Count = 0;
}

NEW_DAY(shops) { renew(player, ERefreshType::Daily); }
NEW_WEEK(shops) { renew(player, ERefreshType::Weekly); }
NEW_MONTH(shops) { renew(player, ERefreshType::Monthly); }

ENTERS(shops) { std::ranges::for_each(player[g_GameData::ShopList], stock); }

RICH_ROLE(shops) {
    // Multiplied before dividing, to lose nothing early. With a first target of 1000, Shop1 gets
    // 600, short of it, and Shop3 gets 1200, past it.
    for (int shop : {EShopType::Shop1, EShopType::Shop3})
        if (auto& targets = targetsOfShop[shop]; !targets.empty())
            openShop(player, shop).TargetCount = targets.front()->target * (shop == EShopType::Shop1 ? 3 : 6) / 5;
}

SERVE(GS_Shop_Data) { ack.ShopDetail = openShop(player, req.ShopType); }

SERVE(GS_Shop_Buy) {
    ShopDetail& shop = openShop(player, req.ShopType);
    ShopSlot& slot = need(findSlot(shop, req.Index));
    // Goods can need a function of their own besides the shop's.
    if (int function = getShopGoods(req.ShopType, req.Index)->function) needFunction(player, function);
    need(!slot.Limit || slot.Count + req.Count <= slot.Limit, EErrorCode::SoldOut);
    std::int64_t price = std::int64_t(slot.Price) * req.Count;
    player.pay(slot.MoneyType, price);
    player.give(slot.Goods.Type, slot.Goods.Id, slot.Goods.Count * req.Count);
    // Goods without a limit aren't counted, so their Count stays as it is.
    if (slot.Limit) slot.Count += req.Count;
    auto& targets = targetsOfShop[req.ShopType];
    // Only spending in the currency of the shop's first target counts, and it counts the whole
    // price paid.
    if (!targets.empty() && targets.front()->moneyType == slot.MoneyType) shop.TargetCount += price;
    did(player, ETaskType::Shop, req.Count);
    ack.ShopDetail = shop;
}

SERVE(GS_Shop_TargetAward) {
    ShopDetail& shop = openShop(player, req.ShopType);
    auto& targets = targetsOfShop[req.ShopType];
    // The list holds pointers to rows, and the projection looks through them.
    auto target = std::ranges::find(targets, req.Target, &ShopTargetRow::target);
    need(target != targets.end());
    need(!std::ranges::count(shop.TargetRecord, req.Target), EErrorCode::AwardTaken);
    // Claiming doesn't use up TargetCount, so one total can serve several targets, in any order.
    need(shop.TargetCount >= req.Target, EErrorCode::TargetNotReached);
    shop.TargetRecord.push_back(req.Target);
    player.give((*target)->awardList);
    ack.ShopDetail = shop;
}
