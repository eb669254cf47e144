// Rankings of the server, and awards for everybody once its first player has come so far.
#pragma once
#include "protocol/message.h"
#include "protocol/section.h"

struct ERankType {
    static constexpr int RoleLevel = 1, Force = 2, WorldDungeon = 3, Arena = 4, Pata = 5, FV = 6, HeroSoul = 7,
                         WorldBoss = 8, Peerage = 9, DiamondCost = 10, MaxNum = 10;
};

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
