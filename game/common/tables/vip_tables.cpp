/*
 * Answers questions about VIP levels and about goods sold for money. A price takes one path:
 * getGoodsPrice finds the row, currencyOf picks a currency from the channel and the current
 * language, and Currency writes the amount. The functions that write prices share this path, so
 * buttons, differences and running text agree on the currency. The language is read anew at each
 * call, so texts made before a language change have to be made again.
 */
#include "game/common/tables/vip_tables.h"

#include "game/common/foundation/self_role.h"
#include "protocol/channel.h"
#include "protocol/event_games.h"
#include "protocol/goods.h"

// A currency without a case here gets 0, the same value that means no limit in the columns.
int VipRow::exchangeMax(int moneyType) const {
    switch (moneyType) {
        case EMoneyType::LimitTimeHero: return exLimitTimeHero;
        case EMoneyType::EquipHole: return exEquipHole;
        case EMoneyType::Tili: return exTili;
        case EMoneyType::Gold: return exGold;
        case EMoneyType::GradeRaceScore: return exGradeScore;
        case EMoneyType::LimitVipHero: return exLimitVipHero;
        case EMoneyType::SeasonHeroJade: return exSeasonHeroJade;
        case EMoneyType::Dice: return exDice;
    }
    return 0;
}

// Reads a field by its name in FIELDS, at its byte offset in the row. The cast holds only while
// every field of VipRow is an int.
int VipRow::column(std::string_view name) const {
    for (auto& field : recordType<VipRow>().fields)
        if (field.name == name)
            return *reinterpret_cast<const int*>(reinterpret_cast<const char*>(this) + field.offset);
    return -1;
}

int getVipByExp(std::int64_t exp) {
    static const Steps levels{qnVipTable, &VipRow::exp};
    // Steps works with int, so a larger sum is capped first: 3,000,000,000 becomes 2,147,483,647
    // instead of wrapping to a negative number.
    auto reached = levels.reached(int(std::min<std::int64_t>(exp, std::numeric_limits<int>::max())));
    return reached ? reached->lvl : 0;
}

int getMaxVipLevel() {
    // The result is at least 15, even if the table is empty or ends at 12; a table that goes to 18
    // gives 18.
    int highest = 15;
    for (auto& level : qnVipTable) highest = std::max(highest, level.lvl);
    return highest;
}

// Other servers may have more levels.
int g_Self::getVipLevel() { return std::clamp(g_GameData::RoleBaseInfo->VipLevel, 0, getMaxVipLevel()); }

// Takes the first match in table order, and an equal value is not enough: with 1, 1, 3 at levels
// 0, 1, 2, a call for level 0 returns 2.
int getNextVipFor(int VipRow::* column, int level) {
    for (auto& row : qnVipTable)
        if (row.*column > qnVipTable[level].*column) return row.lvl;
    return -1;
}

// Follows a single reference: the referId of the other goods is not looked at. The result is null
// if no price row exists.
const VipGoodsPriceRow* getGoodsPrice(int goodsId) {
    int other = qnVipShopTable[goodsId].referId;
    return qnVipGoodsPriceTable.getRecord(other ? other : goodsId);
}

namespace {
// Stores that accept none of these currencies are paid in dollars.
struct Currency {
    const char* sign;
    // A plain function pointer, so the lambdas given to it must not capture anything.
    double (*amount)(const VipGoodsPriceRow&);
    // Fourteen significant digits hide the rounding noise of doubles and drop trailing zeros, so
    // 5.0 is written as "5".
    std::string write(double sum) const { return format("%s%.14g", sign, sum); }
};
}
// onestore is in won whatever the language. On googleplay the language decides, and languages not
// listed there fall through to dollars.
static Currency currencyOf(int channel) {
    const Currency won{"KRW:", [](auto& row) { return double(row.priceKRWGP); }};
    if (channel == EChannelType::onestore) return won;
    if (channel == EChannelType::googleplay) {
        if (g_eLanguage == ELanguageType::ko) return won;
        if (g_eLanguage == ELanguageType::ja) return {"JPY:", [](auto& row) { return double(row.priceJPY); }};
        if (g_eLanguage == ELanguageType::ms) return {"MYR:", [](auto& row) { return row.priceMYR; }};
    }
    return {"$", [](auto& row) { return row.price; }};
}

// The string_view makes this compare characters; two char pointers would compare addresses.
bool isPaidInDollars(int channel) { return currencyOf(channel).sign == std::string_view("$"); }

std::string getStorePrice(int goodsId, int channel) {
    auto row = getGoodsPrice(goodsId);
    auto currency = currencyOf(channel);
    return row ? currency.write(currency.amount(*row)) : "";
}

std::string getDifferPriceStr(int goodsId, int cheaperId, int channel) {
    auto row = getGoodsPrice(goodsId), cheaper = getGoodsPrice(cheaperId);
    auto currency = currencyOf(channel);
    return row && cheaper ? currency.write(currency.amount(*row) - currency.amount(*cheaper)) : "";
}

// Copies the text piece by piece, replacing each price that has a row. In "Only $4.99." the scan
// takes "$4.99.", gives back the full stop and looks up "$4.99".
std::string withStorePrices(std::string_view text, int channel) {
    auto currency = currencyOf(channel);
    std::string made;
    for (std::size_t dollar; (dollar = text.find('$')) != text.npos;) {
        made += text.substr(0, dollar);
        text.remove_prefix(dollar);
        // Starting at 1 skips the dolar sign, so even a lone "$" is consumed and the loop moves
        // on.
        auto end = text.find_first_not_of("0123456789.", 1);
        auto price = text.substr(0, end);
        if (price.ends_with('.')) price.remove_suffix(1);  // a full stop, not part of the price
        // Compares written forms, not numbers: a row of 5 dollars matches "$5" but not "$5.00". A
        // price without a match stays as it is.
        auto row =
            std::ranges::find_if(qnVipGoodsPriceTable, [&](auto& row) { return format("$%.14g", row.price) == price; });
        made += row == qnVipGoodsPriceTable.end() ? std::string(price) : currency.write(currency.amount(*row));
        text.remove_prefix(price.size());
    }
    return made += text;
}

void VipShopRow::ways() const {
    if (goodsType == EGoodsType::Func && goodsSubType == EFuncGoodsType::Daily)
        obtainable(EItemGetWayType::GetWay_VipDaily, awardList);
    if (goodsType == EGoodsType::Season) obtainable(EItemGetWayType::GetWay_SeasonShop, awardList);
}

// Falls back to the goods' own experience if referId leads to no row, whereas getGoodsPrice then
// looks only under the referred id.
int getGoodsVipExp(int goodsId) {
    auto& goods = qnVipShopTable[goodsId];
    auto other = qnVipShopTable.getRecord(goods.referId);
    return other ? other->vipExp : goods.vipExp;
}

std::vector<const VipShopRow*> getVipTipRecordList() {
    std::map<double, const VipShopRow*> byPrice;
    for (auto& goods : qnVipShopTable)
        if (goods.price > 0 && goods.price < 100 && goods.vipExp) byPrice.try_emplace(goods.price, &goods);
    std::vector<const VipShopRow*> list;
    for (auto& [price, goods] : byPrice) list.push_back(goods);
    return list;
}

std::string getIapIdBygoodsId(int channel, int goodsId) {
    for (auto& goods : qnVipChanenlGoodsTable)
        if (goods.cid == channel && goods.goodsId == goodsId) return goods.cgoodsId;
    return "";
}

// The channel must match too, as two stores may use the same product name. 0 means no such
// product.
int getGoodsIdByiapId(int channel, std::string_view productId) {
    for (auto& goods : qnVipChanenlGoodsTable)
        if (goods.cid == channel && goods.cgoodsId == productId) return goods.goodsId;
    return 0;
}

std::string VipDescRow::text() const {
    if (descsub.empty()) return desc;
    int value = qnVipTable[level].column(descsub);
    // The floors keep zeros out of the text: level 0 with exp 0 is described with 10 and 1.
    return descsub == "exp" ? desc(std::max(value, 10), std::max(level, 1)) : desc(value);
}
