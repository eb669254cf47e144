// The four trials, each with its own rule, and the three bosses who guard the runes
#pragma once
#include "protocol/attempts.h"
#include "protocol/enums.h"
#include "protocol/force_fights.h"

// Carries the requests and answers of the trials, then those of the bosses, with one Req and Ack
// pair for each action. A fight runs through preview, start and result: the start answer builds on
// BattleReady, and the result request sends a BattleResult back under the ids and level that this
// answer named. Answers that can alter the player's progress bring a fresh TrialInfo or
// TrialBossInfo section, held as optional, so a reader has to test for it first.
inline constexpr int TrialKinds = 4, MostTrialBossSweeps = 5;
// Shifts a trial type into the EFuncType range by its distance from RoundKill: RoundKill gives
// TrialRoundKill, the type after it TrialRoundKill + 1. This holds only while both enums list the
// trials in the same order without gaps, and the argument isn't checked.
constexpr int trialFunction(int trialType) { return EFuncType::TrialRoundKill + trialType - ETrialType::RoundKill; }

struct TrialEntry : DailyAttempts {
    // As Level is the next one to fight, the last level passed is Level - 1; a new entry gives 0,
    // nothing passed yet.
    int TrialType = 0, Level = 1;  // Level: the next one to fight
    std::int64_t StartTm = 0, EndTm = 0;
    ::AwardList AwardList;
    FIELDS_OF(DailyAttempts, TrialEntry, TrialType, Level, StartTm, EndTm, AwardList)
};
struct TrialInfo {
    std::vector<TrialEntry> TrialList;
    FIELDS(TrialInfo, TrialList)
};
SECTION(::TrialInfo, TrialInfo)

struct GS_Trial_Data_Req {
    // The members below aren't in this list: they stay with the request on the sender's side, for
    // use when the answer arrives.
    FIELDS(GS_Trial_Data_Req)
    bool open = false;  // the answer opens the window
    int enter = 0;      // and enters this trial; 0: none
};
struct GS_Trial_Data_Ack {
    // The leading :: is needed because the member has the same name as its type.
    std::optional<::TrialInfo> TrialInfo;
    FIELDS(GS_Trial_Data_Ack, TrialInfo)
};
struct GS_Trial_FightPreview_Req {
    int TrialType = 0;
    FIELDS(GS_Trial_FightPreview_Req, TrialType)
    bool renews = false;  // refreshes a preview that is already open
};
struct GS_Trial_FightPreview_Ack {
    int TrialType = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_Trial_FightPreview_Ack, TrialType, EnemyTeam)
};
struct GS_Trial_FightStart_Req {
    // No level is sent: the answer names the one to fight, and the result request has to repeat
    // it.
    int TrialType = 0;
    FIELDS(GS_Trial_FightStart_Req, TrialType)
};
struct GS_Trial_FightStart_Ack : BattleReady {
    int TrialType = 0, Level = 0;
    FIELDS_OF(BattleReady, GS_Trial_FightStart_Ack, TrialType, Level)
};
struct GS_Trial_FightResult_Req {
    int TrialType = 0, Level = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Trial_FightResult_Req, TrialType, Level, BattleResult)
};
struct GS_Trial_FightResult_Ack : BattleBalance {
    std::optional<::TrialInfo> TrialInfo;
    FIELDS_OF(BattleBalance, GS_Trial_FightResult_Ack, TrialInfo)
};
struct GS_Trial_BuyCombat_Req {
    int TrialType = 0, Count = 1;
    FIELDS(GS_Trial_BuyCombat_Req, TrialType, Count)
};
struct GS_Trial_BuyCombat_Ack : Changed {
    std::optional<::TrialInfo> TrialInfo;
    FIELDS_OF(Changed, GS_Trial_BuyCombat_Ack, TrialInfo)
};
struct GS_Trial_SaoDang_Req {
    int TrialType = 0;
    FIELDS(GS_Trial_SaoDang_Req, TrialType)
};
struct GS_Trial_SaoDang_Ack : Changed {
    std::optional<::TrialInfo> TrialInfo;
    FIELDS_OF(Changed, GS_Trial_SaoDang_Ack, TrialInfo)
};

// ---- The bosses

struct GS_TrialBoss_Data_Req {
    FIELDS(GS_TrialBoss_Data_Req)
    bool open = false;  // the answer opens the windows
};
struct GS_TrialBoss_Data_Ack {
    std::optional<::TrialBossInfo> TrialBossInfo;
    FIELDS(GS_TrialBoss_Data_Ack, TrialBossInfo)
};
struct GS_TrialBoss_FightPreview_Req {
    // Unlike a trial, a boss is asked for with an explicit level, here and in the later steps.
    int BossId = 0, Level = 0;
    FIELDS(GS_TrialBoss_FightPreview_Req, BossId, Level)
};
struct GS_TrialBoss_FightPreview_Ack {
    int BossId = 0, Level = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_TrialBoss_FightPreview_Ack, BossId, Level, EnemyTeam)
};
struct GS_TrialBoss_FightStart_Req {
    int BossId = 0, Level = 0;
    FIELDS(GS_TrialBoss_FightStart_Req, BossId, Level)
};
struct GS_TrialBoss_FightStart_Ack : BattleReady {
    int BossId = 0, Level = 0;
    FIELDS_OF(BattleReady, GS_TrialBoss_FightStart_Ack, BossId, Level)
};
struct GS_TrialBoss_FightResult_Req {
    int BossId = 0, Level = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_TrialBoss_FightResult_Req, BossId, Level, BattleResult)
};
struct GS_TrialBoss_FightResult_Ack : BattleBalance {
    std::optional<::TrialBossInfo> TrialBossInfo;
    FIELDS_OF(BattleBalance, GS_TrialBoss_FightResult_Ack, TrialBossInfo)
};
struct GS_TrialBoss_SaoDang_Req {
    int BossId = 0, Level = 0, Count = 1;
    FIELDS(GS_TrialBoss_SaoDang_Req, BossId, Level, Count)
};
struct GS_TrialBoss_SaoDang_Ack : Swept {
    std::optional<::TrialBossInfo> TrialBossInfo;
    FIELDS_OF(Swept, GS_TrialBoss_SaoDang_Ack, TrialBossInfo)
};
struct GS_TrialBoss_FastSaoDang_Req {
    // Same fields as the ordinary sweep, but the answer builds on Changed, not on Swept.
    int BossId = 0, Level = 0, Count = 1;
    FIELDS(GS_TrialBoss_FastSaoDang_Req, BossId, Level, Count)
};
struct GS_TrialBoss_FastSaoDang_Ack : Changed {
    std::optional<::TrialBossInfo> TrialBossInfo;
    FIELDS_OF(Changed, GS_TrialBoss_FastSaoDang_Ack, TrialBossInfo)
};
