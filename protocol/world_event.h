// The temporary events on the sites of the world map: six small games
#pragma once
#include "protocol/combat.h"
#include "protocol/player_card.h"

// Describes the events that appear on map nodes, the messages that play them, and the base types
// that other node requests share. WorldEventInfo keeps one list per game; forEachKind walks these
// lists, and liveEvent finds the running event of a node in one of them. Opening a node answers
// with all lists, while a move in a single game mostly answers with that game's list alone. A move
// names its node through AtNode.
struct EWorldEventType {
    // Kinds counts the games from 1 to 6 and leaves out Prepare. A further game needs its number
    // here, a higher Kinds, a list in WorldEventInfo and a call in forEachKind.
    static constexpr int Prepare = 0, Rolling = 1, Box = 2, Finger = 3, Horse = 4, Shop = 5, Turntable = 6, Kinds = 6;
};
struct EFinger {  // each beats the one before it; Rock beats Scissors
    // FingerEvent::isWon calculates with these values, so their order and the start at 1 must
    // stay.
    static constexpr int None = 0, Rock = 1, Paper = 2, Scissors = 3;
};

struct WorldEvent {
    int NodeId = 0;
    std::int64_t EndTm = 0;
    FIELDS(WorldEvent, NodeId, EndTm)
};
struct RollingEvent : WorldEvent {
    static constexpr int DiceCount = 5, Lucky = 6;  // dice that show Lucky aren't thrown again
    // luckyDice counts the sixes: 6, 2, 6, 3, 1 gives 2, so three dice are thrown again. Before
    // the first throw it gives 0.
    std::vector<int> Dice{};                        // none before the first throw
    int Throws = 0;
    FIELDS_OF(WorldEvent, RollingEvent, Dice, Throws)
    int luckyDice() const { return int(std::ranges::count(Dice, Lucky)); }
};
struct FingerEvent : WorldEvent {
    // While both are None they are equal, so isDecided is false, just as after a draw.
    int Select = EFinger::None, Rival = EFinger::None;  // of the last round
    FIELDS_OF(WorldEvent, FingerEvent, Select, Rival)
    bool isDecided() const { return Select != Rival; }
    // The winning hand is the one after the rival's, and the remainder leads from the last back to
    // the first: Scissors gives 3 % 3 + 1 = 1, Rock; Rock gives 1 % 3 + 1 = 2, Paper. The answer
    // has a meaning only once both hands are set.
    bool isWon() const { return isDecided() && Select == Rival % EFinger::Scissors + 1; }
};
struct HorseEvent : WorldEvent {
    std::int64_t PlayerId = 0;  // the player who bars the way
    FIELDS_OF(WorldEvent, HorseEvent, PlayerId)
};
struct ShopEvent : WorldEvent {
    // With 2, 0, 2 in the list, boughtOf(2) is 2, boughtOf(0) is 1 and boughtOf(1) is 0.
    std::vector<int> Bought{};  // the index of the goods, once per piece
    FIELDS_OF(WorldEvent, ShopEvent, Bought)
    int boughtOf(int index) const { return int(std::ranges::count(Bought, index)); }
};

struct WorldEventInfo {
    // Box and turntable events have no state beyond node and end time, so they use the plain
    // WorldEvent.
    std::vector<RollingEvent> RollingList;
    std::vector<WorldEvent> BoxList;
    std::vector<FingerEvent> FingerList;
    std::vector<HorseEvent> HorseList;
    std::vector<ShopEvent> ShopList;
    std::vector<WorldEvent> TurntableList;
    std::vector<int> PrepareList;  // sites whose next event is being prepared
    FIELDS(WorldEventInfo, RollingList, BoxList, FingerList, HorseList, ShopList, TurntableList, PrepareList)
};

// Calls `visit` with each list of events and its EWorldEventType.
void forEachKind(auto& events, auto visit) {
    // The lists differ in element type, so the visitor must accept each of them, usually as a
    // generic lambda. It gets the list itself, not a copy, and may change it. PrepareList is left
    // out, as it holds bare node ids.
    visit(events.RollingList, EWorldEventType::Rolling);
    visit(events.BoxList, EWorldEventType::Box);
    visit(events.FingerList, EWorldEventType::Finger);
    visit(events.HorseList, EWorldEventType::Horse);
    visit(events.ShopList, EWorldEventType::Shop);
    visit(events.TurntableList, EWorldEventType::Turntable);
}

// The event of one list that is still running on a node, or null
auto* liveEvent(auto& list, int nodeId, double now) {
    // An event whose EndTm equals now is already over. Ended events may remain in the list, even
    // for the same node, so the time has to be tested along with the id.
    auto found = std::ranges::find_if(list, [=](auto& event) { return event.NodeId == nodeId && event.EndTm > now; });
    // The pointer leads into the caller's list and becomes invalid once that list grows, shrinks
    // or is replaced, for example by a new answer.
    return found == list.end() ? nullptr : &*found;
}

struct AtNode {  // base of most requests of the map
    int NodeId = 0;
    FIELDS(AtNode, NodeId)
};
struct NodeFightReady : BattleReady {
    // Declared anew because the base is BattleReady, not AtNode.
    int NodeId = 0;
    FIELDS_OF(BattleReady, NodeFightReady, NodeId)
};
struct NodeFightResult : AtNode {
    ::BattleResult BattleResult;
    FIELDS_OF(AtNode, NodeFightResult, BattleResult)
};

struct GS_WorldEvent_Data_Req {
    FIELDS(GS_WorldEvent_Data_Req)
};
struct GS_WorldEvent_Data_Ack {
    WorldEventInfo EventInfo;
    FIELDS(GS_WorldEvent_Data_Ack, EventInfo)
};

struct GS_WorldEvent_Open_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_Open_Req)
};
struct GS_WorldEvent_Open_Ack {
    // The request names only a node, not a game, so all lists come back.
    WorldEventInfo EventInfo;
    FIELDS(GS_WorldEvent_Open_Ack, EventInfo)
};

struct GS_WorldEvent_Rolling_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_Rolling_Req)
};
struct GS_WorldEvent_Rolling_Ack : Changed {
    std::vector<RollingEvent> RollingList;
    FIELDS_OF(Changed, GS_WorldEvent_Rolling_Ack, RollingList)
};

struct GS_WorldEvent_RollingEnd_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_RollingEnd_Req)
};
struct GS_WorldEvent_RollingEnd_Ack : Changed {
    std::vector<RollingEvent> RollingList;
    FIELDS_OF(Changed, GS_WorldEvent_RollingEnd_Ack, RollingList)
};

struct GS_WorldEvent_Box_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_Box_Req)
};
struct GS_WorldEvent_Box_Ack : Changed {
    std::vector<WorldEvent> BoxList;
    FIELDS_OF(Changed, GS_WorldEvent_Box_Ack, BoxList)
};

struct GS_WorldEvent_FingerStart_Req : AtNode {
    int Select = EFinger::None;
    FIELDS_OF(AtNode, GS_WorldEvent_FingerStart_Req, Select)
};
struct GS_WorldEvent_FingerStart_Ack {
    // This answer has no Changed part; that comes with the answer to FingerEnd.
    std::vector<FingerEvent> FingerList;
    FIELDS(GS_WorldEvent_FingerStart_Ack, FingerList)
};

struct GS_WorldEvent_FingerEnd_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_FingerEnd_Req)
};
struct GS_WorldEvent_FingerEnd_Ack : Changed {
    std::vector<FingerEvent> FingerList;
    FIELDS_OF(Changed, GS_WorldEvent_FingerEnd_Ack, FingerList)
};

struct GS_WorldEvent_HorseTips_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_HorseTips_Req)
};
struct GS_WorldEvent_HorseTips_Ack {
    ::TipsInfo TipsInfo;
    FIELDS(GS_WorldEvent_HorseTips_Ack, TipsInfo)
};

struct GS_WorldEvent_HorseFightStart_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_HorseFightStart_Req)
};
struct GS_WorldEvent_HorseFightStart_Ack : NodeFightReady {
    FIELDS_OF(NodeFightReady, GS_WorldEvent_HorseFightStart_Ack)
};

struct GS_WorldEvent_HorseFightResult_Req : NodeFightResult {
    FIELDS_OF(NodeFightResult, GS_WorldEvent_HorseFightResult_Req)
};
struct GS_WorldEvent_HorseFightResult_Ack : BattleBalance {
    std::vector<HorseEvent> HorseList;
    FIELDS_OF(BattleBalance, GS_WorldEvent_HorseFightResult_Ack, HorseList)
};

struct GS_WorldEvent_HorseGiveup_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_HorseGiveup_Req)
};
struct GS_WorldEvent_HorseGiveup_Ack {
    std::vector<HorseEvent> HorseList;
    FIELDS(GS_WorldEvent_HorseGiveup_Ack, HorseList)
};

struct GS_WorldEvent_ShopBuy_Req : AtNode {
    // The same index that ShopEvent::Bought records; buying 3 pieces of index 1 stands there as
    // three entries of 1.
    int Index = 0;
    int Count = 0;
    FIELDS_OF(AtNode, GS_WorldEvent_ShopBuy_Req, Index, Count)
};
struct GS_WorldEvent_ShopBuy_Ack : Changed {
    std::vector<ShopEvent> ShopList;
    FIELDS_OF(Changed, GS_WorldEvent_ShopBuy_Ack, ShopList)
};

struct GS_WorldEvent_Turntable_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldEvent_Turntable_Req)
};
struct GS_WorldEvent_Turntable_Ack : Changed {
    // No TurntableList comes back, so this answer says nothing about which events remain.
    int Index = 0;  // field on the wheel, from 0
    FIELDS_OF(Changed, GS_WorldEvent_Turntable_Ack, Index)
};
