// The player's friends, who asks to be one, and whom he has asked.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/friends.h"

EVENT(Event_FriendsReferesh)
EVENT(Event_FriendApply)
EVENT(Event_FriendRecommend)
EVENT(Event_FriendSearch)
EVENT(Event_FightPreview_Ack)  // the line-up against a friend has opened
EVENT(Event_Friends_FightResult_Ack)

class qnFriendHandler : public Handler {
public:
    bool isFriendByRoleId(std::int64_t role) const;
    void sortFriendList(Friends& friends) const;  // who is online first, then who was here last
    bool isFull() const { return g_GameData::FriendsList->size() >= MAX_FRIENTS_NUM; }
    bool hasFriendsApply() const { return !isFull() && !g_GameData::FriendsApplyList->empty(); }
    bool hasFriendsAction() const;  // a gift to collect or to give
    bool hasRedPoint() const;
    int getDeletesLeft() const;  // today

    void updateFriendDetail(std::optional<Friends> friends);
    void updateOneFriendDetail(const FriendsDetail& one);
    void insertFriendsDetail(const std::optional<FriendsDetail>& one);
    void deleteFriendDetailById(std::int64_t role);
    void delFriendsApplyListById(std::int64_t role);

    bool bInAddFriendsList(std::int64_t role) const { return std::ranges::count(addFreindsList, role); }
    std::vector<std::int64_t> addFreindsList;  // whom he has asked since he entered the game
};
HANDLER(kFriendHandler, qnFriendHandler)

namespace ERedPointType {
inline RedPoint Friend;
}

enum class EFriendTab { Friends, Find, Applies, Blocked };
void showFriendWnd(EFriendTab tab = EFriendTab::Friends);
void hideFriendWnd();
void showPlayerCard(std::int64_t roleId);  // a friend's or a stranger's, whichever he is
