// The secret book: lifelong goals, one of each kind at a time.
#include "game/common/foundation/message.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/common/window/task_row.h"
#include "game/offers/tasks/task_handler.h"
#include "game/offers/tasks/task_wnd.h"

// The type and the id together find the row. It is dereferenced unchecked, which holds because
// getMijiTasks has already removed the tasks without one.
static void showTask(Panel cell, const TaskInfo& task) {
    auto& row = *qnMijiTaskTable.getRecord(task.TaskType, task.TaskId);
    showTaskRow(cell, task,
                {.desc = getTaskDesc(row.type, row.targetN, row.targetM),
                 .awards = row.awardList,
                 .grade = row.icon,
                 .claim = [&row] { send(GS_MijiTask_Award_Req{row.type}); }});
}

namespace {
class tzMijiWnd : public qnBaseWnd {
public:
    tzMijiWnd() : qnBaseWnd("offers/miji", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onEvent(Event_Update_MijiTask, [this] { fill(); });
    }
    // Opening starts at the top, whereas an update event only calls fill and does not ask for a
    // scroll.
    void refresh() { fill().scrollTo(0); }
    void onRestoreRender() override { send(GS_MijiTask_Data_Req{}); }  // some may have been done meanwhile

private:
    qnTableViewHelper fill() { return list("tasks").fill(g_Self::kTaskHandler->getMijiTasks(), showTask); }
};
}

void showMijiWnd() { openWnd<tzMijiWnd>(); }
// The window is not opened here: the flag goes out with the request, and the handler of the answer
// opens it once the list is stored. Without the flag, the same answer only sends the update event.
LINK(miji) { send(GS_MijiTask_Data_Req{.open = true}); }
WINDOW(tzMijiWnd, showMijiWnd)
