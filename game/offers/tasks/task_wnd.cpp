/*
 * Runs the task window, whose three tabs share one table of ids, locks, notices and requests.
 * Selecting a tab marks it as seen and asks the server for its data. The answer's event then fills
 * whichever page is selected and brings the tab buttons up to date.
 */
#include "game/offers/tasks/task_wnd.h"

#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/new_tag.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_tab.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "game/offers/tasks/task_handler.h"

using namespace g_Self;

static void askForOverlord() {
    kOverlordHandler->askForData();
    send(GS_Overlord_RankList_Req{});
}

namespace {
// Plain function pointers are enough here, as the entries capture nothing and reach their handlers
// through globals.
struct TaskTab {
    const char* id;
    int function, newTag;
    bool (*notify)();
    void (*ask)();
};
// The order must follow ETaskTab, because ask uses the tab number as an index into this table.
const TaskTab taskTabs[] = {{"peerage", EFuncType::Peerage, ENewTagType::Peerage,
                             [] { return kTaskHandler->hasPeerageNotify(); }, [] { send(GS_Peerage_Data_Req{}); }},
                            {"daily", EFuncType::DailyTask, ENewTagType::Task,
                             [] { return kTaskHandler->hasDailyTaskNotify(); }, [] { send(GS_DailyTask_Data_Req{}); }},
                            {"overlord", EFuncType::Overlord, ENewTagType::Overlord,
                             [] { return kOverlordHandler->hasOverlordGift(); }, askForOverlord}};

// A tab is drawn when its data arrives, not when it is selected.
class tzTaskWnd : public qnBaseWnd {
public:
    tzTaskWnd() : qnBaseWnd("offers/task", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond});
        showMainMenu(panel("menuPanel"), EMainMenuTab::Task);
        tabs({"peerage", "daily", "overlord"}, ask, opens);
        for (auto* event :
             {&Event_TaskAck, &Event_Peerage_Data_Ack, &Event_Update_Overlord, &Event_Update_Overlord_RankList})
            onEvent(*event, [this] { showPage(); });
    }
    void refresh(int tab) {
        showTabs();
        selectTab(tab);
        // The lists keep their scroll position otherwise, since the window is retained and filling
        // a page does not scroll.
        for (auto page : {"peerage_page", "daily_page"}) panel(page).list("tasks").scrollTo(0);
    }
    void onRestoreRender() override {
        // Selecting the current tab again is what sends its request, so that data changed in the
        // meantime is fetched. The Overlord tab is left out of this.
        if (selectedTab() != ETaskTab::Overlord) selectTab(selectedTab());
    }

private:
    // A false answer refuses the tab; for a closed Overlord the subject window appears in its
    // place.
    static bool opens(int tab) {
        bool closed = tab == ETaskTab::Overlord && !kOverlordHandler->isOverlordOpen();
        if (closed) showOverlordSubjectWnd();
        return !closed;
    }
    static void ask(int tab) {
        kNewTagHandler->setSeen(taskTabs[tab].newTag);
        taskTabs[tab].ask();
    }

    void showTabs() {
        int open = 0;
        for (auto& tab : taskTabs) {
            show(tab.id, !isLockNoTip(tab.function));
            // Visibility is read back after show and counted, so locked tabs don't add to the
            // number.
            open += part(tab.id).visible;
            badge(tab.id, tab.notify);
            // The closure may hold a reference to the entry because the table lives as long as the
            // program.
            newTag(tab.id, [&tab] { return kNewTagHandler->isNewTag(tab.newTag); });
        }
        // With fewer than two open tabs there is nothing to switch between, so the title tab's
        // button and the divider go.
        if (open < 2) show("peerage", false);
        show("divider", open >= 2);
    }

    // An event for one tab can arrive while another is selected; then the selected page is drawn
    // again and the other waits for its own request. The buttons are updated in either case, since
    // notices may have changed.
    void showPage() {
        if (selectedTab() == ETaskTab::Peerage) showPeerageTab(panel("peerage_page"));
        if (selectedTab() == ETaskTab::Daily) showDailyTab(panel("daily_page"));
        if (selectedTab() == ETaskTab::Overlord) overlord_.refresh();
        showTabs();
    }

    // The base class is constructed before this member, so its layout can already be asked for the
    // panel.
    tzTaskWnd_Overlord overlord_{panel("overlord_page")};
};
}

void showTaskWnd(int tab) { openWnd<tzTaskWnd>(tab); }
// Any page other than "daily" leads to the title tab.
LINK(task) { showTaskWnd(page == "daily" ? ETaskTab::Daily : ETaskTab::Peerage); }
LINK(overlord) { kOverlordHandler->isOverlordOpen() ? showTaskWnd(ETaskTab::Overlord) : showOverlordSubjectWnd(); }

WINDOW(tzTaskWnd, [] { showTaskWnd(); })
WINDOW(tzTaskWnd__Daily, [] { showTaskWnd(ETaskTab::Daily); })
WINDOW(tzTaskWnd__Overlord, [] { showTaskWnd(ETaskTab::Overlord); })
