/*
 * Answers lookups on the world map and dungeon tables: what a chapter yields, which levels begin,
 * end or precede others, and what a random event may give. The level functions build on
 * levelsOfDungeon and rely on its order by id, since they take its front and back as lowest and
 * highest.
 */
#include "game/common/tables/world_tables.h"

// The yield of a type of mine.
static AwardInfo getOutRes(int type) {
    for (auto& mine : qnWorldResTable)
        if (mine.type == type && mine.outRes.Type) return mine.outRes;
    return {};
}

std::int64_t DungeonChapterRow::getOutResCoutByType(int worldRes) const {
    auto out = getOutRes(worldRes);
    // Type and Id must both match, as awards of one type can differ by Id.
    for (auto& award : outRes)
        if (award.Type == out.Type && award.Id == out.Id) return award.Count;
    return 0;
}

int getMinDungeonLevelId(int chapter) {
    auto& levels = levelsOfDungeon[chapter];
    return levels.empty() ? 0 : levels.front()->id;
}

int getMaxDungeonLevelId(int chapter) {
    auto& levels = levelsOfDungeon[chapter];
    return levels.empty() ? 0 : levels.back()->id;
}

int getPassChapterId(int levelId) {
    int chapter = qnDungeonLevelTable[levelId].chapterId;
    // If chapter 3 ends with level 30, level 30 gives 3 and level 25 gives 2.
    return levelId >= getMaxDungeonLevelId(chapter) ? chapter : chapter - 1;
}

const DungeonLevelRow* getLastRecord(int levelId) {
    auto& level = qnDungeonLevelTable[levelId];
    // index starts at 1 in each chapter, so a chapter's first level is preceded by the last one of
    // the chapter before.
    int before = level.index > 1 ? levelId - 1 : getMaxDungeonLevelId(level.chapterId - 1);
    return qnDungeonLevelTable.getRecord(before);
}

AwardInfo DungeonRandomRow::award() const {
    if (awardType != EResourceType::Money) return {awardType, templateId, 1};
    bool isGold = templateId == EMoneyType::Gold;
    // Money other than gold gets the diamond amount.
    return {awardType, templateId, isGold ? kWorldBaseTable->findGold : kWorldBaseTable->findDiamonds};
}

std::vector<const DungeonRandomRow*> getDungeonRandom(int id) {
    static const Group events{qnDungeonRandomTable, &DungeonRandomRow::id};
    // A copy, so sorting leaves the shared group as it was.
    auto rows = events[id];
    // Heroes and their fragments rank by rarity + 8: rarity 2 ranks 10, ahead of an item of
    // quality 5. Equal ranks keep table order.
    std::ranges::stable_sort(rows, std::greater<>(), [](auto row) {
        if (row->awardType == EResourceType::Hero || row->awardType == EResourceType::HeroFrag)
            return qnHeroTable[row->templateId].rarity + 8;
        auto resource = getResourceRecord(row->awardType, row->templateId);
        return resource ? std::max(resource->quality, 1) : 1;
    });
    return rows;
}
