// What the tables allow one hero. The client's checks and the local server's rules both ask here, so that they agree.
#pragma once
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"

inline constexpr int MaxQualityLevel = 40, MaxStarLevel = 7;
inline constexpr int HeroResetItem = 30601;

inline const HeroRow& templateOf(const HeroInfo& hero) { return qnHeroTable[hero.HeroBaseInfo.TemplateId]; }
bool isStarMax(const HeroBaseInfo& hero);
inline bool isInHandbook(const HeroRow& hero) { return hero.released() && hero.rarity >= ERarityType::SR; }
inline int getRarityQuality(int rarity) { return rarity + 2; }  // the colour of a hero whom nobody owns
inline int getResetCost(const HeroBaseInfo& hero) { return hero.QualityLevel > 20 ? 1 : 0; }  // in reset items

// Training. The attribute of a hero's own type goes twice as far as the other two.
int getXiulianCap(const HeroRow& hero, int level, int attr);
std::int64_t getXiulianMissing(const HeroInfo& hero);  // the points that fill all three

int getFateStar(const HeroInfo& hero, int fateId);  // 0: not activated

bool hasSkill(const HeroInfo& hero, int skillId);  // in any slot, a locked one too
bool isCanHeroWear(const HeroSkillRow& skill, const HeroInfo& hero);
struct SkillWearer {
    int heroTid = 0, index = 0;
};
std::vector<SkillWearer> getSkillWearers(const std::vector<Ref<HeroInfo>>& heroes, int skillId);  // by a book

Ref<EquipInfo> getWornEquip(const HeroInfo& hero, int equipType);  // null: the slot is empty
Ref<MowenInfo> getWornMowen(const HeroInfo& hero, int mowenType);
