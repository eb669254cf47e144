// The contest's weekly seasons: attacks that recover, the awards of its levels, and the ranking of the top level.
#include "game/common/tables/contest_tables.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/grown_team.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/world.h"
#include "server/social/bloody_run.h"
#include "server/social/ranks.h"

constexpr Cycle Seasons{.every = Week, .begins = 5 * Day};  // from Saturday; the last day only shows the outcome
constexpr int InventedRivals = 60;

namespace {
struct TopRun {  // the player's best on the top level
    // The season is the StartTm of the contest in which the run was played; the ranking skips
    // records of other seasons. With 0 wins there is no record.
    std::int64_t season = 0, time = 0;
    int wins = 0;
    BloodyTeamInfo team;
    bool paid = false;
    FIELDS(TopRun, season, time, wins, team, paid)
};
}
static const Kept<TopRun> topRun{"BloodyTopRun"};
static const Kept<Refill> attackRefill{"BloodyAttacks"};

// ---- The ranking

static int inventedWins(int place) {
    constexpr int Most = 30;
    // Whole halves: place 1 has 30 wins, places 2 and 3 have 29, and place 60 is down to 0.
    return place <= InventedRivals ? Most - place / 2 : 0;
}

// Only more wins replace the record, so a tie keeps the earlier time. The team is stored with it,
// and later purchases or sales in the run don't change it.
void keepTopRun(Player& player) {
    auto& contest = player.read(g_GameData::BloodyBaseInfo);
    if (contest.AttackLevelId == BloodyTopLevel && contest.WinCount > player.read(topRun).wins)
        player[topRun] = {contest.StartTm, serverTime(), contest.WinCount, player.read(bloodyRun).team};
}

// Built anew on each call from the invented rivals and the real players with a record in that
// season. It is put in order before it is cut to the number of places that have an award.
static std::vector<RankDetail> ranking(World& world, std::int64_t season) {
    std::vector<RankDetail> list;
    for (int place = 1; place <= InventedRivals; ++place)
        list.push_back({{.RoleId = inventedId(place)}, {.Value = inventedWins(place), .RankTm = season}});
    for (Player* player : world.realPlayers())
        if (auto& top = player->read(topRun); top.season == season && top.wins > 0)
            list.push_back({{.RoleId = player->id()}, {.Value = top.wins, .RankTm = top.time}});
    putInOrder(list);
    list.resize(std::min(list.size(), bloodyRankAwards.size()));
    return list;
}

// Uses the season of the player's own record, not the current one, so the place can still be found
// after that season has ended. Empty if the player isn't among the listed places.
static std::optional<RankData> rankOf(Player& player) {
    for (auto& entry : ranking(player.world(), player.read(topRun).season))
        if (entry.RoleBaseInfo.RoleId == player.id()) return entry.RankData;
    return {};
}

// ---- Depending on the time

static void payRank(Player& player) {
    auto& top = player.read(topRun);
    // SettleTm is the stored one. For a player who returns in a later season it is long past, so
    // the award is still paid.
    if (!top.wins || top.paid || serverTime() < player.read(g_GameData::BloodyBaseInfo).SettleTm) return;
    // Set even if the player turns out to have no place, so the ranking isn't built for them again
    // each time.
    player[topRun].paid = true;
    if (auto place = rankOf(player))
        sendMail(player, {.templateId = EMailTemplate::BloodyRank,
                          .params = {std::to_string(place->Rank)},
                          .awards = bloodyRankAwards[place->Rank].awardList});
}

// Does nothing while the stored start is that of the current season. Otherwise it first mails the
// awards not yet collected: with level 3 passed and level 1 taken, those of levels 2 and 3. They
// must be gathered before the contest is overwritten.
static void renewSeason(Player& player) {
    const Period season = Seasons.current();
    if (player.read(g_GameData::BloodyBaseInfo).StartTm == season.start) return;
    BloodyBaseInfo& contest = player[g_GameData::BloodyBaseInfo];
    AwardList left;
    for (int level = 1; level <= contest.PassLevelId; ++level)
        if (!contest.isTaken(level)) std::ranges::copy(bloodyLevels[level].awardList, std::back_inserter(left));
    sendUnclaimed(player, left);
    // All fields not named here fall back to their defaults, including the passed levels, the
    // awards taken and the food kept for the next run.
    contest = {.StartTm = season.start,
               .EndTm = season.end,
               .SettleTm = season.end - Day,
               .AttackNum = kBloodyBaseTable->attack.initNum,
               .AttackMax = kBloodyBaseTable->attack.maxNum};
    player[bloodyRun] = {};
    player[topRun] = {};
}

static void recoverAttacks(Player& player) {
    const int every = kBloodyBaseTable->attack.recover;
    BloodyBaseInfo& contest = player[g_GameData::BloodyBaseInfo];
    Refill& refill = player[attackRefill];
    contest.AttackNum += int(refill.take(contest.AttackNum, contest.AttackMax, every));
    // The moment of the next attack: with since at 1000 and 600 seconds for each, 1600. It is 0
    // while nothing is recovering.
    contest.AttackRecover = refill.since ? refill.since + every : 0;
}

// The order matters. Renewing clears the record and the settlement time that payRank reads, and it
// sets the attacks that are then topped up.
static void followClock(Player& player) {
    payRank(player);
    renewSeason(player);
    recoverAttacks(player);
}

// Any call may start a new season and so clear the run. Requests come through here before they
// look at either.
BloodyBaseInfo& contestOf(Player& player) {
    needFunction(player, EFuncType::Bloody);
    followClock(player);
    return player[g_GameData::BloodyBaseInfo];
}

// For whatever changes a run or buys attacks; these stop at the settlement, a day before the
// season ends.
static BloodyBaseInfo& openContestOf(Player& player) {
    BloodyBaseInfo& contest = contestOf(player);
    need(serverTime() < contest.SettleTm, EErrorCode::NotInOpenTime);
    return contest;
}

BloodyRun& runOf(Player& player) {
    need(openContestOf(player).AttackLevelId > 0);
    return player[bloodyRun];
}

BloodyInfo tellContest(Player& player) {
    auto& contest = contestOf(player);
    auto& run = player.read(bloodyRun);
    auto& prices = kBloodyBaseTable->shop.refeshFood;
    // The price rises with each refresh since the last fight and stays at the last entry: with 4
    // prices, the sixth refresh still costs the fourth.
    return {contest, run.team, run.enemy, {run.shop, prices.at(std::min(run.refreshes, int(prices.size()) - 1))}};
}

// Even while it is locked: the button needs the season's times as soon as the player reaches its level.
ENTERS(bloodyContest) { followClock(player); }
// Only pays. A new season is left to followClock, when the player enters or sends a request.
TIME_PASSES(bloodyContest) { payRank(player); }

// ---- Requests

SERVE(GS_Bloody_Data) {
    ack.BloodyInfo = tellContest(player);
    ack.SelfRank = rankOf(player);
}

SERVE(GS_Bloody_LevelStart) {
    openContestOf(player);
    beginRun(player);
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_AttackBuy) {
    BloodyBaseInfo& contest = openContestOf(player);
    need(contest.AttackNum + req.Count <= contest.AttackMax, EErrorCode::LimitReached);
    player.pay(EMoneyType::Diamond, kBloodyBaseTable->attack.buyCost * req.Count);
    contest.AttackNum += req.Count;
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_PassLevelAward) {
    // Not openContestOf: awards can still be collected on the season's last day.
    BloodyBaseInfo& contest = contestOf(player);
    auto& level = need(bloodyLevels.getRecord(req.LevelId));
    need(level.id <= contest.PassLevelId, EErrorCode::TargetNotReached);
    need(!contest.isTaken(level.id), EErrorCode::AwardTaken);
    contest.PassAward.push_back(level.id);
    player.give(level.awardList);
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_RankList) {
    ack.RankList = ranking(player.world(), contestOf(player).StartTm);
    // Until here the entries hold nothing but the id of the player, whose current profile is
    // filled in now.
    for (auto& entry : ack.RankList)
        entry.RoleBaseInfo = need(player.world().find(entry.RoleBaseInfo.RoleId)).read(g_GameData::RoleBaseInfo);
}

SERVE(GS_Bloody_PlayerTeam) {
    const std::int64_t season = contestOf(player).StartTm;
    const Player& other = need(player.world().find(req.PlayerId), EErrorCode::PlayerNotFound);
    if (isInvented(other.id())) {
        // No team is stored for invented players. The seed depends only on the season and the
        // player, so that everyone who looks during a season sees the same team.
        Seeded always(std::uint64_t(season + other.id()));
        ack.BloodyTeamInfo = inventContestTeam(BloodyTopLevel, inventedWins(placeOf(other.id())));
    } else {
        // Without a record on the top level, the team of the current run is shown.
        ack.BloodyTeamInfo = other.read(topRun).wins ? other.read(topRun).team : other.read(bloodyRun).team;
    }
}

// In the middle of a run on the top level, with the award of the level below still to collect.
RICH_ROLE(bloodyContest) {
    constexpr int Wins = 6, Food = 300, Shields = 7;
    // Comes first, since a later renewal would wipe what is set up below. The wins, food and
    // shields likewise follow beginRun, which resets them.
    renewSeason(player);
    BloodyBaseInfo& contest = player[g_GameData::BloodyBaseInfo];
    contest.PassLevelId = BloodyTopLevel - 1;
    contest.PassAward = {1, 2, 3};
    beginRun(player);
    contest.WinCount = Wins;
    contest.WinBest = BloodyPassWins;
    contest.ResetFood = bloodySettles[Wins].resetFood;
    contest.Food = Food;
    contest.Shiel = Shields;
    player[bloodyRun].team = inventContestTeam(BloodyTopLevel, Wins);
    player[bloodyRun].team.HeroList.pop_back();  // leaves a place to buy a hero for
    player[bloodyRun].enemy = inventContestTeam(BloodyTopLevel, Wins);
    // Opens the slots that the wins set above have earned, which beginRun couldn't do with 0 wins.
    restockShop(player);
    keepTopRun(player);
}
