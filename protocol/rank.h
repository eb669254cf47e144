// The server's rankings, and awards for everybody once the leading player reaches a goal
#pragma once
#include "protocol/data_change.h"

// Describes the rankings and their shared awards, with ERankType as the key that ties the messages
// together. RankTop gives the leader of a ranking, RankDetail one place in it, and ReachAward who
// first reached a goal. RankAwardInfo records which awards the player has claimed;
// GS_Rank_Award_Ack brings it anew after a claim.
struct ERankType {
    // MaxNum repeats the highest type, so it must grow when a type is added.
    static constexpr int RoleLevel = 1, Force = 2, WorldDungeon = 3, Arena = 4, Pata = 5, FV = 6, HeroSoul = 7,
                         WorldBoss = 8, Peerage = 9, DiamondCost = 10, MaxNum = 10;
};

struct RankData {
    // The default 0 is therefore not a place.
    int Rank = 0;  // from 1
    std::int64_t Value = 0;
    std::int64_t RankTm = 0;  // when the value was reached; 0: unknown
    FIELDS(RankData, Rank, Value, RankTm)
};
struct RankDetail {
    ::RoleBaseInfo RoleBaseInfo;
    ::RankData RankData;
    FIELDS(RankDetail, RoleBaseInfo, RankData)
};
struct RankTop {
    int RankType = 0;            // ERankType
    std::int64_t PassValue = 0;  // the leading player's progress, as the awards count it
    // Empty if the ranking has no leader to show, so check it before reading the name.
    std::optional<::RankDetail> RankDetail;
    FIELDS(RankTop, RankType, PassValue, RankDetail)
};
struct RankGain {
    int RankType = 0;
    std::vector<int> GainList;  // awards claimed
    FIELDS(RankGain, RankType, GainList)
};
struct RankAwardInfo {
    // isGained looks for an entry that has both the type and the award. With type 2 and GainList
    // {1, 3}, award 3 of type 2 is claimed, but award 3 of type 4 is not. A type without an entry
    // counts as unclaimed.
    std::vector<RankGain> RankAward;
    FIELDS(RankAwardInfo, RankAward)
    bool isGained(int rankType, int awardId) const {
        return std::ranges::any_of(RankAward, [=](const RankGain& gain) {
            return gain.RankType == rankType && std::ranges::count(gain.GainList, awardId);
        });
    }
};
struct ReachAward {
    int AwardId = 0;
    // Empty while nobody is named for the goal.
    std::optional<::RoleBaseInfo> RoleBaseInfo;  // the first player to get there
    FIELDS(ReachAward, AwardId, RoleBaseInfo)
};
SECTION(std::vector<RankTop>, RankTopList)
SECTION(::RankAwardInfo, RankAwardInfo)

struct GS_Rank_Top_Req {
    FIELDS(GS_Rank_Top_Req)
    bool open = false;
};
struct GS_Rank_Top_Ack {
    std::vector<RankTop> RankTopList;
    FIELDS(GS_Rank_Top_Ack, RankTopList)
};
struct GS_Rank_List_Req {
    int RankType = 0;
    FIELDS(GS_Rank_List_Req, RankType)
    bool open = true;
};
struct GS_Rank_List_Ack {
    int RankType = 0;
    std::vector<RankDetail> RankList;
    // Separate from RankList, so the player's own place can be given even when the list does not
    // include it.
    std::optional<RankData> SelfRank;
    FIELDS(GS_Rank_List_Ack, RankType, RankList, SelfRank)
};
struct GS_Rank_ReachAward_Req {
    int RankType = 0;
    FIELDS(GS_Rank_ReachAward_Req, RankType)
};
struct GS_Rank_ReachAward_Ack {
    int RankType = 0;
    std::vector<ReachAward> RankAwardList;
    FIELDS(GS_Rank_ReachAward_Ack, RankType, RankAwardList)
};
struct GS_Rank_Award_Req {  // claims all waiting awards of this type
    int RankType = 0;
    FIELDS(GS_Rank_Award_Req, RankType)
};
struct GS_Rank_Award_Ack : Changed {
    ::RankAwardInfo RankAwardInfo;
    FIELDS_OF(Changed, GS_Rank_Award_Ack, RankAwardInfo)
};
