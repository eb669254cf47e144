/*
 * Finds the way through both campaigns: the last playable chapter, the ends of a chapter, and the
 * level after a given one. The normal campaign moves through levels grouped by chapter, while the
 * elite campaign follows an index that runs across chapters.
 */
#include "game/common/tables/force_tables.h"

#include "engine/base/log.h"
#include "game/common/tables/function_tables.h"

std::string ForceRow::getRecordDesc() const {
    auto opened = getFuncNameAndDesc(desc_funId).first;
    return desc_stId && desc_funId ? getStringTable(desc_stId, opened.empty() ? getStringTable(desc_funId) : opened)
                                   : "";
}

int getVersionMax() {
    // Chapter 1 is the answer even if no chapter is within the role level.
    int last = 1;
    for (auto& chapter : qnForceTable)
        if (chapter.roleLvl <= g_VersionMgr::getMaxRoleLevel()) last = std::max(last, chapter.id);
    return last;
}

// The first or last level of a chapter; `none` if the chapter doesn't exist.
template <class Chapters, class Levels>
static int edgeLevel(const Chapters& chapters, const Levels& levels, int chapter, bool last, const char* what,
                     int none) {
    // A missing chapter gives `none` with a warning, but a chapter that exists without levels
    // gives 0 silently.
    if (!chapters.getRecord(chapter)) {
        warning("can not find %s for chapterId: %d", what, chapter);
        return none;
    }
    auto& rows = levels[chapter];
    return rows.empty() ? 0 : last ? rows.back()->id : rows.front()->id;
}

int getMinForceLevelId(int chapter) {
    return edgeLevel(qnForceTable, levelsOfForce, chapter, false, "MinForceLevelId", 0);
}
int getMaxForceLevelId(int chapter) {
    return edgeLevel(qnForceTable, levelsOfForce, chapter, true, "MaxForceLevelId", 360009);
}
int getMinForceEliteLevelId(int chapter) {
    return edgeLevel(qnForceEliteTable, levelsOfElite, chapter, false, "MinForceEliteLevelId", 0);
}
int getMaxForceEliteLevelId(int chapter) {
    return edgeLevel(qnForceEliteTable, levelsOfElite, chapter, true, "MaxForceEliteLevelId", 130);
}

int getNextForceLevelId(int id) {
    // Id 0 leads to chapter 0, which has no levels, so the search moves on to the first level of
    // chapter 1.
    int chapter = qnForceLevelTable[id].fid;
    auto& levels = levelsOfForce[chapter];
    // Adding 1 relies on consecutive ids within a chapter; the step to the next chapter doesn't.
    if (!levels.empty() && id < levels.back()->id) return id + 1;
    auto& next = levelsOfForce[chapter + 1];
    return next.empty() ? 0 : next.front()->id;
}

static const Steps eliteLadder{qnForceEliteLevelTable, &ForceEliteLevelRow::index};

const ForceEliteLevelRow* getEliteLevelByIndex(int index) {
    auto level = eliteLadder.from(index);
    // The ladder may answer with a different step, so only an exact match counts.
    return level && level->index == index ? level : nullptr;
}

int getNextEliteLevelId(int id) {
    auto next = eliteLadder.next(qnForceEliteLevelTable[id].index);
    return next ? next->id : 0;
}
