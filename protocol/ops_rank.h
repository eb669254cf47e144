// The rankings of a server's first days. Each is settled at its own time, and pays its awards by mail.
#pragma once
#include "protocol/rank.h"

struct OpsRankTop {
    int RankType = 0;
    std::int64_t SettleTm = 0;
    std::optional<::RankDetail> RankDetail;  // of the leading player
    FIELDS(OpsRankTop, RankType, SettleTm, RankDetail)
};
struct OpsRankDetail {
    int RankType = 0, RankNum = 10;  // RankNum: places with awards
    std::int64_t RefreshTm = 0, SettleTm = 0;
    std::vector<RankDetail> RankList;
    FIELDS(OpsRankDetail, RankType, RankNum, RefreshTm, SettleTm, RankList)
};

struct GS_OpenServer_RankTop_Req {
    FIELDS(GS_OpenServer_RankTop_Req)
    bool open = false;
};
struct GS_OpenServer_RankTop_Ack {
    std::optional<std::vector<OpsRankTop>> OpsRankTopList;
    FIELDS(GS_OpenServer_RankTop_Ack, OpsRankTopList)
};
struct GS_OpenServer_RankList_Req {
    int RankType = 0;
    FIELDS(GS_OpenServer_RankList_Req, RankType)
    bool open = false;
};
struct GS_OpenServer_RankList_Ack {
    ::OpsRankDetail OpsRankDetail;
    FIELDS(GS_OpenServer_RankList_Ack, OpsRankDetail)
};
