/*
 * Shows a hero's attributes, skills, level buttons and worn equipment, and sends the requests that
 * change them. refresh stores the hero first and then redraws each section from it, so it has to
 * run before a button is tapped. The level buttons weigh costs against the player's Exp, and the
 * hero's level against the player's own. Badges get small functions that hold their own copy of
 * what they need, because they can be asked after the drawing is done.
 */
#include "game/heroes/growth/level_panel.h"

#include "game/common/foundation/self_role.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_tips.h"
#include "game/heroes/collection/skill_slot.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/growth/openers.h"

constexpr int ManyLevels = 10;

// Costs are filed under the level to be reached: a hero at 9 looks up 10. Where there is no entry,
// the cost is 0.
static std::int64_t nextLevelCost(const HeroInfo& hero) {
    const int* cost = heroLevelCost(hero.HeroBaseInfo.Level + 1);
    return cost ? *cost : 0;
}

static bool canWearMore(const HeroInfo& hero) {
    for (int slot = EEquipType::Weapon; slot <= EEquipType::Boots; ++slot) {
        if (g_Self::kHeroHandler->hasBestEquipCanChange(hero, slot)) return true;
        // For a worn slot, only the check above counts. An empty one is satisfied by any piece
        // found for the hero's type.
        if (getWornEquip(hero, slot)) continue;
        if (!g_Self::kEquipHandler->getEquipByHeroPos(slot, templateOf(hero).heroType).empty()) return true;
    }
    return false;
}

tzHeroDetailWnd_Detail::tzHeroDetailWnd_Detail(Panel layer) : Panel(layer) {
    for (int type = EEquipType::Weapon; type <= EEquipType::Boots; ++type)
        equipSlot_.push_back(
            std::make_unique<qnHeroEquipSlot>(panel(format("equip%d", type)), type, EEquipSlotMode::HeroDetail));
    onTap("attrDetail", [this] { showHeroAttrDetailWnd(*hero_); });
    onTap("takeOn", [this] { sendEquipTakeon(heroTid()); });
    onTap("gems", [this] { showHeroGemWnd(heroTid()); });
    onTap("equipStars", [this] { showHeroEquipStarWnd(heroTid()); });
    onTap("suit", [this] {
        showEquipSuitWnd(templateOf(*hero_).heroType, g_Self::kHeroHandler->getSuitQuality(heroTid()).quality);
    });
}

void tzHeroDetailWnd_Detail::refresh(const Ref<HeroInfo>& hero) {
    constexpr std::array ShownSkills{2, 3, 4, 5};  // the first is the normal attack
    hero_ = hero;
    showAttributes();
    slots("skillSlots").fill(ShownSkills, [&](Panel slot, int index) { showSkillSlot(slot, hero, index); });
    showLevelButtons();
    for (auto& slot : equipSlot_) slot->refresh(hero);
    showSuit();
    showEquipMarks();
}

void tzHeroDetailWnd_Detail::showAttributes() const {
    using A = EAttrType;
    auto& base = hero_->HeroBaseInfo;
    auto values = qnHeroHelper::getHeroAttributeTable(*hero_);
    auto growth = g_Self::kHeroHandler->getHeroGrow(base, base.Star, base.QualityLevel);
    int attack = templateOf(*hero_).attackType == EAttackType::Magic ? A::MagicAttack : A::PhysicAttack;
    std::array shown{A::AGI, A::HP, A::INT, attack, A::STR, A::PhysicDefend, A::Speed, A::MagicDefend};
    slots("attributes").fill(shown, [&](Panel row, int attr) {
        row.root().id = format("attr%d", attr);
        qnHeroHelper::setHeroAttrTip(row, attr);
        row.text("value", attr == attack ? std::to_string(values[attr]) : formatMoney(values[attr]));
        // Only the attributes up to STR have a growth value. They count from 1 and the growth list
        // from 0, hence attr - 1 below; a growth of 12.7 is cut to +12.
        row.show("growth", attr <= A::STR);
        if (attr <= A::STR) row.text("growth", "+%d", int(growth[attr - 1]));
    });
}

void tzHeroDetailWnd_Detail::showLevelButtons() const {
    int level = hero_->HeroBaseInfo.Level;
    for (auto button : {"levelOne", "levelTen"}) show(button, level < MAX_ROLE_LEVEL);
    show("levelMax", level >= MAX_ROLE_LEVEL);
    auto many = affordableLevels(heroLevelCost, level, getResourceMoneyByType(EMoneyType::HeroExp), g_Self::getLevel());
    Affordable one{nextLevelCost(*hero_), 1};
    showLevelButton("levelOne", 1, one);
    // If many.levels is 0, the button shows the price of a single level instead. The request still
    // asks for 10, whatever number the title gives.
    showLevelButton("levelTen", ManyLevels, many.levels ? many : one);
}

void tzHeroDetailWnd_Detail::showLevelButton(std::string_view id, int count, const Affordable& shown) const {
    panel(id).say("title", 13099, shown.levels);  // "Level up x%d"
    // "The level can't go above your own. Raise yours first!"
    onTap(id, hero_->HeroBaseInfo.Level < g_Self::getLevel() ? 0 : 10315, [=, this] { onUpgrade(count); });
    cost(id, EMoneyType::HeroExp, shown.cost);
    // exp is copied, because shown refers to a local of showLevelButtons that is gone once the
    // drawing is done.
    badge(id, [exp = shown.cost] { return hasEnoughMoney(EMoneyType::HeroExp, exp); });
}

void tzHeroDetailWnd_Detail::showSuit() const {
    auto suit = g_Self::kHeroHandler->getSuitQuality(heroTid());
    show("suit", suit.complete);
    picture("suitIcon", format("image/tz_equip/suit_%d.png", suit.quality));
    say("suitName", 13031, qnColor::getItemColorDesc(suit.quality));  // "Full %s set"
    quality("suitName", suit.quality);
}

void tzHeroDetailWnd_Detail::showEquipMarks() const {
    auto& heroes = g_Self::kHeroHandler;
    bool hasGem = heroes->getHeroEquipCanGemEnchant(*hero_);
    show("gems", !isLockNoTip(EFuncType::EquipGem));
    // gemUp gives way to the badge, so the two never show together. hasGem is worked out once per
    // refresh, while the badges below call their handlers when asked.
    show("gemUp", !hasGem && heroes->getHeroEquipCanGemUp(*hero_));
    badge("gems", [hasGem] { return hasGem; });
    show("equipStars", !isLockNoTip(EFuncType::EquipStar));
    badge("equipStars", [hero = hero_] { return g_Self::kHeroHandler->getHeroEquipCanStar(*hero); });
    badge("takeOn", [hero = hero_] { return canWearMore(*hero); });
    badge("upgradeAll", [hero = hero_] { return g_Self::kEquipHandler->canUpgradeWorn(*hero); });
    // A slot can be listed with no piece in it, so the pieces are tested and not the length of the
    // list.
    const bool isBare = std::ranges::none_of(hero_->EquipList, [](auto& slot) { return bool(slot.Equip); });
    const int whyNot = isBare ? 19412 : 0;  // "This hero isn't wearing any equipment yet."
    onTap("takeOff", whyNot, [this] { send(GS_Hero_EquipTakeoff_Req{heroTid()}); });
    onTap("upgradeAll", whyNot, [this] { raiseWorn(*hero_); });
}

void tzHeroDetailWnd_Detail::onEffectWearSuit(const SuitQuality& before) const {
    auto suit = hero_ ? g_Self::kHeroHandler->getSuitQuality(heroTid()) : SuitQuality{};
    // Plays only for a full set whose quality differs from before, so swapping pieces within the
    // same quality stays quiet. The caller must take `before` ahead of the change.
    if (suit.complete && suit.quality != before.quality) playEffect(*this, "suitEffect");
}

// The server raises as many of these levels as the player can pay for.
void tzHeroDetailWnd_Detail::onUpgrade(int count) const {
    // The price of one level is enough to ask, even for ten. Without it, the player is led to ways
    // of getting Exp.
    if (hasEnoughMoney(EMoneyType::HeroExp, nextLevelCost(*hero_))) send(GS_Hero_LevelUpgrade_Req{heroTid(), count});
    else showGetWayWnd(EResourceType::Money, EMoneyType::HeroExp, 0);
}
