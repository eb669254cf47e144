// Handles the server's answers about the events on the world map.
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/sync.h"
#include "game/modes/world/world_windows.h"

using g_Self::kWorldHandler;

// Replaces one list of EventInfo and leaves the other kinds as they are. The list is moved out of
// the answer, so a later step for the same answer must not read it there.
#define PUT_EVENTS(List) [](auto& ack) { g_GameData::WorldInfo.edit().EventInfo.List = std::move(ack.List); }

// Opens the window that fits the event on the requested node. EventInfo is stored before this
// step, so the lookup already sees the new data. Nothing opens when the node has no map record,
// has no current event, or its event is of kind Prepare.
static void openEvent(const GS_WorldEvent_Open_Ack&, const GS_WorldEvent_Open_Req& req) {
    using Kind = EWorldEventType;
    // at() throws for a kind that has no entry. Prepare has none, hence the check below; a new
    // kind of event needs its window here.
    static const std::map<int, void (*)(int)> windows{
        {Kind::Rolling, showWorldRollingWnd}, {Kind::Box, showWorldBoxWnd},   {Kind::Finger, showWorldFingerWnd},
        {Kind::Horse, showWorldHorseWnd},     {Kind::Shop, showWorldShopWnd}, {Kind::Turntable, showWorldTurntableWnd}};
    auto event = kWorldHandler->getEventInfoByNodeId(req.NodeId);
    if (qnWorldMapNodeTable.getRecord(req.NodeId) && event && event->kind != Kind::Prepare)
        windows.at(event->kind)(req.NodeId);
}

// Where the handlers below raise events, the storing steps are listed first, because the windows
// read the new state from WorldInfo or kWorldHandler and not from the answer. Rolling and
// FingerStart raise just their own event, so they don't make follow() redraw or close a window.
SYNC(GS_WorldEvent_Data)
ON_ACK(GS_WorldEvent_Data, PUT_IN(WorldInfo, EventInfo), Event_Update_WorldEventInfo)
ON_ACK(GS_WorldEvent_Open, PUT_IN(WorldInfo, EventInfo), Event_Update_WorldEventInfo, openEvent)

ON_ACK(GS_WorldEvent_Rolling, change, PUT_EVENTS(RollingList), Event_WorldEvent_Rolling_Ack)
ON_ACK(GS_WorldEvent_RollingEnd, change, PUT_EVENTS(RollingList), Event_Update_WorldEventInfo,
       Event_WorldEvent_RollingEnd_Ack)

ON_ACK(GS_WorldEvent_Box, change, PUT_EVENTS(BoxList), Event_Update_WorldEventInfo, Event_WorldEvent_Box_Ack)

ON_ACK(GS_WorldEvent_FingerStart, PUT_EVENTS(FingerList), Event_WorldEvent_FingerStart_Ack)
ON_ACK(
    GS_WorldEvent_FingerEnd, change,
    [](auto& ack) { kWorldHandler->fingerAwardList = ack.AwardList.value_or(AwardList{}); }, PUT_EVENTS(FingerList),
    Event_Update_WorldEventInfo, Event_WorldEvent_FingerEnd_Ack)

ON_ACK(
    GS_WorldEvent_HorseTips, [](auto& ack, auto& req) { kWorldHandler->horsePlayerInfo[req.NodeId] = ack.TipsInfo; },
    Event_WorldEvent_HorseTips_Ack)
ON_ACK(GS_WorldEvent_HorseFightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_WORLDHORSE); })
ON_ACK(GS_WorldEvent_HorseFightResult, PUT_EVENTS(HorseList), changeQuietly, balance,
       Event_WorldEvent_HorseFightResult_Ack, Event_Update_WorldEventInfo)
ON_ACK(GS_WorldEvent_HorseGiveup, PUT_EVENTS(HorseList), Event_Update_WorldEventInfo)

static const ResultRoute horseRoute({COMBAT_TYPE_WORLDHORSE}, Event_WorldEvent_HorseFightResult_Ack, showBalance,
                                    [](const GS_WorldEvent_HorseFightStart_Ack& start, const BattleResult& result) {
                                        // The node comes from the answer that started the battle,
                                        // so the result is credited to the right rider whichever
                                        // window is open by then.
                                        return GS_WorldEvent_HorseFightResult_Req{{{start.NodeId}, result}};
                                    });

ON_ACK(GS_WorldEvent_ShopBuy, PUT_EVENTS(ShopList), change, Event_WorldEvent_ShopBuy_Ack, Event_Update_WorldEventInfo)

// The player owns the award at once, but sees it only when the wheel stops.
static void keepTurn(const GS_WorldEvent_Turntable_Ack& ack) {
    applyChange(ack, Awards::Hidden);
    // Kept before Event_WorldEvent_Turntable_Ack is raised, so its listeners find the answer to
    // this very turn.
    kWorldHandler->turnTableAckData = ack;
}
ON_ACK(GS_WorldEvent_Turntable, keepTurn, Event_WorldEvent_Turntable_Ack)
