// A new player's first two weeks: tasks for each day, points for them, and boxes for the points.
#include "protocol/novice_task.h"
#include "game/common/tables/task_tables.h"
#include "server/common/calendar.h"
#include "server/common/claim.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/offers/task_lists.h"

namespace {
// Runs two weekly tracks by the same rules, one Track object for each, over their own section and
// tables. Data requests and claims come through update, which stores the fresh task list from
// tasksOf; claims go through opened, which first refuses a track that is not running. Day counts
// on through both weeks, so the second track takes off the days before it. When NEW_DAY finds a
// track over, sendLeft collects what was earned but not claimed.
struct Track {
    const Section<NoviceTaskInfo>& info;
    const Table<NoviceTaskRow>& tasks;
    const Table<NoviceTargetRow>& targets;
    int before;  // total days of the earlier tracks

    std::vector<TaskInfo> tasksOf(const Player& player) const {
        // A copy, so TIME_PASSES can work out fresh progress without storing it.
        auto list = player.read(info).TaskList;
        for (auto& row : tasks) {
            auto task = std::ranges::find(list, row.id, &TaskInfo::TaskId);
            // Rows without a stored task get one, which lets award rely on finding it.
            if (task == list.end()) task = list.insert(task, TaskInfo{.TaskId = row.id});
            updateTask(player, *task, row.type, row.targetN, row.targetM);
        }
        return list;
    }
    // Opened boxes are remembered by their points, which were different before 29 December 2026: 100, 200... in the
    // first week. Players who opened some for those points count as having opened the same number of today's boxes.
    void keepOpened(std::vector<int>& boxes) const {
        auto isFormer = [this](int score) { return !targets.getRecord(score); };
        // A list that holds today's first score counts as converted, so a second call changes
        // nothing. Otherwise {100, 200} becomes the first two scores of today's table.
        if (std::ranges::none_of(boxes, isFormer) || std::ranges::count(boxes, targets.begin()->score)) return;
        std::ranges::transform(boxes, targets, boxes.begin(), [](int, auto& target) { return target.score; });
    }
    NoviceTaskInfo& update(Player& player) const {
        auto& track = player[info];
        track.TaskList = tasksOf(player);
        keepOpened(track.TaskTarget.ScoreRecord);
        return track;
    }
    bool runs(const Player& player) const {
        auto& base = player.read(info).BaseInfo;
        return Period{base.StartTm, base.EndTm}.isOpen();
    }
    NoviceTaskInfo& opened(Player& player) const {
        need(runs(player), EErrorCode::NotInOpenTime);
        return update(player);
    }
    NoviceTaskInfo award(Player& player, int id) const {
        auto& track = opened(player);
        auto& row = need(tasks.getRecord(id));
        // Needs no check: opened has just put a task for each row of the table into the list.
        auto& task = *std::ranges::find(track.TaskList, id, &TaskInfo::TaskId);
        // For the second track, Day 10 means day 3 of its tasks: 10 - 7.
        need(row.day <= track.BaseInfo.Day - before, EErrorCode::TargetNotReached);
        claimOnce(task.State);
        track.TaskTarget.Score += row.score;
        player.give(row.awardList);
        return track;
    }
    NoviceTaskInfo targetAward(Player& player, int score) const {
        auto& track = opened(player);
        auto& row = need(targets.getRecord(score));
        // Points are compared, not spent, so one total opens every box up to it.
        need(track.TaskTarget.Score >= score, EErrorCode::TargetNotReached);
        need(!std::ranges::count(track.TaskTarget.ScoreRecord, score), EErrorCode::AwardTaken);
        track.TaskTarget.ScoreRecord.push_back(score);
        player.give(row.awardList);
        return track;
    }
    void sendLeft(Player& player, int lastDay) const {  // of the tasks up to that day
        AwardList left;
        auto leave = [&left](const AwardList& awards) { std::ranges::copy(awards, std::back_inserter(left)); };
        auto& track = update(player);
        for (TaskInfo& task : track.TaskList) {
            auto& row = tasks[task.TaskId];
            if (task.State != ECommonState::YES || row.day > lastDay) continue;
            task.State = ECommonState::END;
            // The points must go in before the boxes are looked at: with 60 points, a left task
            // worth 20 also opens a box for 80.
            track.TaskTarget.Score += row.score;
            leave(row.awardList);
        }
        for (auto& row : targets) {
            auto& taken = track.TaskTarget.ScoreRecord;
            if (row.score > track.TaskTarget.Score || std::ranges::count(taken, row.score)) continue;
            taken.push_back(row.score);
            leave(row.awardList);
        }
        sendUnclaimed(player, left);
    }
};
}
static const Track week1{g_GameData::NoviceTask7Info, qnNoviceTask7Table, qnNoviceTask7TargetTable, 0},
    week2{g_GameData::NoviceTask14Info, qnNoviceTask14Table, qnNoviceTask14TargetTable, 7};

SERVE(GS_NoviceTask7_Data) { ack.NoviceTask7Info = week1.update(player); }
SERVE(GS_NoviceTask7_Award) { ack.NoviceTask7Info = week1.award(player, req.TaskId); }
SERVE(GS_NoviceTask7_TargetAward) { ack.NoviceTask7Info = week1.targetAward(player, req.Score); }
SERVE(GS_NoviceTask14_Data) { ack.NoviceTask14Info = week2.update(player); }
SERVE(GS_NoviceTask14_Award) { ack.NoviceTask14Info = week2.award(player, req.TaskId); }
SERVE(GS_NoviceTask14_TargetAward) { ack.NoviceTask14Info = week2.targetAward(player, req.Score); }

SERVE(GS_NoviceTask7_Discount) {
    auto& track = week1.opened(player);
    auto& row = need(qnNoviceDiscount7Table.getRecord(req.Day));
    // Earlier days stay on sale while the track runs, each of them once.
    need(req.Day <= track.BaseInfo.Day, EErrorCode::NotInOpenTime);
    need(!std::ranges::count(track.Discount, req.Day), EErrorCode::SoldOut);
    player.pay(EMoneyType::Diamond, row.saleDiamond);
    track.Discount.push_back(req.Day);
    player.give(row.awardList);
    ack.NoviceTask7Info = track;
}

NEW_ROLE(noviceTask) {
    std::int64_t today = ::today().start;
    player[g_GameData::NoviceTask7Info].BaseInfo = {today, today + Week, 0};
    player[g_GameData::NoviceTask14Info].BaseInfo = {today + Week, today + 2 * Week, 0};
}
NEW_DAY(noviceTask) {
    for (const Track* track : {&week1, &week2}) {
        auto& base = player[track->info].BaseInfo;
        // Must be read before Day is overwritten. While Day is still 0 this is below 1, and
        // nothing is sent.
        const int lastDay = base.Day - track->before;  // on which the player was here
        // With the dates from NEW_ROLE both tracks get the same number. On the day the second
        // starts, the first gives 7 + 1 = 8, the second 0 + 7 + 1 = 8. The added days also keep
        // the sum above zero before the second begins.
        base.Day = int((serverTime() - base.StartTm + track->before * Day) / Day) + 1;
        // Happens once, as lastDay is above 7 from the next new day on. Someone last here on day 5
        // who returns on day 20 gets what was left of days 1 to 5, and nothing from the second
        // track, where lastDay is -2.
        if (lastDay >= 1 && lastDay <= 7 && !track->runs(player)) track->sendLeft(player, lastDay);
    }
}
ENTERS(noviceTask) {
    week1.update(player);
    week2.update(player);
}
TIME_PASSES(noviceTask) {
    if (week1.runs(player)) followTasks<GS_NoviceTask7_Data_Req>(player, week1.info, week1.tasksOf(player));
    if (week2.runs(player)) followTasks<GS_NoviceTask14_Data_Req>(player, week2.info, week2.tasksOf(player));
}

// The third day of both tracks, with something to claim, to do and to look forward to.
RICH_ROLE(noviceTask) {
    std::int64_t today = ::today().start;
    auto& track = player[g_GameData::NoviceTask7Info];
    // Having started two days ago, both come to day 3 by the formula in NEW_DAY, the second as 10
    // - 7.
    track.BaseInfo = player[g_GameData::NoviceTask14Info].BaseInfo = {today - 2 * Day, today + 5 * Day, 0};
    track.TaskTarget = {.Score = 180, .ScoreRecord = {80}};
    track.Discount = {1};
    for (int id : {101, 102, 201, 302}) track.TaskList.push_back({.TaskId = id, .State = ECommonState::END});
}
