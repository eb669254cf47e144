// Messages of the campaign and the elite campaign: fights, sweeps and awards
#pragma once
#include "protocol/challenge.h"
#include "protocol/combat.h"
#include "protocol/force.h"

// Carries the fights, sweeps and award claims of both campaigns as pairs of request and answer. A
// fight runs in order: the preview shows the teams, the start answer brings what BattleReady
// holds, and the result request sends the BattleResult back under the same level, to be answered
// with the balance and the player's progress. Sweeps need no BattleResult and answer with the
// changes, with or without the drops of each round. Elite fights also carry the list of roles
// taking part from start to result.
inline constexpr int ForceTili = 5;          // stamina for a fight or a sweep in the campaign
// 5 * 60 = 300 seconds, so the 5 points of one campaign fight return in 1500 seconds, or 25
// minutes.
inline constexpr int StaminaEvery = 5 * 60;  // seconds per point regained
// Ten campaign sweeps at ForceTili each cost 10 * 5 = 50 stamina.
inline constexpr int MostForceSweeps = 10, MostEliteSweeps = 5;

using SweepRounds = std::vector<AwardList>;  // the drops of each round

struct Swept : Changed {
    // One entry per round, in a list of lists: SaoDangList[0] holds the drops of the first round.
    SweepRounds SaoDangList;
    FIELDS_OF(Changed, Swept, SaoDangList)
};

// ---- The campaign

struct GS_Force_Data_Req {
    FIELDS(GS_Force_Data_Req)
};
struct GS_Force_Data_Ack {
    // Empty when the answer brings no progress, which differs from a ForceInfo whose LevelId is 0,
    // where no level is passed yet. The leading :: is needed because the member has the same name
    // as its type.
    std::optional<::ForceInfo> ForceInfo;
    FIELDS(GS_Force_Data_Ack, ForceInfo)
};
struct GS_Force_FightPreview_Req {
    int LevelId = 0;
    FIELDS(GS_Force_FightPreview_Req, LevelId)
};
struct GS_Force_FightPreview_Ack {
    int LevelId = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_Force_FightPreview_Ack, LevelId, EnemyTeam)
};
struct GS_Force_FightStart_Req {
    int LevelId = 0;
    FIELDS(GS_Force_FightStart_Req, LevelId)
};
struct GS_Force_FightStart_Ack : BattleReady {
    int LevelId = 0;
    FIELDS_OF(BattleReady, GS_Force_FightStart_Ack, LevelId)
};
struct GS_Force_FightResult_Req {
    int LevelId = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Force_FightResult_Req, LevelId, BattleResult)
};
struct GS_Force_FightResult_Ack : BattleBalance {
    std::optional<::ForceInfo> ForceInfo;
    FIELDS_OF(BattleBalance, GS_Force_FightResult_Ack, ForceInfo)
};
struct GS_Force_SaoDang_Req {
    int LevelId = 0, Count = 1;
    // fromGetWay is left out of this list, so it is not part of the message and has to be read
    // from the request that was sent.
    FIELDS(GS_Force_SaoDang_Req, LevelId, Count)
    bool fromGetWay = false;  // shows the usual award windows instead of the sweep dialog
};
struct GS_Force_SaoDang_Ack : Swept {
    FIELDS_OF(Swept, GS_Force_SaoDang_Ack)
};
struct GS_Force_FastSaoDang_Req {
    int LevelId = 0, Count = 1;
    FIELDS(GS_Force_FastSaoDang_Req, LevelId, Count)
};
// Derives from Changed and not from Swept, so there is no SaoDangList here and code that shows
// drops by round cannot take this answer.
struct GS_Force_FastSaoDang_Ack : Changed {
    FIELDS_OF(Changed, GS_Force_FastSaoDang_Ack)
};
struct GS_Force_TargetAward_Req {  // claims the lowest waiting target
    FIELDS(GS_Force_TargetAward_Req)
};
struct GS_Force_TargetAward_Ack : Changed {
    // Brings the claim back as ForceTarget.TargetAward, the highest target claimed.
    std::optional<::ForceInfo> ForceInfo;
    FIELDS_OF(Changed, GS_Force_TargetAward_Ack, ForceInfo)
};

// ---- The elite campaign

struct GS_ForceElite_Data_Req {
    FIELDS(GS_ForceElite_Data_Req)
};
struct GS_ForceElite_Data_Ack {
    std::optional<::ForceEliteInfo> ForceEliteInfo;
    FIELDS(GS_ForceElite_Data_Ack, ForceEliteInfo)
};
struct GS_ForceElite_FightPreview_Req {
    int LevelId = 0;
    std::int64_t PlayerId = 0;
    FIELDS(GS_ForceElite_FightPreview_Req, LevelId, PlayerId)
};
struct GS_ForceElite_FightPreview_Ack {
    int LevelId = 0;
    // Unlike the campaign's preview, this one includes the player's side too.
    BattleTeam SelfTeam, EnemyTeam;
    FIELDS(GS_ForceElite_FightPreview_Ack, LevelId, SelfTeam, EnemyTeam)
};
struct GS_ForceElite_FightStart_Req {
    int LevelId = 0;
    std::vector<std::int64_t> FightList;  // the roles that fight together
    FIELDS(GS_ForceElite_FightStart_Req, LevelId, FightList)
};
struct GS_ForceElite_FightStart_Ack : BattleReady {
    int LevelId = 0;
    // Repeats the roles of the request, so the result request can be filled from this answer.
    std::vector<std::int64_t> FightList;
    FIELDS_OF(BattleReady, GS_ForceElite_FightStart_Ack, LevelId, FightList)
};
struct GS_ForceElite_FightResult_Req {
    int LevelId = 0;
    std::vector<std::int64_t> FightList;
    ::BattleResult BattleResult;
    FIELDS(GS_ForceElite_FightResult_Req, LevelId, FightList, BattleResult)
};
struct GS_ForceElite_FightResult_Ack : BattleBalance {
    std::optional<::ForceEliteInfo> ForceEliteInfo;
    FIELDS_OF(BattleBalance, GS_ForceElite_FightResult_Ack, ForceEliteInfo)
};
struct GS_ForceElite_SaoDang_Req {
    int LevelId = 0, Count = 1;
    FIELDS(GS_ForceElite_SaoDang_Req, LevelId, Count)
};
struct GS_ForceElite_SaoDang_Ack : Swept {
    FIELDS_OF(Swept, GS_ForceElite_SaoDang_Ack)
};
struct GS_ForceElite_FastSaoDang_Req {
    int LevelId = 0, Count = 1;
    FIELDS(GS_ForceElite_FastSaoDang_Req, LevelId, Count)
};
struct GS_ForceElite_FastSaoDang_Ack : Changed {
    FIELDS_OF(Changed, GS_ForceElite_FastSaoDang_Ack)
};
struct GS_ForceElite_LevelAward_Req {
    // Index counts from 1, so the default already names the only award and ForceId is all a caller
    // must set.
    int ForceId = 0, Index = 1;  // an elite chapter has one award
    FIELDS(GS_ForceElite_LevelAward_Req, ForceId, Index)
};
struct GS_ForceElite_LevelAward_Ack : Changed {
    std::optional<::ForceEliteInfo> ForceEliteInfo;
    FIELDS_OF(Changed, GS_ForceElite_LevelAward_Ack, ForceEliteInfo)
};

// Has the type and name of the field in GS_ForceElite_FightPreview_Ack; EnemyTeam gets no section
// here.
SECTION(BattleTeam, SelfTeam)  // as sent with the preview of an elite level
