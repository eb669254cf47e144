// The grade race's fights: first for points, up to the next grade, then a series for the promotion.
#include "engine/base/digest.h"
#include "engine/base/random.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/skill_tables.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/common/world.h"
#include "server/social/grade_season.h"
#include "server/social/marquee.h"

constexpr int Offered = 4;
constexpr std::size_t KeptLog = 20;

namespace {
// An empty battle means that there is no match, and the next start looks for a new rival.
struct Match {  // found, but not fought to the end yet
    GradeRaceOpponent rival;
    std::string battle;  // UUID
    std::string team;    // the player's, as a digest
    FIELDS(Match, rival, battle, team)
};

struct RandomTries {  // they recover one by one
    int used = 0;
    Refill refill;
    FIELDS(RandomTries, used, refill)
};

// Holds just the battle's UUID. The result itself is looked up when the log is shown.
struct Logged {
    std::int64_t time = 0;
    std::string battle;
    FIELDS(Logged, time, battle)
};
}

// Stays until a fight against one of them is over, so asking again doesn't bring other opponents.
static const Kept<std::vector<GradeRaceOpponent>> offered{"GradeOffered"};
// Two separate matches, so that one kind of fight doesn't replace the rival of the other.
static const Kept<Match> randomMatch{"GradeRandomMatch"}, upgradeMatch{"GradeUpgradeMatch"};
static const Kept<RandomTries> randomTries{"GradeRandomTries"};
static const Kept<std::vector<Logged>> fightLog{"GradeLog"};  // newest first

// Goes through raceOf, so a new month has already reset the state by the time it is compared.
static GradeRaceInfo& raceIn(Player& player, int state) {
    GradeRaceInfo& race = raceOf(player);
    need(race.FightInfo->RaceState == state, EErrorCode::FightRefused);
    return race;
}

// ---- Opponents

// Invented players stand in for opponents from neighbouring servers. Their strength only depends on their grade, so
// players with better heroes get further.
static const RoleBaseInfo& anyRoleOf(World& world, int grade) {
    // Role levels, in the lowest and in the highest grade. The race opens at 30, also for those with weak heroes.
    constexpr int First = 25, Last = 100;
    // Runs from 0 in the lowest grade to 1 in the highest. Halfway up, the level is 62.5, cut to
    // 62.
    const double way = double(grade - 1) / double(qnGradeTable.size() - 1);
    return playersNear(world, int(std::lerp(First, Last, way)), 1).front()->read(g_GameData::RoleBaseInfo);
}

static std::vector<GradeRaceOpponent> findRivals(Player& player, int count) {
    constexpr int GradesBelow = 4, Servers = 9;  // even at the player's limit, one of four can usually be beaten
    const int own = raceOf(player).AchieveInfo.GradeId;
    std::vector<GradeRaceOpponent> rivals;
    while (std::ssize(rivals) < count) {
        // In grade 9 the rivals come from grades 5 to 9, in grade 3 from 1 to 3.
        const int grade = random(std::max(own - GradesBelow, 1), own);
        const RoleBaseInfo& role = anyRoleOf(player.world(), grade);
        // A role that is already in the list is drawn again. GS_GradeRace_SelectFightStart finds
        // the rival by RoleId, so it must be unique.
        if (std::ranges::count(rivals, role.RoleId, [](auto& one) { return one.RoleBaseInfo.RoleId; })) continue;
        auto& rival = rivals.emplace_back(role, GradeRaceAchieveInfo{.GradeId = grade});
        // Adds 0 to 8 to the server's number, as in 20 % 9 = 2 for place 20. It depends on the
        // role alone, so the same role is always moved by the same amount.
        rival.RoleBaseInfo.ServerId += placeOf(role.RoleId) % Servers;
    }
    return rivals;
}

// The three kinds of fight share one EFuncType, so kind goes into the battle's subject, where
// logFight checks it. A buffId of 0 means no buff.
static BattleInfo openAgainst(Player& player, const GradeRaceOpponent& rival, int kind, int buffId = 0) {
    BattleTeam enemy = teamOf(need(player.world().find(rival.RoleBaseInfo.RoleId), EErrorCode::PlayerNotFound));
    // The team comes with the role's real server, so the rival's data replaces it and the battle
    // shows the same server as the list.
    enemy.RoleBaseInfo = rival.RoleBaseInfo;
    BattlePlan plan{.type = EFuncType::CrossGradeRace, .subject = kind, .enemy = {enemy}};
    if (buffId) plan.buffs = {{buffId, tzTeamBuffTable[buffId].param1}};
    return openBattle(player, plan);
}

// A repeated request gets the same opponent, and the very same battle if that is still open and the team the same.
static void answerMatch(Player& player, Match& match, int kind, int buffId, GradeMatchReply& reply) {
    if (match.battle.empty()) match.rival = findRivals(player, 1).front();
    // The digest covers the line-up and the buff. If either changes, the battle is opened anew,
    // but against the same rival.
    const std::string team = md5(toJson(teamOf(player)) + std::to_string(buffId));
    // The open battle may have been replaced by another one since, hence the comparison of the
    // UUIDs.
    const bool isOpen = !match.battle.empty() && match.battle == openBattleOf(player).UUID && match.team == team;
    reply.BattleInfo = isOpen ? openBattleOf(player) : openAgainst(player, match.rival, kind, buffId);
    reply.EnemyInfo = match.rival;
    match.battle = reply.BattleInfo.UUID;
    match.team = team;
}

// ---- Points

static void logFight(Player& player, const FoughtBattle& battle, int kind) {
    // Keeps a battle of one kind from being reported as another, for instance a random fight as
    // part of the promotion series.
    need(battle.subject == kind, EErrorCode::FightRefused);
    countFight(player, battle.won());
    auto& log = player[fightLog];
    log.insert(log.begin(), {serverTime(), battle.info.UUID});
    // The newest is at the front, so shortening the log cuts off the oldest.
    log.resize(std::min(log.size(), KeptLog));
}

// The next grade's points lead to the promotion series, and fewer than the own grade's to relegation.
static void moveScore(GradeRaceInfo& race, int points) {
    GradeRaceAchieveInfo& own = race.AchieveInfo;
    own.Score = std::max(own.Score + points, 0);
    // UpgradFail stands for relegation here and for a lost series elsewhere.
    // GS_GradeRace_UpgradeConfirm tells them apart by the score.
    if (own.Score < qnGradeTable[own.GradeId].score) race.FightInfo->RaceState = EGradeRaceState::UpgradFail;
    auto next = qnGradeTable.getRecord(own.GradeId + 1);
    // The highest grade has no next one, so its score goes on growing without a series.
    if (!next || own.Score < next->score) return;
    // Points beyond the threshold are dropped: with the next grade at 300, a win of 25 from 290
    // gives 300 and not 315.
    own.Score = next->score;
    race.FightInfo->RaceState = EGradeRaceState::Upgrading;
}

static void scoreFight(Player& player, bool won, GradeFightBalance& ack) {
    GradeRaceInfo& race = raceIn(player, EGradeRaceState::Grade);
    const GradeScore& points = kGradeBaseTable->score;
    // A reference, so the change below must copy the old value before the streak moves.
    int& streak = race.FightInfo->VictoryCount;
    GradeFightChange change{.ScoreChange = {race.AchieveInfo.Score}, .VictoryChange = {streak}};
    if (won) {
        // Counts from 1 to GradeStreak and then starts again at 1, so the extra points come with
        // every GradeStreak-th win in a row.
        streak = streak % GradeStreak + 1;
        moveScore(race, points.gradeWin + (streak == GradeStreak ? points.victory3 : 0));
    } else if (race.AchieveInfo.Score > 0 && player.count(EResourceType::Money, EMoneyType::GradeRaceScore) > 0) {
        // One GradeRaceScore saves both the score and the streak. At a score of 0 there is nothing
        // to lose, and none is spent.
        player.pay(EMoneyType::GradeRaceScore, 1);
        change.ScoreProtect = 1;
    } else {
        streak = 0;
        moveScore(race, points.gradeFail);
    }
    change.ScoreChange[1] = race.AchieveInfo.Score;
    change.VictoryChange[1] = streak;
    ack.FightInfo = change;
    ack.GradeRaceInfo = race;
}

// ---- Against a chosen opponent

static GradeRaceSelfInfo& needSelectFight(Player& player) {
    GradeRaceSelfInfo& self = raceIn(player, EGradeRaceState::Grade).SelfInfo;
    // Only checks for an attempt. It is counted when the result comes in, not when the battle is
    // opened.
    need(self.SelectNum < self.SelectMax, EErrorCode::NoAttempts);
    return self;
}

SERVE(GS_GradeRace_SelectCombatList) {
    needSelectFight(player);
    if (player.read(offered).empty()) player[offered] = findRivals(player, Offered);
    ack.CombatList = player.read(offered);
}

SERVE(GS_GradeRace_SelectFightStart) {
    needSelectFight(player);
    auto& rivals = player.read(offered);
    auto rival = std::ranges::find(rivals, req.PlayerId, [](auto& one) { return one.RoleBaseInfo.RoleId; });
    need(rival != rivals.end(), EErrorCode::PlayerNotFound);
    ack.BattleInfo = openAgainst(player, *rival, COMBAT_TYPE_GRADERACESELECT);
    ack.PlayerId = req.PlayerId;
}

SERVE_RESULT(GS_GradeRace_SelectFightResult, EFuncType::CrossGradeRace) {
    ++needSelectFight(player).SelectNum;
    player[offered].clear();
    logFight(player, battle, COMBAT_TYPE_GRADERACESELECT);
    scoreFight(player, battle.won(), ack);
}

// ---- Against an opponent found by the server

static void useRandomTry(Player& player) {
    const int most = kGradeBaseTable->select.initNum, every = kGradeBaseTable->random.recover;
    RandomTries& tries = player[randomTries];
    // Tries that have recovered since the last call are taken off first, so they already count for
    // the check below.
    tries.used -= int(tries.refill.take(most - tries.used, most, every));
    need(tries.used < most, EErrorCode::NoAttempts);
    tries.refill.take(most - ++tries.used, most, every);  // starts the wait for the next one
}

SERVE(GS_GradeRace_RandomFightStart) {
    raceIn(player, EGradeRaceState::Grade);
    // Must come before answerMatch, which fills in the battle. While a match is pending, starting
    // again costs no further try.
    if (player.read(randomMatch).battle.empty()) useRandomTry(player);
    answerMatch(player, player[randomMatch], COMBAT_TYPE_GRADERACERANDOM, 0, ack);
}

SERVE_RESULT(GS_GradeRace_RandomFightResult, EFuncType::CrossGradeRace) {
    // Forgetting the match makes the next start find a new rival and use a try.
    player[randomMatch] = {};
    logFight(player, battle, COMBAT_TYPE_GRADERACERANDOM);
    scoreFight(player, battle.won(), ack);
}

// ---- The promotion series

SERVE(GS_GradeRace_UpgradeBuff) {
    GradeRaceInfo& race = raceIn(player, EGradeRaceState::Upgrading);
    auto& buffs = kGradeBaseTable->upgrade.buffList;
    player.pay(EMoneyType::Diamond, kGradeBaseTable->upgrade.buffCost);
    // A new buff replaces the old one. It also changes the digest in answerMatch, so a series
    // battle already open is opened again with the new buff.
    race.FightInfo->UpgradeBuffId = buffs.at(random(0, int(buffs.size()) - 1));
    ack.GradeRaceInfo = race;
}

SERVE(GS_GradeRace_UpgradeFightStart) {
    const int buffId = raceIn(player, EGradeRaceState::Upgrading).FightInfo->UpgradeBuffId;
    answerMatch(player, player[upgradeMatch], COMBAT_TYPE_GRADERACEUPGRADE, buffId, ack);
}

// If the season has ended in the meantime, the series is gone.
SERVE_RESULT(GS_GradeRace_UpgradeFightResult, EFuncType::CrossGradeRace) {
    GradeRaceFightInfo& series = *raceOf(player).FightInfo;
    player[upgradeMatch] = {};
    logFight(player, battle, COMBAT_TYPE_GRADERACEUPGRADE);
    if (series.RaceState == EGradeRaceState::Upgrading) {
        series.UpgradeRecord.push_back(battle.won() ? EUpgradeRaceState::Win : EUpgradeRaceState::Fail);
        // Counts the results equal to the latest one. The series ends as soon as wins or defeats
        // reach GradeSeriesDecided.
        if (series.count(series.UpgradeRecord.back()) == GradeSeriesDecided)
            series.RaceState = battle.won() ? EGradeRaceState::UpgradSucess : EGradeRaceState::UpgradFail;
    }
    ack.GradeRaceInfo = raceOf(player);
}

static void announceTier(Player& player, int gradeId) {
    constexpr const char* Gold = "0xFFB400";
    announce(player.world(), EScrollTemplate::Grade,
             {std::to_string(player.world().serverId), nameOf(player), Gold, qnGradeTable[gradeId].name.key});
}

// If there is nothing to confirm, this only reports the current state.
SERVE(GS_GradeRace_UpgradeConfirm) {
    GradeRaceInfo& race = raceOf(player);
    if (race.FightInfo->isUnconfirmed()) {
        GradeRaceAchieveInfo& own = race.AchieveInfo;
        // A copy, because own is changed below and the answer shows both states.
        const GradeRaceAchieveInfo before = own;
        const bool promoted = race.FightInfo->RaceState == EGradeRaceState::UpgradSucess;
        // Fewer points than the grade needs mean relegation. Otherwise UpgradFail was a lost
        // series, which keeps the grade and only changes the score.
        const bool relegated = own.Score < qnGradeTable[own.GradeId].score;
        if (!relegated) own.Score += promoted ? kGradeBaseTable->score.upgradeWin : kGradeBaseTable->score.upgradeFail;
        // The flags count as 0 or 1: from grade 9, a promotion leads to 10, a relegation to 8 and
        // a lost series stays at 9.
        setGrade(race, own.GradeId + promoted - relegated);
        // The row of the grade just left decides whether the step is announced to the world.
        if (promoted && qnGradeTable[before.GradeId].bigGrade) announceTier(player, own.GradeId);
        // Clears the state, the series, the streak and the buff together, so that fights for
        // points can start again.
        race.FightInfo.emplace();
        ack.UpgradeInfo = {{before.GradeId, own.GradeId}, {before.Score, own.Score}};
    }
    ack.GradeRaceInfo = race;
}

SERVE(GS_GradeRace_LogList) {
    // Fights whose result can no longer be found are left out of the answer.
    for (auto& fight : player.read(fightLog))
        if (auto result = findResult(player.world(), fight.battle)) ack.LogList.push_back({fight.time, *result});
}
