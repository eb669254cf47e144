// The first visit to the expedition: its clues, and the right door.
#include "game/entry/tutorial/stages.h"
#include "game/modes/expedition/bgz_handler.h"

static Script tzGuideBgz(bool) {
    co_await tip(20053);
    co_await press("tzBgzWnd.btnTask");
    co_await tip(20054);
    co_await finger("tzBgzXiansuoWnd.btnBribery");
    // The script sends the request itself, not through the window's buyClue.
    send(GS_Bgz_OpenClue_Req{});
    co_await press("tzBgzXiansuoWnd.close");
    co_await tip(20055);
    // Road 2 leads to door2. Without a clue, clue() isn't above 0 and the guide ends without
    // pointing to a door.
    if (int road = g_GameData::BgzInfo->clue(); road > 0) co_await press(format("tzBgzWnd.door%d.btnDoor", road));
}
static bool hasTravelled() { return g_GameData::BgzInfo->MapStep > 0 || g_GameData::BgzInfo->TargetAward.Reach > 0; }

static const bool known = registerGuide(GUIDE_STEP_BGZ, {tzGuideBgz, EFuncType::Bgz, hasTravelled});
