// Formations, which players know as legends: a power that supports the whole team.
#pragma once
#include "game/common/tables/resource_tables.h"

struct FormationRow {
    int id = 0, riseEffectId = 0, actSkill = 0;
    std::vector<int> pasSkill;
    TextKey name, desc;
    PicturePath icon;
    SkeletonPath path, battlePath;
    FIELDS(FormationRow, id, riseEffectId, actSkill, pasSkill, name, desc, icon, path, battlePath)
    bool kept() const {
        return id < 5 || (g_VersionMgr::isOpen_CrossGradeRace() && (id < 6 || g_VersionMgr::isOpen_Tech6()));
    }
    std::vector<int> getAllSkillId() const;
};
TABLE(FormationRow, qnFormationCsvTable, "config/formation/tz_formationCsv")
int getFormationId(int skillId);  // the formation with that skill; 1: none

struct FormationSkillRow {
    int id = 0, type = 0, unlock = 0, fvBase = 0;  // ESkillType; unlock: formation level that unlocks it
    double base1 = 0, lvlFactor = 0;
    TextKey name, desc;
    PicturePath icon;
    std::vector<int> buffList;
    FIELDS(FormationSkillRow, id, type, unlock, fvBase, base1, lvlFactor, name, desc, icon, buffList)
    double valueAt(int level) const { return base1 + lvlFactor * level; }
    std::string getSkillLabel(int level) const;
};
TABLE(FormationSkillRow, qnFormationSkillCsvTable, "config/formation/tz_formationSkillCsv")

struct FormationLevelRow {
    int lvl = 0, exp = 0;  // exp: from the previous level
    FIELDS(FormationLevelRow, lvl, exp)
};
TABLE(FormationLevelRow, qnFormationUpgradeCsvTable, "config/formation/tz_formationUpgradeCsv")

struct FormationGradeRow {
    int id = 0, grade = 0, lvl = 0;  // lvl: level at which the next grade is due
    AwardList costList;              // to reach the grade; grade 1 awakens the formation
    FIELDS(FormationGradeRow, id, grade, lvl, costList)
};
TABLE(FormationGradeRow, qnFormationGradeCsvTable, "config/formation/tz_formationGradeCsv", {.keys = 2})

struct FormationActSkillRow {  // an upgrade may fail; each try adds `bless`, and 100 guarantees success
    int lvl = 0, formationLvl = -1, bless = 0;
    double rate = 0, fvFactor = 0;
    AwardList costList;
    FIELDS(FormationActSkillRow, lvl, formationLvl, bless, rate, fvFactor, costList)
};
TABLE(FormationActSkillRow, qnFormationActSkillUpgradeTable, "config/formation/tz_formationActSkillUpgradeCsv")

inline int getTechLevelCap() {
    return std::min(int(qnFormationUpgradeCsvTable.size()), g_VersionMgr::getMaxRoleLevel());
}
// At the last level of its grade, a legend gains a grade instead of a level.
inline bool isAtGradeBreak(int formation, int grade, int level) {
    auto row = qnFormationGradeCsvTable.getRecord(formation, grade);
    return row && row->lvl == level;
}
