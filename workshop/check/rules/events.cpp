/*
 * Rules for tasks, prize pools, shops, VIP, the event calendar and the rows that lead to scenes or
 * items. Each static Rule enters itself in Rule::all() while the program starts and merely keeps a
 * function, so the tables aren't read until that function is called. Conditions that several
 * tables share are generic lambdas, which work for any row with the fields they use.
 */
#include "engine/base/log.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/channel.h"
#include "workshop/check/rule.h"

// Rule takes a plain function pointer for its rows, so a shared lambda like this one must not
// capture anything.
static constexpr auto knownTask = [](auto& task, auto& row) { row.has(qnTaskTypeTable, task.type); };
static Rule dailyTasks(qnDailyTaskTable, knownTask);
static Rule secretTasks(qnMijiTaskTable, knownTask);
static Rule monthTasks(qnMonthTaskTable, knownTask);
static Rule noviceTasks7(qnNoviceTask7Table, knownTask);
static Rule noviceTasks14(qnNoviceTask14Table, knownTask);
static Rule newerTasks(qnSeasonNewerTaskTable, knownTask);
static Rule holidayTasks(qnHolidayTaskTaskTable, knownTask);
// Adds to knownTask instead of replacing it, so the task's type is checked here as well.
static Rule peerageTasks(qnPeerageUpgradeTaskTable, [](auto& task, auto& row) {
    knownTask(task, row);
    row.has(qnPeerageTable, task.peerageId);
});
// These tasks have a table of types of their own. A preTask of 0 passes, as the task then follows
// no other.
static Rule challengeTasks(qnSeasonChallengeTaskTable, [](auto& task, auto& row) {
    row.has(qnSeasonChallengeTypeTable, task.type);
    row.has(qnSeasonChallengeTaskTable, task.preTask);
});

// For rows with a single type and id; id 0 is an event's hero.
static constexpr auto knownThing = [](auto& thing, auto& row) {
    // Type and id only mean something together, so a lookup in a single table wouldn't do.
    row.must(!thing.id || thingExists(thing.type, thing.id),
             format("gives %d:%d, which doesn't exist", thing.type, thing.id));
};
static Rule normalPool(qnBarPoolNormalTable, knownThing);
static Rule specialPool(qnBarSpecialPoolTable, knownThing);
static Rule seasonPool(qnSeasonHeroPoolTable, knownThing);
static Rule roulette(qnLimitTimeRouletteTable, knownThing);
static Rule vipHeroes(qnLimitVipHeroTable, knownThing);

// The chances are shown to players.
static constexpr auto wholeChance = [](auto& table) {
    double sum = 0;
    for (auto& prize : table) sum += prize.rate;
    // The tolerance is for rounding in the sum: 33.33 + 33.33 + 33.34 passes, but three times
    // 33.33 makes 99.99 and is reported.
    if (std::abs(sum - 100) > 0.005) warning("%s: the rates add up to %s, not to 100", table.base().path, sum);
};
// A sum concerns the whole table, so this uses the constructor without rows, and wholeChance names
// the table in its warning itself.
static Rule wheels([] {
    wholeChance(qnLimitTimeRouletteTable);
    wholeChance(qnLimitVipHeroTable);
});

// A function of 0 passes, for goods that aren't tied to one. The price has no such exception and
// must be above 0.
static constexpr auto soldThing = [](auto& goods, auto& row) {
    knownThing(goods, row);
    row.has(qnMoneyTable, goods.moneyType);
    row.has(qnFunctionUnlockTable, goods.function);
    row.must(goods.price > 0, "is free");
};
static Rule shop1(qnShop1Table, soldThing);
static Rule shop2(qnShop2Table, soldThing);
static Rule shop3(qnShop3Table, soldThing);
static Rule shop4(qnShop4Table, soldThing);

// Goods are paid for either through a row of qnVipShopTable or with `cost`. With a goodsId of 0
// the first line passes, and the second then asks for a positive cost.
static constexpr auto seasonGoods = [](auto& goods, auto& row) {
    row.has(qnVipShopTable, goods.goodsId);
    row.must(goods.goodsId || goods.cost.Count > 0, "has no price");
};
static Rule seasonShop(qnSeasonShopTable, seasonGoods);
static Rule newerShop(qnSeasonNewerShopTable, seasonGoods);

// Whatever is sold for real money needs both a price and an id for Google Play.
static Rule realMoney(qnVipShopTable, [](auto& goods, auto& row) {
    row.must(getGoodsPrice(goods.goodsId), "has no price");
    row.must(!getIapIdBygoodsId(EChannelType::googleplay, goods.goodsId).empty(), "is missing in a store");
});
static Rule coupons(qnVoucherCouponTable, [](auto& coupon, auto& row) { row.has(qnPropsTable, coupon.propsId); });
static Rule vipTexts(qnViptequandescTable, [](auto& line, auto& row) {
    row.has(qnVipTable, line.level);
    // A line without a column name promises no figure, so there is nothing to compare.
    if (line.descsub.empty()) return;
    int figure = qnVipTable[line.level].column(line.descsub);
    row.must(figure >= 0, "names an unknown column");
    // If the column says 30 for this level, the digits 30 must occur in the text, so a changed
    // figure can't leave an old text behind unnoticed.
    row.must(line.text().find(std::to_string(figure)) != std::string::npos, "tells another figure than its level has");
});

static Rule cards(kVipBaseTable, [](auto& vip, auto& row) {
    row.has(qnVipShopTable, vip.vipCard.month.goodsId, vip.vipCard.week.goodsId, vip.noviceGoods.goodsId);
});
static Rule firstRanks(kOpsBaseTable, [](auto& limits, auto& row) { row.has(qnPeerageTable, limits.peerageLimit); });
// The calendar is a single settings record, so this runs once and goes through the lists itself.
static Rule feasts(subjectTable, [](auto& calendar, auto& row) {
    for (auto& feast : calendar.holidaylist) row.has(qnHolidayTable, feast.holidayCsvId);
    auto isTime = [](const std::string& text) {  // they are compared as texts, so each digit has to be in its place
        // A 0 in the pattern stands for any digit, other characters for themselves. As equal()
        // also compares the lengths, 8:00:00 in place of 08:00:00 fails.
        auto fits = [](char c, char like) { return like == '0' ? c >= '0' && c <= '9' : c == like; };
        return std::ranges::equal(text, std::string_view("0000-00-00 00:00:00"), fits);
    };
    // Comparing as texts gives the order in time because the format goes from year to second with
    // fixed widths. That holds only if both have the right form, so isTime comes first. A span
    // that ends when it starts is refused.
    auto check = [&](const ServerSpan& span) {
        row.must(isTime(span.startTime) && isTime(span.endTime) && span.startTime < span.endTime,
                 format("can't have anything from \"%s\" to \"%s\"", span.startTime, span.endTime));
    };
    std::ranges::for_each(calendar.list, check);
    std::ranges::for_each(calendar.holidaylist, check);
});

// Only for MainLevel is unlockVal the id of a row in qnForceTable; with other types it isn't
// looked up.
static Rule functions(qnFunctionUnlockTable, [](auto& function, auto& row) {
    if (function.unlockType == EUnlockType::MainLevel) row.has(qnForceTable, function.unlockVal);
});
static Rule buildings(qnMainMapTable, [](auto& building, auto& row) { row.has(qnFunctionUnlockTable, building.type); });

// Here a negative propsId means that no item is needed, while 0 must be a real row. has() would
// let 0 pass, hence the direct lookup.
static Rule frames(qnHeadFrameTable, [](auto& frame, auto& row) {
    row.must(frame.propsId < 0 || qnPropsTable.getRecord(frame.propsId), "is unlocked by nothing");
    row.has(qnHeroTable, frame.heroId);
});
static Rule styles(qnPlayerStyleTable, [](auto& style, auto& row) {
    row.must(style.propsId < 0 || qnPropsTable.getRecord(style.propsId), "is unlocked by nothing");
});
// The style's own id is also the id of its scene.
static Rule loginStyles(qnLoginStyleTable, [](auto& style, auto& row) { row.has(tzSceneTable, style.id); });
static Rule holidays(qnHolidayTable, [](auto& holiday, auto& row) { row.has(tzSceneTable, holiday.sceneId); });
static Rule titles(qnPeerageTable, [](auto& title, auto& row) { row.has(tzSceneTable, title.sceneId); });
static Rule talks(qnGuideTalkTable, [](auto& line, auto& row) { row.has(qnHeroAvatarTable, line.avatarId); });

namespace {
// Bars drawn from left to right need their steps in ascending order.
template <class Row, class Value>
struct Rising : Rule {
    Rising(const Table<Row>& table, Value Row::* value)
        : Rule([&table, value] {
              // Starts with the second row, as the first has none before it; tables with one row
              // or none pass. Equal values fail too: of 10, 20, 20 the third row is reported.
              for (std::size_t i = 1; i < table.size(); ++i)
                  RowCheck(table.base(), &table.records()[i])
                      .must(table.records()[i].*value > table.records()[i - 1].*value, "isn't above the row before it");
          }) {}
};
}
// The types of row and value are deduced from the arguments, so a new table needs just its name
// and the field to compare.
static Rising dailyTargets(qnDailyTaskTargetTable, &ActiveTargetRow::active);
static Rising monthTargets(qnMonthTaskTargetTable, &MonthTaskTargetRow::active);
static Rising noviceTargets7(qnNoviceTask7TargetTable, &NoviceTargetRow::score);
static Rising noviceTargets14(qnNoviceTask14TargetTable, &NoviceTargetRow::score);
static Rising newerTargets(qnSeasonNewerTaskTargetTable, &ActiveTargetRow::active);
static Rising guildBoxes(qnLegionBossHurtAwardTable, &LegionBossHurtAwardRow::hurt);
static Rising donateTargets(qnLegionDonateTargetTable, &LegionDonateTargetRow::target);
static Rising vipLevels(qnVipTable, &VipRow::exp);
static Rising perfectChapters(qnForceTargetTable, &ForceTargetRow::target);
