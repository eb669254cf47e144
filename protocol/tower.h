// The tower: floor after floor, each with a guardian or, every fifth, a box
#pragma once
#include "protocol/attempts.h"
#include "protocol/combat.h"
#include "protocol/enums.h"

// Describes a player's place in the tower and the messages that move it. A fight goes from an
// optional preview to the start and the result; a won floor is then entered by a separate Forward
// request, while a floor with a box has its own request, without a battle. Most answers bring the
// new PataInfo, so the client need not work out the floor itself.
struct PataInfo : DailyAttempts {
    int Level = 0;                // the current floor
    // For example, Level 7 with YES means that floor 8 is won, and GS_Pata_Forward_Req is still
    // needed to get there.
    int Pass = ECommonState::NO;  // YES: the next floor is won, but not entered yet
    FIELDS_OF(DailyAttempts, PataInfo, Level, Pass)
};
// The second name serves both as the variable in g_GameData and as the key in the player's data,
// so renaming it would leave data under the old key unread.
SECTION(::PataInfo, PataInfo)

struct PataNpcInfo {  // the guardian of the next floor
    int HeadId = 0;
    std::int64_t FV = 0;
    FIELDS(PataNpcInfo, HeadId, FV)
};
struct PataPlayer {
    int LevelId = 0;
    ::RoleBaseInfo RoleBaseInfo;
    FIELDS(PataPlayer, LevelId, RoleBaseInfo)
};

// The common part of the answers that load the state or move the player up.
struct PataState : Changed {
    ::PataInfo PataInfo;
    // Can be absent, so test it before use.
    std::optional<PataNpcInfo> NpcInfo;
    FIELDS_OF(Changed, PataState, PataInfo, NpcInfo)
};

struct GS_Pata_Data_Req {
    FIELDS(GS_Pata_Data_Req)
};
struct GS_Pata_Data_Ack : PataState {
    FIELDS_OF(PataState, GS_Pata_Data_Ack)
};
struct GS_Pata_PlayerList_Req {
    FIELDS(GS_Pata_PlayerList_Req)
};
struct GS_Pata_PlayerList_Ack {
    std::vector<PataPlayer> PlayerList;
    FIELDS(GS_Pata_PlayerList_Ack, PlayerList)
};
// Names no floor; the answer tells in Level which one the enemy team belongs to.
struct GS_Pata_FightPreview_Req {
    FIELDS(GS_Pata_FightPreview_Req)
};
struct GS_Pata_FightPreview_Ack {
    int Level = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_Pata_FightPreview_Ack, Level, EnemyTeam)
};
struct GS_Pata_FightStart_Req {
    FIELDS(GS_Pata_FightStart_Req)
};
struct GS_Pata_FightStart_Ack : BattleReady {
    int Level = 0;
    FIELDS_OF(BattleReady, GS_Pata_FightStart_Ack, Level)
};
struct GS_Pata_FightResult_Req {
    int Level = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Pata_FightResult_Req, Level, BattleResult)
};
struct GS_Pata_FightResult_Ack : BattleBalance {
    ::PataInfo PataInfo;
    // Repeats the member of PataState, since this answer builds on BattleBalance instead; a change
    // to one belongs in the other, too.
    std::optional<PataNpcInfo> NpcInfo;
    FIELDS_OF(BattleBalance, GS_Pata_FightResult_Ack, PataInfo, NpcInfo)
};
struct GS_Pata_Forward_Req {  // moves to the floor just won
    FIELDS(GS_Pata_Forward_Req)
};
struct GS_Pata_Forward_Ack : PataState {
    FIELDS_OF(PataState, GS_Pata_Forward_Ack)
};
struct GS_Pata_AwardLevel_Req {  // moves to a floor with a box
    FIELDS(GS_Pata_AwardLevel_Req)
};
struct GS_Pata_AwardLevel_Ack : PataState {
    FIELDS_OF(PataState, GS_Pata_AwardLevel_Ack)
};
struct GS_Pata_SaoDang_Req {
    FIELDS(GS_Pata_SaoDang_Req)
};
// Unlike PataState, this brings no guardian.
struct GS_Pata_SaoDang_Ack : Changed {
    ::PataInfo PataInfo;
    FIELDS_OF(Changed, GS_Pata_SaoDang_Ack, PataInfo)
};
struct GS_Pata_BuyCombat_Req {
    int Count = 1;
    FIELDS(GS_Pata_BuyCombat_Req, Count)
};
struct GS_Pata_BuyCombat_Ack : Changed {
    ::PataInfo PataInfo;
    FIELDS_OF(Changed, GS_Pata_BuyCombat_Ack, PataInfo)
};
