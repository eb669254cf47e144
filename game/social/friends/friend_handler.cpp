#include "game/social/friends/friend_handler.h"

#include "game/common/foundation/sync.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"
#include "protocol/player_card.h"

SYNC(GS_Friends_List)
ON_ACK(GS_Friends_List, PUT(FriendsList), Event_FriendsReferesh)
SYNC(GS_Friends_ApplyList)
ON_ACK(GS_Friends_ApplyList, [](auto& ack) { g_GameData::FriendsApplyList.edit() = std::move(ack.ApplyList); })

int qnFriendHandler::getDeletesLeft() const {
    return std::max(0, kFriendsBaseTable->delDaily - g_GameData::FriendsInfo->DelCount);
}

bool qnFriendHandler::isFriendByRoleId(std::int64_t role) const {
    return std::ranges::count(*g_GameData::FriendsList, role, [](auto& one) { return one.RoleBaseInfo.RoleId; });
}

RED_POINT(Friend) { return !isLockNoTip(EFuncType::Friends) && g_Self::kFriendHandler->hasFriendsApply(); }

void qnFriendHandler::sortFriendList(std::vector<FriendsDetail>& friends) const {
    std::ranges::stable_sort(friends, std::greater(), [](const FriendsDetail& each) {
        bool online = each.RoleStateInfo.State == ERoleState::Online;
        return std::pair(online, online ? 0 : each.RoleStateInfo.LoginTm);
    });
}

void showPlayerCard(std::int64_t roleId) {
    int kind = g_Self::kFriendHandler->isFriendByRoleId(roleId) ? EFormationTip::Friend : EFormationTip::Stranger;
    send(GS_Formation_TipsInfo_Req{.PlayerId = roleId, .kind = kind});
}
