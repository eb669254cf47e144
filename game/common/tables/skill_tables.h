// Skills, and the buffs that they put on heroes and teams.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "protocol/hero.h"
#include "protocol/skill.h"

struct HeroSkillRow {
    static constexpr int NormalAttack = 1, BigSkill = 2, TurnSkill = 3, Passive = 4;  // types; the last two are learned
    int id = 0;
    TextKey name, descShort, descBase;
    int type = 0, baseRatio = 0, cd = 0, element = 0, quality = 1, sortIndex = 0;
    int propsId = 0;  // the book that teaches it
    PicturePath icon;
    std::vector<int> tag, heroType, buffList;
    std::array<int, 5> position{};  // ratings as in HeroIntroRow::heroTag
    std::string preShow = "v1.0";
    SoundPath attackSound;
    int riseEffectId = 0, riseAttackEffectId = 0, hitEffectId = 0, targetEffectId = 0, flyEffectId = 0;
    int idleRiseEffectId = 0, idleEffectId = 0;
    FIELDS(HeroSkillRow, id, name, descShort, descBase, type, baseRatio, cd, element, quality, propsId, sortIndex, icon,
           tag, heroType, buffList, position, preShow, attackSound, riseEffectId, riseAttackEffectId, hitEffectId,
           targetEffectId, flyEffectId, idleRiseEffectId, idleEffectId)
    bool isSkillTag(int wanted) const { return std::ranges::count(tag, wanted); }
    bool fits(int type) const { return std::ranges::count(heroType, type); }
    std::string description() const;  // in full, with its figures
    std::string shortDescription() const;
};
TABLE(HeroSkillRow, qnHeroSkillTable, "config/hero/tz_heroSkillCsv")
const HeroSkillRow* getSkillByProps(int propsId);
std::vector<const HeroSkillRow*> getSkillList();  // those that heroes can learn

// Rates a team in the five roles of HeroIntroRow::heroTag, by its heroes and their skills.
std::array<double, 5> getTeamScores(const std::vector<Ref<HeroInfo>>& team);

std::string getPropsDesc(const PropsRow& props);                // a skill book is described by its skill
std::vector<const HeroRow*> getWaysSkillHeroList(int propsId);  // heroes whose skill the book teaches

struct TagRow {
    int id = 0;
    TextKey name;
    FIELDS(TagRow, id, name)
};
TABLE(TagRow, heroSkillTags, "config/hero/tz_heroSkillTagCsv")
TABLE(TagRow, heroBuffTags, "config/hero/tz_heroBuffTagCsv")

struct SkillInheritRow {  // what a hero can teach others
    int id = 0, skillId = 0, star = 0;
    AwardList costList;
    FIELDS(SkillInheritRow, id, skillId, star, costList)
};
TABLE(SkillInheritRow, heroSkillInherits, "config/hero/tz_heroSkillInheritCsv")

struct HeroBuffRow {
    int id = 0, buffType = EBuffType::Normal, round = 0, layer = 0;  // layer: how many stack; 0: none
    TextKey name, description;
    double param1 = 0, param2 = 0;
    std::vector<int> tag;
    PicturePath showIcon;
    int inEffectId = 0, triggerEffectId = 0, outEffectId = 0;
    bool bossImmune = false, canClear = false, removeWhenDied = false, replaceadd = false;
    FIELDS(HeroBuffRow, id, buffType, round, layer, name, description, param1, param2, tag, showIcon, inEffectId,
           triggerEffectId, outEffectId, bossImmune, canClear, removeWhenDied, replaceadd)
    bool is(int buffTag) const { return std::ranges::count(tag, buffTag); }
};
TABLE(HeroBuffRow, qnHeroBuffTable, "config/hero/tz_heroBuffCsv")
std::string getBuffDesc(int buffId);

struct TeamBuffRow {
    int id = 0;
    TextKey name, description;
    double param1 = 0;
    PicturePath showIcon;
    std::vector<int> tag;
    FIELDS(TeamBuffRow, id, name, description, param1, showIcon, tag)
};
TABLE(TeamBuffRow, tzTeamBuffTable, "config/hero/tz_teamBuffCsv")
