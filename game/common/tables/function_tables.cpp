/*
 * Decides which functions exist in this version, words their unlock conditions, and finds the
 * latest and next unlocks. functionsBy sorts the functions into lists by unlock type on its first
 * call, and the lookups by role level and chapter walk these lists, passing over rows marked
 * NoTip. The lists hold pointers into qnFunctionUnlockTable, so it must be loaded before that call
 * and stay in place afterwards.
 */
#include "game/common/tables/function_tables.h"

#include "game/common/tables/legion_tables.h"
#include "protocol/function.h"

bool FunctionRow::kept() const {
    switch (id) {
        case EFuncType::CrossGradeRace: return g_VersionMgr::isOpen_CrossGradeRace();
        case EFuncType::FormationSkill: return g_VersionMgr::isOpen_LegendStarUp();
        case EFuncType::EquipStar: return g_VersionMgr::isOpen_EquipStar();
        case EFuncType::Artifact: return g_VersionMgr::isOpen_Artifact();
        case EFuncType::Mowen:
        case EFuncType::TrialBoss: return g_VersionMgr::isOpen_Mowen();
    }
    // Functions without a switch of their own are in every version.
    return true;
}

std::string FunctionRow::getUnlockDesc() const {
    // Tested first because this lock depends on the guild, so unlockType and unlockVal don't
    // describe it. An id of 0 gives an empty text.
    if (id == EFuncType::LegionBoss) return getStringTable(11246);  // "Raise your guild's level to unlock"
    // "Clear campaign chapter %d to unlock", "Reach level %d to unlock"
    return id ? getStringTable(unlockType == EUnlockType::MainLevel ? 11244 : 11245, unlockVal) : "";
}

std::string FunctionRow::getUnlockShortDesc() const {
    // "Guild Lv.%d"
    if (id == EFuncType::LegionBoss) return getStringTable(11310, qnLegionUnlockTable[ElegionFuncType::Boss].legionLvl);
    // "Chapter %d", "Opens at Lv.%d"
    return id ? getStringTable(unlockType == EUnlockType::MainLevel ? 11309 : 10460, unlockVal) : "";
}

std::pair<std::string, std::string> getFuncNameAndDesc(int function) {
    // These two get fixed names and no description, without a look at the unlock table.
    if (function == EFuncType::Trial) return {getStringTable(10110), ""};          // "Trials"
    if (function == EFuncType::FriendsCombat) return {getStringTable(13005), ""};  // "Duel"
    auto& row = qnFunctionUnlockTable[function];
    return {row.name, row.functionDesc};
}

const std::vector<const FunctionRow*>& functionsBy(int unlockType) {
    static auto sorted = [] {
        std::map<int, std::vector<const FunctionRow*>> lists;
        for (auto& row : qnFunctionUnlockTable)
            if (row.unlockType != EUnlockType::RoleLevel || row.unlockVal <= MAX_ROLE_LEVEL)
                lists[row.unlockType].push_back(&row);
        // The id settles the order of functions with the same unlockVal, so it doesn't vary
        // between runs.
        for (auto& [type, rows] : lists)
            std::ranges::sort(rows, {}, [](auto row) { return std::pair(row->unlockVal, row->id); });
        return lists;
    }();
    // A type without functions gets an empty list here, and references returned earlier stay valid
    // because map entries don't move.
    return sorted[unlockType];
}

std::pair<const FunctionRow*, const FunctionRow*> getLastAndNextRecord(int roleLevel) {
    const FunctionRow* last = nullptr;
    for (auto row : functionsBy(EUnlockType::RoleLevel)) {
        if (row->showTime == EFunShowTime::NoTip) continue;
        // A function unlocked at exactly this level counts as the last one: with unlocks at 10, 20
        // and 30, level 20 gives 20 and 30.
        if (row->unlockVal > roleLevel) return {last, row};
        last = row;
    }
    return {last, nullptr};
}

// Matches only the chapter itself, not earlier ones; if several functions unlock there, the lowest
// id wins.
const FunctionRow* getCurNewFunction(int chapterId) {
    for (auto row : functionsBy(EUnlockType::MainLevel))
        if (row->unlockVal == chapterId && row->showTime != EFunShowTime::NoTip) return row;
    return nullptr;
}

bool MainMapRow::kept() const {
    if (type == EFuncType::CrossGradeRace) return g_VersionMgr::isOpen_CrossGradeRace();
    return type != EFuncType::Mirage || g_VersionMgr::isOpen_Mirage();
}

int getProcessIndex(std::string_view name) {
    for (auto& row : qnProcessTable)
        if (row.name == name) return row.index;
    return -1;
}
