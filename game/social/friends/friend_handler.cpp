/*
 * Keeps the player's lists of friends, applications, suggestions and search results in step with
 * the server. The ON_ACK entries name what to do with each answer: the put functions and handler
 * methods change the lists in g_GameData, and the events tell the windows to redraw. Asking for a
 * duel, a deletion or a card changes no list by itself; that waits for the answer. addFreindsList
 * is kept beside the lists and has to lose an id when that friend is removed.
 */
#include "game/social/friends/friend_handler.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/social/chat/chat_handler.h"
#include "protocol/player_card.h"

static auto& friends = g_Self::kFriendHandler;

static constexpr auto putFriends = [](auto& ack) { friends->updateFriendDetail(std::move(ack.FriendsList)); };
static constexpr auto putOneFriend = [](auto& ack) { friends->updateOneFriendDetail(ack.FriendsDetail); };
bool isBlocked(const FriendsDetail& one) { return g_Self::kChatHandler->bShield(one.id()); }
static constexpr auto putSuggestions = [](auto& ack) {
    g_GameData::FriendsRecommendList.edit() = std::move(ack.RecommendList);
    // Blocked players are taken out on arrival, so the windows needn't filter the suggestions
    // themselves.
    std::erase_if(g_GameData::FriendsRecommendList.edit(), isBlocked);
};
static constexpr auto putApplies = [](auto& ack) { g_GameData::FriendsApplyList.edit() = std::move(ack.ApplyList); };

SYNC(GS_Friends_List)
SYNC(GS_Friends_ApplyList)
SYNC(GS_FriendsBoss_Data)
ON_ACK(GS_FriendsBoss_Data)
ON_ACK(GS_Friends_List, putFriends, Event_FriendsReferesh)
ON_ACK(GS_Friends_ApplyList, putApplies, Event_FriendApply)
ON_ACK(GS_Friends_Recommend, putSuggestions, Event_FriendRecommend)
ON_ACK(GS_Friends_Search, [](auto& ack) { g_GameData::FriendsSearchList.edit() = ack.SearchList; }, Event_FriendSearch)

ON_ACK(GS_Friends_Apply, Event_FriendApply)
ON_ACK(GS_Friends_ApplyBatch, toast(11501), Event_FriendApply)  // "Your requests are on their way."
ON_ACK(GS_Friends_ApplyPass, [](auto& ack) { friends->insertFriendsDetail(ack.FriendsDetail); }, Event_FriendsReferesh)
ON_ACK(GS_Friends_ApplyPassAll, putApplies, putFriends, Event_FriendApply)
ON_ACK(GS_Friends_ApplyRefuse, [](auto& ack) { friends->delFriendsApplyListById(ack.PlayerId); })
ON_ACK(GS_Friends_ApplyRefuseAll, putApplies, Event_FriendApply)
ON_ACK(
    GS_Friends_Delete, PUT(FriendsInfo), [](auto& ack) { friends->deleteFriendDetailById(ack.PlayerId); },
    Event_FriendsReferesh)

ON_ACK(GS_Friends_ActionGive, putOneFriend, Event_FriendsReferesh)
ON_ACK(GS_Friends_ActionGain, PUT(FriendsInfo), putOneFriend, change, Event_FriendsReferesh)
ON_ACK(GS_Friends_ActionAll, PUT(FriendsInfo), putFriends, change, Event_FriendsReferesh)

// ---- The duel

ON_ACK(
    GS_Friends_FightPreview, PUT(EnemyTeam), [](auto& ack) { showEmbattleNormal(COMBAT_TYPE_FRIEND, ack.PlayerId); },
    Event_FightPreview_Ack)
BATTLE_MODE(duel, {COMBAT_TYPE_FRIEND},
            {.fight = [](const Fight& fight) { send(GS_Friends_FightStart_Req{{fight.param1}}); }})
ON_ACK(GS_Friends_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_FRIEND); })
static const ResultRoute route({COMBAT_TYPE_FRIEND}, Event_Friends_FightResult_Ack, showBalance,
                               [](const GS_Friends_FightStart_Ack& start, const BattleResult& result) {
                                   // The opponent's id comes from the message that started the
                                   // fight and is sent back along with the result.
                                   return GS_Friends_FightResult_Req{{start.PlayerId}, result};
                               });
ON_ACK(GS_Friends_FightResult, balance, Event_Friends_FightResult_Ack)

// ---- A player's card

void applyForFriend(std::int64_t id) {
    g_Self::kChatHandler->delShielding(id);  // a friend is heard again
    send(GS_Friends_Apply_Req{{id}});
}
void challengeFriend(std::int64_t id) { send(GS_Friends_FightPreview_Req{{id}}); }
void deleteFriend(std::int64_t id) { send(GS_Friends_Delete_Req{{id}}); }

// The bool has no use of its own; its initialisation registers the function behind showPlayerCard
// when the program starts.
static const bool opens = showPlayerCard.by([](std::int64_t roleId) {
    int kind = friends->isFriendByRoleId(roleId) ? EFormationTip::Friend : EFormationTip::Stranger;
    send(GS_Formation_TipsInfo_Req{.PlayerId = roleId, .kind = kind});
});

// ---- The lists

static bool drop(Friends& list, std::int64_t role) {
    // The number of removed entries becomes a bool, so callers can tell whether anything was there
    // and skip the follow-up if not.
    return std::erase_if(list, [=](auto& one) { return one.id() == role; });
}

// Blocked players ask in vain: "Accept all" would make friends of them.
void qnFriendHandler::update(float) {
    // Refuses at most one blocked player per call; if there are more, the next calls deal with
    // them. The entry is also removed locally at once, or each call until the answer would send
    // the same refusal again.
    const Friends& waiting = *g_GameData::FriendsApplyList;
    auto blocked = std::ranges::find_if(waiting, isBlocked);
    if (blocked == waiting.end()) return;
    // Copied first, because the removal below erases the entry that the iterator points to.
    const std::int64_t id = blocked->id();
    send(GS_Friends_ApplyRefuse_Req{{id}}, Quiet{});
    delFriendsApplyListById(id);
}

void qnFriendHandler::updateFriendDetail(std::optional<Friends> list) {
    // No list means no news, which is different from an empty list: that one would remove all
    // friends.
    if (!list) return;
    // Puts the new list in place first and then walks through the old one, so isFriendByRoleId
    // already answers for the new state. With 1 and 2 before and 2 and 3 now, only 1 is erased
    // from addFreindsList.
    for (auto& before : std::exchange(g_GameData::FriendsList.edit(), std::move(*list)))
        if (!isFriendByRoleId(before.id())) std::erase(addFreindsList, before.id());  // so they can be asked again
}

void qnFriendHandler::updateOneFriendDetail(const FriendsDetail& one) {
    // Replaces an entry that is already held; a player who isn't in the list is not added.
    for (FriendsDetail& held : g_GameData::FriendsList.edit())
        if (held.id() == one.id()) held = one;
}

void qnFriendHandler::insertFriendsDetail(const std::optional<FriendsDetail>& one) {
    if (!one) return;
    // The check prevents a second entry if the friend is already listed. The application is
    // removed in either case.
    if (!isFriendByRoleId(one->id())) g_GameData::FriendsList.edit().push_back(*one);
    delFriendsApplyListById(one->id());
}

void qnFriendHandler::deleteFriendDetailById(std::int64_t role) {
    if (drop(g_GameData::FriendsList.edit(), role)) std::erase(addFreindsList, role);
}

void qnFriendHandler::delFriendsApplyListById(std::int64_t role) {
    // The event is sent only if an entry was removed. When the answer to a refusal from update()
    // arrives, the entry is already gone and the windows aren't told twice.
    if (drop(g_GameData::FriendsApplyList.edit(), role)) Event_FriendApply.send();
}

int qnFriendHandler::getDeletesLeft() const {
    // Stays at 0 even if the count of deletions is above the daily limit.
    return std::max(0, kFriendsBaseTable->delDaily - g_GameData::FriendsInfo->DelCount);
}

bool qnFriendHandler::isFriendByRoleId(std::int64_t role) const {
    return std::ranges::count(*g_GameData::FriendsList, role, &FriendsDetail::id);
}

void qnFriendHandler::sortFriendList(Friends& list) const {
    // Sorts by pairs in descending order: online friends first, then the others by latest login.
    // Online friends all get 0 as their second value, so the stable sort keeps their order. An
    // offline friend with login time 500 comes before one with 300, and after everyone online.
    std::ranges::stable_sort(list, std::greater(), [](const FriendsDetail& each) {
        bool online = each.RoleStateInfo.State == ERoleState::Online;
        return std::pair(online, online ? 0 : each.RoleStateInfo.LoginTm);
    });
}

bool qnFriendHandler::hasFriendsAction() const {
    // Once the day's count has reached the limit, the answer is no, whatever the state of the
    // single friends.
    if (g_GameData::FriendsInfo->GainCount >= MAX_FRIENTS_ACTION) return false;
    return std::ranges::any_of(*g_GameData::FriendsList, [](const FriendsDetail& one) {
        return one.ActionMe == EGiftState::Given || one.ActionHim == EGiftState::None;
    });
}

bool qnFriendHandler::hasRedPoint() const {
    // The lock is checked first, so a locked function shows no red point even while applications
    // are waiting.
    return !isLockNoTip(EFuncType::Friends) && (hasFriendsAction() || hasFriendsApply());
}
RED_POINT(Friend) { return friends->hasRedPoint(); }
