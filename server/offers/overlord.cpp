// The overlord's track. A period lasts eight weeks, in which the daily tasks alone lead almost to the last award. Every
// level adds to the score, and players who have bought the track are ranked by level.
#include "server/offers/overlord.h"

#include "game/common/tables/progress_tables.h"
#include "protocol/overlord.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/goods.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/serve.h"

// Moves each player from one period to the next, and handles levels, awards and the ranking in
// between. Players do not all change at one moment: beginPeriod runs when TIME_PASSES or a request
// finds a player's old period over, settles that period and writes a fresh track. Requests
// therefore take the track from trackOf or trackWithHero and not straight from the section. Levels
// are gained through addLevels, which raises the score along with them, and takeLevels collects
// their awards.
constexpr Cycle Periods{.every = 8 * Week};
constexpr int TrackGoods = 330001, ScoreOfALevel = 20;
constexpr int Listed = 50, Awarded = 100;  // places of the ranking; everybody below counts as the next one
static const OverlordLevelOffer LevelOffer{.Index = 1, .LimitNum = 150, .Diamond = 150};
static const Kept<std::map<std::int64_t, int>> finalLevels{"OverlordFinalLevels"};  // by the start of the period

// The strongest rival ends a period at level 160, the fiftieth at about 85. A third of that is bought on the first day.
static int rivalLevel(int place, const OverlordBaseInfo& period) {
    constexpr double Best = 160, Decline = 0.16, HeadStart = 1. / 3;
    // Capped at 1, since a period is settled after its end, perhaps much later, and the rivals
    // must not grow on.
    double passed = std::min(1., double(serverTime() - period.StartTm) / double(period.EndTm - period.StartTm));
    // The first place starts at 160 / 3, cut to 53, stands at 106 halfway and ends at 160. A place
    // of 0 would divide by zero; ranking calls this only for a nonzero one.
    return int(Best / std::pow(place, Decline) * std::lerp(HeadStart, 1., passed));
}

// The player's level in a period; 0 without its track. Past levels are kept, since rivals may look back later.
static int rankedLevel(const Player& player, std::int64_t periodStart) {
    auto& track = player.read(g_GameData::OverlordInfo);
    // The period asked for may still be in the track, if this player has not moved on yet.
    if (track.BaseInfo.StartTm == periodStart) return track.BaseInfo.Active ? track.LevelInfo.Level : 0;
    auto& finals = player.read(finalLevels);
    return finals.contains(periodStart) ? finals.at(periodStart) : 0;
}

static std::vector<Ranked> ranking(World& world, const OverlordBaseInfo& period, int places) {
    return bestPlayers(world, places, [&](const Player& player) {
        int place = placeOf(player.id());
        return place ? rivalLevel(place, period) : rankedLevel(player, period.StartTm);
    });
}

static void sendRankAward(Player& player, const OverlordBaseInfo& period) {
    auto best = ranking(player.world(), period, Awarded);
    // Someone not listed gets the place after the last one: 101 if the list holds 100.
    int rank = int(std::ranges::find(best, &player, &Ranked::player) - best.begin()) + 1;
    if (auto tier = overlordRankAwards.reached(rank))
        sendMail(player, {EMailTemplate::SeasonRank, {std::to_string(rank)}, tier->awardList});
}

static bool isPeriodDue(const Player& player) {
    return hasFunction(player, EFuncType::Overlord) &&
           player.read(g_GameData::OverlordInfo).BaseInfo.EndTm <= serverTime();
}

static int firstThemeHero() { return std::ranges::find(qnOverlordThemeTable, 1, &OverlordThemeRow::preview)->hero; }

// Claims everything up to that level, on both lines if the second one is bought.
static AwardList takeLevels(OverlordInfo& track, int level) {
    AwardList awards;
    // claimed is the highest level taken on a line, so the rows must come in rising order. With 10
    // claimed and a level of 12, rows 11 and 12 are given.
    auto take = [&](int& claimed, int at, const AwardList& line) {
        if (at <= claimed || at > level) return;
        awards.insert(awards.end(), line.begin(), line.end());
        claimed = at;
    };
    const int hero = track.BaseInfo.HeroTid ? track.BaseInfo.HeroTid : firstThemeHero();
    for (auto& row : qnOverlordLevelAwardTable) {
        take(track.LevelInfo.LowAward, row.level, row.lowAward);
        // This line has a mark of its own. Whoever buys the track at level 12 can claim its awards
        // from the first level on, even if the free ones are long taken.
        if (track.BaseInfo.Active) take(track.LevelInfo.HighAward, row.level, row.boughtLine(hero));
    }
    return awards;
}

static void beginPeriod(Player& player) {
    auto& track = player[g_GameData::OverlordInfo];
    sendUnclaimed(player, takeLevels(track, track.LevelInfo.Level));
    if (track.BaseInfo.Active) {
        // Needs the old track still in place, as rankedLevel finds this player's level there by
        // the start of the period.
        sendRankAward(player, track.BaseInfo);
        player[finalLevels][track.BaseInfo.StartTm] = track.LevelInfo.Level;
    }
    Period period = Periods.current();
    // Clears the hero, the purchase, the levels and the score as well, and renews the offer of
    // levels.
    track = {.BaseInfo = {.StartTm = period.start, .EndTm = period.end, .GoodsId = TrackGoods},
             .LevelInfo = {.BuyLevelList = {LevelOffer}}};
}

TIME_PASSES(overlord) {
    if (!isPeriodDue(player)) return;
    beginPeriod(player);
    player.sync<GS_Overlord_Data_Req>();
}

static OverlordInfo& currentTrack(Player& player) {
    if (isPeriodDue(player)) beginPeriod(player);
    return player[g_GameData::OverlordInfo];
}
static OverlordInfo& trackOf(Player& player) {
    needFunction(player, EFuncType::Overlord);
    return currentTrack(player);
}
static OverlordInfo& trackWithHero(Player& player) {
    OverlordInfo& track = trackOf(player);
    // Until a theme is chosen there is no hero to pick the goods by. Each new period asks for the
    // choice again.
    need(track.BaseInfo.HeroTid != 0);
    return track;
}

static void addLevels(OverlordInfo& track, int levels) {
    track.LevelInfo.Level += levels;
    track.ScoreInfo.Score += levels * ScoreOfALevel;
}

void addOverlordExp(Player& player, int exp) {
    // Checked here first, since trackOf would refuse, and with it the action that earned the exp.
    if (!hasFunction(player, EFuncType::Overlord)) return;
    OverlordInfo& track = trackOf(player);
    int sum = track.LevelInfo.Exp + exp;
    addLevels(track, sum / kOverlordBaseTable->levelExp);
    // With a levelExp of 100, 80 held and 150 gained make 230: two levels, and 30 left over.
    track.LevelInfo.Exp = sum % kOverlordBaseTable->levelExp;
    if (sum >= kOverlordBaseTable->levelExp) player.sync<GS_Overlord_Data_Req>();
}

SERVE(GS_Overlord_Data) { ack.OverlordInfo = trackOf(player); }

SERVE(GS_Overlord_ThemeSet) {
    OverlordInfo& track = trackOf(player);
    need(!track.BaseInfo.HeroTid, EErrorCode::OwnedAlready);
    need(need(qnOverlordThemeTable.getRecord(req.HeroTid)).preview == 1);
    track.BaseInfo.HeroTid = req.HeroTid;
    ack.OverlordInfo = track;
}

SERVE(GS_Overlord_BuyLevel) {
    OverlordInfo& track = trackWithHero(player);
    auto& offers = track.LevelInfo.BuyLevelList;
    auto offer = std::ranges::find(offers, req.Index, &OverlordLevelOffer::Index);
    need(offer != offers.end());
    need(req.Count <= offer->left(), EErrorCode::LimitReached);
    player.pay(EMoneyType::Diamond, req.Count * offer->Diamond);
    offer->BuyCount += req.Count;
    addLevels(track, req.Count);
    ack.OverlordInfo = track;
}

SERVE(GS_Overlord_LevelAward) {
    OverlordInfo& track = trackWithHero(player);
    need(req.Level <= track.LevelInfo.Level, EErrorCode::TargetNotReached);
    AwardList awards = takeLevels(track, req.Level);
    // Nothing collected means that the marks have already passed the rows up to this level.
    need(!awards.empty(), EErrorCode::AwardTaken);
    player.give(mergeAwards(awards));
    ack.OverlordInfo = track;
}

SERVE(GS_Overlord_Exchange) {
    OverlordInfo& track = trackWithHero(player);
    auto& row = need(qnOverlordExchangeTable.getRecord(req.Index));
    need(track.BaseInfo.Active, EErrorCode::Locked);
    need(track.LevelInfo.Level >= row.unlockLvl, EErrorCode::LevelTooLow);
    need(!row.isUsedUp(track.ScoreInfo.Exchange[row.index]++), EErrorCode::SoldOut);
    need(track.ScoreInfo.Score >= row.score, EErrorCode::MoneyNotEnough);
    // Spends the score only. The level, and with it the place in the ranking, stays.
    track.ScoreInfo.Score -= row.score;
    player.give({row.goods(track.BaseInfo.HeroTid)});
    ack.OverlordInfo = track;
}

SERVE(GS_Overlord_RankList) {
    auto& list = ack.RankList.emplace();
    // The size is read before the new entry is added, so places start at 1.
    for (auto [rival, level] : ranking(player.world(), trackOf(player).BaseInfo, Listed))
        list.push_back({rival->read(g_GameData::RoleBaseInfo), {int(list.size()) + 1, level}});
}

static const Goods boughtLine{{
    .is = [](const VipShopRow& goods) { return goods.goodsId == TrackGoods; },
    .onOffer = [](Player& player, const VipShopRow&) { return hasFunction(player, EFuncType::Overlord); },
    .owned = [](Player& player, const VipShopRow&) { return currentTrack(player).BaseInfo.Active != 0; },
    .deliver =
        [](Player& player, const VipShopRow&) {
            // currentTrack begins a due period first, so the purchase falls into the running one
            // and not into one that is over.
            currentTrack(player).BaseInfo.Active = 1;
            player.sync<GS_Overlord_Data_Req>();
        },
}};

RICH_ROLE(overlord) {  // partly done, with free awards to claim and the track not bought yet
    beginPeriod(player);
    OverlordInfo& track = player[g_GameData::OverlordInfo];
    track.BaseInfo.HeroTid = firstThemeHero();
    addLevels(track, 12);
    track.LevelInfo.Exp = 40;
    // Leaves the free awards of levels 11 and 12 to claim.
    track.LevelInfo.LowAward = 10;
}
