// Handles the server's answers about the wild area, and the course of its battles.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/homeland/state/home_answers.h"
#include "protocol/homeland_wild.h"

// The handlers name the data first and the events last. The windows redraw from the homeland when
// an event arrives, so the answer has to be stored by then.
ON_ACK(GS_HomelandWild_EventStart, PUT_HOME(WildEvent), change, Event_HomelandWild_EventStart_Ack,
       Event_Update_HomelandWild)
ON_ACK(GS_HomelandWild_EventCancel, PUT_HOME(WildEvent), PUT_HOME(WildVillage), Event_Update_HomelandWild)

ON_ACK(
    GS_HomelandWild_EventComplete, PUT_HOME(WildEvent), PUT_HOME(WildVillage), change,
    [] { home->isOutdated = true; },  // the tower's tasks count the events
    Event_Update_HomelandWild)
ON_ACK(GS_HomelandWild_VillageTask, PUT_HOME(WildEvent), PUT_HOME(WildVillage), change, Event_Update_HomelandWild)
ON_ACK(GS_HomelandWild_VillageUpgrade, PUT_HOME(WildEvent), PUT_HOME(WildVillage), change, Event_Update_HomelandWild)

// ---- Fights

ON_ACK(GS_HomelandWild_EventFightPreview, PUT(EnemyTeam),
       [](auto&, auto& req) { showEmbattleNormal(COMBAT_TYPE_HOMELANDWILD, req.NodeId, req.EventId); })

static void startFight(const Fight& fight) {
    // The two parameters are the node's and the event's id, in the same order in which the
    // preview's handler gives them to `showEmbattleNormal`.
    send(GS_HomelandWild_EventFightStart_Req{int(fight.param1), int(fight.param2)});
}
BATTLE_MODE(homelandWild, {COMBAT_TYPE_HOMELANDWILD}, {.fight = startFight})

ON_ACK(GS_HomelandWild_EventFightStart, [](auto& ack) {
    // If the last battle isn't left, the answer goes no further: neither its changes are applied
    // nor the new battle entered.
    if (!leaveLastBattle()) return;
    change(ack);
    enterBattle(ack, COMBAT_TYPE_HOMELANDWILD);
})

static const ResultRoute route({COMBAT_TYPE_HOMELANDWILD}, Event_HomelandWild_EventFightResult_Ack, showBalance,
                               [](const GS_HomelandWild_EventFightStart_Ack& start, const BattleResult& result) {
                                   // The ids are taken from the answer that started the fight, so
                                   // the result is reported for that node whatever is selected by
                                   // now.
                                   return GS_HomelandWild_EventFightResult_Req{start.NodeId, start.EventId, result};
                               });

// The result's own event is the one the route above names; the general one after it redraws the
// wild's open windows.
ON_ACK(GS_HomelandWild_EventFightResult, PUT_HOME(WildEvent), PUT_HOME(WildVillage), changeQuietly, balance,
       Event_HomelandWild_EventFightResult_Ack, Event_Update_HomelandWild)
