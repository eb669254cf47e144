/*
 * Handles the expedition's messages and connects its fights to the battle system. Answers that
 * carry BgzInfo store it first and then raise an event, so windows redraw from new data. A fight
 * goes from the preview to the line-up, then through FightStart to the battle, whose result is
 * sent back by the result route.
 */
#include "game/modes/expedition/bgz_handler.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"

bool qnBgzHandler::hasRedPoint() const {
    // The lock is checked first: a locked expedition shows no red point, even if a box waits or
    // something is left.
    return !isLockNoTip(EFuncType::Bgz) && (g_GameData::BgzInfo->boxWaits() || g_GameData::BgzInfo->left() > 0);
}
RED_POINT(Bgz) { return g_Self::kBgzHandler->hasRedPoint(); }

std::vector<BgzBox> qnBgzHandler::getBoxes() const {
    const BgzInfo& map = *g_GameData::BgzInfo;
    // The last step offers the big boxes, the others the small ones. Level is raised by one for
    // the lookup, so 0 asks for level 1.
    return getBgzBoxes(map.isLastStep() ? EBgzBoxType::Big : EBgzBoxType::Small, map.Level + 1);
}

// ---- Messages

LINK(bgz) { send(GS_Bgz_Data_Req{}); }
ON_ACK(GS_Bgz_Data, PUT(BgzInfo), showBgzWnd, Event_Update_BgzInfo)
ON_ACK(GS_Bgz_FightPreview, PUT(EnemyTeam), [](auto& ack) { showEmbattleNormal(COMBAT_TYPE_BGZ, ack.Road); })
ON_ACK(GS_Bgz_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_BGZ); })

static void dropAwards(BattleBalance& ack) { ack.AwardList.reset(); }  // they come in the box, not in the result window
// dropAwards stands before balance, so that the award list is already gone when the result is
// handled.
ON_ACK(GS_Bgz_FightResult, PUT(BgzInfo), changeQuietly, dropAwards, balance, Event_Bgz_FightResult_Ack,
       Event_Update_BgzInfo)
ON_ACK(GS_Bgz_PassAward, PUT(BgzInfo), change, Event_Update_BgzPassAward)
ON_ACK(GS_Bgz_DailyAward, PUT(BgzInfo), change, Event_Update_BgzInfo)
ON_ACK(GS_Bgz_BuyCombat, PUT(BgzInfo), change, Event_Update_BgzInfo)

static void tellOfClue() { g_Bubble.bubbleInfo(10672); }  // "You found a new clue!"
ON_ACK(GS_Bgz_OpenClue, tellOfClue, PUT(BgzInfo), change, Event_Update_BgzInfo)

// ---- Around the battle

static const ResultRoute route({COMBAT_TYPE_BGZ}, Event_Bgz_FightResult_Ack, showBalance,
                               [](const GS_Bgz_FightStart_Ack& start, const BattleResult& result) {
                                   // Level, step and road are taken from the start answer, so the
                                   // result names the fight that was begun.
                                   return GS_Bgz_FightResult_Req{start.Level, start.Step, start.Road, result};
                               });

// Opens the box window if a box waits after the win, and reports whether it did.
static bool celebratesStep() {
    if (g_GameData::BgzInfo->boxWaits()) showBgzPassWnd();
    return g_GameData::BgzInfo->boxWaits();
}

BATTLE_MODE(expedition, {COMBAT_TYPE_BGZ},
            {.fight = [](const Fight& fight) { send(GS_Bgz_FightStart_Req{int(fight.param1)}); },
             .showsOwnWin = celebratesStep})
