// The cards shown on a long press on a hero: any player's hero with equipment and skills, or only a template
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"

using A = EAttrType;
// The order here is the order of the rows on the card, as fill() goes through the array from front
// to back.
constexpr std::array BaseAttrs{A::AGI, A::INT, A::STR};
// PhysicAttack must stay first: showAttributes() overwrites the front entry with MagicAttack for
// heroes who attack with magic. The other entries may be reordered freely.
constexpr std::array DetailName{A::PhysicAttack, A::HP,  A::PhysicDefend, A::MagicDefend,  A::Violent,
                                A::Tough,        A::Hit, A::Dodge,        A::PierceDamage, A::Block};

// Accepts null for a hero without a table row: the whole block "marks" is then hidden, and the
// return keeps the lookups below from reading through the null pointer.
static void showMarks(const Panel& tip, const HeroRow* hero) {
    tip.show("marks", hero);
    if (!hero) return;
    tip.picture("rarity", getHeroRarityPath(hero->id));
    tip.picture("country", tzHeroCountryTable[hero->country].icon);
    tip.picture("type", getHeroTypeIconPath(hero->heroType));
}

namespace {

class tzTipHeroWnd : public qnBaseWnd {
public:
    tzTipHeroWnd() : qnBaseWnd("heroes/tip_hero", TipOptions) {}

    // `own`: the hero's equipment is known, even if there is none.
    void refresh(const HeroInfo& hero, bool detail, double factor, bool own) {
        const HeroBaseInfo& base = hero.HeroBaseInfo;
        // Null for an unknown template. Name, marks, detailed attributes and the "introduce"
        // button all depend on this row, while the power, arms, skills and equipment come from
        // `hero` itself and are still shown.
        auto row = isKnownHero(base.TemplateId) ? &templateOf(hero) : nullptr;
        item("icon").refreshHero(base);
        // Clears the name as well as setting the colour, so it must come before setHeroName(). For
        // an unknown hero the name stays blank instead of keeping that of the hero shown before.
        showTipHead(*this, "", qnColor::getHeroBand(base.QualityLevel));
        if (row) setHeroName(part<Label>("name"), base);
        showMarks(*this, row);
        show("power", base.FV > 0);
        text("fv", base.FV);
        showArms(base.Arms);
        showSkills(hero.SkillList);
        showEquipment(hero, own);
        showAttributes(qnHeroHelper::getHeroAttributeTable(hero, factor), row);
        showButtons(row, detail);
    }

private:
    void showArms(const HeroArms& arms) {
        show("arms", arms.Type);
        if (arms.Type) picture("arms", getHeroArmsIconPath(arms.Type, arms.Level));
        // Only the first ability of the list is shown. An empty list and an unknown id both end as
        // null, which hides the ability.
        auto ability = arms.AbilityList.empty() ? nullptr : qnHeroAbilityOtherTable.getRecord(arms.AbilityList.front());
        show("ability", ability);
        if (!ability) return;
        picture("ability", ability->icon);
        onTap("ability", [=, this] { showTextTip(ability->desc(), &part("ability")); });
    }

    // Takes a copy, because the filter below removes entries and the caller's hero must keep them.
    void showSkills(std::vector<HeroSkillInfo> skills) {
        constexpr int NormalAttackSlot = 1;
        std::erase_if(skills, [](auto& skill) { return !skill.SkillId || skill.Index == NormalAttackSlot; });
        show("skills", !skills.empty());
        slots("skills").fill(skills, [](Panel place, const HeroSkillInfo& skill) {
            place.item("skill").refreshSkill(skill.SkillId);
            place.show("lock", skill.State == ESkillState::UnActive);
        });
    }

    void showEquipment(const HeroInfo& hero, bool known) {
        constexpr std::array Slots{1, 2, 3, 4, 5, 6};
        // An empty list alone doesn't tell whether the hero wears nothing or the equipment is
        // unknown. With `known` set, a hero without equipment still gets six empty places;
        // otherwise the section disappears.
        show("equipment", known || !hero.EquipList.empty());
        // The number is both the slot to look up and part of the picture's name: if nothing is
        // worn in slot 3, the place shows equip_type3.png.
        slots("equipment").fill(Slots, [&](Panel place, int slot) {
            auto piece = getWornEquip(hero, slot);
            place.show("empty", !piece);
            place.show("piece", bool(piece));
            if (piece) place.item("piece").refreshEquip({.equip = *piece});
            else place.picture("empty", format("image/tz_equip/equip_type%d.png", slot));
        });
    }

    // The map is a copy since values[attr] inserts a 0 for an attribute that is missing. The
    // presence of AGI decides whether the section is shown at all.
    void showAttributes(std::map<int, std::int64_t> values, const HeroRow* hero) {
        show("attributes", values.contains(A::AGI));
        auto showValue = [&](Panel row, int attr) {
            qnHeroHelper::setHeroAttrTip(row, attr);
            row.text("value", values[attr]);
        };
        slots("base").fill(BaseAttrs, showValue);
        std::vector<int> details(DetailName.begin(), DetailName.end());
        if (!hero) details.clear();
        else if (hero->attackType == EAttackType::Magic) details.front() = A::MagicAttack;
        slots("details").fill(details, showValue);
    }

    void showButtons(const HeroRow* hero, bool detail) {
        constexpr int LastMonster = 1000, LastLevelWithoutDetail = 5;
        // An unknown hero gets id 0, which fails the comparison with LastMonster below, so *hero
        // is not evaluated for a null pointer. Id 1000 gets no introduction; 1001 gets one if it
        // is in the handbook.
        int id = hero ? hero->id : 0;
        show("introduce", id > LastMonster && isInHandbook(*hero));
        show("detail", detail && g_Self::getLevel() > LastLevelWithoutDetail);
        onTap("introduce", [id] { showHeroIntroduceWnd(id); });
        onTap("detail", [id, this] {
            hide();
            showHeroDetailWnd(id);
        });
    }
};

class tzTipHeroSkillWnd : public qnBaseWnd {
public:
    tzTipHeroSkillWnd() : qnBaseWnd("heroes/tip_heroskill", TipOptions) {}
    void refresh(int templateId) {
        showAwardHead(*this, EResourceType::Hero, templateId);
        // Must follow showAwardHead(), which has just applied the quality to the name.
        part<Label>("name").setStyle(nameStyle_);  // not in the colour of the rarity
        showMarks(*this, qnHeroTable.getRecord(templateId));
        slots("skills").fill(getOwnSkills(templateId), [](Panel place, int id) { place.item("").refreshSkill(id); });
    }

private:
    // Read once during construction, before refresh() has coloured the label. The window is kept
    // for reuse, so a later reading could return the colour of an earlier hero.
    const TextStyle nameStyle_ = part<Label>("name").style();
};

}

// The constant exists for its initializer, which registers this window with the shared opener at
// program start. Heroes arriving this way are opened with `own` false.
static const bool opensHero = showTipHeroWnd.by(
    [](HeroInfo hero, bool detail, double factor) { openWnd<tzTipHeroWnd>(hero, detail, factor, false); });
void showOwnHeroTip(const HeroInfo& hero, bool detail) { openWnd<tzTipHeroWnd>(hero, detail, 1, true); }
void showTipHeroSkillWnd(int id) { openWnd<tzTipHeroSkillWnd>(id); }

WINDOW(tzTipHeroWnd, [] { showOwnHeroTip(*g_Self::kHeroHandler->getSortedHeros().at(0), true); })
WINDOW(tzTipHeroSkillWnd, [] { showTipHeroSkillWnd(1001); })
