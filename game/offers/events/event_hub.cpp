/*
 * Fills a window with one tab for each event of its plan and keeps the tabs current. refresh shows
 * what is already known and asks the server for news; Event_Update_Operate then leads back to
 * fill, which rebuilds tabs_ and the cells. Between two fills, the countdown and the marks are
 * kept up by callbacks that hold their own copy of the tab.
 */
#include "game/offers/events/event_hub.h"

#include "engine/scene/scroll_notify.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/event_tables.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/operate_handler.h"

// The new tag takes precedence: an unread event with a gift shows no point until it has been read.
static bool showsPoint(const EventTab& tab) { return !tab.isNew() && tab.waits(); }

EventHub::EventHub(std::string_view layout, bool holiday)
    : qnBaseWnd(layout, {.full = true, .retain = Retain::Lv3, .outside = ""}), holiday_(holiday) {
    money({EMoneyType::Diamond, EMoneyType::Gold});
    // The index is checked against tabs_, since the list may have become shorter. std::ssize keeps
    // the comparison signed.
    scrollNotify(list("tabs").view, "icon/arrow_up",
                 [this](int index) { return index < std::ssize(tabs_) && showsPoint(tabs_[index]); });
    onEvent(Event_Update_Operate, [this] { fill(); });
}

void EventHub::refresh() {
    // Filling before sending shows the known events at once instead of an empty list.
    fill();
    send(GS_Operate_Data_Req{});
}

void EventHub::fill() {
    tabs_ = eventTabs(holiday_);
    list("tabs").fill(tabs_, [this](Panel cell, const EventTab& tab) { showTab(cell, tab); });
}

static int faceOf(const EventTab& tab) {
    // Once the first week is claimed, the login award takes the name and banner of LoginAward30.
    // tab.type itself doesn't change, so the cell's id stays the same.
    bool later = tab.type == EOperateType::LoginAward && g_Self::kActivityHandler->isFirstWeekClaimed();
    return later ? EOperateType::LoginAward30 : tab.type;
}

static void showTimeLeft(Panel cell, const EventTab& tab) {
    double left = secondsUntil(tab.endTm());
    cell.text("time", left > 0 ? getPassTime1(left) : getStringTable(10240));  // "It is over."
}

void EventHub::showTab(Panel cell, const EventTab& tab) {
    const OperateClientRow& face = qnOperateClientTable[faceOf(tab)];
    cell.root().id = format("tab%d", tab.type);
    cell.picture("banner", face.banner);
    cell.text("name", face.name() + tab.suffix);
    cell.show("holiday", tab.base.Type == EOpeartePlanType::Holiday);
    cell.picture("holiday", format("event/holiday/%d", g_Self::kHolidayHandler->getHolidayCsvId()));
    cell.show("clock", tab.base.EndTm != 0);
    // An EndTm of 0 means no end, hence no countdown. Cell and tab are captured by value, because
    // the next fill replaces tabs_ and a reference into it would dangle.
    if (tab.base.EndTm) cell.everySecond("time", [=] { showTimeLeft(cell, tab); });
    // Asked again each second, as an event can end while the window is open.
    cell.everySecond("ready", [=] { cell.show("ready", showsPoint(tab)); });
    cell.badge("face", [tab] { return tab.waits(); });
    cell.newTag("face", [tab] { return tab.isNew(); });
    cell.onTap("open", [this, tab] {
        tab.open();
        // Opening a tab can mark its event as read, so the cells are drawn again afterwards.
        list("tabs").view.refresh();
    });
}
