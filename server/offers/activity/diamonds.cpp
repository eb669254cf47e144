// Two ways to turn diamonds into more: the savings and the lucky cat. Both show who else has gained.
#include "game/common/tables/event_tables.h"
#include "server/common/calendar.h"
#include "server/common/lottery.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/offers/activity/activities.h"
#include "server/social/marquee.h"

using Gains = std::vector<DiamondRecord>;
// Both lists belong to the World and not to a player, so everyone in one world sees and extends
// the same two lists.
static const Kept<Gains> depositGains{"DepositGains"}, luckyGains{"LuckyGains"};  // latest first
constexpr int GainsShown = 12;

// Starts with gains of invented players.
static Gains& gainsOf(World& world, const Kept<Gains>& kept, int (*invent)()) {
    // The names come from real players near this level and only the amounts are made up by
    // `invent`. It runs only while the list is empty, so one recorded gain is enough to keep
    // invented ones out.
    constexpr int TheirLevel = 50;
    Gains& gains = world[kept];
    if (gains.empty())
        for (Player* other : playersNear(world, TheirLevel, GainsShown)) gains.push_back({nameOf(*other), invent()});
    return gains;
}

// Keeps the newest gain in front and the list at no more than GainsShown entries. One pop is
// enough, since each call adds one entry.
static const Gains& addGain(Gains& gains, const Player& player, int diamonds) {
    gains.insert(gains.begin(), {nameOf(player), diamonds});
    if (gains.size() > GainsShown) gains.pop_back();
    return gains;
}

// --- The savings

static int interestOf(int diamonds, int days, const DepositRow& level) {
    // Simple interest, rounded to the nearest diamond: 1000 diamonds for 7 days at a dailyRate of
    // 0.01 bring 70.
    return int(std::lround(diamonds * days * level.dailyRate));
}

// An invented saver has paid in the most that a random level allows and kept it for the whole
// term. The random key runs from 1 to the table's size, so levels must be numbered from 1 without
// gaps.
static Gains& savers(Player& player) {
    return gainsOf(player.world(), depositGains, [] {
        const DepositRow& level = qnDepositTable[random(1, int(qnDepositTable.size()))];
        return interestOf(level.depositMax, DepositDays, level);
    });
}

// Every request of the savings starts here, which checks the level and whether the savings are
// open. LeftDays is worked out anew on each call, and is 0 while no term runs (EndTm is 0).
static DepositInfo& depositOf(Player& player) {
    need(player.level() >= DepositLevel, EErrorCode::LevelTooLow);
    DepositInfo& deposit = needOpen(activitiesOf(player).DepositInfo);
    deposit.LeftDays = deposit.EndTm ? deposit.daysThatCount(serverTime()) : 0;
    return deposit;
}

// Creates the savings on the first day. Later days reset only the daily award, because the deposit
// itself runs on over many days.
NEW_DAY(deposit) {
    auto& deposit = activitiesOf(player).DepositInfo;
    if (!deposit) deposit.emplace();
    deposit->DailyAward = 0;
}

SERVE(GS_Activity_DepositData) {
    ack.DepositInfo = depositOf(player);
    ack.RecordList = savers(player);
}

SERVE(GS_Activity_DepositAdd) {
    DepositInfo& deposit = depositOf(player);
    const DepositRow& level = qnDepositTable[deposit.Level];
    // The first payment starts the term. Later ones join it and keep its end, so they earn for
    // fewer days. LeftDays must be set here too, since depositOf() has just made it 0.
    if (!deposit.EndTm) {
        deposit.EndTm = serverTime() + DepositDays * Day;
        deposit.LeftDays = DepositDays;
    }
    int room = level.depositMax - deposit.Invest;
    need(deposit.LeftDays > 0, EErrorCode::NotInOpenTime);
    // The minimum shrinks to the room that is left, or a level could not be filled up: with a
    // depositMin of 100 and room for 40, a payment of 40 passes and 39 is refused. With no room,
    // any payment passes here and fails at the next check.
    need(req.Diamond > 0 && req.Diamond >= std::min(level.depositMin, room));
    need(req.Diamond <= room, EErrorCode::LimitReached);
    need(req.Diamond <= player.count(EResourceType::Money, EMoneyType::Diamond), EErrorCode::DiamondNotEnough);
    player.stack(EResourceType::Money, EMoneyType::Diamond).Count -= req.Diamond;  // not spent: no task counts them
    deposit.Invest += req.Diamond;
    // Interest is fixed when the money comes in. At a rate of 0.01, 1000 diamonds with 7 days left
    // add 70, and 500 more with 3 days left add 15, which makes 85.
    deposit.Revenue += interestOf(req.Diamond, deposit.LeftDays, level);
    ack.DepositInfo = deposit;
}

SERVE(GS_Activity_DepositGain) {
    DepositInfo& deposit = depositOf(player);
    // EndTm is tested for 0 first, because 0 would otherwise pass for a term that ended long ago.
    need(deposit.EndTm && deposit.EndTm <= serverTime(), EErrorCode::TargetNotReached);
    player.give(EResourceType::Money, EMoneyType::Diamond, deposit.Invest + deposit.Revenue);
    // Only the interest is listed as a gain, not the diamonds paid in. This has to come before the
    // reset below, which clears Revenue.
    ack.RecordList = addGain(savers(player), player, deposit.Revenue);
    // What isn't named here returns to its default, EndTm included, so the next payment starts a
    // new term. DailyAward is carried over, or the award could be taken twice in one day.
    deposit = {.DailyAward = deposit.DailyAward, .Level = deposit.Level, .ReachCount = deposit.ReachCount + 1};
    // ReachCount already includes this deposit and isn't reset by a rise, so upNum is compared
    // with the total of finished deposits. A deposit lifts the level by one at most, and the top
    // level has no next record.
    if (auto* next = qnDepositTable.getRecord(deposit.Level + 1); next && deposit.ReachCount >= next->upNum)
        ++deposit.Level;
    ack.DepositInfo = deposit;
}

SERVE(GS_Activity_DepositDailyAward) {
    DepositInfo& deposit = depositOf(player);
    need(!std::exchange(deposit.DailyAward, 1), EErrorCode::AwardTaken);
    player.give({qnDepositTable[deposit.Level].dailyAward});
    ack.DepositInfo = deposit;
}

RICH_ROLE(deposit) {
    const DepositRow& level = qnDepositTable[2];
    // The term ended an hour ago, so the deposit can be collected at once.
    activitiesOf(player).DepositInfo = DepositInfo{.EndTm = serverTime() - Hour,
                                                   .Level = level.lv,
                                                   .ReachCount = level.upNum,
                                                   .Invest = level.depositMax,
                                                   .Revenue = interestOf(level.depositMax, DepositDays, level)};
}

// --- The lucky cat

// The first tier that costs more than `price`.
static LuckyDiamond tierAfter(int price) {
    // Relies on tiers in rising order of cost. With costs of 10, 50 and 200, a price of 50 leads
    // to 200, and 200 leads to the empty offer.
    for (const LuckyDiamondTier& tier : kLuckyDiamondTable->awardList)
        if (tier.diamondCost > price) return {tier.diamondCost, tier.needVip, tier.awardRand.back().diamond};
    return {};
}

namespace {
struct LuckyWin {
    int diamonds;
    bool isNews;
};
}
// A band reaches from the previous one, or from the price, up to its own number.
static LuckyWin drawWin(const LuckyDiamondTier& tier) {
    // Must refer to the table's own element, since the next line finds the band before it by
    // address.
    const LuckyDiamondOutcome& band = drawLot(tier.awardRand, &LuckyDiamondOutcome::weight);
    // With a cost of 100 and bands of 150 and 300, the first band gives 101 to 150 and the second
    // 151 to 300. A win is thus above the price as long as the bands rise from there.
    int above = &band == &tier.awardRand.front() ? tier.diamondCost : (&band - 1)->diamond;
    return {random(above + 1, band.diamond), band.push != 0};
}

static Gains& winners(Player& player) {
    return gainsOf(player.world(), luckyGains,
                   [] { return drawWin(drawLot(kLuckyDiamondTable->awardList, [](auto&) { return 1; })).diamonds; });
}

// Sets the first tier only if there is no offer yet. A used-up offer is still a value, so a new
// day doesn't start the tiers again.
NEW_DAY(luckyDiamond) {
    if (auto& tier = activitiesOf(player).LuckyDiamond; !tier) tier = tierAfter(0);
}

SERVE(GS_Activity_LuckyDiamondRecord) { ack.RecordList = winners(player); }

SERVE(GS_Activity_LuckyDiamond) {
    LuckyDiamond& offer = needOpen(activitiesOf(player).LuckyDiamond);
    auto& tiers = kLuckyDiamondTable->awardList;
    // The offer keeps just the price, which leads back to the tier, so no two tiers may cost the
    // same. After the last tier the empty offer matches none, and the request is refused.
    auto tier = std::ranges::find(tiers, offer.Diamond, &LuckyDiamondTier::diamondCost);
    need(tier != tiers.end(), EErrorCode::NoAttempts);
    need(player.read(g_GameData::RoleBaseInfo).VipLevel >= tier->needVip, EErrorCode::VipTooLow);
    player.pay(EMoneyType::Diamond, tier->diamondCost);
    auto [diamonds, isNews] = drawWin(*tier);
    player.give(EResourceType::Money, EMoneyType::Diamond, diamonds);
    if (isNews) announce(player.world(), EScrollTemplate::LuckyCat, {nameOf(player), std::to_string(diamonds)});
    ack.HitDiamond = diamonds;
    // Each tier can be played once: the offer moves on as soon as the win is given.
    ack.LuckyDiamond = offer = tierAfter(offer.Diamond);
    ack.RecordList = addGain(winners(player), player, diamonds);
}
