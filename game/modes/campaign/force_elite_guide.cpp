// The first visit to the elite levels: a fight with the strongest team.
#include "game/battle/line_up/embattle_wnd.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/force_tables.h"
#include "game/entry/tutorial/stages.h"
#include "protocol/challenge.h"

static Script tzGuideForceElite(bool) {
    co_await press("tzForceEliteWnd.btnBigFight");
    co_await reach("tzEmbattleWnd.btnFight");
    findWnd<tzEmbattleWnd>()->onAutoFormation();
    co_await tip(20243);
    co_await press("tzEmbattleWnd.btnFight");
}
// Players without enough stamina are shown the way on a later visit.
static bool hasWonEliteOrIsTired() {
    return g_GameData::ForceEliteInfo->LevelId > 0 ||
           !hasEnoughMoney(EMoneyType::Tili, kForceEliteBaseTable->constTili);
}

static const bool known =
    registerGuide(GUIDE_STEP_FORCEELITE, {tzGuideForceElite, EFuncType::ForceElite, hasWonEliteOrIsTired});
