// Rankings of the server, and awards for everybody once its first player has come so far.
#pragma once
#include "protocol/message.h"
#include "protocol/section.h"

struct RankTop {
    int RankType = 0;  // ERankType
    std::int64_t PassValue = 0;
    FIELDS(RankTop, RankType, PassValue)
};
struct RankGain {
    int RankType = 0;
    std::vector<int> GainList;  // awards that he has taken
    FIELDS(RankGain, RankType, GainList)
};
struct RankAwardInfo {
    std::vector<RankGain> RankAward;
    FIELDS(RankAwardInfo, RankAward)
};
SECTION(std::vector<RankTop>, RankTopList)
SECTION(::RankAwardInfo, RankAwardInfo)

struct GS_Rank_Top_Req {
    FIELDS(GS_Rank_Top_Req)
};
struct GS_Rank_Top_Ack {
    std::vector<RankTop> RankTopList;
    FIELDS(GS_Rank_Top_Ack, RankTopList)
};
