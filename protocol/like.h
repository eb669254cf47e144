// Likes that players give each other, a few per day
#pragma once
#include "protocol/message.h"
#include "protocol/role.h"

struct LikeRecord {  // a player who likes this one
    ::RoleBaseInfo RoleBaseInfo;
    int LikeCount = 0;
    std::int64_t ClickTm = 0;  // of the last like
    FIELDS(LikeRecord, RoleBaseInfo, LikeCount, ClickTm)
};

struct GS_Like_TotalCount_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Like_TotalCount_Req, PlayerId)
};
struct GS_Like_TotalCount_Ack {
    std::int64_t Total = 0;
    FIELDS(GS_Like_TotalCount_Ack, Total)
};
struct GS_Like_RecordList_Req {
    FIELDS(GS_Like_RecordList_Req)
};
struct GS_Like_RecordList_Ack {
    std::vector<LikeRecord> RecordList;
    FIELDS(GS_Like_RecordList_Ack, RecordList)
};
struct GS_Like_Click_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Like_Click_Req, PlayerId)
};
struct GS_Like_Click_Ack {
    ::RoleCommonInfo RoleCommonInfo;
    std::int64_t Total = 0;
    FIELDS(GS_Like_Click_Ack, RoleCommonInfo, Total)
};
