/*
 * Picks rows from the homeland tables and works out diamond prices in whole numbers.
 */
#include "game/common/tables/home_tables.h"

#include "game/common/tables/resource_tables.h"

std::vector<const HomeBuildRow*> getHandbookRecords() {
    static const Group listed{homeBuildRecords, &HomeBuildRow::handBook, &HomeBuildRow::sort};
    return listed[1];
}

const HomeLevelRow& levelOf(const HomeBuild& build) {
    static const Group levels{homeBuildUpgradeRecords, &HomeLevelRow::type};
    // Takes the number of rows as the top level, so levels must run from 1 without gaps. With 10
    // rows, level 12 reads row 10.
    return homeBuildUpgradeRecords(build.Type, std::min(build.Level, int(levels[build.Type].size())));
}

bool HomeSpeedItemRow::speeds(int itemType) const {
    int type = qnItemTable[id].type;
    return type == itemType || type == EItemType::HomeSpeed;
}

int getBossTemplateId(int bossId) {
    auto& row = homeForceBossRecords[bossId];
    return row.boss >= 1 && row.boss <= std::ssize(row.p) ? row.p[row.boss - 1] : -1;
}

std::int64_t diamondsForTime(std::int64_t seconds) {
    // Divides before multiplying, so 119 seconds cost one minute.
    return std::max<std::int64_t>(seconds, 0) / 60 * kHomeBaseTable->speed.minuteDiamond;
}

std::int64_t diamondsForShortfall(const AwardInfo& cost, std::int64_t owned) {
    auto& exchange = qnMoneyExchangeTable[cost.Id];
    if (owned >= cost.Count || exchange.cost.empty()) return 0;
    // Rounds up to whole lots: 150 missing in lots of 100 gives (150 + 99) / 100 = 2.
    std::int64_t lots = (cost.Count - owned + exchange.count - 1) / exchange.count;
    return lots * exchange.cost.front();
}
