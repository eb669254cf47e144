/*
 * Checks currencies, items, boxes, gems, runes and flags for references to missing rows and for
 * prices, counts and levels that make no sense. Each rule looks at one record at a time and needs
 * no other rule to have run.
 */
#include "game/common/tables/skill_tables.h"
#include "workshop/check/rule.h"

static Rule exchanges(qnMoneyExchangeTable, [](auto& exchange, auto& row) {
    row.has(qnMoneyTable, exchange.id, exchange.costId);
    // The test for an empty list must come first, as back() needs an element. Together with the
    // next line, 0, 10, 10 passes: free at first, then never falling.
    row.must(!exchange.cost.empty() && exchange.cost.back() > 0, "has no last price");
    row.must(std::ranges::is_sorted(exchange.cost), "gets cheaper during a day");
});

static Rule items(qnItemTable, [](auto& item, auto& row) {
    row.has(qnMoneyTable, item.sellMoney);
    for (auto [id, count] : item.itemCompose) row.has(qnItemTable, id);
    row.must(item.itemCompose.size() <= 5, "needs more than five kinds of things");
});

static Rule boxes(qnBoxTable, [](auto& box, auto& row) {
    row.must(!getRandBoxPool(box.box).empty(), "is empty");
    row.must(box.type != EBoxType::ComposeBox || box.boxCost > 0, "is made of no pieces");
});

static Rule pools(qnRandBoxTable, [](auto& entry, auto& row) {
    row.must(thingExists(entry.type, entry.id), format("gives %d:%d, which doesn't exist", entry.type, entry.id));
    // A weight of 0 is allowed, a count of 0 is not.
    row.must(entry.count > 0 && entry.weight >= 0, "gives nothing");
});

static Rule gems(qnGemTable, [](auto& gem, auto& row) { row.has(qnHeroBuffTable, gem.buffId); });

static Rule suits(mowenSuitRecords, [](auto& suit, auto& row) {
    row.has(qnHeroBuffTable, suit.buff2, suit.buff4);
    row.hasAll(qnHeroBuffTable, suit.buffList2);
    row.hasAll(qnHeroBuffTable, suit.buffList4);
});

static Rule runes(qnMowenTable, [](auto& rune, auto& row) {
    row.has(mowenSuitRecords, rune.suitId);
    // Only level 1 is looked up.
    row.must(mowenLevelRecords.getRecord(rune.upId, 1), "can't be levelled");
    row.must(rune.type >= 1 && rune.type <= 6, "fits no slot");
});

static Rule flags(qnFlagTable, [](auto& flag, auto& row) {
    row.has(flagStarRecords, flag.initStar, flag.maxStar);
    row.must(flag.initStar <= flag.maxStar, "starts above its highest star");
    // find takes the pattern literally, so the description must contain both percent signs.
    row.must(flag.desc.empty() || std::string(flag.desc).find("[%s%%]") != std::string::npos, "doesn't show its value");
});
