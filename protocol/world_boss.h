// The world boss, which everybody fights at certain hours of the day for the most damage
#pragma once
#include "protocol/combat.h"
#include "protocol/rank.h"

// Holds the state of the world boss and the messages to view, fight, sweep and rank it. Bid ties
// the steps of a fight together, from preview through start and an optional rebirth to the result.
// The boss has two time spans, one for being seen and one for being fought, so a visible boss
// isn't necessarily open to attack. Result and sweep answer alike, with new WorldBossInfo and,
// where present, the player's rank and the damage boxes.
struct WorldBossInfo {
    int Bid = 0;                              // today's row of qnWorldBossTable
    std::int64_t ShowStart = 0, ShowEnd = 0;  // when the boss can be seen
    std::int64_t StartTm = 0, EndTm = 0;      // when the boss can be fought
    int CombatCount = 0, DailyCount = 0, BuyCombat = 0;
    std::int64_t BestHurt = 0, TopHurt = 0;  // the most damage of one fight: today, and ever
    FIELDS(WorldBossInfo, Bid, ShowStart, ShowEnd, StartTm, EndTm, CombatCount, DailyCount, BuyCombat, BestHurt,
           TopHurt)
};
SECTION(::WorldBossInfo, WorldBossInfo)

struct HurtBox {
    // Damage is 64 bits wide throughout, as totals can outgrow an int.
    std::int64_t Hurt = 0;
    AwardInfo Award;
    FIELDS(HurtBox, Hurt, Award)
};
struct WorldBossDetail {
    // The order lets a reader stop at the first box out of reach: with boxes at 100, 200 and 300,
    // a damage of 250 earns two and leaves 300 as the next goal.
    std::vector<HurtBox> HurtList;  // in rising order
    FIELDS(WorldBossDetail, HurtList)
};
struct BossRecord {  // one fight against the world's or a guild's boss
    std::optional<::RoleBaseInfo> RoleBaseInfo;
    std::int64_t Hurt = 0;
    std::int64_t Time = 0;
    ::ResultInfo ResultInfo;
    FIELDS(BossRecord, RoleBaseInfo, Hurt, Time, ResultInfo)
};

struct GS_WorldBoss_Data_Req {
    FIELDS(GS_WorldBoss_Data_Req)
    bool openBoss = false;
};
struct GS_WorldBoss_Data_Ack {
    ::WorldBossInfo WorldBossInfo;
    std::optional<RankData> SelfRankData;
    std::optional<::WorldBossDetail> WorldBossDetail;
    FIELDS(GS_WorldBoss_Data_Ack, WorldBossInfo, SelfRankData, WorldBossDetail)
};

struct GS_WorldBoss_FightPreview_Req {
    int Bid = 0;
    FIELDS(GS_WorldBoss_FightPreview_Req, Bid)
};
struct GS_WorldBoss_FightPreview_Ack {
    int Bid = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_WorldBoss_FightPreview_Ack, Bid, EnemyTeam)
};

struct GS_WorldBoss_FightStart_Req {
    // Names the boss the player was looking at, so a request sent across a change of day can be
    // told from one for the new boss.
    int Bid = 0;
    int Check = 1;
    FIELDS(GS_WorldBoss_FightStart_Req, Bid, Check)
};
struct GS_WorldBoss_FightStart_Ack : BattleReady {
    int Bid = 0;
    // Comes with the start, so the boxes are known while the fight is still running.
    std::optional<::WorldBossDetail> WorldBossDetail;
    FIELDS_OF(BattleReady, GS_WorldBoss_FightStart_Ack, Bid, WorldBossDetail)
};

struct GS_WorldBoss_FightReborn_Req {
    int Bid = 0;
    std::string UUID;
    std::int64_t RandomSeed = 0;
    int BattleType = EFuncType::WorldBoss;
    FIELDS(GS_WorldBoss_FightReborn_Req, Bid, UUID, RandomSeed, BattleType)
};
struct GS_WorldBoss_FightReborn_Ack {
    // After a rebirth this replaces the UUID from the start answer; the result has to use it.
    std::string UUID;  // UUID the result must name
    int Reborn = ECommonState::NO;
    FIELDS(GS_WorldBoss_FightReborn_Ack, UUID, Reborn)
};

struct GS_WorldBoss_FightResult_Req {
    int Bid = 0;
    // The damage as the sender claims it, next to the BattleResult with the figures of each hero.
    // provenHurt in server/battle/big_boss.cpp limits such a claim to what the enemies took.
    std::int64_t Hurt = 0;
    int Reborn = ECommonState::NO;
    ::BattleResult BattleResult;
    FIELDS(GS_WorldBoss_FightResult_Req, Bid, Hurt, Reborn, BattleResult)
};
struct GS_WorldBoss_FightResult_Ack : BattleBalance {
    ::WorldBossInfo WorldBossInfo;
    std::optional<RankData> SelfRankData;
    std::optional<::WorldBossDetail> WorldBossDetail;
    FIELDS_OF(BattleBalance, GS_WorldBoss_FightResult_Ack, WorldBossInfo, SelfRankData, WorldBossDetail)
};

struct GS_WorldBoss_SaoDang_Req {  // repeats today's best fight without fighting it
    // No damage is sent: the best of today is already kept as BestHurt.
    int Bid = 0;
    FIELDS(GS_WorldBoss_SaoDang_Req, Bid)
};
struct GS_WorldBoss_SaoDang_Ack : Changed {
    ::WorldBossInfo WorldBossInfo;
    std::optional<RankData> SelfRankData;
    std::optional<::WorldBossDetail> WorldBossDetail;
    FIELDS_OF(Changed, GS_WorldBoss_SaoDang_Ack, WorldBossInfo, SelfRankData, WorldBossDetail)
};

struct GS_WorldBoss_BuyCombat_Req {
    // Starts at 0, so the sender has to set how many fights to buy.
    int Count = 0;
    FIELDS(GS_WorldBoss_BuyCombat_Req, Count)
};
struct GS_WorldBoss_BuyCombat_Ack : Changed {
    ::WorldBossInfo WorldBossInfo;
    FIELDS_OF(Changed, GS_WorldBoss_BuyCombat_Ack, WorldBossInfo)
};

struct GS_WorldBoss_RankList_Req {
    int Bid = 0;
    FIELDS(GS_WorldBoss_RankList_Req, Bid)
};
struct GS_WorldBoss_RankList_Ack {
    std::vector<RankDetail> RankList;
    FIELDS(GS_WorldBoss_RankList_Ack, RankList)
};

struct GS_WorldBoss_RecordList_Req {
    FIELDS(GS_WorldBoss_RecordList_Req)
};
struct GS_WorldBoss_RecordList_Ack {
    std::vector<BossRecord> RecordList;  // the newest first
    FIELDS(GS_WorldBoss_RecordList_Ack, RecordList)
};
