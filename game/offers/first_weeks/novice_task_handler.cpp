/*
 * Works out whether a track of goals is running and whether something in it can be claimed. Both
 * tracks share the same code and differ only in the values given by the constructor at the end.
 * The other checks go through isOpen first, because it is also what makes sure that the server's
 * data is there. The red points and new tags at the bottom ask the tracks and keep no state
 * themselves.
 */
#include "game/offers/first_weeks/novice_task_handler.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"

constexpr int TutorialEnd = 1009;  // the last campaign level of the tutorial

bool NoviceTrack::isOpen() const {
    // A side effect of each call, even though the method is const.
    if (g_Self::kNewTagHandler->isNewTag(newTag)) g_Self::kNewTagHandler->setSeen(newTag);  // the red point is enough
    double now = serverNow();
    // The data is tested before its fields are read, as it may not have arrived. Both ends of the
    // period are exclusive.
    return info && info->BaseInfo.StartTm < now && now < info->BaseInfo.EndTm && g_Self::getLevel() >= roleLevel &&
           g_Progress.getCurForceLevel() >= TutorialEnd;
}
double NoviceTrack::leftTime() const { return isOpen() ? secondsUntil(info->BaseInfo.EndTm) : -1; }

// Reads the data without a check, so call it only when the data is there. A task that the server
// doesn't list comes back with just its id and default values.
TaskInfo NoviceTrack::task(int id) const {
    auto found = std::ranges::find(info->TaskList, id, &TaskInfo::TaskId);
    return found == info->TaskList.end() ? TaskInfo{.TaskId = id} : *found;
}

bool NoviceTrack::hasTaskNotify(int day, int showType) const {
    return isOpen() && std::ranges::any_of(info->TaskList, [&](const TaskInfo& task) {
               // A task that can't be claimed is treated like one without a table row. On day 3, a
               // finished task of day 4 doesn't count yet.
               auto row = task.State == ECommonState::YES ? tasks.getRecord(task.TaskId) : nullptr;
               return row && row->day <= today() && (!day || row->day == day) &&
                      (!showType || row->showtype == showType);
           });
}
bool NoviceTrack::hasTargetNotify() const {
    return isOpen() && std::ranges::any_of(targets, [this](auto& row) {
               return row.score <= info->TaskTarget.Score && !isTargetGetted(row.score);
           });
}
bool NoviceTrack::hasNotify() const { return isOpen() && (!seen || hasTaskNotify() || hasTargetNotify()); }

// The values follow the order of NoviceTrack's fields. The second track begins after 7 days, so
// the server's day 8 is its day 1.
qnNoviceTaskHandler::qnNoviceTaskHandler()
    : week1{g_GameData::NoviceTask7Info,
            qnNoviceTask7Table,
            qnNoviceTask7TargetTable,
            Event_Update_NoviceTask7Info,
            ENewTagType::NoviceTask7,
            0,
            10},
      week2{g_GameData::NoviceTask14Info,
            qnNoviceTask14Table,
            qnNoviceTask14TargetTable,
            Event_Update_NoviceTask14Info,
            ENewTagType::NoviceTask14,
            7,
            0} {}

RED_POINT(NoviceTask7) { return g_Self::kNoviceTaskHandler->week1.hasNotify(); }
RED_POINT(NoviceTask14) { return g_Self::kNoviceTaskHandler->week2.hasNotify(); }
NEW_TAG(NoviceTask7) { return g_Self::kNoviceTaskHandler->week1.isOpen(); }
NEW_TAG(NoviceTask14) { return g_Self::kNoviceTaskHandler->week2.isOpen(); }
