// The wild area around the homeland, and the windows of what stands there.
#pragma once
#include "game/common/tables/wild_tables.h"
#include "game/common/window/base_wnd.h"

struct WildPointer {  // where a finger points
    int nodeId = 0;
    bool atBoss = false;
};
void showHomeLandWildWnd(WildPointer pointer);
void hideHomeLandWildWnd();

void showHomeLandWildEventWnd(int nodeId);
void showHomeLandWildFightWnd(int nodeId);
void showHomeLandWildVillageWnd(int villageId);

// Offers the airship's heroes for that event. The event's window is hidden meanwhile.
void showHomeLandWildHeroWnd(qnBaseWnd& eventWnd, int eventId, std::function<void(int heroTid)> chosen);
