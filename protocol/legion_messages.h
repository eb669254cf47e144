// Messages of guilds: finding and running one, its pastimes and its boss
#pragma once
#include "protocol/legion.h"
#include "protocol/login.h"
#include "protocol/world_boss.h"

// Parts shared by several answers. If an optional one is missing, the client's copy stays as it is.
struct LegionInfoChanged : Changed {
    ::LegionInfo LegionInfo;
    // LegionInfo isn't optional, so it can't say that nothing was sent. A default one has LegionId
    // 0, which reads as being in no guild.
    FIELDS_OF(Changed, LegionInfoChanged, LegionInfo)
};
// For answers that can bring the player's own part and the guild itself, as after founding or
// joining one.
struct LegionDetailChanged : LegionInfoChanged {
    std::optional<::LegionDetail> LegionDetail;
    FIELDS_OF(LegionInfoChanged, LegionDetailChanged, LegionDetail)
};
// Leaves out the player's own LegionInfo: the answers built on it concern the guild's name, icon,
// member count and terms of joining.
struct LegionBaseChanged : Changed {
    std::optional<::LegionBaseInfo> LegionBaseInfo;
    FIELDS_OF(Changed, LegionBaseChanged, LegionBaseInfo)
};
using LegionMembers = std::vector<LegionMemberInfo>;
using LegionApplications = std::vector<LegionApplyInfo>;

// ---- Finding, joining and leaving

struct GS_Legion_Recommend_Req {
    FIELDS(GS_Legion_Recommend_Req)
};
struct GS_Legion_Recommend_Ack {
    // An empty list says that there is nothing to recommend; a missing one says nothing at all.
    std::optional<std::vector<LegionBriefInfo>> RecommendList;
    FIELDS(GS_Legion_Recommend_Ack, RecommendList)
};
struct GS_Legion_Search_Req {
    std::string Content;
    FIELDS(GS_Legion_Search_Req, Content)
};
struct GS_Legion_Search_Ack {
    // Not optional, so no match and no list look the same here: both are empty.
    std::vector<LegionBriefInfo> SearchList;
    FIELDS(GS_Legion_Search_Ack, SearchList)
};
struct GS_Legion_TipsInfo_Req {
    std::int64_t LegionId = 0;
    FIELDS(GS_Legion_TipsInfo_Req, LegionId)
};
struct GS_Legion_TipsInfo_Ack {
    std::optional<::LegionTipsInfo> LegionTipsInfo;
    FIELDS(GS_Legion_TipsInfo_Ack, LegionTipsInfo)
};
struct GS_Legion_Create_Req {
    int Icon = 0;
    std::string LegionName;
    int JoinLvl = 0;
    // 1 makes applicants wait for an officer. This and JoinLvl can be changed later with
    // GS_Legion_JoinSet_Req.
    int Confirm = 0;
    FIELDS(GS_Legion_Create_Req, Icon, LegionName, JoinLvl, Confirm)
};
struct GS_Legion_Create_Ack : LegionDetailChanged {
    FIELDS_OF(LegionDetailChanged, GS_Legion_Create_Ack)
};
struct GS_Legion_Apply_Req {
    std::int64_t LegionId = 0;
    FIELDS(GS_Legion_Apply_Req, LegionId)
};
struct GS_Legion_Apply_Ack {
    // The only content, since applying doesn't yet make the player a member. It starts as RET_OK,
    // so an answer in which it is never set counts as success.
    int Ret = RET_OK;
    FIELDS(GS_Legion_Apply_Ack, Ret)
};
struct GS_Legion_JoinQuick_Req {
    FIELDS(GS_Legion_JoinQuick_Req)
};
// Unlike an application, this can bring the guild's detail at once.
struct GS_Legion_JoinQuick_Ack : LegionDetailChanged {
    FIELDS_OF(LegionDetailChanged, GS_Legion_JoinQuick_Ack)
};
struct GS_Legion_ClearJoinCD_Req {
    FIELDS(GS_Legion_ClearJoinCD_Req)
};
// The waiting time is JoinTm in LegionInfo, so the player's own part is all that has to come back.
struct GS_Legion_ClearJoinCD_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_Legion_ClearJoinCD_Ack)
};
struct GS_Legion_Quit_Req {
    FIELDS(GS_Legion_Quit_Req)
};
// Has no LegionDetail to replace the old one; LegionId 0 in LegionInfo is the sign that the player
// is out.
struct GS_Legion_Quit_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_Legion_Quit_Ack)
};
struct GS_Legion_Data_Req {
    // `open` isn't listed, so it stays with the sender and only decides what happens when the
    // answer arrives.
    FIELDS(GS_Legion_Data_Req)
    bool open = false;  // the answer opens the guild's window
};
struct GS_Legion_Data_Ack : LegionDetailChanged {
    // Members aren't part of LegionDetail and need a field of their own.
    std::optional<LegionMembers> MemberList;
    FIELDS_OF(LegionDetailChanged, GS_Legion_Data_Ack, MemberList)
};
struct GS_Legion_Members_Req {
    FIELDS(GS_Legion_Members_Req)
};
// The base info comes along because it holds MemberCount, which should agree with the list.
struct GS_Legion_Members_Ack : LegionBaseChanged {
    std::optional<LegionMembers> MemberList;
    FIELDS_OF(LegionBaseChanged, GS_Legion_Members_Ack, MemberList)
};

// ---- Running it

struct GS_Legion_ApplyList_Req {
    FIELDS(GS_Legion_ApplyList_Req)
};
struct GS_Legion_ApplyList_Ack {
    std::optional<LegionApplications> ApplyList;
    FIELDS(GS_Legion_ApplyList_Ack, ApplyList)
};
struct GS_Legion_ApplyPass_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Legion_ApplyPass_Req, PlayerId)
};
struct GS_Legion_ApplyPass_Ack : LegionBaseChanged {
    // Tells which application is settled, so that one entry can be removed without fetching the
    // list again.
    std::int64_t PlayerId = 0;
    FIELDS_OF(LegionBaseChanged, GS_Legion_ApplyPass_Ack, PlayerId)
};
struct GS_Legion_ApplyPassAll_Req {
    FIELDS(GS_Legion_ApplyPassAll_Req)
};
struct GS_Legion_ApplyPassAll_Ack : LegionBaseChanged {
    // The list as it stands after many decisions at once, instead of a single id. Empty means that
    // no application is left, while a missing list leaves the old one in place.
    std::optional<LegionApplications> ApplyList;
    FIELDS_OF(LegionBaseChanged, GS_Legion_ApplyPassAll_Ack, ApplyList)
};
struct GS_Legion_ApplyRefuse_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Legion_ApplyRefuse_Req, PlayerId)
};
// Refusing changes neither the members nor the base info, so the id is enough.
struct GS_Legion_ApplyRefuse_Ack {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Legion_ApplyRefuse_Ack, PlayerId)
};
struct GS_Legion_ApplyRefuseAll_Req {
    FIELDS(GS_Legion_ApplyRefuseAll_Req)
};
struct GS_Legion_ApplyRefuseAll_Ack {
    std::optional<LegionApplications> ApplyList;
    FIELDS(GS_Legion_ApplyRefuseAll_Ack, ApplyList)
};
struct GS_Legion_Kick_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Legion_Kick_Req, PlayerId)
};
struct GS_Legion_Kick_Ack : LegionBaseChanged {
    std::int64_t PlayerId = 0;
    // Needed besides the base info, because KickCount and the list of advisers are kept in
    // LegionSetInfo.
    std::optional<::LegionSetInfo> LegionSetInfo;
    FIELDS_OF(LegionBaseChanged, GS_Legion_Kick_Ack, PlayerId, LegionSetInfo)
};
struct GS_Legion_OfficialSet_Req {
    std::int64_t PlayerId = 0;
    // A value of ELegionOfficial, from 1 for a member to 3 for the leader. The default 0 is none
    // of them, so it must be set.
    int Official = 0;
    FIELDS(GS_Legion_OfficialSet_Req, PlayerId, Official)
};
struct GS_Legion_OfficialSet_Ack {
    // Offices aren't stored with the members: officeOf() works them out from LeaderId and Adviser.
    // A player made adviser is found in Adviser, and officeOf() then returns 2.
    std::optional<::LegionSetInfo> LegionSetInfo;
    FIELDS(GS_Legion_OfficialSet_Ack, LegionSetInfo)
};
struct GS_Legion_NameChange_Req {
    std::string LegionName;
    FIELDS(GS_Legion_NameChange_Req, LegionName)
};
struct GS_Legion_NameChange_Ack : LegionBaseChanged {
    FIELDS_OF(LegionBaseChanged, GS_Legion_NameChange_Ack)
};
struct GS_Legion_IconChange_Req {
    int Icon = 0;
    FIELDS(GS_Legion_IconChange_Req, Icon)
};
struct GS_Legion_IconChange_Ack : LegionBaseChanged {
    FIELDS_OF(LegionBaseChanged, GS_Legion_IconChange_Ack)
};
struct GS_Legion_SignChange_Req {
    std::string LegionSign;
    FIELDS(GS_Legion_SignChange_Req, LegionSign)
};
// The notice belongs to LegionSetInfo, so this answer differs from those for name and icon, which
// use the base info.
struct GS_Legion_SignChange_Ack {
    std::optional<::LegionSetInfo> LegionSetInfo;
    FIELDS(GS_Legion_SignChange_Ack, LegionSetInfo)
};
// Both settings travel together. To change just one, fill in the other's current value, or its
// default 0 is sent in its place.
struct GS_Legion_JoinSet_Req {
    int JoinLvl = 0;
    int Confirm = 0;
    FIELDS(GS_Legion_JoinSet_Req, JoinLvl, Confirm)
};
struct GS_Legion_JoinSet_Ack : LegionBaseChanged {
    FIELDS_OF(LegionBaseChanged, GS_Legion_JoinSet_Ack)
};

// ---- Donations, the party, the reels and the log. `Type` is the money that pays; 0: the free meal.

struct GS_LegionAux_Donate_Req {
    int Type = 0;
    FIELDS(GS_LegionAux_Donate_Req, Type)
};
// A donation can count twice, in the player's own Donate and in the guild's figures, so both parts
// have a place here.
struct GS_LegionAux_Donate_Ack : LegionDetailChanged {
    FIELDS_OF(LegionDetailChanged, GS_LegionAux_Donate_Ack)
};
struct GS_LegionAux_DonateTarget_Req {
    // Once claimed, it is listed in WeekTarget of the player's Donate.
    int Target = 0;
    FIELDS(GS_LegionAux_DonateTarget_Req, Target)
};
struct GS_LegionAux_DonateTarget_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_LegionAux_DonateTarget_Ack)
};
struct GS_LegionAux_Dinner_Req {
    // Dishes count from 1, so the default 0 matches none.
    int Index = 0;
    int Type = 0;
    FIELDS(GS_LegionAux_Dinner_Req, Index, Type)
};
struct GS_LegionAux_Dinner_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_LegionAux_Dinner_Ack)
};
struct GS_LegionAux_Rolling_Req {
    FIELDS(GS_LegionAux_Rolling_Req)
};
// The reels come back in RollingInfo. With 7, 7, 3, 7, 1 heads() is 3, and isFullHouse() needs all
// five to be 7.
struct GS_LegionAux_Rolling_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_LegionAux_Rolling_Ack)
};
struct GS_LegionAux_RollingEnd_Req {
    FIELDS(GS_LegionAux_RollingEnd_Req)
};
// With the game over, RollingState in LegionInfo is 0 for each reel.
struct GS_LegionAux_RollingEnd_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_LegionAux_RollingEnd_Ack)
};
struct GS_LegionAux_LogList_Req {
    FIELDS(GS_LegionAux_LogList_Req)
};
struct GS_LegionAux_LogList_Ack {
    std::vector<LegionLog> LogList;
    FIELDS(GS_LegionAux_LogList_Ack, LogList)
};

// ---- The boss

struct GS_LegionBoss_FightPreview_Req {
    FIELDS(GS_LegionBoss_FightPreview_Req)
};
struct GS_LegionBoss_FightPreview_Ack {
    // The request names no boss, so the answer has to say which one the team belongs to.
    int BossId = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_LegionBoss_FightPreview_Ack, BossId, EnemyTeam)
};
struct GS_LegionBoss_FightStart_Req {
    std::vector<int> BuffList;
    int Check = 1;
    FIELDS(GS_LegionBoss_FightStart_Req, BuffList, Check)
};
struct GS_LegionBoss_FightStart_Ack : BattleReady {
    int BossId = 0;
    // Repeated with BossId, so the result request can name the same boss and buffs as the battle
    // that was started.
    std::vector<int> BuffList;
    std::optional<::LegionBossInfo> LegionBossInfo;
    FIELDS_OF(BattleReady, GS_LegionBoss_FightStart_Ack, BossId, BuffList, LegionBossInfo)
};
struct GS_LegionBoss_FightResult_Req {
    int BossId = 0;
    std::vector<int> BuffList;
    // Sent beside the BattleResult, as damage counts for the guild even if the boss survives:
    // HurtCount is compared with the rising steps of HurtList.
    std::int64_t Hurt = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_LegionBoss_FightResult_Req, BossId, BuffList, Hurt, BattleResult)
};
struct GS_LegionBoss_FightResult_Ack : BattleBalance {
    ::LegionInfo LegionInfo;
    // Optional, unlike LegionInfo above. That one is declared here again because the base is
    // BattleBalance and not LegionInfoChanged.
    std::optional<::LegionBossInfo> LegionBossInfo;
    FIELDS_OF(BattleBalance, GS_LegionBoss_FightResult_Ack, LegionInfo, LegionBossInfo)
};
struct GS_LegionBoss_SaoDang_Req {
    FIELDS(GS_LegionBoss_SaoDang_Req)
};
// Comes without a BattleBalance, since its request hands in no battle, but it updates the same two
// guild parts as a fought one.
struct GS_LegionBoss_SaoDang_Ack : LegionInfoChanged {
    std::optional<::LegionBossInfo> LegionBossInfo;
    FIELDS_OF(LegionInfoChanged, GS_LegionBoss_SaoDang_Ack, LegionBossInfo)
};
struct GS_LegionBoss_PassAward_Req {
    // Must be a defeated boss. If today's is 5 and still stands, passed() is 4, which leaves 1 to
    // 4, less those already in PassAward.
    int BossId = 0;
    FIELDS(GS_LegionBoss_PassAward_Req, BossId)
};
struct GS_LegionBoss_PassAward_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_LegionBoss_PassAward_Ack)
};
struct GS_LegionBoss_BuyCombat_Req {
    // Starts at 0, so the sender has to set how many to buy.
    int Count = 0;
    FIELDS(GS_LegionBoss_BuyCombat_Req, Count)
};
struct GS_LegionBoss_BuyCombat_Ack : LegionInfoChanged {
    FIELDS_OF(LegionInfoChanged, GS_LegionBoss_BuyCombat_Ack)
};
struct GS_LegionBoss_RankList_Req {
    FIELDS(GS_LegionBoss_RankList_Req)
};
struct GS_LegionBoss_RankList_Ack {
    std::vector<RankDetail> RankList;
    FIELDS(GS_LegionBoss_RankList_Ack, RankList)
};
struct GS_LegionBoss_RecordList_Req {
    FIELDS(GS_LegionBoss_RecordList_Req)
};
// Like the ranking, this only reads, so it has no Changed part.
struct GS_LegionBoss_RecordList_Ack {
    std::vector<BossRecord> RecordList;
    FIELDS(GS_LegionBoss_RecordList_Ack, RecordList)
};
