/*
 * Keeps a player's grade race in step with the calendar month and hands out its awards. There is
 * no common moment at which a season ends: raceOf compares the month when the race is used and, if
 * it has changed, closes the old season before opening the new one. Callers should therefore take
 * the race from raceOf and not from the section. Grades are changed through setGrade, which also
 * keeps the best grade and the award for it up to date.
 */
#include "server/social/grade_season.h"

#include "game/common/tables/contest_tables.h"
#include "game/common/tables/vip_tables.h"
#include "server/common/calendar.h"
#include "server/common/claim.h"
#include "server/common/function.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/tasks.h"

constexpr int FirstGrade = 1, GradesLostInNewSeason = 5;

// Without a fight in the season, endSeason gives no award for the final grade.
static const Kept<bool> foughtThisSeason{"GradeFought"};

void setGrade(GradeRaceInfo& race, int gradeId) {
    GradeRaceAchieveInfo& own = race.AchieveInfo;
    own.GradeId = gradeId;
    own.HistoryBest = std::max(own.HistoryBest, gradeId);
    auto& goal = kGradeBaseTable->history;
    auto& award = race.SelfInfo.HistoryAward;
    if (!award) award = {.GradeId = goal.gradeId, .AwardList = goal.awardList};
    // Only an award in state NO is opened, so one that has been claimed isn't offered again when
    // the grade changes.
    if (award->State == ECommonState::NO && own.HistoryBest >= award->GradeId) award->State = ECommonState::YES;
}

void countFight(Player& player, bool won) {
    GradeRaceAchieveInfo& own = player[g_GameData::GradeRaceInfo].AchieveInfo;
    ++own.FightCount;
    own.WinCount += won;
    player[foughtThisSeason] = true;
}

static AwardList takeTargets(GradeRaceInfo& race) {
    AwardList awards;
    // The reference writes progress back into the race. With grade 7 taken and grade 9 reached, it
    // collects the rows 8 and 9 and leaves 9 as taken. The awards depend on the season's month, so
    // this must run before OpenInfo is replaced.
    for (int& taken = race.SelfInfo.TargetAward.GradeId; taken < race.AchieveInfo.GradeId;)
        std::ranges::copy(qnGradeTargetAwardTable[++taken].award(race.OpenInfo.month()), std::back_inserter(awards));
    return awards;
}

// The award for the final grade can be claimed during the next season.
static void endSeason(Player& player, GradeRaceInfo& race) {
    // A promotion that was won but not confirmed still counts for the final grade.
    const bool wasPromoted = race.FightInfo && race.FightInfo->RaceState == EGradeRaceState::UpgradSucess;
    setGrade(race, race.AchieveInfo.GradeId + wasPromoted);
    AwardList left = takeTargets(race);
    // Reads the mark and clears it for the new season in one step.
    if (std::exchange(player[foughtThisSeason], false)) {
        GradeRaceAward& award = race.SelfInfo.SeasonAward;
        // An older award that was never claimed is about to be overwritten, so it goes out with
        // the targets left over.
        if (award.State == ECommonState::YES) std::ranges::copy(award.AwardList, std::back_inserter(left));
        award = {race.AchieveInfo.GradeId, ECommonState::YES, qnGradeTable[race.AchieveInfo.GradeId].settleAward};
    }
    sendUnclaimed(player, left);
}

static void renewSeason(Player& player) {
    const Period month = thisMonth();
    // Several missed months are closed as one season, so the grades are lost just once.
    if (player.read(g_GameData::GradeRaceInfo).OpenInfo.RaceYm == month.number) return;
    GradeRaceInfo& race = player[g_GameData::GradeRaceInfo];
    endSeason(player, race);
    race.OpenInfo = {month.start, month.end, race.OpenInfo.Season + 1, month.number};
    // Grade 11 becomes 6, and grade 3 becomes 1 instead of -2.
    setGrade(race, std::max(race.AchieveInfo.GradeId - GradesLostInNewSeason, FirstGrade));
    race.AchieveInfo.Score = qnGradeTable[race.AchieveInfo.GradeId].score;
    // The targets start over, so somebody who begins in grade 6 can claim those of grades 2 to 6
    // at once.
    race.SelfInfo.TargetAward = {FirstGrade};
    race.FightInfo.emplace();
}

GradeRaceInfo& raceOf(Player& player) {
    needFunction(player, EFuncType::CrossGradeRace);
    renewSeason(player);
    return player[g_GameData::GradeRaceInfo];
}

// Even while it is locked: the red point needs the season's times as soon as it is unlocked.
ENTERS(gradeRace) { renewSeason(player); }

NEW_DAY(gradeRace) {
    GradeRaceSelfInfo& self = player[g_GameData::GradeRaceInfo].SelfInfo;
    self.SelectNum = self.SelectBuy = 0;
    // Bought attempts last for the day: the maximum goes back to the table's number, used up or
    // not.
    self.SelectMax = kGradeBaseTable->select.initNum;
    self.SelectCost = kGradeBaseTable->select.buyCost;
}

static void claim(Player& player, GradeRaceAward& award) {
    // Comes first, so that a refused claim gives nothing.
    claimOnce(award.State);
    player.give(award.AwardList);
}

SERVE(GS_GradeRace_Data) { ack.GradeRaceInfo = raceOf(player); }

SERVE(GS_GradeRace_SeasonInit) {
    claim(player, raceOf(player).SelfInfo.SeasonAward);
    ack.GradeRaceInfo = raceOf(player);
}

SERVE(GS_GradeRace_HistoryAward) {
    // The award is optional but present here, as opening a season in renewSeason calls setGrade,
    // which fills it.
    claim(player, *raceOf(player).SelfInfo.HistoryAward);
    ack.GradeRaceInfo = raceOf(player);
}

SERVE(GS_GradeRace_TargetAward) {
    GradeRaceInfo& race = raceOf(player);
    need(race.SelfInfo.TargetAward.GradeId < race.AchieveInfo.GradeId, EErrorCode::TargetNotReached);
    player.give(takeTargets(race));
    ack.GradeRaceInfo = race;
}

SERVE(GS_GradeRace_SelectBuyCombat) {
    GradeRaceSelfInfo& self = raceOf(player).SelfInfo;
    const int allowed = qnVipTable[player.read(g_GameData::RoleBaseInfo).VipLevel].gradeSelectBuy;
    need(self.SelectBuy + req.Count <= allowed, EErrorCode::LimitReached);
    player.pay(EMoneyType::Diamond, self.SelectCost * req.Count);
    self.SelectBuy += req.Count;
    self.SelectMax += req.Count;
    ack.GradeRaceInfo = raceOf(player);
}

// Reads the section directly, so it also works while the race is locked.
MEASURE(GradeHistoryBest) { return player.read(g_GameData::GradeRaceInfo).AchieveInfo.HistoryBest; }

// The last season ended in gold, and two more wins bring a promotion in this one.
RICH_ROLE(gradeRace) {
    constexpr int LastGrade = 11, Grade = 9, PointsShort = 20;
    GradeRaceInfo& race = player[g_GameData::GradeRaceInfo];
    race.OpenInfo.Season = 1;
    race.AchieveInfo = {.GradeId = LastGrade, .FightCount = 80, .WinCount = 58};
    // With the targets up to grade 11 taken, endSeason finds none to send by mail.
    race.SelfInfo.TargetAward = {LastGrade};
    player[foughtThisSeason] = true;
    renewSeason(player);
    // Replaces grade 6, which the renewal left (11 - 5). The best grade stays at 11.
    setGrade(race, Grade);
    race.AchieveInfo.Score = qnGradeTable[Grade + 1].score - PointsShort;
    // Leaves exactly one target, that of grade 9, to be claimed.
    race.SelfInfo.TargetAward = {Grade - 1};
}
