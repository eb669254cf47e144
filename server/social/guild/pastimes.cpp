// What members can do each day: donate, eat at the party, and play the reels.
#include "engine/base/random.h"
#include "game/common/tables/legion_rules.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/social/guild/guild.h"
#include "server/social/marquee.h"

// Passed to addActivity() for the guild and the member on each donation, dish and roll.
constexpr int DonationActivity = 20, DishActivity = 10, RollActivity = 5;

// Whole hours of the day, the first included and the second not. Both the dinner list of NEW_DAY
// and isDishServed() are made from these pairs.
constexpr std::pair<int, int> DishHours[] = {{5, 10}, {11, 16}, {17, 23}};

// Dishes are numbered from 1, and GS_LegionAux_Dinner relies on that when it takes Index - 1 as
// the position. Of the reels only the count of rolls starts again: symbols and OpenState stay, so
// a game begun yesterday can still be ended today.
NEW_DAY(guild) {
    auto& own = player[g_GameData::LegionInfo];
    own.Donate.DailyCount = own.RollingInfo.RollingCount = 0;
    own.DinnerList.clear();
    for (int index = 0; auto [from, until] : DishHours)
        own.DinnerList.push_back({++index, today().start + from * Hour, today().start + until * Hour});
}

// A box waits when its target is reached and its value is not yet in WeekTarget, the list of boxes
// already taken.
static bool waits(const LegionDonateInfo& donations, const LegionDonateTargetRow& box) {
    return donations.WeekDonate >= box.target && !std::ranges::count(donations.WeekTarget, box.target);
}

NEW_WEEK(guild) {
    auto& donations = player[g_GameData::LegionInfo].Donate;
    AwardList left;
    // Must come before the two resets below, as waits() reads both WeekDonate and WeekTarget.
    for (auto& box : qnLegionDonateTargetTable)
        if (waits(donations, box)) std::ranges::copy(box.awardList, std::back_inserter(left));
    sendUnclaimed(player, left);
    donations.WeekDonate = 0;
    donations.WeekTarget.clear();
}

// ---- Donations

static const LegionDonation& donationOf(int money) {
    // Other currencies are refused here, before GS_LegionAux_Donate counts or charges anything.
    need(money == EMoneyType::Gold || money == EMoneyType::Diamond);
    return money == EMoneyType::Gold ? kLegionBaseTable->donate.gold : kLegionBaseTable->donate.diamond;
}

// LegionExp holds the progress since the last level, not a total. If 900 are held, 300 come in and
// the next level takes 1000, the level rises and 200 remain.
static void gainExp(World& world, Guild& guild, int exp) {
    auto& base = guild.LegionBaseInfo;
    int& held = guild.LegionSetInfo.LegionExp;
    held += exp;
    // One gift may bring several levels, hence the loop. The level is compared first, so that no
    // row beyond the last is read; at the top level the experience just piles up.
    while (base.Level < maxLegionLevel() && held >= qnLegionLevelTable[base.Level + 1].exp) {
        auto& reached = qnLegionLevelTable[++base.Level];
        held -= reached.exp;
        base.MemberMax = reached.member;
        announce(world, EScrollTemplate::LegionLevel, {base.LegionName, std::to_string(base.Level)});
    }
}

// Does the guild's side of a donation: activity, log and experience. The member's payment and
// award are left to the caller.
void donate(Guild& guild, Player& who, int money, std::int64_t time) {
    const LegionDonation& gift = donationOf(money);
    const bool gold = money == EMoneyType::Gold;
    const std::string cost = std::to_string(gift.cost);
    addActivity(guild, who, DonationActivity);
    // The gift that brings the count to donateMax still gives experience. Later ones bring
    // activity and a log entry, but return before gainExp().
    if (++guild.donations > qnLegionLevelTable[guild.LegionBaseInfo.Level].donateMax)
        return writeLog(guild, gold ? ELegionLog::GaveGoldLate : ELegionLog::GaveDiamondsLate, who, {cost}, time);
    writeLog(guild, gold ? ELegionLog::GaveGold : ELegionLog::GaveDiamonds, who, {cost, std::to_string(gift.exp)},
             time);
    gainExp(who.world(), guild, gift.exp);
}

SERVE(GS_LegionAux_Donate) {
    Guild& guild = ownGuild(player);
    auto& own = player[g_GameData::LegionInfo];
    const LegionDonation& gift = donationOf(req.Type);
    // The count before this donation is compared, so a dailyCount of 3 lets the counts 0, 1 and 2
    // through.
    need(own.Donate.DailyCount++ < kLegionBaseTable->donate.dailyCount, EErrorCode::LimitReached);
    player.pay(req.Type, gift.cost);
    player.give({gift.award});
    // Counts towards the member's weekly boxes even when the guild is past its own limit and
    // donate() gives it no experience.
    own.Donate.WeekDonate += gift.exp;
    donate(guild, player, req.Type);
    did(player, ETaskType::LegionDonate);
    ack.LegionInfo = own;
    ack.LegionDetail = LegionDetail(guild);
}

SERVE(GS_LegionAux_DonateTarget) {
    ownGuild(player);
    auto& own = player[g_GameData::LegionInfo];
    auto& box = need(qnLegionDonateTargetTable.getRecord(req.Target));
    need(own.Donate.WeekDonate >= box.target, EErrorCode::TargetNotReached);
    need(!std::ranges::count(own.Donate.WeekTarget, box.target), EErrorCode::AwardTaken);
    // The target's value marks the box as taken, which also keeps NEW_WEEK from sending it again.
    own.Donate.WeekTarget.push_back(box.target);
    player.give(box.awardList);
    ack.LegionInfo = own;
}

// ---- The party

bool isDishServed(std::int64_t time) {
    // Division drops the minutes: 10:30 becomes 10, which lies between the first two meals and
    // gives false.
    const std::int64_t hour = (time - dayAt(time).start) / Hour;
    return std::ranges::any_of(DishHours, [=](auto& dish) { return hour >= dish.first && hour < dish.second; });
}

void dine(Guild& guild, const Player& who, bool paid, std::int64_t time) {
    addActivity(guild, who, DishActivity);
    writeLog(guild, paid ? ELegionLog::GuestOfHonour : ELegionLog::Guest, who, {}, time);
}

// A missed dish costs twice as much, and gives as much as a paid one.
SERVE(GS_LegionAux_Dinner) {
    Guild& guild = ownGuildWith(player, ElegionFuncType::Dinner);
    auto& own = player[g_GameData::LegionInfo];
    // Index counts from 1. Type is 0 for a free dish or Diamond for a paid one.
    need(req.Index >= 1 && req.Index <= std::ssize(own.DinnerList) && (!req.Type || req.Type == EMoneyType::Diamond));
    LegionDish& dish = own.DinnerList[req.Index - 1];
    const bool paid = req.Type, missed = dish.EndTm < serverTime();
    // Marks the dish as eaten and tests the old state in one step, so a second request for it is
    // refused.
    need(std::exchange(dish.State, ECommonState::END) != ECommonState::END, EErrorCode::AwardTaken);
    // Paying opens a missed dish, but not one whose time is still to come.
    need(dish.StartTm <= serverTime() && (paid || !missed), EErrorCode::NotInOpenTime);
    if (paid) player.pay(EMoneyType::Diamond, kLegionBaseTable->dinner.diamondCost * (missed ? 2 : 1));
    player.give(EResourceType::Money, EMoneyType::Tili,
                qnLegionLevelTable[guild.LegionBaseInfo.Level].tili * (paid ? 2 : 1));
    dine(guild, player, paid);
    did(player, ETaskType::LegionDinner);
    ack.LegionInfo = own;
}

// ---- The reels

static int drawSymbol() {
    constexpr int HeadsInTen = 3;  // players read this in text 12009
    constexpr int Head = LegionRollingInfo::Head;
    // The second draw leaves Head out, so the chance of a head stays at three in ten.
    return random(1, 10) <= HeadsInTen ? Head : random(1, Head - 1);
}

SERVE(GS_LegionAux_Rolling) {
    Guild& guild = ownGuildWith(player, ElegionFuncType::Rolling);
    auto& own = player[g_GameData::LegionInfo];
    auto& game = own.RollingInfo;
    const int office = guild.officeOf(player.id());
    need(!game.isFullHouse());
    need(game.RollingCount < freeRolls(office) + qnLegionLevelTable[guild.LegionBaseInfo.Level].rollingNum,
         EErrorCode::NoAttempts);
    // The price depends on the rolls made before this one, so it is asked before the count goes
    // up. Zero means a free roll.
    if (int price = rollPrice(game.RollingCount, office)) player.pay(EMoneyType::Diamond, price);
    ++game.RollingCount;
    game.OpenState = ECommonState::YES;
    // Heads stay and the other symbols are drawn again, so more rolls can't lower the number of
    // heads in a game.
    for (int& symbol : game.RollingState)
        if (symbol != LegionRollingInfo::Head) symbol = drawSymbol();
    addActivity(guild, player, RollActivity);
    did(player, ETaskType::LegionRolling);
    ack.LegionInfo = own;
}

SERVE(GS_LegionAux_RollingEnd) {
    ownGuild(player);
    auto& own = player[g_GameData::LegionInfo];
    // OpenState is set by a roll, so there must have been one since the last award.
    need(own.RollingInfo.OpenState != ECommonState::NO, EErrorCode::AwardTaken);
    player.give(rollingAward(own.RollingInfo.heads()));
    // Puts the game back to its defaults but carries the count over; otherwise ending a game would
    // give the day's rolls back.
    own.RollingInfo = {.RollingCount = own.RollingInfo.RollingCount};
    ack.LegionInfo = own;
}
