// Friends, and players who may become friends
#pragma once
#include "protocol/combat.h"
#include "protocol/role_state.h"

inline constexpr std::size_t MAX_FRIENTS_NUM = 30;
inline constexpr int MAX_FRIENTS_ACTION = 20;  // gifts that can be collected per day

struct EGiftState {
    static constexpr int None = 0, Given = 1, Collected = 2, Withheld = 3;
};
struct FriendsDetail {
    ::RoleBaseInfo RoleBaseInfo;
    ::RoleStateInfo RoleStateInfo;
    int ActionMe = 0, ActionHim = 0;  // EGiftState of today's gift: to the player, from the player
    std::int64_t ApplyTm = 0;         // when they asked to be a friend
    FIELDS(FriendsDetail, RoleBaseInfo, RoleStateInfo, ActionMe, ActionHim, ApplyTm)
    std::int64_t id() const { return RoleBaseInfo.RoleId; }
};
using Friends = std::vector<FriendsDetail>;

struct FriendsInfo {
    int DelCount = 0, GainCount = 0;  // today: friends removed, gifts collected
    FIELDS(FriendsInfo, DelCount, GainCount)
};
SECTION(::FriendsInfo, FriendsInfo)
SECTION(Friends, FriendsList)
SECTION(Friends, FriendsApplyList)      // friend requests to the player
SECTION(Friends, FriendsRecommendList)  // suggested friends
SECTION(Friends, FriendsSearchList)     // results of the player's last search

struct OfPlayer {
    std::int64_t PlayerId = 0;
    FIELDS(OfPlayer, PlayerId)
};

// ---- The lists

struct GS_Friends_List_Req {
    FIELDS(GS_Friends_List_Req)
};
struct GS_Friends_List_Ack {
    std::optional<Friends> FriendsList;
    FIELDS(GS_Friends_List_Ack, FriendsList)
};
struct GS_FriendsBoss_Data_Req {  // a server may ask for it in a re-sync; no screen shows the friends' boss
    FIELDS(GS_FriendsBoss_Data_Req)
};
struct GS_FriendsBoss_Data_Ack {
    FIELDS(GS_FriendsBoss_Data_Ack)
};
struct GS_Friends_ApplyList_Req {
    FIELDS(GS_Friends_ApplyList_Req)
};
struct GS_Friends_ApplyList_Ack {
    Friends ApplyList;
    FIELDS(GS_Friends_ApplyList_Ack, ApplyList)
};
struct GS_Friends_Recommend_Req {
    FIELDS(GS_Friends_Recommend_Req)
};
struct GS_Friends_Recommend_Ack {
    Friends RecommendList;
    FIELDS(GS_Friends_Recommend_Ack, RecommendList)
};
struct GS_Friends_Search_Req {
    std::string Content;  // a name, or a player's number
    FIELDS(GS_Friends_Search_Req, Content)
};
struct GS_Friends_Search_Ack {
    Friends SearchList;
    FIELDS(GS_Friends_Search_Ack, SearchList)
};

// ---- Friend requests and their answers

struct GS_Friends_Apply_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_Apply_Req)
};
struct GS_Friends_Apply_Ack {
    FIELDS(GS_Friends_Apply_Ack)
};
struct GS_Friends_ApplyBatch_Req {
    std::vector<std::int64_t> IdList;
    FIELDS(GS_Friends_ApplyBatch_Req, IdList)
};
struct GS_Friends_ApplyBatch_Ack {
    FIELDS(GS_Friends_ApplyBatch_Ack)
};
struct GS_Friends_ApplyPass_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_ApplyPass_Req)
};
struct GS_Friends_ApplyPass_Ack {
    std::optional<::FriendsDetail> FriendsDetail;
    FIELDS(GS_Friends_ApplyPass_Ack, FriendsDetail)
};
struct GS_Friends_ApplyPassAll_Req {
    FIELDS(GS_Friends_ApplyPassAll_Req)
};
struct GS_Friends_ApplyPassAll_Ack {
    Friends ApplyList;  // left over for lack of room
    std::optional<Friends> FriendsList;
    FIELDS(GS_Friends_ApplyPassAll_Ack, ApplyList, FriendsList)
};
struct GS_Friends_ApplyRefuse_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_ApplyRefuse_Req)
};
struct GS_Friends_ApplyRefuse_Ack : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_ApplyRefuse_Ack)
};
struct GS_Friends_ApplyRefuseAll_Req {
    FIELDS(GS_Friends_ApplyRefuseAll_Req)
};
struct GS_Friends_ApplyRefuseAll_Ack {
    Friends ApplyList;
    FIELDS(GS_Friends_ApplyRefuseAll_Ack, ApplyList)
};
struct GS_Friends_Delete_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_Delete_Req)
};
struct GS_Friends_Delete_Ack : OfPlayer {
    ::FriendsInfo FriendsInfo;
    FIELDS_OF(OfPlayer, GS_Friends_Delete_Ack, FriendsInfo)
};

// ---- The daily gifts

struct GS_Friends_ActionGive_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_ActionGive_Req)
};
struct GS_Friends_ActionGive_Ack {
    ::FriendsDetail FriendsDetail;
    FIELDS(GS_Friends_ActionGive_Ack, FriendsDetail)
};
struct GS_Friends_ActionGain_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_ActionGain_Req)
};
struct GS_Friends_ActionGain_Ack : Changed {
    ::FriendsInfo FriendsInfo;
    ::FriendsDetail FriendsDetail;
    FIELDS_OF(Changed, GS_Friends_ActionGain_Ack, FriendsInfo, FriendsDetail)
};
struct GS_Friends_ActionAll_Req {  // gives to all friends and collects from all
    FIELDS(GS_Friends_ActionAll_Req)
};
struct GS_Friends_ActionAll_Ack : Changed {
    ::FriendsInfo FriendsInfo;
    std::optional<Friends> FriendsList;
    FIELDS_OF(Changed, GS_Friends_ActionAll_Ack, FriendsInfo, FriendsList)
};

// ---- A friendly duel with any player; nothing is at stake

struct GS_Friends_FightPreview_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_FightPreview_Req)
};
struct GS_Friends_FightPreview_Ack : OfPlayer {
    BattleTeam EnemyTeam;
    FIELDS_OF(OfPlayer, GS_Friends_FightPreview_Ack, EnemyTeam)
};
struct GS_Friends_FightStart_Req : OfPlayer {
    FIELDS_OF(OfPlayer, GS_Friends_FightStart_Req)
};
struct GS_Friends_FightStart_Ack : BattleReady {
    std::int64_t PlayerId = 0;
    FIELDS_OF(BattleReady, GS_Friends_FightStart_Ack, PlayerId)
};
struct GS_Friends_FightResult_Req : OfPlayer {
    ::BattleResult BattleResult;
    FIELDS_OF(OfPlayer, GS_Friends_FightResult_Req, BattleResult)
};
struct GS_Friends_FightResult_Ack : BattleBalance {
    FIELDS_OF(BattleBalance, GS_Friends_FightResult_Ack)
};
