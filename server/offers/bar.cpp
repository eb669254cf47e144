// The hero draw. What it promises comes from a part of the pool: the first draw's hero, a beginner's, a fine one, or
// one of the highest rarity. All others are drawn by the chances that the game shows its players.
#include "protocol/bar.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/draw_tables.h"
#include "server/common/calendar.h"
#include "server/common/hero_draw.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"
#include "server/social/marquee.h"

namespace {
// These numbers are matched with poolType in both pool tables. drawNormal() uses 0 for "nothing
// promised", so no part may have that number.
struct EPoolPart {
    static constexpr int First = 1, Beginners = 2, Fine = 3, Best = 4;
};
}
constexpr int NormalRare = 40, SpecialRare = 30;  // draws until one of the highest rarity is certain

// Draws from a single part of the pool and returns the hero's id. Rows of other parts, rows above
// the player's VIP level and heroes not yet released get a weight of 0, which leaves them out of
// the lot.
static int pick(Player& player, const Table<BarPoolRow>& pool, int part) {
    int vip = player.read(g_GameData::RoleBaseInfo).VipLevel;
    auto weightOf = [=](const BarPoolRow& row) {
        return row.poolType == part && row.vipLimit <= vip && qnHeroTable[row.id].released() ? row.weight : 0;
    };
    return drawLot(pool, weightOf).id;
}

static int drawNormal(Player& player, BarPoolInfo& pool, bool fine) {
    using Part = EPoolPart;
    // Counts down before it tests: from 40, the 40th draw reaches 0 and is the sure one.
    bool sure = --pool.RareHit <= 0;
    if (sure) pool.RareHit = NormalRare;
    int drawn = ++pool.TotalCount;
    // The first condition that holds wins, so a fine hero gives way to the three promises above
    // it. TotalCount was raised just before, which makes the very first draw number 1.
    int promised = drawn == 1               ? Part::First
                   : drawn == BeginnerDraws ? Part::Beginners
                   : sure                   ? Part::Best
                   : fine                   ? Part::Fine
                                            : 0;
    return promised ? pick(player, qnBarPoolNormalTable, promised) : drawHero(EBarType::Normal);
}

static int drawSpecial(Player& player, BarPoolInfo& pool, bool fine) {
    const BarSpecialHeroRow& banner = qnBarSpecialHeroTable[pool.SpecialId];
    auto heroes = banner.getHeroIdList();
    ++pool.TotalCount;
    // The rate is a percentage, turned into hundredths for the lot: 1.5 becomes 150 chances in
    // 10000.
    bool sure = --pool.RareHit <= 0, lucky = random(1, 10000) <= int(banner.getHeroRateCount() * 100);
    // Only the sure draw restarts the countdown. A lucky one leaves it running, so the sure draw
    // comes no later.
    if (sure) pool.RareHit = SpecialRare;
    // A banner without heroes falls through to the usual draw.
    if ((sure || lucky) && !heroes.empty()) return anyOf(heroes);
    return fine ? pick(player, qnBarSpecialPoolTable, EPoolPart::Fine) : drawHero(EBarType::Special);
}

// Gives the pool for a draw or a claim. The type is checked first, because anything but Normal
// would otherwise be taken for Special. The special pool is also refused once its banner has
// ended.
static BarPoolInfo& poolOf(Player& player, int barType) {
    BarInfo& bar = player[g_GameData::BarInfo];
    need(barType == EBarType::Normal || barType == EBarType::Special);
    auto& pool = barType == EBarType::Normal ? bar.Normal : bar.Special;
    need(pool && (barType == EBarType::Normal || pool->EndTm > serverTime()), EErrorCode::NotInOpenTime);
    return *pool;
}

SERVE(GS_Bar_Data) { ack.BarInfo = player[g_GameData::BarInfo]; }

SERVE(GS_Bar_Draw) {
    need(req.Count == 1 || req.Count == ManyDraws);
    BarPoolInfo& pool = poolOf(player, req.BarType);
    bool normal = req.BarType == EBarType::Normal;
    // The special pool stays locked until the normal one has been drawn from often enough.
    need(normal || poolOf(player, EBarType::Normal).TotalCount >= SpecialDraws, EErrorCode::FunctionLocked);
    // The free draw covers a single draw only. Many draws at once are paid in full and leave the
    // free one for later.
    if (req.Count == 1 && pool.DailyFree == ECommonState::YES) pool.DailyFree = ECommonState::NO;
    else player.pay(normal ? EMoneyType::BarSoldier : EMoneyType::BarGeneral, req.Count);

    for (int i = 0; i < req.Count; ++i) {
        // Each hero of a batch is drawn separately on the same `pool`, so a promise can fall due
        // in the middle of a batch and the counts carry on to the next hero.
        int hero = drawHero(player, req.BarType,
                            [&](bool fine) { return (normal ? drawNormal : drawSpecial)(player, pool, fine); });
        player.give(EResourceType::Hero, hero, 1);
        if (qnHeroTable[hero].rarity == ERarityType::SSR)
            announce(player.world(), EScrollTemplate::DrawnHero, {nameOf(player), qnHeroTable[hero].name.key});
    }
    player.give(EResourceType::Money, EMoneyType::HeroSoul, 10 * req.Count);
    pool.TargetAward->Count += req.Count;
    did(player, ETaskType::Bar, req.Count);
    // deedsOf() in targets.cpp reads the draws back by this pool number.
    did(player, ETaskType::Bar, req.Count, req.BarType);  // for events that count a single pool
    if (!normal) did(player, ETaskType::BarLimit, req.Count);
    ack.BarInfo = player[g_GameData::BarInfo];
}

SERVE(GS_Bar_TargetAward) {
    BarTarget& target = *poolOf(player, req.BarType).TargetAward;
    need(target.reached(), EErrorCode::TargetNotReached);
    // Takes off one target instead of clearing the count, so extra draws aren't lost: with a
    // target of 50, a count of 63 leaves 13.
    target.Count -= target.Target;
    player.give(target.AwardList);
    ack.BarInfo = player[g_GameData::BarInfo];
}

static BarTarget target(const BarKind& kind) { return {.Target = kind.targetNum, .AwardList = kind.targetAwardList}; }

// Creates the pool at first use and otherwise leaves it alone, so the rich account and the new day
// can come in either order.
static BarPoolInfo& normalPool(Player& player) {
    auto& normal = player[g_GameData::BarInfo].Normal;
    if (!normal) normal = {.RareHit = NormalRare, .TargetAward = target(kBarBaseTable->normal)};
    return *normal;
}

// Enough for one batch of draws in the normal pool.
NEW_ROLE(bar) { player.give(EResourceType::Money, EMoneyType::BarSoldier, ManyDraws); }

RICH_ROLE(bar) {
    BarPoolInfo& pool = normalPool(player);
    // As many draws as it takes to unlock the special pool.
    pool.TotalCount = SpecialDraws;
    pool.TargetAward->Count = ManyDraws;
}

// The banners take turns. All counts go on.
NEW_DAY(bar) {
    normalPool(player).DailyFree = ECommonState::YES;
    auto& special = player[g_GameData::BarInfo].Special;
    if (!special) special = {.RareHit = SpecialRare, .TargetAward = target(kBarBaseTable->special)};
    // EndTm lies exactly a week after the start of the day on which the banner began, so the
    // eighth day is the first to get past this line.
    if (special->EndTm > today().start) return;
    // Ids run from 1 to the table's size and then start over: with three banners, 1 leads to 2,
    // and 3 leads back to 1.
    special->SpecialId = special->SpecialId % int(qnBarSpecialHeroTable.size()) + 1;
    special->EndTm = today().start + Week;
}
