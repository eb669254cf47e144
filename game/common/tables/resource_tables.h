// Possessions: currencies, items, props, boxes, gems, runes and flags. Heroes and equipment have their own files.
#pragma once
#include "game/common/foundation/version.h"
#include "game/common/tables/getway.h"
#include "game/common/tables/table.h"
#include "protocol/enums.h"

// What all resources have in common.
struct ResourceRow {
    int id = 0;
    TextKey name, desc;
    PicturePath icon = "image/tz_icon/invalid/invald.png";
    int quality = -1, goodsId = 0;  // goodsId: store goods that sell it directly
    FIELDS(ResourceRow, id, name, desc, icon, quality, goodsId)
};

// The table row of anything that an award can contain; null if it doesn't exist.
const ResourceRow* getResourceRecord(int resourceType, int id);

struct MoneyRow : ResourceRow {
    int show = 0;  // 1: shown in the bag
    FIELDS_OF(ResourceRow, MoneyRow, show)
};
TABLE(MoneyRow, qnMoneyTable, "config/resource/tz_moneyCsv", {.fallback = {1}, .missing = "can not find moneyCsv: "})

// Currencies sold for another. Each further purchase in a day costs the next price; the last price repeats.
struct MoneyExchangeRow {
    int id = 0, costId = 0, count = 1, batch = 1;  // batch 1: several at once
    std::vector<int> cost;
    FIELDS(MoneyExchangeRow, id, costId, count, batch, cost)
    void ways() const { obtainable(EItemGetWayType::GetWay_Exchange, {EResourceType::Money, id, 1}); }

    int costOf(int step) const;                                 // of the day's n-th purchase; -1: not for sale
    std::int64_t costOf(int boughtToday, int count) const;      // total of the next `count`
    int affordable(int boughtToday, std::int64_t owned) const;  // how many `owned` of the paying currency buys
};
TABLE(MoneyExchangeRow, qnMoneyExchangeTable, "config/resource/tz_moneyExchangeCsv")

struct MoneyDiscountRow {
    int id = 0, cost = -1;  // price of one in the hero draw
    FIELDS(MoneyDiscountRow, id, cost)
    void ways() const { obtainable(EItemGetWayType::GetWay_Exchange, {EResourceType::Money, id, 1}); }
};
TABLE(MoneyDiscountRow, qnMoneyDiscountTable, "config/resource/tz_moneyDiscountCsv")

struct ItemRow : ResourceRow {
    int type = -1, subType = 0, sellMoney = 0, sellPrice = 0;  // EItemType; subType: ECostType
    std::vector<std::array<int, 2>> itemCompose;               // {item, count} needed to make one; empty: can't be made
    FIELDS_OF(ResourceRow, ItemRow, type, subType, sellMoney, sellPrice, itemCompose)
};
TABLE(ItemRow, qnItemTable, "config/resource/tz_itemCsv")
inline Group itemsOfType{qnItemTable, &ItemRow::type};

struct PropsRow : ResourceRow {
    int type = -1, expire = 0, getWay = 0, sellMoney = 0, sellPrice = 0;  // EPropsType; getWay 1: events hand it out
    FIELDS_OF(ResourceRow, PropsRow, type, expire, getWay, sellMoney, sellPrice)
    bool isOperateProps() const { return expire > 0 && getWay == 1; }
    void ways() const;
};
TABLE(PropsRow, qnPropsTable, "config/resource/tz_propsCsv")

struct BoxRow : ResourceRow {
    int type = -1, box = 0, boxCost = 0, unfold = 0;  // EBoxType; box: the qnRandBoxTable pool that it draws from
    std::string preShow = "v1.0";  // boxCost: pieces per compose box; unfold 1: opens ten at once at most
    FIELDS_OF(ResourceRow, BoxRow, type, box, boxCost, unfold, preShow)
};
TABLE(BoxRow, qnBoxTable, "config/resource/tz_boxCsv")
std::string getBoxTypeName(int type);

// Possible contents of boxes. An entry without weight is never drawn, but its box counts as a way to get it.
struct RandBoxRow {
    int pid = 0, type = 0, id = 0, count = 0, weight = 0, preview = 0;
    FIELDS(RandBoxRow, pid, type, id, count, weight, preview)
};
TABLE(RandBoxRow, qnRandBoxTable, "config/tz_randBoxCsv", {.keys = 0})

std::vector<const RandBoxRow*> getRandBoxPool(int pid);      // what can be drawn, by type, id and descending count
std::vector<const BoxRow*> getBoxRecords(int type, int id);  // boxes that can contain it, best first
std::string getRateString(int pid, int type, int id);        // "25.0%"

struct GemRow : ResourceRow {
    int type = 0, gemShape = -1, buffId = 0;  // type: its level
    std::vector<AttrTriple> attr;             // the first one is its main attribute
    FIELDS_OF(ResourceRow, GemRow, type, gemShape, buffId, attr)
};
TABLE(GemRow, qnGemTable, "config/resource/tz_gemCsv")

struct AttrGrowth {  // worth base + growth * (level - 1)
    int attr = 0, add = 0;
    double base = 0, growth = 0;
    FIELDS(AttrGrowth, attr, add, base, growth)
    static constexpr bool fromList = true;
    double at(int level) const { return base + growth * (level - 1); }
};

struct MowenSuitRow {
    int id = 0, buff2 = 0, buff4 = 0;  // buffs for two and for four runes of the suit
    TextKey name;
    PicturePath icon, icon_big;
    std::vector<int> buffList2, buffList4;
    int sort = 0;  // largest first
    FIELDS(MowenSuitRow, id, buff2, buff4, sort, name, icon, icon_big, buffList2, buffList4)
};
TABLE(MowenSuitRow, mowenSuitRecords, "config/mowen/tz_mowenSuitCsv")
const MowenSuitRow* getSuitRecordById(int buffId);

struct MowenRow : ResourceRow {
    int suitId = 0, type = 0, upId = 0;  // type: its slot; upId: its series in mowenLevelRecords
    std::vector<int> heroType;           // hero types that can wear it; empty: all
    std::vector<AttrGrowth> mainAttr;
    FIELDS_OF(ResourceRow, MowenRow, suitId, type, upId, heroType, mainAttr)
    bool fits(int wearerType) const { return heroType.empty() || std::ranges::count(heroType, wearerType); }
};
TABLE(MowenRow, qnMowenTable, "config/resource/tz_mowenCsv")
std::string getMowenName(const MowenRow& rune);  // the suit and the slot: "Thunder IV"

struct MowenLevelRow {
    int id = 0, lvl = 0, exp = 0, deExp = 0;  // rune dust to reach the level, and returned when it is broken down
    FIELDS(MowenLevelRow, id, lvl, exp, deExp)
};
TABLE(MowenLevelRow, mowenLevelRecords, "config/mowen/tz_mowenLevelUpgradeCsv", {.keys = 2})

struct FlagRow : ResourceRow {
    int initStar = 0, maxStar = 0, skillid = 0, change = 0;  // change 1: only changes the look
    double baseVar = 0, growthVar = 0;
    std::string path;  // picture of its cloth, without the colour
    FIELDS_OF(ResourceRow, FlagRow, initStar, maxStar, skillid, change, baseVar, growthVar, path)
    double valueAt(int star) const { return baseVar + growthVar * std::max(star - initStar, 0); }
    std::string getSkillLabel(int star, int nextStar = 0) const;
};
TABLE(FlagRow, qnFlagTable, "config/resource/tz_flagCsv")

struct FlagStarRow {
    int star = 0, quality = 4;      // six stars per quality
    int costNum = 0, costType = 0;  // flags of this star needed for the next; costType 1: of the same template
    FIELDS(FlagStarRow, star, quality, costNum, costType)
    bool needsSameKind() const { return costType == 1; }
    bool takes(const FlagInfo& target, const FlagInfo& material) const;  // doesn't check whether it is in use
    static int shown(int star) { return (star - 1) % 6; }
};
TABLE(FlagStarRow, flagStarRecords, "config/tz_flagStarUpgradeCsv")

struct QualityRow {
    int id = 0;
    TextKey name;
    FIELDS(QualityRow, id, name)
};
TABLE(QualityRow, qnQualityTable, "config/tz_qualityCsv")
