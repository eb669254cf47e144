// The tasks of the month and of a newcomer's season, and the challenge: deeds done with the hero of the month.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/hero_rules.h"
#include "server/common/battles.h"
#include "server/common/claim.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/offers/season.h"
#include "server/offers/task_lists.h"

using Challenge = ESeasonChallengeType;
// Holds only what didChallenge counts. Stars, fates and draws are read afresh in challengeReach
// and have no entry here.
static const Kept<std::map<int, int>> deeds{"SeasonChallengeDeeds"};  // this month's, by type

static TaskPlan monthPlan(const Player& player) {
    // Progress counts from the start of the season, so what was done before it doesn't help.
    TaskPlan plan{.since = player.read(g_GameData::SeasonInfo).StartTm};
    for (auto& row : qnMonthTaskTable) plan.steps.push_back({row.type, row.id, row.targetN, row.targetM, row.active});
    return plan;
}
static TaskPlan newerPlan(const Player& player) {
    TaskPlan plan{.since = player.read(g_GameData::SeasonNewerInfo).StartTm};
    // The steps get 0 where monthPlan passes the row's id, so pointsLeft can't order the steps of
    // one type by id.
    for (auto& row : qnSeasonNewerTaskTable) plan.steps.push_back({row.type, 0, row.targetN, row.targetM, row.active});
    return plan;
}

// After a season's end its lists stay as they were, until endSeasonTasks has paid out what is left.
static std::vector<TaskInfo> monthTasks(const Player& player) {
    if (!inMonthSeason(player)) return player.read(g_GameData::MonthTaskInfo).TaskList;
    return updatedTasks(player, player.read(g_GameData::MonthTaskInfo).TaskList, monthPlan(player));
}
static std::vector<TaskInfo> newerTasks(const Player& player) {
    if (!inNewerSeason(player)) return player.read(g_GameData::SeasonNewerTaskInfo).TaskList;
    return updatedTasks(player, player.read(g_GameData::SeasonNewerTaskInfo).TaskList, newerPlan(player));
}

SERVE(GS_MonthTask_Data) {
    player[g_GameData::MonthTaskInfo].TaskList = monthTasks(player);
    ack.MonthTaskInfo = player.read(g_GameData::MonthTaskInfo);
}
SERVE(GS_MonthTask_Award) {
    // Called only for its refusal outside the season. The lists stay in the record after the end,
    // and without this they could still be claimed from.
    monthSeason(player);
    auto& tasks = player[g_GameData::MonthTaskInfo];
    // claimTask's result is added to Active, the points that the target awards ask for.
    tasks.TaskTarget.Active += claimTask(player, tasks.TaskList, monthPlan(player), req.TaskType);
    ack.MonthTaskInfo = tasks;
}
SERVE(GS_MonthTask_TargetAward) {
    auto& target = need(qnMonthTaskTargetTable.getRecord(req.Active));
    auto& tasks = player[g_GameData::MonthTaskInfo];
    // monthSeason also does the refusing here, as the argument is worked out before claimTarget
    // runs. The remainder keeps the last two digits: 202503 gives 3, and the target's award
    // depends on it.
    claimTarget(player, tasks.TaskTarget, target.active, target.award(monthSeason(player).RaceYm % 100));
    ack.MonthTaskInfo = tasks;
}

SERVE(GS_SeasonNewerTask_Data) {
    player[g_GameData::SeasonNewerTaskInfo].TaskList = newerTasks(player);
    ack.SeasonNewerTaskInfo = player.read(g_GameData::SeasonNewerTaskInfo);
}
SERVE(GS_SeasonNewerTask_Award) {
    newerSeason(player);
    auto& tasks = player[g_GameData::SeasonNewerTaskInfo];
    tasks.TaskTarget.Active += claimTask(player, tasks.TaskList, newerPlan(player), req.TaskType);
    ack.SeasonNewerTaskInfo = tasks;
}
SERVE(GS_SeasonNewerTask_TargetAward) {
    newerSeason(player);
    auto& target = need(qnSeasonNewerTaskTargetTable.getRecord(req.Active));
    auto& tasks = player[g_GameData::SeasonNewerTaskInfo];
    claimTarget(player, tasks.TaskTarget, target.active, target.awardList);
    ack.SeasonNewerTaskInfo = tasks;
}

static int heroOfSeason(const Player& player) {
    auto& pools = player.read(g_GameData::SeasonInfo).SeasonHero;
    // The main hero of the first pool. 0 outside the season or while there are no pools.
    return inMonthSeason(player) && !pools.empty() ? qnSeasonHeroListTable[pools.front().Id].mainHero : 0;
}

void didChallenge(Player& player, int type, int hero) {
    // The test for 0 matters: outside the season heroOfSeason returns 0, and a hero id of 0 would
    // otherwise match it and be counted.
    if (hero && hero == heroOfSeason(player)) ++player[deeds][type];
}
static void didChallengeWith(Player& player, int type, const BattleTeam& team) {
    for (auto& hero : team.HeroList) didChallenge(player, type, hero.TemplateId);
}

// The challenge type that a battle counts for, or 0.
static int challengeOf(const FoughtBattle& battle) {
    // Only Bgz asks for a win. The other types count however the battle ended.
    switch (battle.info.BattleType) {
        case EFuncType::Homeland: return battle.subject >= 0 ? Challenge::Invasion : 0;  // below 0: in the wild area
        case EFuncType::LegionBoss: return Challenge::LegionBoss;
        case EFuncType::Bgz: return battle.won() ? Challenge::Bgz : 0;
        case EFuncType::Arena: return Challenge::Arena;
        case EFuncType::CrossGradeRace: return Challenge::GradeRace;
        default: return 0;
    }
}
BATTLE_ENDS(seasonChallenge) {
    // Every team of the player's side is looked at, so the hero counts from whichever team they
    // fought in.
    if (int type = challengeOf(battle))
        for (auto& team : battle.info.Self) didChallengeWith(player, type, team);
}

// The quality of the piece made for this hero, if they wear it.
static int fatePiece(const HeroInfo& hero, int equipType) {
    for (auto& worn : hero.EquipList) {
        if (!worn.Equip) continue;
        auto& row = qnEquipTable[worn.Equip->TemplateId];
        // The type alone isn't enough: a piece of the right type made for another hero is passed
        // over, and the search goes on. Without a match the result is 0, which is no progress.
        if (row.type == equipType && std::ranges::count(row.fateHero, hero.HeroBaseInfo.TemplateId))
            return worn.Equip->Quality;
    }
    return 0;
}

static int weakestFate(const HeroInfo& hero) {
    // Starts from the hero's own star, so the result can't exceed it: a hero of 5 stars with fates
    // at 4 and 3 gives 3. A hero without fates gives their own star.
    int star = hero.HeroBaseInfo.Star;
    for (auto fate : getHeroFateRecord(hero.HeroBaseInfo.TemplateId))
        star = std::min(star, getFateStar(hero, fate->id));
    return star;
}

static std::int64_t challengeReach(const Player& player, int type) {
    // Null if the player doesn't own the hero. The tasks about the hero's state then stand at 0.
    const HeroInfo* hero = player.findHero(heroOfSeason(player));
    auto& done = player.read(deeds);
    switch (type) {
        case Challenge::SeasonBar:
            // Draws from the newcomer's pool count as well, because draw reports both kinds under
            // the same task type.
            return counted(player, ETaskType::SeasonBar, player.read(g_GameData::SeasonInfo).StartTm);
        case Challenge::HeroStar: return hero ? hero->HeroBaseInfo.Star : 0;
        case Challenge::HeroFateWeapon: return hero ? fatePiece(*hero, EEquipType::Weapon) : 0;
        case Challenge::HeroFateMount: return hero ? fatePiece(*hero, EEquipType::Helmet) : 0;
        case Challenge::HeroFates: return hero ? weakestFate(*hero) : 0;
        // Deeds that haven't happened yet have no entry. The map is const here, so operator[]
        // can't be used to get a 0.
        default: return done.contains(type) ? done.at(type) : 0;
    }
}

static bool isClaimed(const std::vector<TaskInfo>& tasks, int id) {
    // A task that isn't on the list counts as not claimed, as on the first update, when the stored
    // list is empty.
    auto task = std::ranges::find(tasks, id, &TaskInfo::TaskId);
    return task != tasks.end() && task->State == ECommonState::END;
}

static std::vector<TaskInfo> challengeTasks(const Player& player) {
    if (!inMonthSeason(player)) return player.read(g_GameData::SeasonChallengeTaskInfo).TaskList;
    std::vector<TaskInfo> tasks;
    // The list is built anew from the table each time, and only the claimed state is carried over
    // from the stored one. A task that was done can therefore fall back to NO, for example when
    // the hero takes off the piece, but a claimed one stays END.
    for (auto& row : qnSeasonChallengeTaskTable) {
        // Capped for display: 7 of 5 is stored as 5 of 5, which still counts as reached.
        std::int64_t reach = std::min<std::int64_t>(challengeReach(player, row.type), row.targetM);
        int state = reach < row.targetM ? ECommonState::NO : ECommonState::YES;
        if (isClaimed(player.read(g_GameData::SeasonChallengeTaskInfo).TaskList, row.id)) state = ECommonState::END;
        tasks.push_back({row.type, row.id, state, reach, row.targetM});
    }
    return tasks;
}
static TaskListInfo& updateChallenge(Player& player) {
    // challengeTasks reads the claims from the stored list, so the new list is complete before it
    // replaces the old one.
    return player[g_GameData::SeasonChallengeTaskInfo] = {challengeTasks(player)};
}

SERVE(GS_SeasonChallengeTask_Data) { ack.SeasonChallengeTaskInfo = updateChallenge(player); }
SERVE(GS_SeasonChallengeTask_Award) {
    monthSeason(player);
    auto& row = need(qnSeasonChallengeTaskTable.getRecord(req.TaskId));
    // A reference into the record, so the state claimed below is the stored one. Updating first
    // means the claim is judged by today's progress.
    auto& tasks = updateChallenge(player).TaskList;
    // The task before must be claimed, not merely done.
    need(!row.preTask || isClaimed(tasks, row.preTask), EErrorCode::Locked);
    // Always found: within the season challengeTasks makes one entry for each row of the table
    // that row comes from.
    TaskInfo& task = *std::ranges::find(tasks, row.id, &TaskInfo::TaskId);
    claimOnce(task.State);
    player.give(row.awardList);
    ack.SeasonChallengeTaskInfo = {tasks};
}

TIME_PASSES(seasonTasks) {
    // The lists are worked out without being stored here. Outside a season they are the stored
    // lists themselves, so they show no change.
    followTasks<GS_MonthTask_Data_Req>(player, g_GameData::MonthTaskInfo, monthTasks(player));
    followTasks<GS_SeasonNewerTask_Data_Req>(player, g_GameData::SeasonNewerTaskInfo, newerTasks(player));
    followTasks<GS_SeasonChallengeTask_Data_Req>(player, g_GameData::SeasonChallengeTaskInfo, challengeTasks(player));
}

// Of the tasks that are done and not claimed, and of those that would have followed them.
static int pointsLeft(const Player& player, const std::vector<TaskInfo>& tasks, const TaskPlan& plan) {
    int points = 0;
    for (const TaskInfo& done : tasks)
        for (const TaskStep& step : plan.steps) {
            // Step ids must rise along a chain for this to pick the waiting task and its
            // followers, and not the steps already claimed.
            if (done.State != ECommonState::YES || step.type != done.TaskType || step.id < done.TaskId) continue;
            // The followers were never on the player's list, so each step is measured from a blank
            // task. If steps 2 and 3 are reached with 10 and 20 points, step 4 isn't, and 2 is
            // waiting, the result is 30.
            TaskInfo task;
            updateTask(player, task, step.type, step.n, step.m, plan.since);
            if (task.State == ECommonState::YES) points += step.active;
        }
    return points;
}

// Settles the month, the newcomer's season and the challenge together: collects what was earned
// but not claimed, sends it in one go and then empties the records. It reads the start and the
// month from the season's record, so that must still be the old one.
void endSeasonTasks(Player& player) {
    AwardList left;
    auto leave = [&left](const AwardList& awards) { std::ranges::copy(awards, std::back_inserter(left)); };
    auto& month = player[g_GameData::MonthTaskInfo];
    // Added before the targets are looked at, so that a target reached only through these points
    // is paid too.
    month.TaskTarget.Active += pointsLeft(player, month.TaskList, monthPlan(player));
    for (auto& target : qnMonthTaskTargetTable)
        if (month.TaskTarget.waits(target.active))
            leave(target.award(player.read(g_GameData::SeasonInfo).RaceYm % 100));
    auto& newer = player[g_GameData::SeasonNewerTaskInfo];
    newer.TaskTarget.Active += pointsLeft(player, newer.TaskList, newerPlan(player));
    for (auto& target : qnSeasonNewerTaskTargetTable)
        if (newer.TaskTarget.waits(target.active)) leave(target.awardList);
    // Takes the states as last stored. challengeTasks isn't called, so progress since the last
    // update isn't seen here.
    for (auto& task : player.read(g_GameData::SeasonChallengeTaskInfo).TaskList)
        if (task.State == ECommonState::YES) leave(qnSeasonChallengeTaskTable[task.TaskId].awardList);
    auto& season = player.read(g_GameData::SeasonInfo);
    if (season.IsOpen && !season.MonthAward) leave(kSeasonBaseTable->monthAward);
    sendUnclaimed(player, left);
    // Only after everything has been read and sent. This clears the points and the targets taken
    // along with the lists.
    month = newer = {};
    player[g_GameData::SeasonChallengeTaskInfo] = {};
    // Otherwise the next season's hero would start with the deeds of this one.
    player[deeds] = {};
}
