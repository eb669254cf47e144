// The world map: its dungeon, what the heroes gain there while the player is away, and its resource nodes
#pragma once
#include "protocol/world_event.h"

struct DungeonInfo {
    int PassChapter = 0, PassLevel = 0;  // the last ones passed
    FIELDS(DungeonInfo, PassChapter, PassLevel)
};
struct IdleInfo {
    std::int64_t GainTm = 0;  // when it was last collected
    int FastGain = 0;         // fast gains taken today
    FIELDS(IdleInfo, GainTm, FastGain)
};
struct NodeRes {
    int NodeId = 0, ResId = 0;  // ResId: a row of qnWorldResTable
    RoleBaseInfo Holder{};
    int SloganId = 1;
    std::int64_t HoldTm = 0;     // when the player took it; 0: not the player's
    std::int64_t RefreshTm = 0;  // earliest time of the next refresh
    FIELDS(NodeRes, NodeId, ResId, Holder, SloganId, HoldTm, RefreshTm)
};
struct WorldInfo {
    ::DungeonInfo DungeonInfo;
    ::IdleInfo IdleInfo;
    std::vector<int> AreaList{};  // areas without fog; the first one from the start
    std::vector<NodeRes> ResList{};
    WorldEventInfo EventInfo{};
    FIELDS(WorldInfo, DungeonInfo, IdleInfo, AreaList, ResList, EventInfo)
};
SECTION(::WorldInfo, WorldInfo)

struct GS_World_Data_Req {
    FIELDS(GS_World_Data_Req)
    bool openWorld = false;
};
struct GS_World_Data_Ack {
    ::WorldInfo WorldInfo;
    FIELDS(GS_World_Data_Ack, WorldInfo)
};

struct GS_World_OpenFog_Req {
    int AreaId = 0;
    FIELDS(GS_World_OpenFog_Req, AreaId)
};
struct GS_World_OpenFog_Ack {
    ::WorldInfo WorldInfo;
    FIELDS(GS_World_OpenFog_Ack, WorldInfo)
};

struct GS_World_IdleGain_Req {
    FIELDS(GS_World_IdleGain_Req)
};
struct GS_World_IdleGain_Ack : Changed {
    ::IdleInfo IdleInfo;
    FIELDS_OF(Changed, GS_World_IdleGain_Ack, IdleInfo)
};

struct GS_World_FastGain_Req {
    FIELDS(GS_World_FastGain_Req)
    bool fastGainAgain = false;  // requested from the award window of the last one, so no sweep plays
};
struct GS_World_FastGain_Ack : Changed {
    ::IdleInfo IdleInfo;
    FIELDS_OF(Changed, GS_World_FastGain_Ack, IdleInfo)
};

// ---- The dungeon

struct DungeonPlayer {
    int LevelId = 0;
    ::RoleBaseInfo RoleBaseInfo;
    FIELDS(DungeonPlayer, LevelId, RoleBaseInfo)
};
struct GS_WorldDungeon_PlayerList_Req {
    FIELDS(GS_WorldDungeon_PlayerList_Req)
};
struct GS_WorldDungeon_PlayerList_Ack {
    std::vector<DungeonPlayer> PlayerList;
    FIELDS(GS_WorldDungeon_PlayerList_Ack, PlayerList)
};

struct GS_WorldDungeon_FightPreview_Req {
    FIELDS(GS_WorldDungeon_FightPreview_Req)
};
struct GS_WorldDungeon_FightPreview_Ack {
    int LevelId = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_WorldDungeon_FightPreview_Ack, LevelId, EnemyTeam)
};

struct GS_WorldDungeon_FightStart_Req {
    FIELDS(GS_WorldDungeon_FightStart_Req)
};
struct GS_WorldDungeon_FightStart_Ack : BattleReady {
    int LevelId = 0;
    FIELDS_OF(BattleReady, GS_WorldDungeon_FightStart_Ack, LevelId)
};

struct GS_WorldDungeon_FightResult_Req {
    int LevelId = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_WorldDungeon_FightResult_Req, LevelId, BattleResult)
};
struct GS_WorldDungeon_FightResult_Ack : BattleBalance {
    ::DungeonInfo DungeonInfo;
    ::IdleInfo IdleInfo;
    FIELDS_OF(BattleBalance, GS_WorldDungeon_FightResult_Ack, DungeonInfo, IdleInfo)
};

// ---- Resource nodes

struct GS_WorldRes_NodeData_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldRes_NodeData_Req)
};
struct GS_WorldRes_NodeData_Ack {
    ::NodeRes NodeRes;
    std::vector<BattleHeroDetail> DefendList;
    FIELDS(GS_WorldRes_NodeData_Ack, NodeRes, DefendList)
};

struct GS_WorldRes_FightStart_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldRes_FightStart_Req)
};
struct GS_WorldRes_FightStart_Ack : NodeFightReady {
    FIELDS_OF(NodeFightReady, GS_WorldRes_FightStart_Ack)
};

struct GS_WorldRes_FightResult_Req : NodeFightResult {
    FIELDS_OF(NodeFightResult, GS_WorldRes_FightResult_Req)
};
struct GS_WorldRes_FightResult_Ack {
    ::NodeRes NodeRes;
    ::ResultInfo ResultInfo;
    ::AwardList AwardList;  // a separate push adds them to the player's data
    FIELDS(GS_WorldRes_FightResult_Ack, NodeRes, ResultInfo, AwardList)
};

struct GS_WorldRes_Refresh_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldRes_Refresh_Req)
};
struct GS_WorldRes_Refresh_Ack : Changed {
    ::NodeRes NodeRes;
    std::vector<BattleHeroDetail> DefendList;
    FIELDS_OF(Changed, GS_WorldRes_Refresh_Ack, NodeRes, DefendList)
};

struct GS_WorldRes_ClearRefreshCD_Req : AtNode {
    FIELDS_OF(AtNode, GS_WorldRes_ClearRefreshCD_Req)
};
struct GS_WorldRes_ClearRefreshCD_Ack : Changed {
    ::NodeRes NodeRes;
    FIELDS_OF(Changed, GS_WorldRes_ClearRefreshCD_Ack, NodeRes)
};

struct GS_WorldRes_SloganId_Req : AtNode {
    int SloganId = 0;
    FIELDS_OF(AtNode, GS_WorldRes_SloganId_Req, SloganId)
};
struct GS_WorldRes_SloganId_Ack {
    ::NodeRes NodeRes;
    FIELDS(GS_WorldRes_SloganId_Ack, NodeRes)
};
