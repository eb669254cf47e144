// The arena: a ladder on which every player holds one rank, and takes over the better rank of any player they beat.
#pragma once
#include "protocol/combat.h"

// Carries an arena fight from the choice of an opponent to the new standing. The player's
// ArenaInfo and a list of opponents come first, then a preview of the enemy team, the start, whose
// answer extends BattleReady, and the result, which sends the BattleResult and gets ArenaInfo
// back. PlayerId and Rank go together through these steps, since a rank seen in the list can pass
// to another player meanwhile. Past fights are listed as records and looked up by UUID.
struct ArenaInfo {
    int CombatCount = 0, DailyCount = 0;  // today's attempts: used, allowed
    // Test for 0 before comparing ranks: by number alone, a player who isn't on the ladder would
    // come before the first.
    int Rank = 0, BestRank = 0;           // 1 is the best; 0: not on the ladder yet
    int BuyCombat = 0;                    // attempts bought today
    int FightCount = 0;                   // in total
    FIELDS(ArenaInfo, CombatCount, DailyCount, Rank, BestRank, BuyCombat, FightCount)
};
SECTION(::ArenaInfo, ArenaInfo)

struct ArenaPlayerInfo {
    int Rank = 0;
    ::RoleBaseInfo RoleBaseInfo;
    FIELDS(ArenaPlayerInfo, Rank, RoleBaseInfo)
};

struct EFightType {
    static constexpr int Fight = 1, Defend = 2;
};
struct ArenaFightRecord {  // from one player's point of view
    std::string UUID;
    std::int64_t RecordTm = 0;
    int FightType = EFightType::Fight;
    int Result = 0;               // 1: won
    // Follows the rank's number, so a climb from 12 to 8 is -4.
    int ChangeRank = 0;           // negative: moved up
    ::RoleBaseInfo RoleBaseInfo;  // the opponent
    FIELDS(ArenaFightRecord, UUID, RecordTm, FightType, Result, ChangeRank, RoleBaseInfo)
};

struct GS_Arena_Data_Req {
    // The flag below isn't listed here, so it stays with the request object and isn't one of the
    // message's fields.
    FIELDS(GS_Arena_Data_Req)
    bool open = false;  // the answer opens the arena's window
};
struct GS_Arena_Data_Ack {
    std::optional<::ArenaInfo> ArenaInfo;
    FIELDS(GS_Arena_Data_Ack, ArenaInfo)
};

struct GS_Arena_CombatList_Req {
    FIELDS(GS_Arena_CombatList_Req)
};
struct GS_Arena_CombatList_Ack {
    std::optional<::ArenaInfo> ArenaInfo;
    // Being optional, a list that is missing stays distinct from one that is empty.
    std::optional<std::vector<ArenaPlayerInfo>> PlayerList;
    FIELDS(GS_Arena_CombatList_Ack, ArenaInfo, PlayerList)
};

struct GS_Arena_FightPreview_Req {
    std::int64_t PlayerId = 0;
    int Rank = 0;
    FIELDS(GS_Arena_FightPreview_Req, PlayerId, Rank)
};
struct GS_Arena_FightPreview_Ack {
    BattleTeam EnemyTeam;
    std::int64_t PlayerId = 0;
    int Rank = 0;
    FIELDS(GS_Arena_FightPreview_Ack, EnemyTeam, PlayerId, Rank)
};

struct GS_Arena_FightStart_Req {
    std::int64_t PlayerId = 0;
    int Rank = 0;
    FIELDS(GS_Arena_FightStart_Req, PlayerId, Rank)
};
struct GS_Arena_FightStart_Ack : BattleReady {
    std::int64_t PlayerId = 0;
    int Rank = 0;
    FIELDS_OF(BattleReady, GS_Arena_FightStart_Ack, PlayerId, Rank)
};

struct GS_Arena_FightResult_Req {
    std::int64_t PlayerId = 0;
    int Rank = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Arena_FightResult_Req, PlayerId, Rank, BattleResult)
};
struct GS_Arena_FightResult_Ack : BattleBalance {
    std::optional<::ArenaInfo> ArenaInfo;
    FIELDS_OF(BattleBalance, GS_Arena_FightResult_Ack, ArenaInfo)
};

struct GS_Arena_BuyCombat_Req {
    int Count = 0;
    FIELDS(GS_Arena_BuyCombat_Req, Count)
};
struct GS_Arena_BuyCombat_Ack : Changed {
    std::optional<::ArenaInfo> ArenaInfo;
    FIELDS_OF(Changed, GS_Arena_BuyCombat_Ack, ArenaInfo)
};

// Names no opponent, and its answer builds on Changed instead of BattleReady, so it hands over no
// battle to play out.
struct GS_Arena_SaoDang_Req {
    FIELDS(GS_Arena_SaoDang_Req)
};
struct GS_Arena_SaoDang_Ack : Changed {
    std::optional<::ArenaInfo> ArenaInfo;
    FIELDS_OF(Changed, GS_Arena_SaoDang_Ack, ArenaInfo)
};

struct GS_Arena_RecordList_Req {
    FIELDS(GS_Arena_RecordList_Req)
};
struct GS_Arena_RecordList_Ack {
    std::optional<std::vector<ArenaFightRecord>> RecordList;
    FIELDS(GS_Arena_RecordList_Ack, RecordList)
};

struct GS_Arena_BattleResult_Req {
    // The UUID of an ArenaFightRecord from the record list.
    std::string UUID;
    FIELDS(GS_Arena_BattleResult_Req, UUID)
};
struct GS_Arena_BattleResult_Ack {
    ::ResultInfo ResultInfo;
    FIELDS(GS_Arena_BattleResult_Ack, ResultInfo)
};
