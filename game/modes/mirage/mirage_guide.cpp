// The first visit to the mirage: its islands and its rules.
#include "game/entry/tutorial/stages.h"
#include "protocol/mirage.h"

static Script tzGuideMirage(bool) {
    co_await tipAt("tzMirageWnd.node1", 20302);
    co_await tipAt("tzMirageWnd.node5", 20303);
    co_await tipAt("tzMirageWnd.spriteProgressBg", 20304);
    co_await tipAt("tzMirageWnd.btnRule", 20305);
}
static bool hasPassedLayer() { return isLayerDone(*g_GameData::MirageBaseInfo, 1); }

static const bool known = registerGuide(GUIDE_STEP_Mirage, {tzGuideMirage, EFuncType::Mirage, hasPassedLayer});
