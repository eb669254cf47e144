// The seasons' shops with five layers, and the shop of the challenge.
#include "protocol/season_shop.h"

#include "protocol/entry_of.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "server/common/serve.h"
#include "server/offers/season.h"

using ShopTable = Table<SeasonShopRow>;

static void markBought(SeasonShopInfo& shop, int id) {
    for (auto& entry : shop.RecordList)
        if (entry.Id == id) entry.State = 1;
}

// The EErrorCode of why it can't be bought, or 0.
static int refusalOf(const SeasonShopInfo& shop, const ShopTable& table, const SeasonShopRow& row) {
    // Only rows on the player's own list can be bought: one that is missing counts as sold out,
    // just like one already bought. This is checked before the lock.
    auto entry = std::ranges::find(shop.RecordList, row.id, &SeasonShopEntry::Id);
    if (entry == shop.RecordList.end() || entry->bought()) return EErrorCode::SoldOut;
    return isSeasonShopLayerLock(shop, table, row.layer) ? EErrorCode::Locked : 0;
}

static SeasonShopInfo buy(Player& player, SeasonShopInfo& shop, const ShopTable& table, int id) {
    auto& row = need(table.getRecord(id));
    // Rows with a goodsId are sold through monthGoods and newerGoods below, so they can't be had
    // here for row.cost.
    need(!row.goodsId);
    if (int code = refusalOf(shop, table, row)) refuse(code);
    player.pay({row.cost});
    player.give({row.award});
    markBought(shop, id);
    return shop;
}

SERVE(GS_Season_ShopBuy) { ack.SeasonShop = buy(player, monthSeason(player).SeasonShop, qnSeasonShopTable, req.Id); }
SERVE(GS_SeasonNewer_ShopBuy) {
    ack.SeasonNewerShop = buy(player, newerSeason(player).SeasonNewerShop, qnSeasonNewerShopTable, req.Id);
}

// Null if no row of the table has this goodsId. The is functions below test for that, and onOffer
// and deliver rely on it, since they use the row unchecked.
static const SeasonShopRow* rowOf(const ShopTable& table, const VipShopRow& goods) {
    return entryOf(table, &SeasonShopRow::goodsId, goods.goodsId);
}

static const Goods monthGoods{{
    .is = [](const VipShopRow& goods) { return rowOf(qnSeasonShopTable, goods) != nullptr; },
    .onOffer =
        [](Player& player, const VipShopRow& goods) {
            auto& shop = player.read(g_GameData::SeasonInfo).SeasonShop;
            // Asks inMonthSeason instead of calling monthSeason, because this has to answer yes or
            // no and not refuse the request.
            return inMonthSeason(player) && !refusalOf(shop, qnSeasonShopTable, *rowOf(qnSeasonShopTable, goods));
        },
    .round = [](const Player& player) { return player.read(g_GameData::SeasonInfo).StartTm; },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            // Writes to the record directly, not through monthSeason, so the entry is marked even
            // if the season has closed since the purchase began.
            markBought(player[g_GameData::SeasonInfo].SeasonShop, rowOf(qnSeasonShopTable, goods)->id);
            player.sync<GS_Season_Data_Req>();
        },
}};

static const Goods newerGoods{{
    .is = [](const VipShopRow& goods) { return rowOf(qnSeasonNewerShopTable, goods) != nullptr; },
    .onOffer =
        [](Player& player, const VipShopRow& goods) {
            auto& shop = player.read(g_GameData::SeasonNewerInfo).SeasonNewerShop;
            return inNewerSeason(player) &&
                   !refusalOf(shop, qnSeasonNewerShopTable, *rowOf(qnSeasonNewerShopTable, goods));
        },
    .round = [](const Player& player) { return player.read(g_GameData::SeasonNewerInfo).StartTm; },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            markBought(player[g_GameData::SeasonNewerInfo].SeasonNewerShop, rowOf(qnSeasonNewerShopTable, goods)->id);
            player.sync<GS_SeasonNewer_Data_Req>();
        },
}};

SERVE(GS_Season_ChallengeShopBuy) {
    SeasonInfo& season = monthSeason(player);
    // An open season isn't enough: its challenge may start later than the season itself.
    need(serverTime() >= season.challengeStart(), EErrorCode::NotInOpenTime);
    auto& row = need(qnSeasonChallengeShopTable.getRecord(req.Index));
    auto entry = std::ranges::find(season.SeasonChallengeShop, row.id, &SeasonChallengeGoods::Id);
    need(entry != season.SeasonChallengeShop.end());
    entry->BuyCount += req.Count;
    // A limit of 0 means none. The count already includes this purchase: with a limit of 5 and 3
    // bought before, 2 more pass and 3 more are refused.
    need(!entry->LimitNum || entry->BuyCount <= entry->LimitNum, EErrorCode::SoldOut);
    // Widened before multiplying, so a large count can't overflow an int in the price.
    player.pay(row.moneyType, std::int64_t(row.price) * req.Count);
    player.give(row.award.Type, row.award.Id, row.award.Count * req.Count);
    ack.SeasonChallengeShop = season.SeasonChallengeShop;
}
