// The player's guild as the client knows it, and what waits for him there. Its level opens its parts (isLegionLockNoTip).
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/legion.h"

EVENT(Event_LegionDetailAck)
EVENT(Event_LegionRecommendAck)
EVENT(Event_LegionSearchAck)
EVENT(Event_LegionApplyAck)  // he has applied
EVENT(Event_LegionMemberAck)
EVENT(Event_LegionApplyListAck)
EVENT(Event_LegionTickOutAck)  // he was expelled
EVENT(Event_LegionLogAck)
EVENT(Event_LegionDonateTarget)
EVENT(Event_LegionDinner)
EVENT(Event_LegionRollingOpenAck)
EVENT(Event_LegionLuckCatEnd)  // the game of the reels is over
EVENT(Event_LegionBossAck)
EVENT(Event_LegionBossResult_Ack)
EVENT(Event_LegionBoss_SaoDong_Ack)

// A list is asked for again only when the last request is ten seconds old.
class ListThrottle {
public:
    bool isDue();  // and counts from now, if it is

private:
    double askedAt_ = -1;
};

class qnLegionHandler : public Handler {
public:
    qnLegionHandler();
    void onAfterEnterGame() override { refreshSetState(); }
    void update(float dt) override;

    void openLegion() const;  // his own with fresh data, or the list of guilds

    // What answers bring. Nothing leaves things as they are.
    void updateLegionDetail(const std::optional<LegionDetail>& detail);
    void updateLegionBaseInfo(const std::optional<LegionBaseInfo>& base);
    void updateLegionSetInfo(const std::optional<LegionSetInfo>& settings);
    void updateLegionBossInfo(const std::optional<LegionBossInfo>& boss);
    void updateRecommendList(const std::optional<std::vector<LegionBriefInfo>>& guilds);
    void updateMemberList(const std::optional<std::vector<LegionMemberInfo>>& members);
    void updateApplyList(const std::optional<std::vector<LegionApplyInfo>>& applications);
    void deleteMemberList(std::int64_t roleId);
    void deleteApplyList(std::int64_t roleId);
    void forgetLegion();  // he is in it no longer

    bool isJoinedLegion() const { return g_GameData::LegionInfo->LegionId > 0; }
    const LegionDetail* legionDetail() const;  // null: none is known
    int getMyLegionLevel() const { return isJoinedLegion() ? g_GameData::LegionDetail->LegionBaseInfo.Level : 0; }
    int getOfficeById(std::int64_t roleId) const { return g_GameData::LegionDetail->LegionSetInfo.officeOf(roleId); }
    int getSelfOffice() const { return getOfficeById(g_GameData::RoleBaseInfo->RoleId); }
    bool isOfficer() const { return getSelfOffice() != ELegionOfficial::Member; }
    double getJoinWait() const;                 // seconds until he may join a guild again
    bool getLegionBossAward(int bossId) const;  // he has taken it
    bool isDonateTargetGetted(int target) const;

    bool hasRedPointRolling() const;
    bool hasRedPointParty() const;
    bool hasRedPointTask() const;
    bool hasRedPointDonate() const;
    bool hasBossFight() const;
    bool hasBossAward() const;
    bool hasRedPointBoss() const { return hasBossFight() || hasBossAward(); }
    bool hasRedLegionApply() const { return isOfficer() && !applyList.empty(); }
    bool hasRedPoint() const;

    void refreshSetState();
    std::array<bool, 3> partyRequireNotify{};  // he is to be reminded of that party, if he misses it

    std::vector<LegionBriefInfo> recommendList, searchList;
    std::vector<LegionMemberInfo> memberList;  // by office, then by activity, as they were when the list came
    std::vector<LegionApplyInfo> applyList;
    std::vector<LegionLog> loglist;
    ListThrottle memberThrottle, logThrottle;
    int pendingPart = 0;  // the ElegionFuncType that a link has asked for: it opens with the guild's window

private:
    bool isOpen(int part) const;

    Listeners listeners_;
};
HANDLER(kLegionHandler, qnLegionHandler)

namespace ERedPointType {
inline RedPoint Legion;
}
