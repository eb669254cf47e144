// The rankings of a world's first days, which begin with its first player. The rivals are beginners, too.
#include "game/common/tables/event_tables.h"
#include "protocol/activity.h"
#include "protocol/ops_rank.h"
#include "protocol/sync.h"
#include "server/common/calendar.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/social/ranks.h"

constexpr int Rewarded = 50;
// The places are 1200, 1270 and so on up to 3230.
constexpr int Rivals = 30, BestRival = 1200, RivalsApart = 70;  // places among the invented players
constexpr std::int64_t Lasts = 9 * Day;                         // the last results are shown for a day
constexpr int HeirloomTickets = 10;                             // for each ranking won

namespace {
// `days` counts from the midnight before the world's first player. `least` points to the column of
// the base table with the lowest value that gets into the ranking.
struct Contest {
    int rankType, days, mail;
    int OpsBase::* least;
};
struct Opening {
    std::int64_t day = 0;  // midnight of the world's first day
    // Final results. An entry here also means that the awards of that ranking have been sent.
    std::vector<OpsRankDetail> settled;
    FIELDS(Opening, day, settled)
};
}

// Each ends once players with little time a day have come far enough for it.
constexpr Contest contests[] = {
    {ERankType::Peerage, 4, EMailTemplate::PeerageRank, &OpsBase::peerageLimit},
    {ERankType::HeroSoul, 5, EMailTemplate::SoulRank, &OpsBase::heroSoulLimit},
    {ERankType::DiamondCost, 6, EMailTemplate::SpendingRank, &OpsBase::diamondCostLimit},
    {ERankType::FV, 7, EMailTemplate::PowerRank, &OpsBase::fvLimit},
    {ERankType::WorldDungeon, 8, EMailTemplate::WorldRank, &OpsBase::worldDungeonLimit},
};
static const Kept<Opening> opening{"OpeningRanks"};

// open() must have run before: with `day` still 0, each contest would seem to have ended long ago.
// With 4 days, a world begun on a Monday settles at the midnight that starts Friday.
static std::int64_t settleTime(const World& world, const Contest& contest) {
    return world.read(opening).day + contest.days * Day;
}

static const OpsRankDetail* resultOf(const World& world, const Contest& contest) {
    auto& settled = world.read(opening).settled;
    auto result = std::ranges::find(settled, contest.rankType, &OpsRankDetail::RankType);
    return result == settled.end() ? nullptr : &*result;
}

// Gives the final result once there is one, so later progress doesn't change it. Until then the
// list is worked out anew from the real players and 30 rivals.
static OpsRankDetail standings(World& world, const Contest& contest) {
    if (auto result = resultOf(world, contest)) return *result;
    std::vector<Player*> players = world.realPlayers();
    for (int i = 0; i < Rivals; ++i) players.push_back(world.find(inventedId(BestRival + i * RivalsApart)));
    auto list = rankAmong(players, contest.rankType, (*kOpsBaseTable).*contest.least);
    if (std::ssize(list) > Rewarded) list.resize(Rewarded);
    const std::int64_t end = settleTime(world, contest);
    // Settling waits for the next TIME_PASSES, which may come after the end. Times past the end
    // are cut back to it.
    for (auto& entry : list) entry.RankData.RankTm = std::min(entry.RankData.RankTm, end);
    return {contest.rankType, Rewarded, std::min(serverTime(), end), end, std::move(list)};
}

static void winHeirloom(Player& winner) {
    auto& heirloom = winner[g_GameData::OpenServerInfo].OpsRankHeirloom;
    // The entry is created with the first win, and GS_OpenServer_RankHeirloom refuses players who
    // have none.
    if (!heirloom) heirloom.emplace();
    ++heirloom->WinCount;
    if (winner.online) runRoleRules(Moment::Enters, winner);  // brings the winner's data up to date before it is sent
    winner.sync<GS_Game_Data_Req>();
}

static void settle(World& world, const Contest& contest) {
    OpsRankDetail result = standings(world, contest);
    for (auto& [role, place] : result.RankList) {
        // Rivals keep their places but get no mail. A real player behind two of them is third and
        // gets the award for third place.
        if (isInvented(role.RoleId)) continue;
        Player& winner = need(world.find(role.RoleId));
        sendMail(winner, {.templateId = contest.mail,
                          .params = {std::to_string(place.Rank)},
                          .awards = getOpsAward(contest.rankType, place.Rank),
                          .important = true});
        if (place.Rank == 1) winHeirloom(winner);
    }
    // Comes last, as the loop still reads the list that is moved away here. From now on resultOf()
    // finds it and TIME_PASSES won't settle it again.
    world[opening].settled.push_back(std::move(result));
}

static void open(World& world) {
    // Only the first call in a world sets the day; later ones find it set.
    if (!world.read(opening).day) world[opening].day = today().start;
}

ENTERS(openingRanks) {
    World& world = player.world();
    open(world);
    OpenServerInfo& info = player[g_GameData::OpenServerInfo];
    info.OpsRankEndTm = world.read(opening).day + Lasts;
    // Cleared first, because the list is built again on each entry and would otherwise grow.
    info.OpsRankBasicList.clear();
    for (auto& contest : contests) info.OpsRankBasicList.push_back({settleTime(world, contest)});
}

TIME_PASSES(openingRanks) {
    World& world = player.world();
    open(world);
    // Any player's rule may settle a contest for the whole world, and resultOf() keeps the next
    // one from repeating it.
    for (auto& contest : contests)
        if (serverTime() >= settleTime(world, contest) && !resultOf(world, contest)) settle(world, contest);
}

SERVE(GS_OpenServer_RankTop) {
    ack.OpsRankTopList.emplace();
    for (auto& contest : contests) {
        OpsRankDetail now = standings(player.world(), contest);
        OpsRankTop& top = ack.OpsRankTopList->emplace_back(OpsRankTop{now.RankType, now.SettleTm});
        // With nobody in the ranking, the top is sent without a player.
        if (!now.RankList.empty()) top.RankDetail = now.RankList.front();
    }
}

SERVE(GS_OpenServer_RankList) {
    auto contest = std::ranges::find(contests, req.RankType, &Contest::rankType);
    need(contest != std::end(contests));
    ack.OpsRankDetail = standings(player.world(), *contest);
}

SERVE(GS_OpenServer_RankHeirloom) {
    auto& heirloom = player[g_GameData::OpenServerInfo].OpsRankHeirloom;
    // TargetAward is the number of wins already paid out, so there must be newer ones.
    need(heirloom && heirloom->WinCount > heirloom->TargetAward, EErrorCode::TargetNotReached);
    // With 3 wins of which 1 is paid, the exchange returns 1 and stores 3. That leaves 2 wins, or
    // 20 tickets.
    int wins = heirloom->WinCount - std::exchange(heirloom->TargetAward, heirloom->WinCount);
    player.give(EResourceType::Money, EMoneyType::BarGeneral, wins * HeirloomTickets);
    ack.OpsRankHeirloom = *heirloom;
}
