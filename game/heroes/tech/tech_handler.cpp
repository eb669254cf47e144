/*
 * Works out the next step of a tech and whether the player can take it now. getNextStep holds the
 * rules and returns a state with its costs; the tests for waking and upgrading read that pair,
 * while the active skill has its own table and test. getHeroNotify joins the three tests, and the
 * red point asks it for each tech in the table.
 */
#include "game/heroes/tech/tech_handler.h"

#include "game/common/foundation/self_role.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/growth/growth_parts.h"

static std::optional<AwardList> gradeCosts(int id, int grade) {
    auto row = qnFormationGradeCsvTable.getRecord(id, grade);
    return row ? std::optional(row->costList) : std::nullopt;
}

// An unknown id comes back as Inactive without costs, which the tests below refuse. The level cap
// is checked before the grade break, so a tech at the cap offers no further grade.
TechStep qnTechHandler::getNextStep(int id) const {
    auto tech = g_Self::kFormation->getFormationDetail(id);
    if (!qnFormationCsvTable.getRecord(id)) return {};
    if (!tech) return {TechState::Inactive, gradeCosts(id, 1)};
    if (tech->Level >= getTechLevelCap()) return {TechState::AtCap};
    if (isAtGradeBreak(id, tech->Grade, tech->Level)) return {TechState::GradeBreak, gradeCosts(id, tech->Grade + 1)};
    // The price of a level stands in the row of the level to be reached: a tech at level 9 reads
    // row 10.
    int exp = qnFormationUpgradeCsvTable[tech->Level + 1].exp;
    return {TechState::Levelling, AwardList{{EResourceType::Money, EMoneyType::FormationExp, exp}}};
}

const FormationActSkillRow* qnTechHandler::getNextActSkill(int id) const {
    auto skill = g_Self::kFormation->getFormationActSkill(id);
    return skill ? qnFormationActSkillUpgradeTable.getRecord(skill->Level + 1) : nullptr;
}

bool qnTechHandler::getTechCanActive(int id) const {
    auto [state, costs] = getNextStep(id);
    return state == TechState::Inactive && costs && ownsAll(*costs);
}

bool qnTechHandler::getTechCanUpgrade(int id) const {
    auto [state, costs] = getNextStep(id);
    // A tech at the cap, or at a break with no further grade in the table, has no costs and stops
    // here.
    if (state == TechState::Inactive || !costs || !ownsAll(*costs)) return false;
    // Only a level step is bound by the player's own level: a tech at 30 waits while the player is
    // at 30, but its grade can still rise.
    return state == TechState::GradeBreak || g_Self::kFormation->getFormationDetail(id)->Level < g_Self::getLevel();
}

// The empty cost list must be ruled out before front() is read. Only the first cost is tested.
bool qnTechHandler::getTechCanActSkill(int id) const {
    auto next = getNextActSkill(id);
    if (!next || next->costList.empty() || isLockNoTip(EFuncType::FormationSkill)) return false;
    return g_Self::kFormation->getFormationDetail(id)->Level >= next->formationLvl && ownsAll({next->costList.front()});
}

bool qnTechHandler::getHeroNotify(int id) const {
    return getTechCanActive(id) || getTechCanUpgrade(id) || getTechCanActSkill(id);
}

bool qnTechHandler::hasRedPoint() const {
    return !isLockNoTip(EFuncType::Formation) &&
           std::ranges::any_of(qnFormationCsvTable, [this](auto& tech) { return getHeroNotify(tech.id); });
}
RED_POINT(Tech) { return g_Self::kTechHandler->hasRedPoint(); }
