/*
 * Builds a complete battle on the client from two sides of freely chosen heroes. One array holds
 * both sides: slot / FieldSlots gives the side, slot % FieldSlots the place on it. battle() makes
 * a team for each side, a team makes a fighter for each filled slot, and a fighter collects its
 * skills. Call fault() first and go on only if it returns 0, because a team needs at least one
 * hero.
 */
#include "game/battle/line_up/practice.h"

#include "engine/base/random.h"
#include "game/common/tables/hero_tables.h"

constexpr int OwnSkills = 3;  // of a template's five; the others are learned
constexpr int Rounds = 20, LeastSeed = 1'234'560, GreatestNumber = 12'345'678;
constexpr int Legend = 3, LegendLevel = 2, FlagStars = 5;

bool Practice::place(int templateId) {
    auto slot = std::ranges::find(heroes, 0, &PracticeHero::templateId);
    if (slot == heroes.end()) return false;
    // The learned skills start out as the template's fourth and fifth, skillId[3] and skillId[4].
    auto& skills = qnHeroTable[templateId].skillId;
    *slot = {templateId, {skills[OwnSkills], skills[OwnSkills + 1]}};
    return true;
}

// Each side has its own set, so a hero may stand once on either side. A duplicate is reported
// before an empty side.
int Practice::fault() const {
    std::array<std::set<int>, 2> sides;
    for (int slot = 0; slot < Slots; ++slot)
        if (int hero = heroes[slot].templateId; hero && !sides[slot / FieldSlots].insert(hero).second)
            return 11875;                                     // "The same hero can't stand twice on one side."
    return sides[0].empty() || sides[1].empty() ? 10198 : 0;  // "Place at least one hero in your squad."
}

static std::vector<BattleSkill> skillsOf(const PracticeHero& hero, int level) {
    std::vector<BattleSkill> skills;
    auto add = [&](int index, int id) { skills.push_back({.Index = index, .SkillId = id, .Level = level}); };
    for (int i = 0; i < OwnSkills; ++i)
        if (int id = qnHeroTable[hero.templateId].skillId[i]) add(i + 1, id);
    // Own skills keep the index of their place in the template, even with gaps. Learned ones are
    // numbered on from 4 without gaps: {0, 7} gives skill 7 the index 4.
    int index = OwnSkills;
    for (int id : hero.skills)
        if (id) add(++index, id);
    return skills;
}

static BattleHeroDetail fighter(const Practice& practice, int slot) {
    auto& row = qnHeroTable[practice.heroes[slot].templateId];
    BattleHeroDetail hero;
    hero.HeroId = random(1, GreatestNumber);
    hero.TemplateId = row.id;
    hero.AvatarId = row.avatarId;
    // Counts from 1 on each side: with six slots a side, slot 8 becomes Index 3 of the second
    // team.
    hero.Index = slot % FieldSlots + 1;
    hero.Level = practice.levels[slot / FieldSlots];
    hero.QualityLevel = hero.Star = 1;
    hero.FV = 0;
    hero.Arms = {.Type = row.armsType, .Level = row.armsLevel};
    if (int ability = practice.abilities[slot]) hero.Arms.AbilityList = {ability};
    hero.SkillList = skillsOf(practice.heroes[slot], hero.Level);
    return hero;
}

static BattleTeam team(const Practice& practice, int side) {
    BattleTeam team;
    for (int slot = side * FieldSlots; slot < (side + 1) * FieldSlots; ++slot)
        if (practice.heroes[slot].templateId) team.HeroList.push_back(fighter(practice, slot));
    // The last hero in slot order lends the team its portrait, so HeroList must not be empty here.
    team.RoleBaseInfo = {.Level = practice.levels[side], .HeadId = team.HeroList.back().TemplateId, .HeadFrameId = 1};
    team.Factor = 1;
    team.Formation = {.FormationId = Legend, .Level = LegendLevel};
    team.Flag = {.Star = FlagStars};
    return team;
}

BattleInfo Practice::battle() const {
    BattleInfo battle;
    battle.BattleType = EFuncType::Idle;
    battle.MaxRound = Rounds;
    battle.RandomSeed = random(LeastSeed, GreatestNumber);
    battle.Self = {team(*this, 0)};
    battle.Enemy = {team(*this, 1)};
    return battle;
}
