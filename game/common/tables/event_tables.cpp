#include "game/common/tables/event_tables.h"
#include "protocol/rank.h"

std::int64_t countDiamonds(AwardList ZhlLevelRow::* line) {
    std::int64_t sum = 0;
    for (auto& level : qnZhlLevelTable)
        for (auto& award : level.*line)
            if (award.Type == EResourceType::Money && award.Id == EMoneyType::Diamond) sum += award.Count;
    return sum;
}

std::vector<RatedPrize> getRatedPrizes(const Table<RatedPrizeRow>& prizes, int hero) {
    std::vector<RatedPrize> list;
    for (auto& prize : prizes)
        list.push_back({{prize.type, prize.id ? prize.id : hero, prize.count}, format("%.2f", prize.rate)});
    return list;
}

const AwardList& getOpsAward(int rankType, int rank) {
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
