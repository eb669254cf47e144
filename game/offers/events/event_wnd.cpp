/*
 * Fills the head shared by the event windows from the type's table row, and hides a page with a
 * bubble once its event is over.
 */
#include "game/offers/events/event_wnd.h"

#include "game/common/tables/event_tables.h"
#include "game/common/window/bubble.h"
#include "game/social/chat/running_line.h"

void closeOver(qnBaseWnd& page) {
    page.hide();
    g_Bubble.bubbleInfo(10454);  // "This event is over."
}

void showEventHead(Panel screen, int type) {
    const OperateClientRow& kind = qnOperateClientTable[type];
    std::string desc = kind.desc;
    screen.picture("banner", kind.banner);
    screen.text("title", kind.name);
    screen.show("clock", false);
    screen.show("strip", !desc.empty());
    if (screen.panel("strip").part<Label>("text").text() != desc)  // an unchanged text keeps running
        screen.part<RunningLine>("strip").repeat(desc, {.room = 640, .middle = 340});
}

void showEventHead(Panel screen, int type, const OperateEvent& event) {
    showEventHead(screen, type);
    // The call above has hidden the clock, so it can be shown again only after it.
    screen.show("clock");
    screen.countdown("time", double(event.BaseInfo.EndTm));
}
