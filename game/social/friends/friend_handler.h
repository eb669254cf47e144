#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/friends.h"

EVENT(Event_FriendsReferesh)

class qnFriendHandler : public Handler {
public:
    bool isFriendByRoleId(std::int64_t role) const;
    void sortFriendList(std::vector<FriendsDetail>& friends) const;  // who is online first, then who was here last
    bool hasFriendsApply() const { return !g_GameData::FriendsApplyList->empty(); }
};
HANDLER(26, kFriendHandler, qnFriendHandler)
