/*
 * Answers questions about VIP levels and shop goods by searching the data tables. Most lookups
 * walk a table in its own order and take the first row that fits, so row order matters. Goods may
 * point to another row through referId, which then supplies the price or the VIP experience.
 */
#include "game/tables/vip_tables.h"

int VipRow::exchangeMax(int moneyType) const {
    switch (moneyType) {
        case EMoneyType::LimitTimeHero:
            return exLimitTimeHero;
        case EMoneyType::EquipHole:
            return exEquipHole;
        case EMoneyType::Tili:
            return exTili;
        case EMoneyType::Gold:
            return exGold;
        case EMoneyType::GradeRaceScore:
            return exGradeScore;
        case EMoneyType::LimitVipHero:
            return exLimitVipHero;
        case EMoneyType::SeasonHeroJade:
            return exSeasonHeroJade;
        case EMoneyType::Dice:
            return exDice;
    }
    // A money type without a column here has a limit of 0.
    return 0;
}

// Finds the field by its name in the record description and reads it at its offset. The bytes are
// read as an int, so the name must be that of an int field.
int VipRow::column(std::string_view name) const {
    for (auto& field : recordType<VipRow>().fields)
        if (field.name == name)
            return *reinterpret_cast<const int*>(reinterpret_cast<const char*>(this) + field.offset);
    return -1;
}

int getVipByExp(std::int64_t exp) {
    static const Steps levels{qnVipTable, &VipRow::exp};
    // The steps take an int, so a larger exp is capped first: 3000000000 becomes 2147483647
    // instead of turning negative.
    auto reached = levels.reached(int(std::min<std::int64_t>(exp, std::numeric_limits<int>::max())));
    return reached ? reached->lvl : 0;
}

int getMaxVipLevel() {
    int highest = 15;
    for (auto& level : qnVipTable) highest = std::max(highest, level.lvl);
    return highest;
}

int getNextVipFor(int VipRow::*column, int level) {
    for (auto& row : qnVipTable)
        if (row.*column > qnVipTable[level].*column) return row.lvl;
    return -1;
}

std::string VipGoodsPriceRow::text() const {
    using enum ELanguageType;
    switch (g_eLanguage) {
        case vi:
            return format("VND:%d", priceVND);
        case id:
            return format("IDR:%d", priceIDR);
        case ja:
            return format("JPY:%d", priceJPY);
        case ko:
            return format("KRW:%d", priceKRWGP);
        case ms:
            // %.14g drops needless zeros: 4.90 shows as 4.9 and 5.00 as 5.
            return format("MYR:%.14g", priceMYR);
        case th:
            return format("THB:%.14g", priceTHB);
        default:
            return format("$%.14g", price);
    }
}

const VipGoodsPriceRow* getGoodsPrice(int goodsId) {
    int other = qnVipShopTable[goodsId].referId;
    return qnVipGoodsPriceTable.getRecord(other ? other : goodsId);
}

const VipGoodsPriceRow* getPriceRow(std::string_view price) {
    for (auto& row : qnVipGoodsPriceTable)
        if (format("%.14g", row.price) == price) return &row;
    return nullptr;
}

void VipShopRow::ways() const {
    if (goodsType == EGoodsType::Func && goodsSubType == EFuncGoodsType::Daily)
        obtainable(EItemGetWayType::GetWay_VipDaily, awardList);
    if (goodsType == EGoodsType::Season) obtainable(EItemGetWayType::GetWay_SeasonShop, awardList);
}

int getGoodsVipExp(int goodsId) {
    auto& goods = qnVipShopTable[goodsId];
    auto other = qnVipShopTable.getRecord(goods.referId);
    // If referId leads to no row, the goods' own vipExp counts.
    return other ? other->vipExp : goods.vipExp;
}

std::vector<const VipShopRow*> getVipTipRecordList() {
    std::map<double, const VipShopRow*> byPrice;
    // The map sorts by price, and try_emplace keeps the first goods of each price: 5, 1, 5 gives
    // two entries, 1 then 5.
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

int getGoodsIdByiapId(int channel, std::string_view productId) {
    for (auto& goods : qnVipChanenlGoodsTable)
        if (goods.cid == channel && goods.cgoodsId == productId) return goods.goodsId;
    return 0;
}

std::string VipDescRow::text() const {
    if (descsub.empty()) return desc;
    int value = qnVipTable[level].column(descsub);
    // For "exp" the text takes two values, with floors of 10 and 1, so a level 0 row with value 0
    // shows 10 and 1.
    return descsub == "exp" ? desc(std::max(value, 10), std::max(level, 1)) : desc(value);
}
