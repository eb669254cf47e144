// The packs that the where-to-get window offers: those named as goods in the resource tables.
#include "game/common/tables/resource_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/vip.h"
#include "server/common/players.h"

ENTERS(pathwayShop) {
    std::set<int> named;
    for (auto& money : qnMoneyTable) named.insert(money.goodsId);
    for (auto& item : qnItemTable) named.insert(item.goodsId);
    auto& shop = player[g_GameData::VipShopInfo].PathwayShop;
    shop.clear();
    for (int id : named)
        if (auto goods = qnVipShopTable.getRecord(id)) shop.push_back({.GoodsId = id, .Price = goods->price});
}
