/*
 * Answers questions the raw challenge tables can't: which award band a place falls in, how bands
 * are labelled, and how likely each box is. The rank lookups scan a boss's rows and need them in
 * ascending order of rank.
 */
#include "game/common/tables/challenge_tables.h"

#include "game/common/text/percent.h"
#include "protocol/mine.h"

void poolObtainable(int wayType, int pid) {
    for (auto entry : getRandBoxPool(pid))
        if (entry->preview) obtainable(wayType, AwardInfo{entry->type, entry->id, entry->count});
}

const AwardList& getWorldBossRankAward(int bossId, int place) {
    static const AwardList none;
    // With bands ending at 3 and 10, place 7 gets the row of 10.
    for (auto row : worldBossRanks[bossId])
        if (row->rank >= place) return row->awardList;
    return none;
}

std::vector<RankBand> getWorldBossRanks(int bossId, int firstPlace) {
    std::vector<RankBand> bands;
    int before = 0;
    for (auto row : worldBossRanks[bossId]) {
        // A band starts after the previous one: after rank 3, rank 10 gives "4 - 10", or "5 - 10"
        // if firstPlace is 5.
        int first = std::max(before + 1, firstPlace);
        bool single = first == row->rank || !before;
        if (row->rank >= firstPlace) bands.push_back({format(single ? "%2$d" : "%d - %d", first, row->rank), row});
        before = row->rank;
    }
    return bands;
}

const PataPassAwardRow& getPataFloor(int floor) {
    // Needs floors numbered from 1 without gaps, so that the size is also the top floor.
    return qnPataPassAwardTable[std::min(floor, int(qnPataPassAwardTable.size()))];
}

std::string TrialBossRow::getOpenDays() const {
    std::string days;
    for (int day = 0; day < 7; ++day)
        if (openWeek[day]) days += getStringTable(11792 + day) + " ";  // "Monday"
    return days + getStringTable(11799);                               // "only"
}

std::vector<BgzBox> getBgzBoxes(int type, int level) {
    std::vector<BgzBox> boxes;
    double all = 0;
    for (auto& row : qnBgzBoxTable)
        if (row.type == type && row.inLvl <= level) {
            boxes.push_back({&row, ""});
            all += row.weight;
        }
    std::ranges::stable_sort(boxes, std::greater<>(), [](auto& box) { return box.row->inLvl; });
    // Needs the complete sum, so it can't move into the first loop.
    for (auto& box : boxes) box.chance = percent(all ? box.row->weight / all * 100 : 0, 2);
    return boxes;
}

const MineTool& EndlessMineBase::toolOf(int propsId) const {
    return propsId == MineDrill ? drill : propsId == MineBomb ? bomb : pickaxe;
}
