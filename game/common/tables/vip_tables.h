// VIP levels, and what is sold for real money.
#pragma once
#include "game/common/tables/resource_tables.h"

struct VipRow {
    int lvl = 0, exp = 0, tiliMax = 120, diceMax = 1000;  // stamina and dice regenerate up to these
    int arenaBuy = 0, pataBuy = 0, trialBuy = 0, bgzBuy = 0, gradeSelectBuy = 0, bgzClue = 0;  // attempts sold per day
    int exTurntable = 0, exLimitTimeHero = 0, exEquipHole = 0, exSweep = 0, exVisit = 0, exTili = 0, exGold = 0,
        exGradeScore = 0, exLimitVipHero = 0, exSeasonHeroJade = 0, exDice = 0;  // exchanges per currency; 0: no limit
    FIELDS(VipRow, lvl, exp, tiliMax, diceMax, arenaBuy, pataBuy, trialBuy, bgzBuy, gradeSelectBuy, bgzClue,
           exTurntable, exLimitTimeHero, exEquipHole, exSweep, exVisit, exTili, exGold, exGradeScore, exLimitVipHero,
           exSeasonHeroJade, exDice)
    int exchangeMax(int moneyType) const;
    int column(std::string_view name) const;  // -1: no such column
};
TABLE(VipRow, qnVipTable, "config/vip/tz_vipCsv")
int getVipByExp(std::int64_t exp);
int getMaxVipLevel();
int getNextVipFor(int VipRow::* column, int level);  // first level that allows more; -1: none

struct VipGoodsPriceRow {
    int goodsId = 0;
    double price = 0;  // dollars
    int priceKRWGP = 0, priceVND = 0, priceIDR = 0, priceJPY = 0;
    double priceMYR = 0, priceTHB = 0;
    FIELDS(VipGoodsPriceRow, goodsId, price, priceKRWGP, priceVND, priceIDR, priceJPY, priceMYR, priceTHB)
};
TABLE(VipGoodsPriceRow, qnVipGoodsPriceTable, "config/vip/tz_vipGoodsPriceCsv")
const VipGoodsPriceRow* getGoodsPrice(int goodsId);  // follows `referId` to other goods

// The price as the player's store writes it, in local currency: "$4.99", "JPY:790". Empty for goods without a price.
// Buttons use storePriceText (offers/vip/store_price.h).
std::string getStorePrice(int goodsId, int channel);
bool isPaidInDollars(int channel);
std::string getDifferPriceStr(int goodsId, int cheaperId, int channel);
std::string withStorePrices(std::string_view text, int channel);  // replaces every "$4.99" in it

struct VipShopRow {
    int goodsId = 0, goodsType = -1, goodsSubType = 0, vipExp = 0;
    int referId = 0;  // uses the price and the VIP experience of those goods
    double price = 0;
    AwardList awardList;
    PicturePath icon;
    TextKey goodsName, goodsDesc;
    FIELDS(VipShopRow, goodsId, goodsType, goodsSubType, referId, vipExp, price, awardList, icon, goodsName, goodsDesc)
    void ways() const;
};
TABLE(VipShopRow, qnVipShopTable, "config/vip/tz_vipShopCsv")
inline Group goodsOfType{qnVipShopTable, &VipShopRow::goodsType};
int getGoodsVipExp(int goodsId);
std::vector<const VipShopRow*> getVipTipRecordList();  // one per price, for the rules of VIP experience

struct VipShopChannelRow {
    int cid = 0, goodsId = 0;  // EChannelType
    std::string cgoodsId;      // the store's own name for the goods
    FIELDS(VipShopChannelRow, cid, goodsId, cgoodsId)
};
TABLE(VipShopChannelRow, qnVipChanenlGoodsTable, "config/vip/tz_vipShopChannelCsv", {.keys = 0})
std::string getIapIdBygoodsId(int channel, int goodsId);  // empty: not sold there
int getGoodsIdByiapId(int channel, std::string_view productId);

struct VipDirectShopRow {
    int id = 0;
    TextKey name;
    AwardList awardList;
    AwardInfo cost;
    FIELDS(VipDirectShopRow, id, name, awardList, cost)
};
TABLE(VipDirectShopRow, qnVipDirectShopTable, "config/vip/tz_directShopCsv")

struct VipDailyPackRow {
    int id = 0, price = 0, days = 1;  // price: premium points; the awards come on each of `days` days
    AwardList awardList;
    FIELDS(VipDailyPackRow, id, price, days, awardList)
};
TABLE(VipDailyPackRow, qnVipDailyPackTable, "config/vip/tz_vipDailyPackCsv")

struct VipDiamondShopRow {
    int id = 0, diamond = 0, giveDiamond = 0, price = 0;  // giveDiamond: extra the first time; price: premium points
    PicturePath icon;
    FIELDS(VipDiamondShopRow, id, diamond, giveDiamond, price, icon)
};
TABLE(VipDiamondShopRow, qnVipDiamondShopTable, "config/vip/tz_diamondShopCsv")

struct VipLevelPackRow {
    int lvl = 0, salePrice = 0;  // diamonds
    AwardList awardList, dailyAward;
    FIELDS(VipLevelPackRow, lvl, salePrice, awardList, dailyAward)
    void ways() const {
        obtainable(EItemGetWayType::GetWay_VipTequan, awardList);
        obtainable(EItemGetWayType::GetWay_VipGift, dailyAward);
    }
};
TABLE(VipLevelPackRow, qnVipLevelPackTable, "config/vip/tz_vipLevelPackCsv")

struct VipDescRow {
    int id = 0, level = 0;
    TextKey desc;
    std::string descsub;  // VipRow column that fills in the text
    FIELDS(VipDescRow, id, level, desc, descsub)
    std::string text() const;
};
TABLE(VipDescRow, qnViptequandescTable, "config/vip/tz_viptdescCsv")
inline Group vipDescs{qnViptequandescTable, &VipDescRow::level, &VipDescRow::id};

struct VipCard {
    int goodsId = 0, cardDays = 0;
    AwardList dailyAward;
    FIELDS(VipCard, goodsId, cardDays, dailyAward)
};
struct VipCards {
    VipCard month, week;
    FIELDS(VipCards, month, week)
};
struct TwoCard {
    AwardList dailyAward;
    FIELDS(TwoCard, dailyAward)
};
struct NoviceGoods {
    int goodsId = 0;
    std::vector<AwardList> dayAwardList;
    FIELDS(NoviceGoods, goodsId, dayAwardList)
};
struct VoucherShopBase {
    int vipOpen = 0;
    FIELDS(VoucherShopBase, vipOpen)
};
struct VipBase {
    VipCards vipCard;
    TwoCard twoCard;
    NoviceGoods noviceGoods;
    VoucherShopBase voucherShop;
    FIELDS(VipBase, vipCard, twoCard, noviceGoods, voucherShop)
};
SETTINGS(VipBase, kVipBaseTable, "config/vip/tz_vipBaseJson")
