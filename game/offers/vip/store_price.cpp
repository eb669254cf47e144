/*
 * Chooses the label of a real-money price: the server's dollars where the channel is paid in them,
 * else the table's price, else "Buy".
 */
#include "game/offers/vip/store_price.h"

#include "engine/base/log.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/text/language.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"

std::string storePriceText(int goodsId, std::optional<double> dollars, Won won) {
    int channel = g_Login->channel;
    bool takesServers = dollars && isPaidInDollars(channel);
    // Trailing zeros vanish: 4.99 gives "$4.99", 5.0 gives "$5".
    if (takesServers && *dollars > 0) return format("$%.14g", *dollars);
    auto row = getGoodsPrice(goodsId);
    // A server price of 0 or less also ends up here.
    if (takesServers || !row) warning("the store's goods %d come without a price", goodsId);
    if (!row) return getStringTable(10236);  // "Buy"
    if (won == Won::Bare && channel == EChannelType::onestore) return std::to_string(row->priceKRWGP);
    return getStorePrice(goodsId, channel);
}
