// Messages of the wild area around the homeland: its events, fights and villages
#pragma once
#include "protocol/combat.h"
#include "protocol/homeland.h"

// Declares the messages for sending heroes to events, for fighting at nodes and for dealing with
// villages. An event is started with a hero and then completed or called back, while a fight goes
// through preview, start and result. WildAnswer is the base for answers that can bring holdings,
// events and villages together. Answers built on something else, such as BattleBalance, list the
// same two optionals themselves.
struct WildAnswer : Changed {
    std::optional<WildEventInfo> WildEvent;
    std::optional<WildVillageInfo> WildVillage;
    FIELDS_OF(Changed, WildAnswer, WildEvent, WildVillage)
};

struct GS_HomelandWild_EventStart_Req {
    // HeroTid must be set, because 0 in a WildEventNode means that nobody has been sent.
    int NodeId = 0, EventId = 0, HeroTid = 0;
    FIELDS(GS_HomelandWild_EventStart_Req, NodeId, EventId, HeroTid)
};
struct GS_HomelandWild_EventStart_Ack : Changed {
    std::optional<WildEventInfo> WildEvent;
    FIELDS_OF(Changed, GS_HomelandWild_EventStart_Ack, WildEvent)
};
struct GS_HomelandWild_EventComplete_Req {
    // The node is enough: its WildEventNode already records the event and the hero.
    int NodeId = 0;
    FIELDS(GS_HomelandWild_EventComplete_Req, NodeId)
};
HOME_ACK(GS_HomelandWild_EventComplete_Ack, WildAnswer)
struct GS_HomelandWild_EventCancel_Req {  // calls the hero back
    int NodeId = 0;
    FIELDS(GS_HomelandWild_EventCancel_Req, NodeId)
};
// Not a WildAnswer, as it has no Changed part.
struct GS_HomelandWild_EventCancel_Ack {
    std::optional<WildEventInfo> WildEvent;
    std::optional<WildVillageInfo> WildVillage;
    FIELDS(GS_HomelandWild_EventCancel_Ack, WildEvent, WildVillage)
};

struct GS_HomelandWild_EventFightPreview_Req {
    int NodeId = 0, EventId = 0;
    FIELDS(GS_HomelandWild_EventFightPreview_Req, NodeId, EventId)
};
struct GS_HomelandWild_EventFightPreview_Ack {
    BattleTeam EnemyTeam;
    FIELDS(GS_HomelandWild_EventFightPreview_Ack, EnemyTeam)
};
struct GS_HomelandWild_EventFightStart_Req {
    int NodeId = 0, EventId = 0;
    FIELDS(GS_HomelandWild_EventFightStart_Req, NodeId, EventId)
};
struct GS_HomelandWild_EventFightStart_Ack : BattleReady {
    // Both ids come back with the battle, ready to be repeated in the result request.
    int NodeId = 0, EventId = 0;
    FIELDS_OF(BattleReady, GS_HomelandWild_EventFightStart_Ack, NodeId, EventId)
};
struct GS_HomelandWild_EventFightResult_Req {
    int NodeId = 0, EventId = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_HomelandWild_EventFightResult_Req, NodeId, EventId, BattleResult)
};
struct GS_HomelandWild_EventFightResult_Ack : BattleBalance {
    std::optional<WildEventInfo> WildEvent;
    std::optional<WildVillageInfo> WildVillage;
    FIELDS_OF(BattleBalance, GS_HomelandWild_EventFightResult_Ack, WildEvent, WildVillage)
};

struct GS_HomelandWild_VillageTask_Req {  // today's exchange
    int VillageId = 0;
    FIELDS(GS_HomelandWild_VillageTask_Req, VillageId)
};
// The exchange shows in WildVillage, as TaskState 1 of that village.
HOME_ACK(GS_HomelandWild_VillageTask_Ack, WildAnswer)
struct GS_HomelandWild_VillageUpgrade_Req {
    int VillageId = 0;
    FIELDS(GS_HomelandWild_VillageUpgrade_Req, VillageId)
};
HOME_ACK(GS_HomelandWild_VillageUpgrade_Ack, WildAnswer)
