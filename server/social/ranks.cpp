/*
 * Keeps the rankings and pays awards for what the world's players have reached. Each RANKING
 * registers how its value is found, and listOf() uses that to mix real and invented players into
 * one list, unless the ranking brings its own ladder. TIME_PASSES notes when a real player's value
 * last changed, which decides between equal values. The lists go to the client, supply the tops,
 * and name the first to reach each award, who is then kept with the world.
 */
#include "server/social/ranks.h"

#include "game/common/tables/force_tables.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/force.h"
#include "protocol/hero_soul.h"
#include "protocol/world.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"

constexpr int Listed = 50;

namespace {
// `since` is the time at which the present value was first seen, not when it was last checked.
struct Standing {
    std::int64_t value = 0, since = 0;
    FIELDS(Standing, value, since)
};
}
static const Kept<Standing> standing{"RankStanding"};                  // of real players, by type
static const Kept<std::vector<ReachAward>> firstThere{"RankReached"};  // of the world, by type

static std::map<int, Ranking>& rankings() {
    // Made on the first call, so that rankings registered before main() find it whatever the order
    // in which files are initialised.
    static std::map<int, Ranking> byType;
    return byType;
}
// A type that is already registered keeps its first ranking, and the result is then false.
bool addRanking(int rankType, const Ranking& ranking) { return rankings().emplace(rankType, ranking).second; }

// ---- What is counted

static std::int64_t chapterPassedWith(std::int64_t levelId) {
    int chapter = qnForceLevelTable[int(levelId)].fid;
    // A chapter counts once its last level is passed. The last level of chapter 5 gives 5, an
    // earlier one of that chapter gives 4.
    return levelId == getMaxForceLevelId(chapter) ? chapter : chapter - 1;
}

// Invented players have no soul halls and no spending, so both are estimated from their level.
static std::int64_t soulLevels(const Player& player) {
    // An invented player of level 60 gets 60 * 60 / 30 = 120.
    std::int64_t levels = isInvented(player.id()) ? player.level() * player.level() / 30 : 0;
    for (auto& hall : player.read(g_GameData::HeroSoulInfo).HallList)
        for (auto& soul : hall.HeroList) levels += soul.Level;
    return levels;
}
static std::int64_t diamondsSpent(const Player& player) {
    // At level 60 this makes 36000 for an invented player.
    return isInvented(player.id()) ? player.level() * player.level() * 10 : counted(player, ETaskType::CostDiamond);
}
static std::int64_t roleLevel(const Player& player) { return player.level(); }
static std::int64_t power(const Player& player) { return player.read(g_GameData::RoleBaseInfo).FV; }
static std::int64_t campaignLevel(const Player& player) { return player.read(g_GameData::ForceInfo).LevelId; }
static std::int64_t title(const Player& player) { return player.read(g_GameData::PeerageInfo).BaseInfo.PeerageId; }
static std::int64_t dungeonLevel(const Player& player) {
    return player.read(g_GameData::WorldInfo).DungeonInfo.PassLevel;
}

RANKING(RoleLevel, {roleLevel})
RANKING(FV, {power})
RANKING(Force, {campaignLevel, chapterPassedWith})
RANKING(WorldDungeon, {dungeonLevel})
RANKING(HeroSoul, {soulLevels})
RANKING(Peerage, {title})
RANKING(DiamondCost, {diamondsSpent})

TIME_PASSES(ranks) {
    for (auto& [type, ranking] : rankings()) {
        std::int64_t value = ranking.valueOf ? ranking.valueOf(player) : 0;
        // Written only on a change. Renewing the time on every pass would cost a player the lead
        // over others with the same value.
        if (value != player.read(standing(type)).value) player[standing(type)] = {value, serverTime()};
    }
}

// ---- The lists

// Invented players got there in the past few days.
static RankDetail standingOf(const Player& player, int rankType, std::int64_t value) {
    // Zero for a real player, whose time comes from the stored standing.
    const int place = placeOf(player.id());
    // Spreads the times over the three days before today's midnight, without storing them. Place
    // 10 in type 2 gives 1310 + 1954 = 3264 minutes, a little over two days.
    std::int64_t since = place ? today().start - (place * 131 + rankType * 977) * Minute % (3 * Day)
                               : player.read(standing(rankType)).since;
    return {player.read(g_GameData::RoleBaseInfo), {.Value = value, .RankTm = since}};
}

static void number(std::vector<RankDetail>& list) {
    for (int rank = 0; RankDetail & entry : list) entry.RankData.Rank = ++rank;
}

void putInOrder(std::vector<RankDetail>& list) {
    // The value is negated to put the highest first while the time still sorts the earliest first.
    std::ranges::stable_sort(list, {}, [](auto& one) { return std::pair(-one.RankData.Value, one.RankData.RankTm); });
    number(list);
}

// The type must be registered with a valueOf. Players below `least` are left out before places are
// given, so they leave no gaps.
std::vector<RankDetail> rankAmong(const std::vector<Player*>& players, int rankType, std::int64_t least) {
    std::vector<RankDetail> list;
    for (Player* player : players)
        if (std::int64_t value = rankings().at(rankType).valueOf(*player); value >= least)
            list.push_back(standingOf(*player, rankType, value));
    putInOrder(list);
    return list;
}

static std::vector<RankDetail> listOf(World& world, int rankType) {
    auto ranking = rankings().find(rankType);
    std::vector<RankDetail> list;
    if (ranking == rankings().end()) return list;
    // A ladder has an order of its own, so its entries are numbered as they come and not sorted by
    // value.
    if (auto ladder = ranking->second.ladder) {
        for (auto [player, value] : ladder(world, Listed))
            list.push_back({player->read(g_GameData::RoleBaseInfo), {.Value = value}});
        number(list);
        return list;
    }
    std::vector<Player*> players = world.realPlayers();
    // Fifty invented players are enough to fill the list, as the real ones can only push them
    // down.
    for (int place = 1; place <= Listed; ++place) players.push_back(world.find(inventedId(place)));
    list = rankAmong(players, rankType);
    if (std::ssize(list) > Listed) list.resize(Listed);
    return list;
}

// Below the list, the player's place among the invented players is found by binary search.
static std::optional<RankData> ownPlace(Player& player, int rankType, const std::vector<RankDetail>& list) {
    for (auto& entry : list)
        if (entry.RoleBaseInfo.RoleId == player.id()) return entry.RankData;
    // Also the way out for a type without a ranking, for which at() below would throw.
    if (list.empty()) return {};
    const Ranking& ranking = rankings().at(rankType);
    if (ranking.placeOf) {
        int place = ranking.placeOf(player);
        // Place 0 means that the player has none.
        return place ? std::optional(RankData{place}) : std::nullopt;
    }
    const std::int64_t value = ranking.valueOf ? ranking.valueOf(player) : 0;
    // A value of 0 earns no place. This also covers rankings without valueOf, which isAhead()
    // would call.
    if (!value) return {};
    // On equal values the invented player stays ahead. The search needs values that don't rise
    // with the place number.
    auto isAhead = [&](int place) { return ranking.valueOf(*player.world().find(inventedId(place))) >= value; };
    RankData own = standingOf(player, rankType, value).RankData;
    own.Rank = Listed + 1;
    // Places from 51 up to own.Rank are ahead of the player, those from `behind` on are not. The
    // two meet at the first place not ahead: if 51 to 199 are ahead, the rank is 200. `middle`
    // stays below `behind`, so no place after the last is asked for.
    for (int behind = InventedPlayers + 1; own.Rank < behind;) {
        int middle = std::midpoint(own.Rank, behind);
        if (isAhead(middle)) own.Rank = middle + 1;
        else behind = middle;
    }
    return own;
}

// Turns a ranking's value into the one its awards are measured by: for Force, the level becomes
// the chapter passed.
static std::int64_t passValueOf(int rankType, const RankDetail& entry) {
    auto passValue = rankings().at(rankType).passValue;
    return passValue ? passValue(entry.RankData.Value) : entry.RankData.Value;
}

SERVE(GS_Rank_Top) {
    for (int type = ERankType::RoleLevel; type <= ERankType::HeroSoul; ++type)
        if (auto list = listOf(player.world(), type); !list.empty())
            ack.RankTopList.push_back({type, passValueOf(type, list.front()), list.front()});
}

SERVE(GS_Rank_List) {
    // Types in this range without a ranking get an empty list and no own place.
    need(req.RankType >= ERankType::RoleLevel && req.RankType <= ERankType::WorldBoss);
    ack.RankType = req.RankType;
    ack.RankList = listOf(player.world(), req.RankType);
    ack.SelfRank = ownPlace(player, req.RankType, ack.RankList);
}

// ---- The awards

// Invented players got there before any real one, a different one for each award.
static std::optional<RoleBaseInfo> firstToReach(const RankAwardRow& award, std::vector<RankDetail> list) {
    // `list` is a copy, so entries can be struck out here and the caller's list still serves the
    // next award.
    std::erase_if(list, [&](auto& entry) { return passValueOf(award.type, entry) < award.value; });
    if (list.empty()) return {};
    // Award 57 with 50 players left takes index 7. If that is a real player, the best of the list
    // is named instead.
    const RoleBaseInfo& any = list[std::size_t(award.id) % list.size()].RoleBaseInfo;
    return isInvented(any.RoleId) ? any : list.front().RoleBaseInfo;
}

// In the order of the table's group.
static const std::vector<ReachAward>& reachAwards(World& world, int rankType) {
    // Brings the world's kept awards into line with the table and fills in those that somebody has
    // reached by now. Types without awards are refused.
    auto& rows = rankAwardsOf[rankType];
    need(!rows.empty());
    auto list = listOf(world, rankType);
    auto& awards = world[firstThere(rankType)];
    awards.resize(rows.size());
    for (std::size_t i = 0; i < rows.size(); ++i)
        if (!awards[i].RoleBaseInfo || awards[i].AwardId != rows[i]->id)
            awards[i] = {rows[i]->id, firstToReach(*rows[i], list)};
    return awards;
}

SERVE(GS_Rank_ReachAward) { ack = {req.RankType, reachAwards(player.world(), req.RankType)}; }

SERVE(GS_Rank_Award) {
    needFunction(player, EFuncType::Rank);
    RankAwardInfo& info = player[g_GameData::RankAwardInfo];
    std::vector<int> due;
    // An award is due as soon as anybody in the world has reached it; this player's own value
    // doesn't matter.
    for (auto& award : reachAwards(player.world(), req.RankType))
        if (award.RoleBaseInfo && !info.isGained(req.RankType, award.AwardId)) due.push_back(award.AwardId);
    need(!due.empty(), EErrorCode::TargetNotReached);

    auto gain = std::ranges::find(info.RankAward, req.RankType, &RankGain::RankType);
    // The first award of a type creates its entry. insert() returns a valid iterator even if the
    // list had to move.
    if (gain == info.RankAward.end()) gain = info.RankAward.insert(gain, {req.RankType});
    AwardList awards;
    for (int id : due) {
        // Noted as gained, so that isGained() leaves the award out next time.
        gain->GainList.push_back(id);
        std::ranges::copy(qnRankAwardTable(req.RankType, id).awardList, std::back_inserter(awards));
    }
    player.give(mergeAwards(awards));
    ack.RankAwardInfo = info;
}
