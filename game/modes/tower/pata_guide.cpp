// The first visit to the tower: the way up.
#include "game/entry/tutorial/stages.h"
#include "protocol/tower.h"

static Script tzGuidePata(bool) {
    co_await tip(20042, 540);
    co_await press("tzPataWnd.floor2.btnTouch");
    co_await reach("tzEmbattleWnd.btnFight");
    co_await tip(20043);
}
static bool hasClimbed() { return g_GameData::PataInfo->Level > 0; }

static const bool known = registerGuide(GUIDE_STEP_PATA, {tzGuidePata, EFuncType::Pata, hasClimbed});
