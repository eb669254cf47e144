// The mirage: three layers of nodes, which a special team climbs row by row
#pragma once
#include "protocol/challenge.h"
#include "protocol/event_team.h"

// The messages of a climb through the mirage's layers, and the tests that sort its nodes. A climb
// starts from a team choice; after that, requests built on AtMirageNode name the node they act on.
// Most answers extend MirageState, which can bring the map, the progress and the heroes. A fight
// goes through preview, start and result, and a barrack takes two requests: one to see the heroes,
// one to choose.
inline constexpr int MirageLayers = 3;

// MirageNode tests these values as ranges, so Enemy1 to Boss and Box1 to Box3 must each stay in
// one unbroken run. A new value put inside a run would count as a fight or a box.
struct EMirageEventType {
    static constexpr int Empty = 0, Born = 1, Enemy1 = 2, Enemy2 = 3, Boss = 4, Box1 = 5, Box2 = 6, Box3 = 7, Buff1 = 8,
                         Buff2 = 9, Altar = 10, Barrack = 11, Spring = 12, Portal = 13;
};

struct MirageOffer {  // of a buff node; sent as a list
    std::vector<int> AbilityList;
    int Redrawn = 0;
    FIELDS(MirageOffer, AbilityList, Redrawn)
    static constexpr bool fromList = true;
};
struct MirageNode {
    int Index = 0;
    // As received, XY[0] is the row and XY[1] the column. The swap must happen exactly once per
    // received node, since a second one would undo it.
    std::array<int, 2> XY{};  // sent row first; the client swaps it
    int Event = EMirageEventType::Empty;
    // Each node has this member, but it means something only where isBuff() is true.
    MirageOffer Extra;
    FIELDS(MirageNode, Index, XY, Event, Extra)
    bool isFight() const { return Event >= EMirageEventType::Enemy1 && Event <= EMirageEventType::Boss; }
    bool isBox() const { return Event >= EMirageEventType::Box1 && Event <= EMirageEventType::Box3; }
    bool isBuff() const { return Event == EMirageEventType::Buff1 || Event == EMirageEventType::Buff2; }
};
struct MirageMapInfo {
    std::vector<MirageNode> MapInfo;
    // A node's number, 1 by default; don't take it for a position in MapInfo, which counts from 0.
    int RoleSite = 1;  // the node on which the team stands
    FIELDS(MirageMapInfo, MapInfo, RoleSite)
};
struct MirageInfo {
    ::MirageMapInfo MirageMapInfo;
    ::MirageBaseInfo MirageBaseInfo;
    FIELDS(MirageInfo, MirageMapInfo, MirageBaseInfo)
};

// A lower layer is done because the team has moved past it. The last layer has none above it, so
// only Pass can complete it. With Layer 2 and Pass not set, layer 1 is done and layer 2 isn't;
// once Pass is True, the answer is true for whatever layer is asked.
inline bool isLayerDone(const MirageBaseInfo& mirage, int layer) {
    return layer < mirage.Layer || mirage.Pass == ETrueORFalse::True;
}

// The two parts are independent: an answer can bring the map, the heroes, both or neither, so
// check each before use.
struct MirageState : Changed {
    std::optional<::MirageInfo> MirageInfo;
    std::optional<EventHeroes> MirageHeroList;
    FIELDS_OF(Changed, MirageState, MirageInfo, MirageHeroList)
};
struct AtMirageNode {
    int Index = 0;
    FIELDS(AtMirageNode, Index)
};

struct GS_Mirage_Data_Req {
    FIELDS(GS_Mirage_Data_Req)
};
struct GS_Mirage_Data_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_Data_Ack)
};
struct GS_Mirage_ChooseHero_Req : EventTeamChoice {
    FIELDS_OF(EventTeamChoice, GS_Mirage_ChooseHero_Req)
};
struct GS_Mirage_ChooseHero_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_ChooseHero_Ack)
};
struct GS_Mirage_Revive_Req {
    FIELDS(GS_Mirage_Revive_Req)
};
struct GS_Mirage_Revive_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_Revive_Ack)
};
struct GS_Mirage_LayerAward_Req {
    int Layer = 0;
    FIELDS(GS_Mirage_LayerAward_Req, Layer)
};
struct GS_Mirage_LayerAward_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_LayerAward_Ack)
};
struct GS_Mirage_SetLayout_Req {
    std::vector<int> Layout;
    FIELDS(GS_Mirage_SetLayout_Req, Layout)
};
// Unlike the other team answers, this one doesn't extend MirageState: it returns the team alone,
// without map or hero list.
struct GS_Mirage_SetLayout_Ack {
    BattleTeam SelfTeam;
    FIELDS(GS_Mirage_SetLayout_Ack, SelfTeam)
};

// ---- The nodes

struct GS_Mirage_EventBuff_Req : AtMirageNode {
    // BuffIndex is one more than the position in the node's AbilityList: the third offer,
    // AbilityList[2], is sent as 3. The default 0 chooses nothing.
    int BuffIndex = 0, HeroTid = 0;  // place of the chosen offer, from 1; the hero who takes it
    FIELDS_OF(AtMirageNode, GS_Mirage_EventBuff_Req, BuffIndex, HeroTid)
};
struct GS_Mirage_EventBuff_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_EventBuff_Ack)
};
struct GS_Mirage_RefreshBuff_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_RefreshBuff_Req)
};
// The new offer has no field of its own; a node's Extra inside MirageInfo is where it fits.
struct GS_Mirage_RefreshBuff_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_RefreshBuff_Ack)
};
struct GS_Mirage_EventBox_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_EventBox_Req)
};
struct GS_Mirage_EventBox_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_EventBox_Ack)
};
struct GS_Mirage_EventPortal_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_EventPortal_Req)
};
struct GS_Mirage_EventPortal_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_EventPortal_Ack)
};
struct GS_Mirage_EventSpring_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_EventSpring_Req)
};
struct GS_Mirage_EventSpring_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_EventSpring_Ack)
};
struct GS_Mirage_EventAltar_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_EventAltar_Req)
};
struct GS_Mirage_EventAltar_Ack : MirageState {
    // Stays 0 when the answer names no hero.
    int RecoverHero = 0;
    FIELDS_OF(MirageState, GS_Mirage_EventAltar_Ack, RecoverHero)
};
struct GS_Mirage_EventBarrack_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_EventBarrack_Req)
};
// Only shows the heroes on offer and brings no MirageState. The choice follows in
// GS_Mirage_ChooseBarrackHero_Req, with the node's Index and the HeroTid.
struct GS_Mirage_EventBarrack_Ack : AtMirageNode {
    EventHeroes BarrackHeroList;
    FIELDS_OF(AtMirageNode, GS_Mirage_EventBarrack_Ack, BarrackHeroList)
};
struct GS_Mirage_ChooseBarrackHero_Req : AtMirageNode {
    int HeroTid = 0;
    FIELDS_OF(AtMirageNode, GS_Mirage_ChooseBarrackHero_Req, HeroTid)
};
struct GS_Mirage_ChooseBarrackHero_Ack : MirageState {
    FIELDS_OF(MirageState, GS_Mirage_ChooseBarrackHero_Ack)
};
struct GS_Mirage_FightPreview_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_FightPreview_Req)
};
struct GS_Mirage_FightPreview_Ack : AtMirageNode {
    BattleTeam SelfTeam, EnemyTeam;
    FIELDS_OF(AtMirageNode, GS_Mirage_FightPreview_Ack, SelfTeam, EnemyTeam)
};
struct GS_Mirage_FightStart_Req : AtMirageNode {
    FIELDS_OF(AtMirageNode, GS_Mirage_FightStart_Req)
};
// Declares Index itself, because its base is BattleReady and not AtMirageNode.
struct GS_Mirage_FightStart_Ack : BattleReady {
    int Index = 0;
    FIELDS_OF(BattleReady, GS_Mirage_FightStart_Ack, Index)
};
struct GS_Mirage_FightResult_Req : AtMirageNode {
    ::BattleResult BattleResult;
    FIELDS_OF(AtMirageNode, GS_Mirage_FightResult_Req, BattleResult)
};
// Repeats the two optional fields of MirageState, since its base is BattleBalance. A field added
// to MirageState won't appear here by itself.
struct GS_Mirage_FightResult_Ack : BattleBalance {
    std::optional<::MirageInfo> MirageInfo;
    std::optional<EventHeroes> MirageHeroList;
    FIELDS_OF(BattleBalance, GS_Mirage_FightResult_Ack, MirageInfo, MirageHeroList)
};
