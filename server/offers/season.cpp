// Who takes part in which season. On the day that seasons are unlocked, a player begins two weeks of their own, with a
// pool of their choice. After that they join the season of the month.
#include "server/offers/season.h"

#include "protocol/season_shop.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"

// Decides which season a player is in and moves them on to the next. keepSeasonRunning makes the
// changes, on entering, as time passes and before season data is sent: first the newcomers'
// season, once, then that of the month, renewed when the month changes. Season requests reach
// their data through monthSeason and newerSeason, which refuse while that season is not running.
constexpr std::int64_t NewcomersTime = 2 * Week;
static const Kept<bool> wasNewcomer{"WasNewcomer"};

bool inMonthSeason(const Player& player) {
    auto& season = player.read(g_GameData::SeasonInfo);
    return season.IsOpen && Period{season.StartTm, season.EndTm}.isOpen();
}
bool inNewerSeason(const Player& player) {
    auto& season = player.read(g_GameData::SeasonNewerInfo);
    return season.IsOpen && Period{season.StartTm, season.EndTm}.isOpen();
}
SeasonInfo& monthSeason(Player& player) {
    needFunction(player, EFuncType::MonthSeason);
    need(inMonthSeason(player), EErrorCode::NotInOpenTime);
    return player[g_GameData::SeasonInfo];
}
SeasonNewerInfo& newerSeason(Player& player) {
    needFunction(player, EFuncType::MonthSeason);
    need(inNewerSeason(player), EErrorCode::NotInOpenTime);
    return player[g_GameData::SeasonNewerInfo];
}

// After its last month the table starts again.
static int heroOfMonth(int yearAndMonth) {
    // Months become running numbers, so a new year leaves no gap: 202612 gives 24324 and 202701
    // gives 24325.
    auto serial = [](int month) { return month / 100 * 12 + month % 100; };
    auto& months = qnSeasonHeroTable.records();
    int count = int(months.size()), passed = serial(yearAndMonth) - serial(months.front().month);
    // The second remainder serves months before the table's first: with 12 rows, -1 becomes 11,
    // the last row.
    return months[(passed % count + count) % count].seasonHero;
}

static SeasonShopInfo stock(const Table<SeasonShopRow>& goods) {
    SeasonShopInfo shop;
    for (auto& row : goods) shop.RecordList.push_back({.Id = row.id});
    return shop;
}

static void beginMonthSeason(Player& player) {
    endSeasonTasks(player);
    Period month = thisMonth();
    SeasonInfo& season = player[g_GameData::SeasonInfo];
    // A copy, as the season is overwritten before RareHit is taken from here.
    const auto before = season.SeasonHero;
    season = {.IsOpen = 1, .StartTm = month.start, .EndTm = month.end, .RaceYm = month.number};
    season.SeasonHero = {makeSeasonPool(qnSeasonHeroListTable[heroOfMonth(month.number)])};
    if (!before.empty()) season.SeasonHero.front().RareHit = before.front().RareHit;  // the count goes on
    season.SeasonShop = stock(qnSeasonShopTable);
    for (auto& row : qnSeasonChallengeShopTable) season.SeasonChallengeShop.push_back({row.id, row.limit});
    player.sync<GS_Season_Data_Req>();
}

static void beginNewerSeason(Player& player) {
    endSeasonTasks(player);
    // Stays set when the season ends, so keepSeasonRunning does not begin another.
    player[wasNewcomer] = true;
    player[g_GameData::SeasonNewerInfo] = {
        .IsOpen = 1,
        .StartTm = today().start,
        .EndTm = today().start + NewcomersTime,
        .RaceYm = std::max(thisMonth().number, qnSeasonHeroTable.records().front().month),
        .SeasonNewerShop = stock(qnSeasonNewerShopTable)};
    player.sync<GS_SeasonNewer_Data_Req>();
}

static void keepSeasonRunning(Player& player) {
    if (!hasFunction(player, EFuncType::MonthSeason)) return;
    if (!player.read(wasNewcomer)) beginNewerSeason(player);
    if (inNewerSeason(player)) return;
    // IsOpen is still set when the time has run out, which tells a season to be wound up from one
    // already cleared. Clearing it below makes this happen once.
    if (auto& newer = player.read(g_GameData::SeasonNewerInfo); newer.IsOpen) {
        // Must be in SeasonInfo before beginMonthSeason, which takes RareHit from there. Without a
        // chosen pool there is nothing to hand over.
        if (newer.Id) player[g_GameData::SeasonInfo].SeasonHero = {newer.SeasonNewerHero};  // its count goes on, too
        player[g_GameData::SeasonNewerInfo] = {};
        player.sync<GS_SeasonNewer_Data_Req>();
    }
    if (player.read(g_GameData::SeasonInfo).RaceYm != thisMonth().number) beginMonthSeason(player);
}
ENTERS(season) { keepSeasonRunning(player); }
TIME_PASSES(season) { keepSeasonRunning(player); }
// Skips the two weeks for newcomers and leads straight to the season of the month.
RICH_ROLE(season) { player[wasNewcomer] = true; }

SERVE(GS_Season_Data) {
    keepSeasonRunning(player);
    ack.SeasonInfo = player.read(g_GameData::SeasonInfo);
}
SERVE(GS_SeasonNewer_Data) {
    keepSeasonRunning(player);
    ack.SeasonNewerInfo = player.read(g_GameData::SeasonNewerInfo);
}

SERVE(GS_Season_MonthAward) {
    SeasonInfo& season = monthSeason(player);
    // beginMonthSeason writes the whole season anew, so the award can be taken once in each.
    need(!std::exchange(season.MonthAward, 1), EErrorCode::AwardTaken);
    player.give(kSeasonBaseTable->monthAward);
    ack.SeasonInfo = season;
}

SERVE(GS_SeasonNewer_PoolSet) {
    SeasonNewerInfo& season = newerSeason(player);
    // Id is 0 until a pool is chosen, and the choice holds for the whole season.
    need(!season.Id, EErrorCode::OwnedAlready);
    need(std::ranges::count(getSeasonHeroes(season.RaceYm), req.Id) > 0);
    season.Id = req.Id;
    season.SeasonNewerHero = makeSeasonPool(need(qnSeasonHeroListTable.getRecord(req.Id)));
    ack.SeasonNewerInfo = season;
}
