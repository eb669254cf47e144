// The holiday's tasks count from the event's start and give its experience, which becomes score at the top level.
#include "server/offers/holiday/holiday_tasks.h"

#include "game/common/tables/event_tables.h"
#include "protocol/event_games.h"
#include "server/common/goods.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/offers/events/events.h"
#include "server/tables/offer_calendar.h"

static int topLevel() { return int(qnHolidayTaskLevelTable.size()); }
static auto eventsOf(const Player& player) { return player.read(g_GameData::OperateInfo).HolidayTaskList; }

static std::vector<HolidayTaskItem> tasksNow(const Player& player, const HolidayTaskEvent& event) {
    std::vector<HolidayTaskItem> tasks;
    for (const HolidayTaskRow& row : qnHolidayTaskTaskTable) {
        auto before = std::ranges::find(event.TaskList, row.id, &HolidayTaskItem::TaskId);
        TaskInfo task;
        if (before != event.TaskList.end()) task.State = before->State;
        updateTask(player, task, row.type, row.targetN, row.targetM, event.BaseInfo.StartTm);
        tasks.push_back({row.id, task.TaskType, task.Reach, task.Target, task.State});
    }
    return tasks;
}

void countHolidayTasks(Player& player) {
    for (HolidayTaskEvent& event : player[g_GameData::OperateInfo].HolidayTaskList)
        event.TaskList = tasksNow(player, event);
}

// The client is told at once when a task is done. Mere progress it only sees when it asks.
TIME_PASSES(holidayTasks) {
    auto hasNews = [&](const HolidayTaskEvent& event) {
        return !std::ranges::equal(tasksNow(player, event), event.TaskList, {}, &HolidayTaskItem::State,
                                   &HolidayTaskItem::State);
    };
    if (std::ranges::none_of(player.read(g_GameData::OperateInfo).HolidayTaskList, hasNews)) return;
    countHolidayTasks(player);
    if (player.online) player.sync<GS_Operate_Data_Req>();
}

static void learn(HolidayTaskEvent& event, int exp) {
    const int full = kHolidayTaskBaseTable->levelExp;
    for (event.Exp += exp; event.Exp >= full && event.Level < topLevel(); event.Exp -= full) ++event.Level;
    if (event.Level >= topLevel())
        event.TotalScore += std::exchange(event.Exp, 0) * kHolidayTaskBaseTable->upgradeScore;
}

void giveHolidayHeadStart(Player& player) {
    for (HolidayTaskEvent& event : player[g_GameData::OperateInfo].HolidayTaskList) {
        learn(event, 340);
        event.LowAwardLevel = 2;
    }
}

static HolidayTaskEvent& eventOf(Player& player, const GivenId& uuid) {
    return runningEvent(player, &OperateInfo::HolidayTaskList, uuid);
}

SERVE(GS_Operate_HolidayTaskData) {
    updateEvents(player);
    countHolidayTasks(player);
    ack.HolidayTaskList = eventsOf(player);
}

SERVE(GS_Operate_HolidayTaskTaskAward) {
    HolidayTaskEvent& event = eventOf(player, req.UUID);
    countHolidayTasks(player);
    auto task = std::ranges::find(event.TaskList, req.TaskId, &HolidayTaskItem::TaskId);
    need(task != event.TaskList.end());
    const HolidayTaskRow& row = qnHolidayTaskTaskTable[req.TaskId];
    need(serverTime() >= event.BaseInfo.StartTm + (row.day - 1) * Day, EErrorCode::NotInOpenTime);
    claimOnce(task->State);
    learn(event, row.exp);
    ack.HolidayTaskList = eventsOf(player);
}

// Claims everything up to that level, on both lines if the second one is bought.
static AwardList takeLevels(HolidayTaskEvent& event, int level) {
    AwardList awards;
    auto add = [&awards](const AwardList& more) { awards.insert(awards.end(), more.begin(), more.end()); };
    while (event.LowAwardLevel < level) add(qnHolidayTaskLevelTable[++event.LowAwardLevel].awardLow);
    while (event.ActiveState && event.HighAwardLevel < level) {
        const HolidayLevelRow& row = qnHolidayTaskLevelTable[++event.HighAwardLevel];
        add(row.awardHigh);
        if (row.actAward) add({{EResourceType::HeroFrag, event.HeroId, row.actAward}});
    }
    return awards;
}
AwardList unclaimed(HolidayTaskEvent event) {
    for (const HolidayTaskItem& task : event.TaskList)
        if (task.State == ECommonState::YES) learn(event, qnHolidayTaskTaskTable[task.TaskId].exp);
    return takeLevels(event, event.Level);
}

SERVE(GS_Operate_HolidayTaskLevelAward) {
    HolidayTaskEvent& event = eventOf(player, req.UUID);
    need(req.Level >= 1 && req.Level <= event.Level, EErrorCode::TargetNotReached);
    AwardList awards = takeLevels(event, req.Level);
    need(!awards.empty(), EErrorCode::AwardTaken);
    player.give(mergeAwards(awards));
    ack.HolidayTaskList = eventsOf(player);
}

SERVE(GS_Operate_HolidayTaskScoreAward) {
    HolidayTaskEvent& event = eventOf(player, req.UUID);
    need(event.ActiveState && event.Level >= topLevel(), EErrorCode::Locked);
    HolidayExchangeItem& row = rowOf(event.ExchangeList, req.Index);
    need(req.Count <= timesLeft(row.LimitCount, row.ExchangeCount), EErrorCode::LimitReached);
    need(std::int64_t(row.ScoreCost) * req.Count <= event.TotalScore - event.ExchangeScore, EErrorCode::MoneyNotEnough);
    event.ExchangeScore += row.ScoreCost * req.Count;
    row.ExchangeCount += req.Count;
    for (auto& award : row.AwardList) player.give(award.Type, award.Id, award.Count * req.Count);
    ack.HolidayTaskList = eventsOf(player);
}

// Between two rounds there is none either, so a pass that is paid for too late waits for the next.
static HolidayTaskEvent* eventWithoutPass(Player& player, int goodsId) {
    updateEvents(player);
    for (HolidayTaskEvent& event : player[g_GameData::OperateInfo].HolidayTaskList)
        if (event.GoodsId == goodsId && isRunning(event) && !event.ActiveState) return &event;
    return nullptr;
}

static const Goods pass{{
    .is =
        [](const VipShopRow& goods) {
            return std::ranges::count(kEventRecords->HolidayTaskList, goods.goodsId, &HolidayTaskEvent::GoodsId) > 0;
        },
    .owned = [](Player& player, const VipShopRow& goods) { return !eventWithoutPass(player, goods.goodsId); },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            eventWithoutPass(player, goods.goodsId)->ActiveState = 1;
            player.sync<GS_Operate_HolidayTaskData_Req>();
        },
}};
