// The player's friends, and the requests received and sent.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/friends.h"

EVENT(Event_FriendsReferesh)
EVENT(Event_FriendApply)
EVENT(Event_FriendRecommend)
EVENT(Event_FriendSearch)
EVENT(Event_FightPreview_Ack)  // the line-up for a duel with a friend has opened
EVENT(Event_Friends_FightResult_Ack)

class qnFriendHandler : public Handler {
public:
    void update(float dt) override;

    bool isFriendByRoleId(std::int64_t role) const;
    void sortFriendList(Friends& friends) const;  // online players first, then by last visit
    bool isFull() const { return g_GameData::FriendsList->size() >= MAX_FRIENTS_NUM; }
    bool hasFriendsApply() const { return !isFull() && !g_GameData::FriendsApplyList->empty(); }
    bool hasFriendsAction() const;  // a gift can be collected or given
    bool hasRedPoint() const;
    int getDeletesLeft() const;  // today

    void updateFriendDetail(std::optional<Friends> friends);
    void updateOneFriendDetail(const FriendsDetail& one);
    void insertFriendsDetail(const std::optional<FriendsDetail>& one);
    void deleteFriendDetailById(std::int64_t role);
    void delFriendsApplyListById(std::int64_t role);

    bool bInAddFriendsList(std::int64_t role) const { return std::ranges::count(addFreindsList, role); }
    std::vector<std::int64_t> addFreindsList;  // asked since login
};
HANDLER(kFriendHandler, qnFriendHandler)

namespace ERedPointType {
inline RedPoint Friend;
}

enum class EFriendTab { Friends, Find, Applies, Blocked };
void showFriendWnd(EFriendTab tab = EFriendTab::Friends);
void hideFriendWnd();
void challengeFriend(std::int64_t id);
void deleteFriend(std::int64_t id);
void applyForFriend(std::int64_t id);
bool isBlocked(const FriendsDetail& one);
