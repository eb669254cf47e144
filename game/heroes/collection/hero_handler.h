// The player's heroes, and the fragments for further ones. Nothing is cached: every answer is calculated from the
// player's data. To find a single hero, use getHeroByTemplateId of holdings.h.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/red_point.h"
#include "protocol/bag.h"
#include "protocol/hero_wear.h"

using HeroRefs = std::vector<Ref<HeroInfo>>;

struct EHeroTab {  // apart from All: hero type + 1
    static constexpr int All = 1, Force = 2, Intelligence = 3, Tili = 4;
};
enum class EGrowTab { Any, Quality, Star, Fate, Skill, Xiulian };
inline constexpr int AllCountries = 1;  // any other choice: country + 1

struct WornEquip {
    HeroEquipInfo heroEquip;
    int HeroTemplateId = 0;
};

class qnHeroHandler : public Handler {
public:
    // Lookups; null if there is nothing
    int getHeroCount() const { return int(g_GameData::HeroList->size()); }
    Ref<EquipInfo> getHeroEquipByPos(int templateId, int equipType) const;
    Ref<MowenInfo> getHeroMowenByPos(int templateId, int mowenType) const;
    const HeroBaseInfo* getHeroBaseByEquipId(std::string_view equipId) const;
    const HeroBaseInfo* getHeroBaseByMowenId(std::string_view mowenId) const;
    const SkillBookInfo* getSkillById(int skillId) const;
    std::vector<WornEquip> getAllHeroEquips(int heroType, int equipType) const;  // worn pieces fit for that hero type
    int getEquipMaxQuality() const;  // of all equipment: worn, in the bag, or still in fragments
    SuitQuality getSuitQuality(int templateId) const;
    bool getHandbookAvtive(int templateId) const;
    int getHasCountryNum(int country) const;
    std::vector<StackInfo> getHerosByRarityType(const std::vector<int>& rarities) const;  // their fragments

    // Lists, each in its own order
    HeroRefs getWorkHeros() const;    // the line-up, strongest first
    HeroRefs getNoUseHeros() const;   // all others, rarest first
    HeroRefs getSortedHeros() const;  // all, strongest first
    HeroRefs getHeroByTabType(int tab) const;
    std::vector<int> getHeroByCountry(int countryChoice, int tab) const;  // line-up first

    // What can be done for a hero now: see hero_checks.cpp
    bool getHeroCanUpgrade(const HeroInfo& hero) const;
    bool getHeroCanPhaseUp(const HeroInfo& hero) const;  // items that could be composed count as owned
    bool getHeroCanStarUp(const HeroBaseInfo& hero) const;
    bool getHeroCanFate(const HeroInfo& hero, int fateId = 0) const;
    bool getHeroCanSkill(const HeroInfo& hero) const;
    bool getHeroCanXiLian(const HeroInfo& hero) const;
    bool getHeroGrowNotify(const HeroInfo& hero, EGrowTab tab = EGrowTab::Any) const;
    bool skillCanActive(int templateId = 0) const;  // this hero, or any if 0, is ready to pass on a skill
    std::array<double, 3> getHeroGrow(const HeroBaseInfo& hero, int star, int qualityLevel) const;  // by EAttrType
    bool canCompose(const AwardInfo& item, bool force = false) const;  // force: even if there are enough already
    bool canComposeOne(const AwardInfo& item) const;                   // directly from owned ingredients

    // The same for equipment and runes: see hero_wear_checks.cpp
    bool hasBestEquipCanChange(const HeroInfo& hero, int equipType) const;
    bool hasComposeEquipChange(const HeroInfo& hero, int equipType) const;
    bool heroHasItemCanEquip(const HeroInfo& hero) const;
    bool getHeroEquipCanGemEnchant(const HeroInfo& hero) const;
    bool getHeroEquipCanGemUp(const HeroInfo& hero) const;
    bool getHeroEquipCanStar(const HeroInfo& hero) const;
    bool getHeroEquipNotify(const HeroInfo& hero) const;
    bool getHeroMowenNotify(const HeroInfo& hero) const;

    // Red points; only heroes in the line-up have one
    bool getHeroNotify(const HeroInfo& hero) const;
    bool hasRedPoint() const;
    bool getBattleHeroNotify() const { return hasRedPoint(); }
    bool getNoUseHeroNotify() const;
    bool getCanStarUp() const;
    bool getCanGetSkillAward() const;
    bool hasHandbookRedPoint() const;
};
HANDLER(kHeroHandler, qnHeroHandler)

class qnHeroFragHandler : public Handler {
public:
    bool hasEnoughHeroFrag(int id, std::int64_t count) const {
        return hasEnoughCount(EResourceType::HeroFrag, id, count);
    }
    std::int64_t getResourceHeroFragByType(int id) const { return getResourceByType(EResourceType::HeroFrag, id); }
    int getHeroComposeNeeds(int id) const;  // to summon the hero
    int getHeroNextNeeds(int id) const;     // the same, or until the next star of a hero the player has
    // One stack (even if empty) per hero the player lacks, closest to being summoned first
    std::vector<StackInfo> getSortedHeroFragsByType() const;

    std::optional<int> hastHeroFragComposeNotify() const;  // the first hero whose fragments are complete
    bool hasRedPoint() const;                              // and there are enough souls to summon one
};
HANDLER(kHeroFragHandler, qnHeroFragHandler)

namespace ERedPointType {
inline RedPoint Hero;
inline RedPoint Handbook;
}
