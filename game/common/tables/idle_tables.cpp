/*
 * Checks idle skill rows against the hero skills of the same id: hits must be in order, and
 * missiles and spells need their effect there.
 */
#include "game/common/tables/idle_tables.h"

#include "game/common/tables/check.h"
#include "game/common/tables/skill_tables.h"

static Rule idleSkills(qnIdleSkillTable, [](auto& idle, auto& row) {
    row.has(qnHeroSkillTable, idle.id);
    auto& skill = qnHeroSkillTable[idle.id];
    row.must(std::ranges::is_sorted(idle.hits), "has its hits out of order");
    row.must(idle.kind != EIdleAttack::Missile || skill.flyEffectId, "shoots nothing");
    row.must(idle.kind != EIdleAttack::Magic || skill.targetEffectId, "casts nothing");
});
