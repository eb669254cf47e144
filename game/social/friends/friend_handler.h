#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/friends.h"

EVENT(Event_FriendsReferesh)
EVENT(Event_FightPreview_Ack)  // the line-up against a friend has opened

class qnFriendHandler : public Handler {
public:
    bool isFriendByRoleId(std::int64_t role) const;
    void sortFriendList(std::vector<FriendsDetail>& friends) const;  // who is online first, then who was here last
    bool hasFriendsApply() const { return !g_GameData::FriendsApplyList->empty(); }
    int getDeletesLeft() const;  // today

    bool bInAddFriendsList(std::int64_t role) const { return std::ranges::count(addFreindsList, role); }
    std::vector<std::int64_t> addFreindsList;  // whom he has asked since he entered the game
};
HANDLER(26, kFriendHandler, qnFriendHandler)

void showPlayerCard(std::int64_t roleId);  // a friend's or a stranger's, whichever he is
