/*
 * Connects formations with their skills and writes the text for a skill at a level.
 */
#include "game/common/tables/formation_tables.h"

#include "game/common/text/markup.h"
#include "game/common/text/percent.h"
#include "protocol/skill.h"

std::vector<int> FormationRow::getAllSkillId() const {
    // The active skill takes position 0, and the passive ones follow in table order.
    std::vector<int> all{actSkill};
    all.insert(all.end(), pasSkill.begin(), pasSkill.end());
    return all;
}

int getFormationId(int skillId) {
    for (auto& formation : qnFormationCsvTable)
        if (formation.actSkill == skillId || std::ranges::count(formation.pasSkill, skillId)) return formation.id;
    return 1;
}

std::string FormationSkillRow::getSkillLabel(int level) const {
    // Passive texts get no number. For others, base1 10 and lvlFactor 2 show 20 at level 5.
    return GetTempStringTranslate(type == ESkillType::Passive ? desc() : desc(decimal(valueAt(level))));
}
