/*
 * Answers what the player can claim among daily tasks, title tasks and the secret book, and takes
 * in the server's answers about them. The questions are worked out afresh from g_GameData on each
 * call, so the red points and windows that ask them follow the stored data. An answer is first
 * compared with the old lists for a notice, then stored, and then announced to the windows by an
 * event.
 */
#include "game/offers/tasks/task_handler.h"

#include "game/common/foundation/sync.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/news.h"
#include "game/common/window/task_row.h"
#include "game/offers/tasks/task_wnd.h"
#include "game/social/chat/broadcast.h"

bool qnTaskHandler::hasDailyTaskNotify() const {
    // The lock is checked first, so the daily data is not read while the function is locked.
    return !isLockNoTip(EFuncType::DailyTask) && hasActiveNotify(*g_GameData::DailyTaskInfo, qnDailyTaskTargetTable);
}

// The tasks that lead to the next title, or null until they have been loaded.
static const std::vector<TaskInfo>* tasks() {
    auto& list = g_GameData::PeerageInfo->UpgradeTask;
    // The pointer leads into the stored data, so it must not be kept beyond the next answer that
    // replaces PeerageInfo.
    return list ? &*list : nullptr;
}

int qnTaskHandler::getMaxPeerageLevel() const {
    int last = 1;
    for (auto& row : qnPeerageTable) last = std::max(last, row.id);
    return last;
}

std::optional<TaskInfo> qnTaskHandler::getPeerageTask() const {
    if (!tasks() || tasks()->empty()) return {};
    return sortedTasks(*tasks()).front();
}

bool qnTaskHandler::hasPeerageBigNotify() const {
    // Claimed means END, so a finished task whose award still waits holds the title back. A loaded
    // but empty list counts as done; one not loaded does not.
    return tasks() && std::ranges::all_of(*tasks(), [](auto& task) { return task.State == ECommonState::END; });
}

bool qnTaskHandler::hasPeerageNotify() const {
    // At the highest title nothing is reported, whatever the tasks say.
    if (!tasks() || g_GameData::PeerageInfo->BaseInfo.PeerageId >= getMaxPeerageLevel()) return false;
    return hasPeerageBigNotify() || hasClaimable(*tasks());
}

std::vector<TaskInfo> qnTaskHandler::getMijiTasks() const {
    auto list = sortedTasks(g_GameData::MijiTaskInfo->TaskList);
    // The sorted list is a copy, so the stored one keeps the tasks without a row or with a row
    // that is not released. hasMijiNotify uses this same list and so does not point at a task the
    // window leaves out.
    std::erase_if(list, [](const TaskInfo& task) {
        auto row = qnMijiTaskTable.getRecord(task.TaskType, task.TaskId);
        return !row || !row->released();
    });
    return list;
}

bool qnTaskHandler::hasMijiNotify() const { return !isLockNoTip(EFuncType::Miji) && hasClaimable(getMijiTasks()); }

RED_POINT(Task) { return g_Self::kTaskHandler->hasRedPoint(); }
RED_POINT(Miji) { return g_Self::kTaskHandler->hasMijiNotify(); }

std::string getFulfilledNotice(const std::vector<TaskInfo>& before, const std::vector<TaskInfo>& now) {
    for (auto& task : now) {
        auto wasOpen = [&](const TaskInfo& old) {
            return old.TaskType == task.TaskType && old.TaskId == task.TaskId && old.State != ECommonState::YES;
        };
        // The task must be claimable now and have been in the old list in another state. Going
        // from 2/3 to a claimable 3/3 gives a notice, while a task that is new to the list gives
        // none.
        if (task.State != ECommonState::YES || std::ranges::none_of(before, wasOpen)) continue;
        auto type = qnTaskTypeTable.getRecord(task.TaskType);
        return format("%s(%d/%d) ", type ? type->name() : "", task.Reach, task.Target);
    }
    return "";
}

static void announce(const std::vector<TaskInfo>& before, const std::vector<TaskInfo>& now) {
    if (Windows::isGuiding()) return;  // the notice would cover what the finger points at
    if (std::string notice = getFulfilledNotice(before, now); !notice.empty())
        g_Broadcast.refreshTurnInfoStr(notice, true);
}
// This has to run before PUT, while g_GameData still holds the old list to compare with.
static void announceDaily(const GS_DailyTask_Data_Ack& ack) {
    announce(g_GameData::DailyTaskInfo->TaskList, ack.DailyTaskInfo.TaskList);
}
static void announcePeerage(const GS_Peerage_Data_Ack& ack) {
    if (tasks() && ack.PeerageInfo.UpgradeTask) announce(*tasks(), *ack.PeerageInfo.UpgradeTask);
}

// The order within each list matters: the event comes after PUT because the windows redraw from
// the stored data. Likewise the celebration of a title reads the new title from there.
SYNC(GS_DailyTask_Data)
ON_ACK(GS_DailyTask_Data, &announceDaily, PUT(DailyTaskInfo), Event_TaskAck)
ON_ACK(GS_DailyTask_Award, PUT(DailyTaskInfo), change, Event_TaskAck)
ON_ACK(GS_DailyTask_TargetAward, PUT(DailyTaskInfo), change, Event_TaskAck)

SYNC(GS_Peerage_Data)
ON_ACK(GS_Peerage_Data, &announcePeerage, PUT(PeerageInfo), Event_Peerage_Data_Ack)
ON_ACK(GS_Peerage_UpgradeTask, change, PUT(PeerageInfo), Event_Peerage_Data_Ack)
ON_ACK(GS_Peerage_Upgrade, change, PUT(PeerageInfo), Event_Peerage_Data_Ack, [] { reveal(showPeerageUpShowWnd); })

SYNC(GS_MijiTask_Data)
ON_ACK(GS_MijiTask_Data, PUT(MijiTaskInfo),
       [](auto&, auto& req) { req.open ? showMijiWnd() : Event_Update_MijiTask.send(); })
ON_ACK(GS_MijiTask_Award, PUT(MijiTaskInfo), change, Event_Update_MijiTask)
