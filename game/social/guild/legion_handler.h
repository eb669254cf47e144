// The client's copy of the player's guild, and its red points. The guild's level unlocks its parts (isLegionLockNoTip).
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/friends.h"
#include "protocol/legion.h"

EVENT(Event_LegionDetailAck)
EVENT(Event_LegionRecommendAck)
EVENT(Event_LegionSearchAck)
EVENT(Event_LegionApplyAck)  // the player has applied
EVENT(Event_LegionMemberAck)
EVENT(Event_LegionApplyListAck)
EVENT(Event_LegionTickOutAck)  // the player was expelled
EVENT(Event_LegionLogAck)
EVENT(Event_LegionDonateTarget)
EVENT(Event_LegionDinner)
EVENT(Event_LegionRollingOpenAck)
EVENT(Event_LegionLuckCatEnd)  // the game of the reels has ended
EVENT(Event_LegionBossAck)
EVENT(Event_LegionBossResult_Ack)
EVENT(Event_LegionBoss_SaoDong_Ack)

// Lets a list be requested again only ten seconds after the last request.
class ListThrottle {
public:
    bool isDue();  // if so, starts a new ten seconds

private:
    double askedAt_ = -1;
};

class qnLegionHandler : public Handler {
public:
    qnLegionHandler();
    void onAfterEnterGame() override { refreshSetState(); }
    void update(float dt) override;

    void openLegion() const;  // opens the player's guild with fresh data, or the list of guilds

    // Updates from the server. An empty argument changes nothing.
    void updateLegionDetail(const std::optional<LegionDetail>& detail);
    void updateLegionBaseInfo(const std::optional<LegionBaseInfo>& base);
    void updateLegionSetInfo(const std::optional<LegionSetInfo>& settings);
    void updateLegionBossInfo(const std::optional<LegionBossInfo>& boss);
    void updateRecommendList(const std::optional<std::vector<LegionBriefInfo>>& guilds);
    void updateMemberList(const std::optional<std::vector<LegionMemberInfo>>& members);
    void updateApplyList(const std::optional<std::vector<LegionApplyInfo>>& applications);
    void deleteMemberList(std::int64_t roleId);
    void deleteApplyList(std::int64_t roleId);
    void forgetLegion();  // when the player is no longer a member

    bool isJoinedLegion() const { return g_GameData::LegionInfo->LegionId > 0; }
    const LegionDetail* legionDetail() const;  // null if it isn't known
    int getMyLegionLevel() const { return isJoinedLegion() ? g_GameData::LegionDetail->LegionBaseInfo.Level : 0; }
    int getOfficeById(std::int64_t roleId) const { return g_GameData::LegionDetail->LegionSetInfo.officeOf(roleId); }
    int getSelfOffice() const { return getOfficeById(g_GameData::RoleBaseInfo->RoleId); }
    bool isOfficer() const { return getSelfOffice() != ELegionOfficial::Member; }
    double getJoinWait() const;                 // seconds until the player may join a guild again
    bool getLegionBossAward(int bossId) const;  // the award has been claimed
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
    std::array<bool, 3> partyRequireNotify{};  // whether to remind the player of each party they miss

    std::vector<LegionBriefInfo> recommendList, searchList;
    std::vector<LegionMemberInfo> memberList;  // by office, then by activity, as of when the list arrived
    std::vector<LegionApplyInfo> applyList;
    std::vector<LegionLog> loglist;
    std::set<std::int64_t> appliedIdList;  // guilds to which the player has applied since entering the game
    ListThrottle memberThrottle, logThrottle;
    int pendingPart = 0;  // the ElegionFuncType that a link asked for; opens together with the guild's window

private:
    bool isOpen(int part) const;

    bool isMember_ = false;  // as of the last frame, or until the guild is forgotten
    Listeners listeners_;
};
HANDLER(kLegionHandler, qnLegionHandler)

namespace ERedPointType {
inline RedPoint Legion;
}

// The other members of the player's guild. The event is sent when the requested list has arrived.
bool askGuildNeighbours();  // false if the player isn't in a guild
Friends guildNeighbours();
EVENT(Event_GuildNeighbours)
