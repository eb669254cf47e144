// What the tables allow a hero. The client's checks and the local server share these rules, so that they agree.
#pragma once
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"

inline constexpr int MaxQualityLevel = 40, MaxStarLevel = 7;
inline constexpr int HeroResetItem = 30601;

inline const HeroRow& templateOf(const HeroInfo& hero) { return qnHeroTable[hero.HeroBaseInfo.TemplateId]; }
bool isStarMax(const HeroBaseInfo& hero);
inline bool isInHandbook(const HeroRow& hero) { return hero.released() && hero.rarity >= ERarityType::SR; }
inline int getRarityQuality(int rarity) { return rarity + 2; }  // the colour of a hero that the player doesn't own
inline int getResetCost(const HeroBaseInfo& hero) { return hero.QualityLevel > 20 ? 1 : 0; }  // in reset items

// Training. The attribute of a hero's own type has twice the cap of the other two.
int getXiulianCap(const HeroRow& hero, int level, int attr);
std::int64_t getXiulianMissing(const HeroInfo& hero);  // points needed to fill all three

int getFateStar(const HeroInfo& hero, int fateId);  // 0: not activated
double getFateGrowth(int star);                     // by what share a bond of that star raises its attribute

bool hasSkill(const HeroInfo& hero, int skillId);  // in any slot, even a locked one
bool isCanHeroWear(const HeroSkillRow& skill, const HeroInfo& hero);
struct SkillWearer {
    int heroTid = 0, index = 0;
};
std::vector<SkillWearer> getSkillWearers(const std::vector<Ref<HeroInfo>>& heroes, int skillId);  // learned from a book

Ref<EquipInfo> getWornEquip(const HeroInfo& hero, int equipType);  // null if the slot is empty
Ref<MowenInfo> getWornMowen(const HeroInfo& hero, int mowenType);
