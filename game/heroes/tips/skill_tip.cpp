// The tooltip of a skill in a slot of the player's hero, or of several skills to switch between
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/common/window/wearers.h"
#include "game/heroes/growth/skill_list.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"
#include "protocol/hero_growth.h"

namespace {
// The two refresh() overloads serve the two openers below: one for a skill in a hero's slot, one
// for a list with a strip to switch. Both rely on refreshComm() for everything that depends on the
// skill alone.
class tzTipSkillWnd : public qnBaseWnd {
public:
    tzTipSkillWnd() : qnBaseWnd("heroes/tip_skill", {.retain = Retain::Lv3, .back = false}) {}

    void refresh(const HeroSkillInfo& slot, int heroTid) {
        // Has to come first: it hides "owner" and "actions", which the lines below show again if
        // they apply.
        refreshComm(qnHeroSkillTable[slot.SkillId]);
        // The window is reused, and the strip may still be there from a list shown earlier.
        show("strip", false);
        auto hero = qnHeroTable.getRecord(heroTid);
        if (!hero) return;
        show("owner");
        picture("ownerFrame", qnColor::getHeroFrameTex(qnHeroRarityTable[hero->rarity].qualityLvl));
        picture("ownerFace", getHeroIconPath(heroTid));
        show("actions", slot.State == ESkillState::ActiveSet);
        // The copy capture stores the slot itself, although the parameter is a reference, so the
        // tap doesn't depend on the caller's object. The hero is looked up only at the tap, and if
        // it is no longer found the tooltip just closes.
        onTap("change", [=, this] {
            if (auto owner = getHeroByTemplateId(heroTid)) showHeroSkillSelectWnd(owner, slot.Index);
            hide();
        });
        onTap("remove", [=, this] {
            send(GS_Hero_SkillRemove_Req{.HeroTid = heroTid, .Index = slot.Index});
            hide();
        });
    }

    // Requires a list that isn't empty, with known ids only; the opener below sees to both.
    void refresh(const std::vector<int>& skills) {
        show("strip", skills.size() > 1);
        slots("strip").fill(skills, [this](Panel place, int skill) {
            place.item("").refreshSkill(skill);
            // Redraws only the common part, so the strip stays and the player can go on switching.
            place.onTap("", [=, this] { refreshComm(qnHeroSkillTable[skill]); });
        });
        refreshComm(qnHeroSkillTable[skills.front()]);
    }

private:
    void refreshComm(const HeroSkillRow& skill) {
        for (auto id : {"owner", "actions"}) show(id, false);
        item("icon").refreshSkill(skill.id);
        showTipHead(*this, skill.name(), skill.quality);
        picture("element", getElementIconPath(skill.element));
        showLine(*this, "cd", getSkillCooldown(skill));
        showLine(*this, "tags", getSkillTagNames(skill));
        showWearers(panel("wearers"), skill.heroType);
        text("text", skill.description());
        showBuffs(skill);
        showLearners(skill);
        // A skill with propsId 0 has no item to obtain, so the button is hidden.
        show("getWay", skill.propsId);
        onTap("getWay", [book = skill.propsId] { showGetWayWnd(EResourceType::Props, book, 0); });
    }

    void showBuffs(const HeroSkillRow& skill) {
        show("buffArea", !skill.buffList.empty());
        slots("buffs").fill(skill.buffList, showBuffButton);
    }

    void showLearners(const HeroSkillRow& skill) {
        auto learners = getSkillWearers(*g_GameData::HeroList, skill.id);
        // The heroes come from the player's own list. If none of them has the skill, the whole
        // area is left out.
        show("heroArea", !learners.empty());
        slots("heroes").fill(learners, [](Panel place, const SkillWearer& learner) {
            place.item("").refreshHero(getHeroByTemplateId(learner.heroTid)->HeroBaseInfo);
        });
    }
};
}

void showTipSkillWnd(HeroSkillInfo slot, int heroTid) {
    // The window indexes the skill table directly, so an unknown id, such as that of an empty
    // slot, opens nothing.
    if (qnHeroSkillTable.getRecord(slot.SkillId)) openWnd<tzTipSkillWnd>(slot, heroTid);
}
static const bool opensList = showTipSkillCommWnd.by([](std::vector<int> skills) {
    // Unknown ids are dropped before the count matters: of three ids with one unknown, two remain
    // and the strip is shown; if one remains, there is no strip, and if none, no window.
    std::erase_if(skills, [](int id) { return !qnHeroSkillTable.getRecord(id); });
    if (!skills.empty()) openWnd<tzTipSkillWnd>(skills);
});

WINDOW(tzTipSkillWnd, [] {
    auto skills = getSkillList();
    auto richest = *std::ranges::max_element(skills, {}, [](auto skill) { return skill->buffList.size(); });
    // ActiveSet makes the "change" and "remove" buttons appear as well.
    showTipSkillWnd({3, richest->id, ESkillState::ActiveSet}, g_GameData::HeroList->at(0)->HeroBaseInfo.TemplateId);
})
