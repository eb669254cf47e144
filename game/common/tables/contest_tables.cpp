/*
 * Turns hero copies into stars and back, finds the grade race's targets and awards, and draws new
 * pieces for the merge board. The star functions share one table: a hero's total is the sum of the
 * copies for each star up to its own.
 */
#include "game/common/tables/contest_tables.h"

#include "engine/base/random.h"

int calStarToFrag(int star) {
    int copies = 0;
    for (auto& row : bloodyHeroStars)
        if (row.star <= star) copies += row.heroNum;
    return copies;
}

BloodyStar calFragToStar(BloodyStar hero, int copies) {
    hero.starLevel += copies;
    // One call can raise several stars. If the next two stars need 2 and 3 copies, 6 copies give
    // both and leave 1 in starLevel. Without a next star, the rest stays there.
    while (auto next = bloodyHeroStars.getRecord(hero.star + 1)) {
        if (hero.starLevel < next->heroNum) break;
        hero.starLevel -= next->heroNum;
        ++hero.star;
    }
    return hero;
}

void GradeTargetAwardRow::ways() const {
    if (!g_VersionMgr::isOpen_CrossGradeRace()) return;
    for (int month = 1; month <= 12; ++month) obtainable(EItemGetWayType::GetWay_Grade, award(month));
}

const AwardList& GradeTargetAwardRow::award(int month) const {
    static const AwardList none;
    const AwardList* months[] = {&none,   &month1, &month2, &month3,  &month4,  &month5, &month6,
                                 &month7, &month8, &month9, &month10, &month11, &month12};
    return *months[month >= 1 && month <= 12 ? month : 0];
}

int getBigGradeId(int gradeId) {
    // Returns the first match, so the nearest target is found only if the rows ascend by id.
    for (auto& target : qnGradeTargetAwardTable)
        if (target.reward > 0 && target.id > gradeId) return target.id;
    return int(qnGradeTable.size());
}

AwardList getBigAwardList(int month) {
    AwardList all;
    for (auto& target : qnGradeTargetAwardTable)
        if (target.reward > 1) all.insert(all.end(), target.award(month).begin(), target.award(month).end());
    return all;
}

int getSSRBoxScore() {
    for (auto& target : qnGradeTargetAwardTable)
        if (target.reward == 3) return qnGradeTable[target.id].score;
    return 2500;
}

// A neighbour's colour is more likely. Only one of three neighbours counts: the first piece with an ordinary colour.
FusionPiece randomCurItem(int topLevel, int column, int row, const FusionCells& board, std::int64_t score) {
    int levels = 1;
    // The last row whose filltime is reached sets the highest level to draw; rows must ascend by
    // filltime.
    for (auto& level : qnFusionTable) {
        if (level.filltime > topLevel) break;
        levels = level.lv;
    }
    // Index 0 is colour 1. The fourth colour joins only from whiteScore on.
    std::vector<int> weights(score >= kFusionBaseTable->whiteScore ? 4 : 3, 100);
    for (auto [x, y] : {std::pair(column - 1, row), std::pair(column - 1, row - 1), std::pair(column + 1, row)}) {
        if (x < 0 || x >= 5 || y < 0 || y >= 5 || !board[x][y].curLevel || board[x][y].curColor > 4) continue;
        if (board[x][y].curColor <= int(weights.size())) weights[board[x][y].curColor - 1] += kFusionBaseTable->easy;
        break;
    }
    // Walks through the weights until the draw is used up: with 100, 100, 100, a draw of 150
    // leaves 50, then -50, which gives colour 2.
    int left = random(1, std::accumulate(weights.begin(), weights.end(), 0)), color = 0;
    while (left > 0) left -= weights[color++];
    return {random(1, levels), color};
}
