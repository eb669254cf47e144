// Friends, and players who may become some.
#pragma once
#include "protocol/message.h"
#include "protocol/role.h"
#include "protocol/role_state.h"

struct FriendsDetail {
    ::RoleBaseInfo RoleBaseInfo;
    ::RoleStateInfo RoleStateInfo;
    FIELDS(FriendsDetail, RoleBaseInfo, RoleStateInfo)
};

struct FriendsInfo {
    int DelCount = 0;  // friends removed today
    FIELDS(FriendsInfo, DelCount)
};

SECTION(::FriendsInfo, FriendsInfo)
SECTION(std::vector<FriendsDetail>, FriendsList)
SECTION(std::vector<FriendsDetail>, FriendsApplyList)      // who has asked him
SECTION(std::vector<FriendsDetail>, FriendsRecommendList)  // whom he could ask

struct GS_Friends_List_Req {
    FIELDS(GS_Friends_List_Req)
};
struct GS_Friends_List_Ack {
    std::vector<FriendsDetail> FriendsList;
    FIELDS(GS_Friends_List_Ack, FriendsList)
};
struct GS_Friends_ApplyList_Req {
    FIELDS(GS_Friends_ApplyList_Req)
};
struct GS_Friends_ApplyList_Ack {
    std::vector<FriendsDetail> ApplyList;
    FIELDS(GS_Friends_ApplyList_Ack, ApplyList)
};
