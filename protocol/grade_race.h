// The grade race: monthly seasons in which players of all servers climb through grades by points and promotion series
#pragma once
#include "protocol/combat.h"

inline constexpr int GradeStreak = 3;                                // wins in a row that earn a bonus
// Two wins and two losses leave a series open after 2 + 2 = 4 fights, so the fifth must bring one
// side to three. A series therefore lasts three to five fights.
inline constexpr int GradeSeriesFights = 5, GradeSeriesDecided = 3;  // wins or losses that decide a series

// GradeRaceFightInfo::isUnconfirmed() takes any value other than 1 and 2 for an unconfirmed
// outcome, so a new state added here would count as one unless that test changes too.
struct EGradeRaceState {
    static constexpr int Grade = 1, Upgrading = 2;          // ordinary fights; a promotion series
    static constexpr int UpgradSucess = 3, UpgradFail = 4;  // the outcome waits to be confirmed
};
// The outcome of a single fight, and the value to pass to count(). The outcome of the whole series
// is held in RaceState, which uses 3 and 4 instead.
struct EUpgradeRaceState {
    static constexpr int Win = 1, Fail = 2;
};

struct GradeRaceOpenInfo {
    std::int64_t StartTm = 0, EndTm = 0;
    // month() keeps the last two digits: 202612 % 100 = 12. While RaceYm still has its default of
    // 0, the month is 0 as well.
    int Season = 0, RaceYm = 0;  // RaceYm: year and month, such as 202612
    FIELDS(GradeRaceOpenInfo, StartTm, EndTm, Season, RaceYm)
    int month() const { return RaceYm % 100; }
};
// One number records all claims: 4 means that the awards up to grade 4 are taken, and 0 that none
// is.
struct GradeRaceTarget {
    int GradeId = 0;  // awards are claimed up to this grade
    FIELDS(GradeRaceTarget, GradeId)
};
struct GradeRaceAward {
    int GradeId = 0, State = ECommonState::NO;
    ::AwardList AwardList;
    FIELDS(GradeRaceAward, GradeId, State, AwardList)
};
struct GradeRaceSelfInfo {
    // SelectNum counts up, so 2 fights used of 5 allowed leave SelectMax - SelectNum = 3.
    int SelectNum = 0, SelectMax = 0;  // fights against chosen opponents: used, allowed
    GradeRaceTarget TargetAward;
    int SelectBuy = 0, SelectCost = 0;  // fights bought today; price of one in diamonds
    GradeRaceAward SeasonAward;         // for the final grade of last season
    // Unlike SeasonAward, this can be absent and must be tested before it is read.
    std::optional<GradeRaceAward> HistoryAward;
    FIELDS(GradeRaceSelfInfo, SelectNum, SelectMax, TargetAward, SelectBuy, SelectCost, SeasonAward, HistoryAward)
};
struct GradeRaceAchieveInfo {
    int GradeId = 0;  // players start in grade 1, which has no award
    int Score = 0, HistoryBest = 0, FightCount = 0, WinCount = 0;
    FIELDS(GradeRaceAchieveInfo, GradeId, Score, HistoryBest, FightCount, WinCount)
};
struct GradeRaceFightInfo {
    int RaceState = EGradeRaceState::Grade;
    int VictoryCount = 0;            // wins in a row
    // The size is the number of fights recorded so far. With {1, 2, 1}, count(Win) is 2 and
    // count(Fail) is 1, so neither has reached GradeSeriesDecided and the series goes on.
    std::vector<int> UpgradeRecord;  // EUpgradeRaceState, for each fight of the series
    int UpgradeBuffId = 0;
    FIELDS(GradeRaceFightInfo, RaceState, VictoryCount, UpgradeRecord, UpgradeBuffId)
    int count(int outcome) const { return int(std::ranges::count(UpgradeRecord, outcome)); }
    // Holds for a won series as well as a lost one; GS_GradeRace_UpgradeConfirm_Req is the message
    // that answers it.
    bool isUnconfirmed() const {
        return RaceState != EGradeRaceState::Grade && RaceState != EGradeRaceState::Upgrading;
    }
};
struct GradeRaceInfo {
    GradeRaceOpenInfo OpenInfo;
    GradeRaceSelfInfo SelfInfo;
    GradeRaceAchieveInfo AchieveInfo;
    // Can be missing, so check it before calling count() or isUnconfirmed().
    std::optional<GradeRaceFightInfo> FightInfo;
    FIELDS(GradeRaceInfo, OpenInfo, SelfInfo, AchieveInfo, FightInfo)
};
SECTION(::GradeRaceInfo, GradeRaceInfo)

struct GradeRaceOpponent {
    ::RoleBaseInfo RoleBaseInfo;
    GradeRaceAchieveInfo AchieveInfo;
    FIELDS(GradeRaceOpponent, RoleBaseInfo, AchieveInfo)
};

using BeforeAndAfter = std::array<int, 2>;
struct GradeFightChange {
    // Element 0 is the value before the fight and element 1 the value after it: {120, 135} is a
    // gain of 15. The braces matter, because a std::array of int without an initializer would
    // start with indeterminate values.
    BeforeAndAfter ScoreChange{}, VictoryChange{};
    int ScoreProtect = 0;  // 1: a card has protected points and streak
    FIELDS(GradeFightChange, ScoreChange, VictoryChange, ScoreProtect)
};
struct GradeUpgradeInfo {
    BeforeAndAfter GradeChange{}, ScoreChange{};
    FIELDS(GradeUpgradeInfo, GradeChange, ScoreChange)
};
struct GradeLogEntry {
    std::int64_t Time = 0;
    ::ResultInfo ResultInfo;
    FIELDS(GradeLogEntry, Time, ResultInfo)
};

// ---- Shared by several messages

struct GradeRaceChanged : Changed {
    // The leading :: is needed because the member has the same name as its type. Without it the
    // name would change its meaning within the class, which is ill-formed and which GCC rejects.
    std::optional<::GradeRaceInfo> GradeRaceInfo;
    FIELDS_OF(Changed, GradeRaceChanged, GradeRaceInfo)
};
// Here the server picks the opponent, so the reply has to describe the enemy. The reply to a
// chosen fight adds only a PlayerId, since the player picked from a list that already held these
// details.
struct GradeMatchReply : BattleReady {
    GradeRaceOpponent EnemyInfo;
    FIELDS_OF(BattleReady, GradeMatchReply, EnemyInfo)
};
// Chosen, random and promotion fights are all reported in this shape, so only the type of the
// derived message tells them apart.
struct GradeFightReport {
    std::int64_t PlayerId = 0;
    ::BattleResult BattleResult;
    FIELDS(GradeFightReport, PlayerId, BattleResult)
};
struct GradeFightBalance : BattleBalance {
    std::optional<::GradeRaceInfo> GradeRaceInfo;
    // Test this before showing a change of points. For a promotion fight, read the progress from
    // UpgradeRecord in GradeRaceInfo instead.
    std::optional<GradeFightChange> FightInfo;  // missing after a promotion fight
    FIELDS_OF(BattleBalance, GradeFightBalance, GradeRaceInfo, FightInfo)
};

// ---- The season and its awards

struct GS_GradeRace_Data_Req {
    FIELDS(GS_GradeRace_Data_Req)
};
// FIELDS_OF names the direct base, here GradeRaceChanged rather than Changed, even where the
// message adds no members of its own.
struct GS_GradeRace_Data_Ack : GradeRaceChanged {
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_Data_Ack)
};

struct GS_GradeRace_SeasonInit_Req {
    FIELDS(GS_GradeRace_SeasonInit_Req)
};
struct GS_GradeRace_SeasonInit_Ack : GradeRaceChanged {
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_SeasonInit_Ack)
};

// Names no grade, so the client cannot choose which award to claim. TargetAward.GradeId in the
// returned GradeRaceInfo tells how far the claims now reach.
struct GS_GradeRace_TargetAward_Req {
    FIELDS(GS_GradeRace_TargetAward_Req)
};
struct GS_GradeRace_TargetAward_Ack : GradeRaceChanged {
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_TargetAward_Ack)
};

struct GS_GradeRace_HistoryAward_Req {
    FIELDS(GS_GradeRace_HistoryAward_Req)
};
struct GS_GradeRace_HistoryAward_Ack : GradeRaceChanged {
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_HistoryAward_Ack)
};

struct GS_GradeRace_LogList_Req {
    FIELDS(GS_GradeRace_LogList_Req)
};
// Not derived from Changed, so a reply with logs brings no update of the player's data.
struct GS_GradeRace_LogList_Ack {
    std::vector<GradeLogEntry> LogList;
    FIELDS(GS_GradeRace_LogList_Ack, LogList)
};

// ---- Fights against a chosen opponent

struct GS_GradeRace_SelectCombatList_Req {
    FIELDS(GS_GradeRace_SelectCombatList_Req)
};
struct GS_GradeRace_SelectCombatList_Ack {
    std::vector<GradeRaceOpponent> CombatList;
    FIELDS(GS_GradeRace_SelectCombatList_Ack, CombatList)
};

struct GS_GradeRace_SelectFightStart_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_GradeRace_SelectFightStart_Req, PlayerId)
};
struct GS_GradeRace_SelectFightStart_Ack : BattleReady {
    std::int64_t PlayerId = 0;
    FIELDS_OF(BattleReady, GS_GradeRace_SelectFightStart_Ack, PlayerId)
};

struct GS_GradeRace_SelectFightResult_Req : GradeFightReport {
    FIELDS_OF(GradeFightReport, GS_GradeRace_SelectFightResult_Req)
};
struct GS_GradeRace_SelectFightResult_Ack : GradeFightBalance {
    FIELDS_OF(GradeFightBalance, GS_GradeRace_SelectFightResult_Ack)
};

struct GS_GradeRace_SelectBuyCombat_Req {
    // The default is 0, so the sender has to set the number of fights to buy.
    int Count = 0;
    FIELDS(GS_GradeRace_SelectBuyCombat_Req, Count)
};
struct GS_GradeRace_SelectBuyCombat_Ack : GradeRaceChanged {
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_SelectBuyCombat_Ack)
};

// ---- Fights against an opponent found by the server

struct GS_GradeRace_RandomFightStart_Req {
    FIELDS(GS_GradeRace_RandomFightStart_Req)
};
struct GS_GradeRace_RandomFightStart_Ack : GradeMatchReply {
    FIELDS_OF(GradeMatchReply, GS_GradeRace_RandomFightStart_Ack)
};

struct GS_GradeRace_RandomFightResult_Req : GradeFightReport {
    FIELDS_OF(GradeFightReport, GS_GradeRace_RandomFightResult_Req)
};
struct GS_GradeRace_RandomFightResult_Ack : GradeFightBalance {
    FIELDS_OF(GradeFightBalance, GS_GradeRace_RandomFightResult_Ack)
};

// ---- The promotion series

struct GS_GradeRace_UpgradeBuff_Req {
    FIELDS(GS_GradeRace_UpgradeBuff_Req)
};
struct GS_GradeRace_UpgradeBuff_Ack : GradeRaceChanged {
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_UpgradeBuff_Ack)
};

struct GS_GradeRace_UpgradeFightStart_Req {
    FIELDS(GS_GradeRace_UpgradeFightStart_Req)
};
struct GS_GradeRace_UpgradeFightStart_Ack : GradeMatchReply {
    FIELDS_OF(GradeMatchReply, GS_GradeRace_UpgradeFightStart_Ack)
};

struct GS_GradeRace_UpgradeFightResult_Req : GradeFightReport {
    FIELDS_OF(GradeFightReport, GS_GradeRace_UpgradeFightResult_Req)
};
struct GS_GradeRace_UpgradeFightResult_Ack : GradeFightBalance {
    FIELDS_OF(GradeFightBalance, GS_GradeRace_UpgradeFightResult_Ack)
};

struct GS_GradeRace_UpgradeConfirm_Req {
    FIELDS(GS_GradeRace_UpgradeConfirm_Req)
};
struct GS_GradeRace_UpgradeConfirm_Ack : GradeRaceChanged {
    // Compares grade and points before and after the confirmation. It is optional, so a handler
    // must cope without it.
    std::optional<GradeUpgradeInfo> UpgradeInfo;
    FIELDS_OF(GradeRaceChanged, GS_GradeRace_UpgradeConfirm_Ack, UpgradeInfo)
};
