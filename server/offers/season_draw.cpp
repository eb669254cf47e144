// The heroes of a season: a list of four with better chances, and what the score from the draws buys.
#include "protocol/season_draw.h"

#include "game/common/foundation/any_of.h"
#include "game/common/tables/season_tables.h"
#include "protocol/bar.h"
#include "server/common/calendar.h"
#include "server/common/hero_draw.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"
#include "server/offers/season.h"

// Sells draws from a season's hero pool for jade and lets the score they earn be spent on awards.
// The month's season and the newcomer's share draw and spendScore, and differ in how the pool is
// found: monthPool and newerPool each refuse when there is none to use. Both return a reference
// into the player's record, so the countdown RareHit and the bought counts last from one request
// to the next, and the handlers answer from the record once it has changed.
constexpr int SeasonRare = 30;  // draws until the main hero is certain
constexpr int ScoreOfADraw = 10;

SeasonHeroPool makeSeasonPool(const SeasonHeroListRow& list) {
    SeasonHeroPool pool{.DrawType = ESeasonHeroType::First, .Id = list.id, .RareHit = SeasonRare};
    auto offer = [&pool](const AwardInfo& award, int score, int limit) {
        // Index starts at 1 and is what spendScore searches for, so the order of the offers below
        // fixes the numbers.
        int index = int(pool.ScoreList.size()) + 1;
        pool.ScoreList.push_back({.Index = index, .Score = score, .LimitNum = limit, .AwardList = {award}});
    };
    offer(list.exchangeList1, 200, 6);
    offer(list.exchangeList2, 1500, 1);
    offer(list.exchangeList3, 80, 10);
    offer(list.exchangeList4, 150, 5);
    offer(list.exchangeList5, 100, 0);
    return pool;
}

static SeasonHeroPool& monthPool(Player& player, int drawType) {
    auto& season = monthSeason(player);
    for (auto& pool : season.SeasonHero) {
        // A pool without a start or end of its own takes the season's.
        Period time{pool.ActStart.value_or(season.StartTm), pool.ActEnd.value_or(season.EndTm)};
        if (pool.DrawType == drawType && time.isOpen()) return pool;
    }
    refuse(EErrorCode::NotInOpenTime);
}

static SeasonHeroPool& newerPool(Player& player) {
    auto& season = newerSeason(player);
    need(season.Id > 0, EErrorCode::NotInOpenTime);
    return season.SeasonNewerHero;
}

static int drawOne(SeasonHeroPool& pool, bool fine) {
    const SeasonHeroListRow& list = need(qnSeasonHeroListTable.getRecord(pool.Id));
    // From 30, the first 29 draws go on to the chances below and the 30th gives the main hero.
    // Drawing that hero earlier by luck doesn't restart the countdown.
    if (--pool.RareHit <= 0) {
        pool.RareHit = SeasonRare;
        return list.mainHero;
    }
    auto featured = list.getHeroIdList();
    // The rate is in percent: a rate of 5 becomes a threshold of 500 out of 10000.
    if (random(1, 10000) <= int(list.getHeroRateCount() * 100)) return anyOf(featured);
    return drawHero(EBarType::Season, [&](int hero) {
        // Featured heroes are left out here, or they would come up more often than their rate
        // says.
        return !std::ranges::count(featured, hero) && (!fine || qnHeroTable[hero].rarity > ERarityType::R);
    });
}

static void draw(Player& player, SeasonHeroPool& pool, int count) {
    need(count == 1 || count == ManyDraws);
    player.pay(EMoneyType::SeasonHeroJade, count);
    for (int i = 0; i < count; ++i) {
        int hero = drawHero(player, EBarType::Season, [&](bool fine) { return drawOne(pool, fine); });
        player.give(EResourceType::Hero, hero, 1);
        didChallenge(player, ESeasonChallengeType::HeroDrawn, hero);
    }
    // Twenty single draws earn 200, the price of the first offer in makeSeasonPool.
    player.give(EResourceType::Money, EMoneyType::SeasonHeroScore, ScoreOfADraw * count);
    did(player, ETaskType::Bar, count);
    did(player, ETaskType::SeasonBar, count);
}

static void spendScore(Player& player, SeasonHeroPool& pool, int index, int count) {
    auto entry = std::ranges::find(pool.ScoreList, index, &SeasonScoreEntry::Index);
    need(entry != pool.ScoreList.end() && count == 1);
    need(!entry->soldOut(), EErrorCode::SoldOut);
    player.pay(EMoneyType::SeasonHeroScore, entry->Score);
    ++entry->Count;
    player.give(entry->AwardList);
}

SERVE(GS_Season_HeroDraw) {
    draw(player, monthPool(player, req.DrawType), req.Count);
    ack.SeasonHero = player.read(g_GameData::SeasonInfo).SeasonHero;
}
SERVE(GS_Season_HeroScore) {
    spendScore(player, monthPool(player, req.DrawType), req.Index, req.Count);
    ack.SeasonHero = player.read(g_GameData::SeasonInfo).SeasonHero;
}
SERVE(GS_SeasonNewer_HeroDraw) {
    draw(player, newerPool(player), req.Count);
    ack.SeasonNewerHero = newerPool(player);
}
SERVE(GS_SeasonNewer_HeroScore) {
    spendScore(player, newerPool(player), req.Index, req.Count);
    ack.SeasonNewerHero = newerPool(player);
}
