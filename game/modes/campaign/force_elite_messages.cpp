// The elite campaign's messages, and its path through the line-up, battle and result windows.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/modes/campaign/force_elite_handler.h"
#include "game/modes/campaign/force_elite_wnd.h"
#include "game/modes/campaign/sweep_wnd.h"

static auto& elite = g_Self::kForceEliteHandler;
// Moves the info out of the answer, so a step listed after this one must not read that field
// again.
static constexpr auto progress = [](auto& ack) { elite->updateForceEliteInfoData(std::move(ack.ForceEliteInfo)); };

ON_ACK(GS_ForceElite_Data, progress)

static void lineUp(const GS_ForceElite_FightPreview_Ack& ack) {
    showEmbattleNormal(COMBAT_TYPE_FORCEELITE, ack.LevelId);
}
// Both teams are stored before the line-up opens.
ON_ACK(GS_ForceElite_FightPreview, PUT(SelfTeam), PUT(EnemyTeam), lineUp)

ON_ACK(GS_ForceElite_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_FORCEELITE); })

static const ResultRoute route({COMBAT_TYPE_FORCEELITE}, Event_ForceElite_FightResult_Ack, showBalance,
                               [](const GS_ForceElite_FightStart_Ack& start, const BattleResult& result) {
                                   // The request is put together from the answer that started the
                                   // fight, so level and fight list go back just as they came.
                                   return GS_ForceElite_FightResult_Req{start.LevelId, start.FightList, result};
                               });

// A result may be sent twice. By the second answer the level already counts as passed.
static void noteNewLevel(const GS_ForceElite_FightResult_Ack& ack, const GS_ForceElite_FightResult_Req& req) {
    // A repeated answer leaves the first verdict standing.
    if (ack.ResultInfo.UUID == elite->lastResult) return;
    elite->lastResult = ack.ResultInfo.UUID;
    // Needs the progress from before this fight. If 12 is the current level and is won, this gives
    // true; once the progress is stored, 13 is current and the same test would fail.
    elite->resultNewLevel =
        req.LevelId == elite->getCurForceEliteLevelId() && ack.ResultInfo.Result > EBattleResult::Fail;
}
// noteNewLevel must stay ahead of progress, which moves the current level on.
ON_ACK(GS_ForceElite_FightResult, noteNewLevel, progress, changeQuietly, balance, Event_ForceElite_FightResult_Ack)

static void showSweep(const Swept& ack, const GS_ForceElite_SaoDang_Req& req) {
    showEliteSweepWnd(ack.SaoDangList, req.LevelId);
}
ON_ACK(GS_ForceElite_SaoDang, changeQuietly, showSweep, Event_ForceEliteSaoDangAck)
ON_ACK(GS_ForceElite_FastSaoDang, changeQuietly)
ON_ACK(GS_ForceElite_LevelAward, progress, change)

// ---- Around the battle

static void startFight(const Fight& fight) {
    send(GS_ForceElite_FightStart_Req{int(fight.param1), {g_Self::getPlayerId()}});
}
static int sceneOf(const Fight& fight) { return qnForceEliteLevelTable[int(fight.param1)].sceneId; }
// Goes back to the preview, so the player passes through the line-up again before the next
// attempt.
static void tryAgain() { send(GS_ForceElite_FightPreview_Req{g_CombatSystem->getLevelId(), g_Self::getPlayerId()}); }

static bool hasNextLevel() {
    int passed = g_GameData::ForceEliteInfo->LevelId;
    // Counts on the progress being updated by the result. After winning 12 as the newest level, 13
    // is offered; after a repeat of 5 with 12 passed, nothing is.
    return g_CombatSystem->getLevelId() == passed && getNextEliteLevelId(passed);
}

static void goOn() {
    // onFight takes the level selected in the window, not one handed over from the battle. Without
    // an open window, or after a fight that won no new level, nothing happens.
    if (auto* wnd = findWnd<tzForceEliteWnd>(); wnd && elite->resultNewLevel) wnd->onFight();
}

BATTLE_MODE(elite, {COMBAT_TYPE_FORCEELITE},
            {.fight = startFight, .baseScene = sceneOf, .hasNext = hasNextLevel, .next = goOn, .retry = tryAgain})
