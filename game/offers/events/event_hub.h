// A hub: a tab for each event of its plan. Its layout has <list id="tabs"><template><eventTab/></template></list>.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/offers/events/event_kinds.h"

class EventHub : public qnBaseWnd {
public:
    EventHub(std::string_view layout, bool holiday);
    void refresh();

private:
    void fill();
    void showTab(Panel cell, const EventTab& tab);

    const bool holiday_;
    std::vector<EventTab> tabs_;
};
