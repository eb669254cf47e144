// Guilds, and each player's own part in them. For their messages, see legion_messages.h.
#pragma once
#include "protocol/attempts.h"
#include "protocol/holdings.h"
#include "protocol/role.h"
#include "protocol/role_state.h"

struct ELegionOfficial {  // higher offices have more rights
    static constexpr int Member = 1, Adviser = 2, Leader = 3;
};

// ---- The player's own part, kept when the player changes guilds

struct LegionDonateInfo {
    int DailyCount = 0, WeekDonate = 0;
    std::vector<int> WeekTarget;  // targets whose boxes are claimed
    FIELDS(LegionDonateInfo, DailyCount, WeekDonate, WeekTarget)
};
struct LegionRollingInfo {
    static constexpr int Head = 7;        // the symbols count from 1, and this last one wins
    int RollingCount = 0, OpenState = 0;  // today's spins; ECommonState: YES while a game runs
    std::array<int, 5> RollingState{};    // of each reel; 0: no game runs
    FIELDS(LegionRollingInfo, RollingCount, OpenState, RollingState)
    int heads() const { return int(std::ranges::count(RollingState, Head)); }
    bool isFullHouse() const { return heads() == std::ssize(RollingState); }
};
struct LegionBossAttempts : DailyAttempts {
    std::vector<int> PassAward;  // bosses whose awards are claimed
    FIELDS_OF(DailyAttempts, LegionBossAttempts, PassAward)
};
struct LegionDish {
    int Index = 0;  // from 1
    std::int64_t StartTm = 0, EndTm = 0;
    int State = 0;  // ECommonState; END: eaten
    FIELDS(LegionDish, Index, StartTm, EndTm, State)
};
struct LegionTask {
    std::int64_t EndTm = 0;
    FIELDS(LegionTask, EndTm)
};
struct LegionTaskInfo {
    std::vector<LegionTask> TaskList;
    FIELDS(LegionTaskInfo, TaskList)
};
struct LegionInfo {
    std::int64_t LegionId = 0;  // 0: in no guild
    std::int64_t JoinTm = 0;    // when the player may join a guild again
    LegionDonateInfo Donate;
    LegionRollingInfo RollingInfo;
    LegionBossAttempts BossInfo;
    std::vector<LegionDish> DinnerList;
    LegionTaskInfo TaskInfo;
    FIELDS(LegionInfo, LegionId, JoinTm, Donate, RollingInfo, BossInfo, DinnerList, TaskInfo)
};
SECTION(::LegionInfo, LegionInfo)

// ---- A guild

struct LegionBriefInfo {
    std::int64_t LegionId = 0;
    std::string LegionName;
    int Icon = 0, Level = 0, MemberCount = 0, MemberMax = 0, Active = 0;
    FIELDS(LegionBriefInfo, LegionId, LegionName, Icon, Level, MemberCount, MemberMax, Active)
};
struct LegionBaseInfo : LegionBriefInfo {
    int JoinLvl = 0, Confirm = 0;  // Confirm 1: an officer must approve applications
    FIELDS_OF(LegionBriefInfo, LegionBaseInfo, JoinLvl, Confirm)
};
struct LegionSetInfo {
    std::int64_t LeaderId = 0;
    std::vector<std::int64_t> Adviser;
    std::string LegionSign;           // the notice
    int LegionExp = 0;                // towards the next level
    std::int64_t LeaderChangeCD = 0;  // the leader can't change before then
    int KickCount = 0;                // today
    FIELDS(LegionSetInfo, LeaderId, Adviser, LegionSign, LegionExp, LeaderChangeCD, KickCount)
    int officeOf(std::int64_t roleId) const {
        if (roleId && roleId == LeaderId) return ELegionOfficial::Leader;
        return std::ranges::count(Adviser, roleId) ? ELegionOfficial::Adviser : ELegionOfficial::Member;
    }
};
struct LegionHurtBox {
    std::int64_t Hurt = 0;
    AwardInfo Award;
    FIELDS(LegionHurtBox, Hurt, Award)
};
struct LegionBossInfo {
    int BossId = 0, PassState = 0;  // today's boss; whether it is defeated
    std::int64_t HurtCount = 0;
    std::vector<LegionHurtBox> HurtList;  // in rising order
    FIELDS(LegionBossInfo, BossId, PassState, HurtCount, HurtList)
    int passed() const { return std::max(0, PassState ? BossId : BossId - 1); }  // number of defeated bosses
};
struct LegionDetail {
    ::LegionBaseInfo LegionBaseInfo;
    ::LegionSetInfo LegionSetInfo;
    ::LegionBossInfo LegionBossInfo;
    FIELDS(LegionDetail, LegionBaseInfo, LegionSetInfo, LegionBossInfo)
};
SECTION(::LegionDetail, LegionDetail)  // of the player's own guild; empty without one

struct LegionMemberInfo {
    ::RoleBaseInfo RoleBaseInfo;
    ::RoleStateInfo RoleStateInfo;
    int Active = 0;
    FIELDS(LegionMemberInfo, RoleBaseInfo, RoleStateInfo, Active)
    std::int64_t id() const { return RoleBaseInfo.RoleId; }
};
struct LegionApplyInfo {
    ::RoleBaseInfo RoleBaseInfo;
    std::int64_t ApplyTm = 0;  // minus the server's time zone offset
    FIELDS(LegionApplyInfo, RoleBaseInfo, ApplyTm)
    std::int64_t id() const { return RoleBaseInfo.RoleId; }
};
struct LegionTipsInfo {  // what anybody may know of a guild
    ::LegionBaseInfo LegionBaseInfo;
    ::LegionSetInfo LegionSetInfo;
    std::vector<RoleBaseInfo> MemberList;
    FIELDS(LegionTipsInfo, LegionBaseInfo, LegionSetInfo, MemberList)
};
struct LegionLogContent {
    int Label = 0;  // a row of qnLogTempTable
    std::vector<std::string> Params;
    FIELDS(LegionLogContent, Label, Params)
};
struct LegionLog {
    std::int64_t LogTm = 0;
    LegionLogContent Content;
    FIELDS(LegionLog, LogTm, Content)
};
