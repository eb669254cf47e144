// The merge board. It is played on the client; the server keeps the board, pays the targets and ranks the friends.
#pragma once
#include "protocol/operate.h"
#include "protocol/rank.h"

struct FusionSavedPiece {     // sent as a list
    int Column = 0, Row = 0;  // from 1, at the lower left
    int Exp = 0, Level = 0, Color = 0;
    FIELDS(FusionSavedPiece, Column, Row, Exp, Level, Color)
    static constexpr bool fromList = true;
};
using FusionData = std::vector<FusionSavedPiece>;  // all 25; empty: no game is under way

struct GS_Operate_FusionData_Req {
    FIELDS(GS_Operate_FusionData_Req)
};
struct GS_Operate_FusionData_Ack {
    std::optional<FusionEvent> FusionInfo;
    FusionData Data;
    FIELDS(GS_Operate_FusionData_Ack, FusionInfo, Data)
};

struct GS_Operate_FusionUpdate_Req {
    int BestScore = 0;
    int Score = 0;
    int Clean = 0;
    FusionData Data;
    GivenId UUID;  // the round the game belongs to
    FIELDS(GS_Operate_FusionUpdate_Req, BestScore, Score, Clean, Data, UUID)
};
struct GS_Operate_FusionUpdate_Ack {
    std::optional<FusionEvent> FusionInfo;
    FIELDS(GS_Operate_FusionUpdate_Ack, FusionInfo)
};

struct GS_Operate_FusionAward_Req {
    std::int64_t Target = 0;
    FIELDS(GS_Operate_FusionAward_Req, Target)
};
struct GS_Operate_FusionAward_Ack : Changed {
    std::optional<FusionEvent> FusionInfo;
    FIELDS_OF(Changed, GS_Operate_FusionAward_Ack, FusionInfo)
};

struct GS_Operate_FusionFriendsRank_Req {
    FIELDS(GS_Operate_FusionFriendsRank_Req)
};
struct GS_Operate_FusionFriendsRank_Ack {
    std::vector<RankDetail> RankList;
    FIELDS(GS_Operate_FusionFriendsRank_Ack, RankList)
};
