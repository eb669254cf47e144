/*
 * Rules for heroes, their skills, buffs, training and equipment. Most of them follow ids from one
 * table to the next, where 0 means none; the others compare fields that must agree, such as a
 * skill's type with the book that teaches it. The static rules register themselves and run when
 * the check calls them.
 */
#include "game/common/foundation/version.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/idle_tables.h"
#include "game/common/tables/skill_tables.h"
#include "workshop/check/rule.h"

static Rule heroes(qnHeroTable, [](auto& hero, auto& row) {
    row.has(qnHeroAvatarTable, hero.avatarId);
    row.has(qnHeroIntroTable, hero.introId);
    row.has(tzHeroCountryTable, hero.country);
    row.has(qnHeroRarityTable, hero.rarity);
    row.hasAll(qnHeroSkillTable, hero.skillId);
    row.has(qnPropsTable, hero.skillProps);
    row.must(hero.heroType >= 1 && hero.heroType <= 3, "has no hero type");
    // The row for 40 is looked up as the proof that the hero's track is long enough.
    row.must(qnHeroQualityTable.getRecord(hero.qualityId, 40), "follows a track that ends too early");
});

static Rule intros(qnHeroIntroTable, [](auto& intro, auto& row) {
    // Each recommended team is itself a list of heroes.
    for (auto& team : intro.recommend_team) row.hasAll(qnHeroTable, team);
    row.hasAll(qnHeroSkillTable, intro.recommend_skill);
});

static Rule fates(qnFateHeroTable, [](auto& fate, auto& row) {
    row.has(qnHeroTable, fate.hid, fate.tid);
    row.must(fate.hid != fate.tid, "binds a hero to himself");
});

static Rule skills(qnHeroSkillTable, [](auto& skill, auto& row) {
    row.hasAll(heroSkillTags, skill.tag);
    row.hasAll(qnHeroBuffTable, skill.buffList);
    row.has(qnPropsTable, skill.propsId);
    row.has(qnHeroEffectTable, skill.riseEffectId, skill.riseAttackEffectId, skill.hitEffectId, skill.targetEffectId,
            skill.flyEffectId, skill.idleRiseEffectId, skill.idleEffectId);
    row.must(skill.type >= 1 && skill.type <= 4, "has an unknown type");
    // Only skills of a type above BigSkill whose version is released are offered for learning.
    // Others may lack a book, so an unreleased skill can be entered before its book.
    const bool listed = skill.type > HeroSkillRow::BigSkill && g_VersionMgr::isReleased(skill.preShow);
    row.must(!listed || skill.propsId, "is listed as one to learn, but has no book");
});

static Rule idleSkills(qnIdleSkillTable, [](auto& idle, auto& row) {
    row.has(qnHeroSkillTable, idle.id);
    // An idle skill has the same id as the hero skill it belongs to, and takes its effects from
    // there.
    auto& skill = qnHeroSkillTable[idle.id];
    // Equal values are allowed: 10, 10, 20 passes, 20, 10 doesn't.
    row.must(std::ranges::is_sorted(idle.hits), "has its hits out of order");
    // Each kind of attack needs just the effect that it shows: a missile the flying one, magic the
    // one at the target.
    row.must(idle.kind != EIdleAttack::Missile || skill.flyEffectId, "shoots nothing");
    row.must(idle.kind != EIdleAttack::Magic || skill.targetEffectId, "casts nothing");
});

static Rule inherits(heroSkillInherits, [](auto& offer, auto& row) {
    row.has(qnHeroTable, offer.id);
    row.has(qnHeroSkillTable, offer.skillId);
});

static Rule buffs(qnHeroBuffTable, [](auto& buff, auto& row) {
    row.hasAll(heroBuffTags, buff.tag);
    row.has(qnHeroEffectTable, buff.inEffectId, buff.triggerEffectId, buff.outEffectId);
});

static Rule abilities(qnHeroAbilityOtherTable,
                      [](auto& ability, auto& row) { row.has(qnHeroBuffTable, ability.buffId, ability.showbuff); });

static Rule souls(qnHeroSoulTable, [](auto& soul, auto& row) {
    row.has(qnHeroTable, soul.id);
    // The soul's id is the hero's id, so both rows must name the same type.
    row.must(qnHeroTable[soul.id].heroType == soul.heroType, "stands in the hall of another type");
});

static Rule training(qnHeroRarityTable, [](auto& rarity, auto& row) {
    // Stops at the first gap, so that a rarity without any training gives one warning instead of
    // one for each level.
    for (int level = 1; level <= MAX_ROLE_LEVEL; ++level)
        if (!qnHeroXiulianUpgradeTable.getRecord(rarity.rarity, level))
            return row.must(false, format("has no training level %d", level));
});

static Rule equipment(qnEquipTable, [](auto& piece, auto& row) {
    row.has(qnEquipQualityTable, piece.quality);
    row.must(piece.type >= 1 && piece.type <= 6, "fits no slot");
    row.must(!piece.heroType.empty(), "fits no hero");
});
