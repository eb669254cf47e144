/*
 * Applies the table limits to a hero's actual state: stars, training, fates, skills and worn
 * items. The functions only read the hero and the tables, so they can be asked in any order and
 * change nothing. Most find one entry in a list of the hero and give a neutral answer, such as 0
 * or null, when it is absent.
 */
#include "game/common/tables/hero_rules.h"

bool isStarMax(const HeroBaseInfo& hero) {
    return hero.Star >= qnHeroRarityTable[qnHeroTable[hero.TemplateId].rarity].starMax;
}

int getXiulianCap(const HeroRow& hero, int level, int attr) {
    int cap = qnHeroXiulianUpgradeTable(hero.rarity, level).attrMax;
    // Types are numbered like their attributes, hence the direct comparison. A cap of 100 becomes
    // 200 for the hero's own.
    return attr == hero.heroType ? 2 * cap : cap;
}

std::int64_t getXiulianMissing(const HeroInfo& hero) {
    double missing = 0;
    // Points above a cap count as 0, so they can't offset what another attribute lacks.
    for (auto& points : hero.Xiulian.AttrList)
        missing += std::max(0., getXiulianCap(templateOf(hero), hero.Xiulian.Level, points.Attr) - points.Value);
    // Rounded up once, after summing: 0.4 and 0.3 missing make 1 point, not 2.
    return std::int64_t(std::ceil(missing));
}

int getFateStar(const HeroInfo& hero, int fateId) {
    auto fate = std::ranges::find(hero.FateHeroList, fateId, &FateHeroInfo::FateId);
    return fate == hero.FateHeroList.end() ? 0 : fate->Star;
}

double getFateGrowth(int star) {
    auto& growth = kHeroBaseTable->fateHeroGrowth;
    // Star 1 reads the first entry; star 0 or one beyond the list gives no growth.
    return star >= 1 && star <= std::ssize(growth) ? growth[star - 1] : 0;
}

bool hasSkill(const HeroInfo& hero, int skillId) {
    return std::ranges::count(hero.SkillList, skillId, &HeroSkillInfo::SkillId);
}

bool isCanHeroWear(const HeroSkillRow& skill, const HeroInfo& hero) {
    // An unknown template has id 0 and can wear nothing.
    return templateOf(hero).id && skill.fits(templateOf(hero).heroType) && !hasSkill(hero, skill.id);
}

std::vector<SkillWearer> getSkillWearers(const std::vector<Ref<HeroInfo>>& heroes, int skillId) {
    std::vector<SkillWearer> wearers;
    for (auto& hero : heroes)
        for (auto& slot : hero->SkillList)
            if (slot.SkillId == skillId && slot.State == ESkillState::ActiveSet)
                wearers.push_back({hero->HeroBaseInfo.TemplateId, slot.Index});
    return wearers;
}

Ref<EquipInfo> getWornEquip(const HeroInfo& hero, int equipType) {
    auto worn = std::ranges::find(hero.EquipList, equipType, &HeroEquipInfo::EquipType);
    return worn == hero.EquipList.end() ? nullptr : worn->Equip;
}

Ref<MowenInfo> getWornMowen(const HeroInfo& hero, int mowenType) {
    auto worn = std::ranges::find(hero.MowenList, mowenType, &HeroMowenInfo::MowenType);
    return worn == hero.MowenList.end() ? nullptr : worn->Mowen;
}
