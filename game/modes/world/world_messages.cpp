// Handles the server's answers about the world map, its dungeon and resource nodes, and the course of their battles.
#include "game/battle/idle/idle_system.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/link.h"
#include "game/modes/world/world_windows.h"

using g_Self::kWorldHandler;

// Just asks for fresh data. The window opens when the answer arrives, because openWorld is set;
// other requests for the same data leave the screen as it is.
LINK(world) { send(GS_World_Data_Req{.openWorld = true}); }
SYNC(GS_World_Data)

ON_ACK(GS_World_Data, PUT(WorldInfo), Event_Update_WorldInfo, [](auto&, auto& req) {
    if (!req.openWorld) return;
    Windows::hideAll();
    showWorldWnd();
})
ON_ACK(GS_World_OpenFog, PUT(WorldInfo), Event_World_OpenFog_Ack)

// ---- Gains

ON_ACK(GS_World_IdleGain, change, PUT_IN(WorldInfo, IdleInfo), Event_World_IdleGain_Ack, Event_Update_Idle)

// Shows the awards at once where no sweep can play.
static void revealFastGain(const GS_World_FastGain_Ack& ack, const GS_World_FastGain_Req& req) {
    // The awards are copied into the function because a sweep may call it after the answer itself
    // is gone. Event_Update_WorldInfo is sent from here too, so the windows that listen to it
    // refresh with the reveal and not ahead of it.
    auto reveal = [awards = ack.AwardList.value_or(AwardList{})] {
        showWorldDungeonFastAwardWnd(awards);
        Event_Update_WorldInfo.send();
    };
    // sweep() tells by its result whether it has taken over the reveal. If there is no idle
    // system, if it declines, or if the request came from the award window, the awards are shown
    // straight away. The order of the tests matters: the pointer is checked before it is used.
    if (req.fastGainAgain || !g_GuajiSystem || !g_GuajiSystem->sweep(reveal)) reveal();
    else g_Audio->playSound("audio/sound/tz_ui_bigskill.mp3");
}
ON_ACK(GS_World_FastGain, changeQuietly, PUT_IN(WorldInfo, IdleInfo), revealFastGain)

// ---- The dungeon

ON_ACK(
    GS_WorldDungeon_PlayerList, [](auto& ack) { kWorldHandler->PlayerList = std::move(ack.PlayerList); },
    Event_WorldDungeon_PlayerList_Ack)
ON_ACK(GS_WorldDungeon_FightPreview, PUT(EnemyTeam),
       [](auto& ack) { showEmbattleNormal(COMBAT_TYPE_WORLDDUNGEON, ack.LevelId); })
ON_ACK(GS_WorldDungeon_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_WORLDDUNGEON); })
ON_ACK(GS_WorldDungeon_FightResult, PUT_IN(WorldInfo, DungeonInfo), PUT_IN(WorldInfo, IdleInfo), changeQuietly, balance,
       Event_WorldDungeon_FightResult_Ack)

static const ResultRoute dungeonRoute({COMBAT_TYPE_WORLDDUNGEON}, Event_WorldDungeon_FightResult_Ack, showBalance,
                                      [](const GS_WorldDungeon_FightStart_Ack& start, const BattleResult& result) {
                                          // The level is taken from the answer that started the
                                          // battle, not from the current progress, which may have
                                          // moved on.
                                          return GS_WorldDungeon_FightResult_Req{start.LevelId, result};
                                      });

static void startFight(const Fight&) { send(GS_WorldDungeon_FightStart_Req{}); }
// param1 of a dungeon fight holds the level id.
static int sceneOf(const Fight& fight) { return qnDungeonLevelTable[int(fight.param1)].sceneId; }
// An index of 1 marks the first level of a chapter. After the last level of a chapter the new
// current level has index 1 and this gives false; at index 2 it depends on canFight() alone.
static bool leadsOn() {  // stops at the start of a new chapter, so the player sees it first
    return kWorldHandler->getCurLevelIndex() != 1 && kWorldHandler->progress().canFight();
}
static void goOn() { refreshWorldDungeonWnd(leadsOn()); }
// A retry opens the line-up even on the first level of a chapter, which leadsOn() would refuse:
// the player has already seen it.
static void tryAgain() { refreshWorldDungeonWnd(true); }

// leadsOn serves twice, for goOn() and for nextSkipsEvent, so both follow the same rule about when
// the next fight comes at once.
BATTLE_MODE(dungeon, {COMBAT_TYPE_WORLDDUNGEON},
            {.fight = startFight, .baseScene = sceneOf, .next = goOn, .nextSkipsEvent = leadsOn, .retry = tryAgain})

// ---- Resource nodes

static constexpr auto putNode = [](auto& ack) { kWorldHandler->updateWorldNodeRes(ack.NodeRes); };
// Depends on putNode having run before it. As updateWorldNodeRes() doesn't add unknown nodes, a
// node missing from the map's list is still missing here and ends in the warning instead of a
// window.
static constexpr auto showNode = [](auto& ack) {
    if (kWorldHandler->getResInfoByNodeId(ack.NodeRes.NodeId)) showWorldResourceWnd(ack.NodeRes, ack.DefendList);
    else warning("the world map has no resource node %d", ack.NodeRes.NodeId);
};

// The first two answers open the window anew with their DefendList. The next two just store the
// node; a window that is open follows through Event_Update_WorldRes and keeps the defenders it
// shows.
ON_ACK(GS_WorldRes_NodeData, putNode, showNode)
ON_ACK(GS_WorldRes_Refresh, putNode, showNode, change)
ON_ACK(GS_WorldRes_ClearRefreshCD, putNode, change)
ON_ACK(GS_WorldRes_SloganId, putNode)

ON_ACK(GS_WorldRes_FightStart, [](auto& ack) {
    // The previous battle has to be left before a new one is entered. If that fails, neither the
    // change nor the new battle is applied.
    if (!leaveLastBattle()) return;
    change(ack);
    enterBattle(ack, COMBAT_TYPE_WORLDRES);
})
ON_ACK(
    GS_WorldRes_FightResult, putNode,
    [](auto& ack) {
        // Handed over before Event_WorldRes_FightResult_Ack is raised, so the awards are in place
        // for whatever that event sets off. putNode has already run by then, and an open resource
        // window has drawn the new holder.
        g_CombatSystem->setBalanceAwards(ack.ResultInfo, ack.ResultInfo.Result, ack.AwardList);
        if (opensNothing()) showReceived(ack.AwardList);  // the player has left without seeing the result
    },
    Event_WorldRes_FightResult_Ack)

static const ResultRoute nodeRoute({COMBAT_TYPE_WORLDRES}, Event_WorldRes_FightResult_Ack, showBalance,
                                   [](const GS_WorldRes_FightStart_Ack& start, const BattleResult& result) {
                                       // As in the other routes, the id comes from the start
                                       // answer, so the result reaches the node that was fought
                                       // for even if another one has been opened since.
                                       return GS_WorldRes_FightResult_Req{{{start.NodeId}, result}};
                                   });
