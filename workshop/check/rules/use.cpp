// Checks that players can spend, sell or use everything they are given, but never at a profit, and that the figures in
// texts match the tables.
#include "engine/base/log.h"
#include "game/common/tables/equip_rules.h"
#include "game/common/tables/home_tables.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/tables/sale.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/event_games.h"
#include "protocol/force_fights.h"
#include "protocol/voucher_shop.h"
#include "workshop/check/rule.h"

using Thing = std::pair<int, int>;  // type and id

namespace {
// Collects what players get and what they pay, as type and id without amounts. A thing may be in
// both sets; what matters in the end is what is given but never taken.
struct Flow {
    std::set<Thing> given, taken;

    // Adds all awards in a value. Those in a field for costs count as taken.
    void add(const void* value, const Codec& kind, bool cost) {
        // Elements lie one after another in memory, so their addresses follow from the size of the
        // element type. They inherit the cost mark of the list.
        if (kind.kind == Codec::List || kind.kind == Codec::Optional) {
            auto items = kind.items(value);
            for (std::size_t i = 0; i < items.count; ++i)
                add(static_cast<const char*>(items.first) + i * kind.item->size, *kind.item, cost);
        }
        // Lists and optionals end here too, as their elements have been visited above.
        if (kind.kind != Codec::Record) return;
        auto& fields = kind.record().fields;
        // An award is recognised by the names of its first two fields alone, so no other kind of
        // record may begin with Type and Id: it would be read as an AwardInfo.
        if (fields.size() > 1 && fields[0].name == "Type" && fields[1].name == "Id") {
            auto& award = *static_cast<const AwardInfo*>(value);
            if (award.Count) (cost ? taken : given).emplace(award.Type, award.Id);
        }
        // Once set, the mark holds for everything nested deeper, so an award inside a record
        // inside a cost field still counts as taken.
        for (auto& field : fields)
            add(static_cast<const char*>(value) + field.offset, *field.codec, cost || isCost(field.name));
    }
    // Names such as boxCost match anywhere in the word. A cost field with another kind of name has
    // to be added here, or its awards count as given.
    static bool isCost(std::string_view field) {
        return field.find("cost") != field.npos || field.find("Cost") != field.npos || field == "SrcList";
    }
};
}

// Currencies that are spent by rules of the game and appear in no table.
static const std::set<int> SpentByRule{EMoneyType::Gold,
                                       EMoneyType::Diamond,
                                       EMoneyType::Voucher,
                                       EMoneyType::Tili,
                                       EMoneyType::BarSoldier,
                                       EMoneyType::BarGeneral,
                                       EMoneyType::VipExp,
                                       EMoneyType::RoleExp,
                                       EMoneyType::HeroExp,
                                       EMoneyType::FormationExp,
                                       EMoneyType::Mochen,
                                       EMoneyType::GradeRaceScore,
                                       EMoneyType::LimitTimeHero,
                                       EMoneyType::LimitVipHero,
                                       EMoneyType::CatcherCoin,
                                       EMoneyType::SeasonHeroJade,
                                       EMoneyType::SeasonHeroScore,
                                       EMoneyType::PrayLanternCoin,
                                       EMoneyType::Turntable,
                                       EMoneyType::Dice,
                                       EMoneyType::EquipHole};

// Starts each row and each settings value as not being a cost; from there the field names decide.
// The loops after that add what the walk can't recognise.
static Flow flowOfAll() {
    Flow flow;
    for (auto table : TableBase::all()) {
        auto rows = table->rows();
        for (std::size_t i = 0; i < rows.count; ++i)
            flow.add(static_cast<const char*>(rows.first) + i * table->rowCodec().size, table->rowCodec(), false);
    }
    for (auto settings : SettingsBase::all()) flow.add(settings->load(), settings->type, false);
    // Goods, exchanges, box entries and recipes name their things in plain columns instead of
    // awards, so they are added by hand.
    for (auto* shop : ShopTables)
        for (auto& goods : *shop) {
            flow.given.emplace(goods.type, goods.id);
            flow.taken.emplace(EResourceType::Money, goods.moneyType);
        }
    for (auto& goods : qnSeasonChallengeShopTable) flow.taken.emplace(EResourceType::Money, goods.moneyType);
    for (auto& exchange : qnMoneyExchangeTable) flow.taken.emplace(EResourceType::Money, exchange.costId);
    for (auto& entry : qnRandBoxTable) flow.given.emplace(entry.type, entry.id);
    for (auto& item : qnItemTable) {
        for (auto [id, count] : item.itemCompose) flow.taken.emplace(EResourceType::Item, id);
        // An item with a positive type or a sale price counts as usable, whatever else mentions
        // it.
        if (item.type > 0 || item.sellPrice > 0) flow.taken.emplace(EResourceType::Item, item.id);
    }
    for (auto& treasure : qnTreasureTable) flow.taken.emplace(EResourceType::Item, treasure.itemId);
    for (int money : SpentByRule) flow.taken.emplace(EResourceType::Money, money);
    return flow;
}

// Looks at money and items only. Things that don't exist are passed over, which also keeps the
// lookup of the name from failing; other rules report them. As given is a set, a thing is reported
// once, however many sources it has.
static const Rule use([] {
    const Flow flow = flowOfAll();
    for (Thing thing : flow.given)
        if ((thing.first == EResourceType::Money || thing.first == EResourceType::Item) &&
            !flow.taken.contains(thing) && thingExists(thing.first, thing.second))
            warning("%s (%d:%d) is given to players, who can neither use nor sell it",
                    getResourceRecord(thing.first, thing.second)->name, thing.first, thing.second);
});

// ---- Buying and smelting, or buying and selling, must not make a profit

static AwardList moneyBack(const ShopRow& goods) {
    if (goods.type == EResourceType::EquipFrag) return getFragSmeltReturns(goods.id, goods.count);
    // The product is made in 64 bits, since soul times count might not fit into an int.
    if (goods.type == EResourceType::HeroFrag)
        return {{EResourceType::Money, EMoneyType::HeroSoul, std::int64_t(getHeroFragSoul(goods.id)) * goods.count}};
    return {getSalePrice({goods.type, goods.id, goods.count})};
}
// Each return is compared by itself, and only if it is in the currency that was paid. At a price
// of 100, a return of 99 passes and one of 100 fails.
static void mustCostMore(const ShopRow& goods, const RowCheck& row) {
    for (auto& back : moneyBack(goods))
        row.must(back.Id != goods.moneyType || back.Count < goods.price, "gives its whole price back, or more");
}
static const Rule shops[] = {{qnShop1Table, mustCostMore},
                             {qnShop2Table, mustCostMore},
                             {qnShop3Table, mustCostMore},
                             {qnShop4Table, mustCostMore}};

// ---- Figures in texts

static std::set<int> figuresIn(const std::string& text) {
    std::set<int> figures;
    for (auto at = text.begin(); at != text.end();) {
        auto end = std::find_if_not(at, text.end(), [](char c) { return c >= '0' && c <= '9'; });
        if (end != at) figures.insert(std::stoi(std::string(at, end)));
        // Steps over one other character or the whole number just read, so the loop always moves
        // on.
        at = end == at ? at + 1 : end;
    }
    return figures;
}
// The text may contain further numbers, but none of the figures may be missing.
// std::ranges::includes needs sorted input, which std::set provides.
static void mustSay(const RowCheck& row, const std::string& text, const std::set<int>& figures) {
    row.must(std::ranges::includes(figuresIn(text), figures), "has other figures than its text: " + text);
}

static const Rule coupons(qnVoucherCouponTable, [](auto& coupon, auto& row) {
    mustSay(row, qnPropsTable[coupon.propsId].desc, {coupon.value, coupon.least});
    // A discount is measured against 100, other coupons against the least purchase they need: 30
    // off from 300 passes, 30 off from 30 fails.
    const int all = coupon.type == EVoucherCouponType::Discount ? 100 : coupon.least;
    row.must(coupon.value < all, "pays for whole purchases");
});

static const Rule hastes(homeSpeedItemRecords, [](auto& haste, auto& row) {
    // These two may be written as words, so no digits are demanded. A haste of 30 minutes must
    // show 30.
    const bool inWords = haste.minute == 1 || haste.minute == 60;  // "an hour sooner"
    if (!inWords) mustSay(row, qnItemTable[haste.id].desc, {haste.minute});
});

// Only the lines marked "exp" state a level and its experience; the others are left alone.
static const Rule vipLevels(qnViptequandescTable, [](auto& line, auto& row) {
    if (line.descsub == "exp") mustSay(row, line.text(), {line.level, qnVipTable[line.level].exp});
});

// Concerns a single row, so it builds the RowCheck itself. The division drops any remainder: 360
// would have to appear as 6.
static const Rule stamina([] {
    mustSay(RowCheck(qnMoneyTable.base(), &qnMoneyTable[EMoneyType::Tili]), qnMoneyTable[EMoneyType::Tili].desc,
            {StaminaEvery / 60});
});
