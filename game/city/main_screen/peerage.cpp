/*
 * Keeps the title tracker of the main screen up to date and decides where a tap on it leads. The
 * data is read afresh every second and whenever new peerage data arrives, so nothing is cached
 * here. A second timer shakes the title picture when the player has been idle.
 */
#include "game/city/main_screen/peerage.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/task_row.h"
#include "game/common/window/ticker.h"
#include "game/offers/tasks/task_handler.h"

static void refresh(Panel panel) {
    auto& info = *g_GameData::PeerageInfo;
    auto& tasks = g_Self::kTaskHandler;
    bool shown = !isLockNoTip(EFuncType::Peerage) && g_GameData::PeerageInfo &&
                 info.BaseInfo.PeerageId < tasks->getMaxPeerageLevel();
    panel.show("peerage", shown);
    if (!shown) return;
    panel.picture("title", qnPeerageTable[info.BaseInfo.PeerageId].icon);
    auto task = tasks->getPeerageTask();
    bool all = tasks->hasPeerageBigNotify(), ready = task && task->State == ECommonState::YES;
    std::string text = getStringTable(11608);  // "All tasks done: claim your new title!"
    // The text about claiming the title stays in place unless there is a current task with a row
    // of its own.
    if (auto row = task && !all ? qnPeerageUpgradeTaskTable.getRecord(task->TaskId) : nullptr)
        text = getTaskDesc(row->type, row->targetN, row->targetM);
    constexpr float Readable = 310;  // beyond that, the strip fades out
    runTicker(panel.part("strip"), Readable, text);
    showCappedBar(panel, "reach", task ? double(task->Reach) : 0, task ? double(task->Target) : 0);
    panel.show("count", task && !all);
    // "Ready to claim"
    if (task) panel.text("count", ready ? getStringTable(11617) : format("%d/%d", task->Reach, task->Target));
    panel.show("ready", ready || all);
}

// A finished task is claimed on the spot, while a title that is ready opens its window. With
// nothing to claim, the strip leads to where the task is done; the icon, or a missing task, opens
// the peerage window with g_PeerageGuide set.
static void tap(bool icon) {
    auto& tasks = g_Self::kTaskHandler;
    auto task = tasks->getPeerageTask();
    if (tasks->hasPeerageNotify() && task && !tasks->hasPeerageBigNotify())
        return send(GS_Peerage_UpgradeTask_Req{.TaskType = task->TaskType});
    if (tasks->hasPeerageNotify()) return execLink("peerage");
    if (task && !icon) return execLink(getTaskLink(task->TaskType));
    g_PeerageGuide = 1;
    execLink("peerage");
}

// Reminds players of their title when they look at the city for ten seconds without a touch.
static void remind(Panel panel) {
    constexpr double Idle = 10;
    // -1 stops the count while another window is open. Back on the main screen at second 100, it
    // shakes once more than 10 seconds have passed, about 111, and counts anew from there.
    double now = serverNow(), &touched = g_Self::state().lastTouchTm;
    if (!isOnlyMainVisible()) touched = -1;
    else if (touched < 0) touched = now;
    if (touched < 0 || now - touched <= Idle) return;
    touched = now;
    // 24 radians make almost four swings, whose width shrinks from 12 to 0, so the picture ends
    // upright.
    auto rattle = tween(0.6f, [](Node& node, float part) { node.rotation = 12 * std::sin(part * 24) * (1 - part); });
    panel.part("title").run(std::move(rattle), "shake");
}

void showPeerage(Panel panel) {
    panel.onTap("peerage", [] { tap(false); });
    panel.onTap("peerageIcon", [] { tap(true); });
    panel.onEvent(Event_Peerage_Data_Ack, [=] { refresh(panel); });
    panel.everySecond("tracker", [=] { refresh(panel); });
    panel.everySecond("remind", [=] { remind(panel); });
}
