// All heroes of an event, with their wounds.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/modes/event_team/hero_cells.h"

class EventRosterWnd : public qnBaseWnd {
public:
    EventRosterWnd() : qnBaseWnd("modes/event_roster") {}

protected:
    void showHeroes(const EventHeroes& heroes) const {
        list("heroes").fill(heroes, [](Panel cell, const EventHeroInfo& hero) { showEventHero(cell, hero); });
    }
};
