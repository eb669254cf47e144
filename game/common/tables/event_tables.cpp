/*
 * Totals the diamonds in one line of the level fund, and finds the awards for a rank in the table
 * of its ranking.
 */
#include "game/common/tables/event_tables.h"
#include "protocol/rank.h"

std::int64_t countDiamonds(AwardList ZhlLevelRow::* line) {
    std::int64_t sum = 0;
    for (auto& level : qnZhlLevelTable)
        for (auto& award : level.*line)
            if (award.Type == EResourceType::Money && award.Id == EMoneyType::Diamond) sum += award.Count;
    return sum;
}

const AwardList& getOpsAward(int rankType, int rank) {
    // Static, because the reference returned for an unknown ranking must outlive the call.
    static const AwardList none;
    switch (rankType) {
        case ERankType::FV: return opsFV[rank].awardList;
        case ERankType::Peerage: return opsPeerage[rank].awardList;
        case ERankType::DiamondCost: return opsDiamondRecord[rank].awardList;
        case ERankType::HeroSoul: return opsHeroSoul[rank].awardList;
        case ERankType::WorldDungeon: return opsIdle[rank].awardList;
    }
    return none;
}
