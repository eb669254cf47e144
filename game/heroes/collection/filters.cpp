/*
 * Decides which heroes, hero fragments and skills get past the player's ticks, and holds the two
 * windows where those ticks are set. Each group in a window is bound by member pointer to one tick
 * set of its filter, and its lambda draws an option from that option's number. The groups of a
 * filter are joined by "and", so whatever is tested has to pass all of them.
 */
#include "game/heroes/collection/filters.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/attributes.h"
#include "game/heroes/collection/filter_wnd.h"

constexpr int OwnSkillTypes = HeroSkillRow::BigSkill;  // the learnable types follow these

bool HeroFilter::passes(const HeroRow& hero) const {
    return lets(filterRartList, hero.rarity) && lets(filterTypeList, hero.heroType);
}

// The fragment group asks whether an owned hero has enough fragments for the next star.
bool HeroFilter::isFIt(const HeroBaseInfo& hero) const {
    auto fragments = getResourceByType(EResourceType::HeroFrag, hero.TemplateId);
    // The check for the top star comes first, so no next star is looked up for a hero who has
    // none; such a hero never counts as having enough.
    bool enough = !isStarMax(hero) && fragments >= getHeroStarNeed(hero.Star, hero.StarLevel).frag;
    return passes(qnHeroTable[hero.TemplateId]) && (filterOtheList.empty() || enough);
}

// Here the hero is still to be summoned, so the count is held against the summoning need: with a
// need of 80, 80 fragments pass and 79 don't. The stack's id doubles as the hero's template id.
bool HeroFilter::isFragFIt(const StackInfo& fragments) const {
    return passes(qnHeroTable[fragments.Id]) &&
           (filterOtheList.empty() || fragments.Count >= getHeroComposeNeed(fragments.Id).frag);
}

bool SkillFilter::isFIt(const HeroSkillRow& skill) const {
    auto isTagged = [&](int tag) { return skill.isSkillTag(tag); };
    // Ticks count from 1, so type OwnSkillTypes + 1 is tick 1. Types up to OwnSkillTypes give 0 or
    // less and match no tick.
    return lets(filterTypeList, skill.type - OwnSkillTypes) &&
           (filterEffectList.empty() || std::ranges::any_of(filterEffectList, isTagged));
}

std::string getFilterPicture(bool set) {
    return set ? "image/tz_button/button_sifted.png" : "image/tz_button/button_sift.png";
}

// Types count from 1, so type 2 reads names[1]; a type outside the table gives an empty string.
std::string getSkillTypeName(int type) {
    constexpr int names[] = {10189, 10182, 10188, 10183};  // "Basic attack", "Active", "Triggered", "Passive"
    return type >= 1 && type <= int(std::size(names)) ? getStringTable(names[type - 1]) : "";
}

namespace {
class tzHeroFilterWnd : public FilterWnd<HeroFilter> {
public:
    tzHeroFilterWnd() : FilterWnd("heroes/hero_filter") {
        group("rarities", &HeroFilter::filterRartList, [](Panel option, int rarity) {
            option.show("icon");
            option.picture("icon", format("image/tz_icon/herotag/rarity%d.png", rarity));
        });
        group("types", &HeroFilter::filterTypeList, [](Panel option, int type) {
            option.show("icon");
            option.picture("icon", getAttrIcon(type));
            option.text("name", getItemPropStr(type));
        });
        // The group has a single option, so its number isn't needed.
        group("others", &HeroFilter::filterOtheList, [](Panel option, int) {
            option.show("icon");
            option.picture("icon", "icon/piece");
            option.text("name", getLayoutTable("Enough fragments for a star or a summon"));
        });
    }
    // Adds the choice of hiding the third group to the base refresh, which takes the filter and
    // the callback.
    void refresh(const HeroFilter& now, std::function<void(const HeroFilter&)> refreshFilter, bool hideOther) {
        FilterWnd::refresh(now, std::move(refreshFilter));
        show("otherGroup", !hideOther);
    }
};

class tzSkillFilterWnd : public FilterWnd<SkillFilter> {
public:
    tzSkillFilterWnd() : FilterWnd("heroes/skill_filter") {
        group("kinds", &SkillFilter::filterTypeList,
              [](Panel option, int kind) { option.text("name", getSkillTypeName(OwnSkillTypes + kind)); });
        group("tags", &SkillFilter::filterEffectList, [](Panel option, int tag) {
            // An option without a row in the tag table is hidden.
            option.show("", heroSkillTags.getRecord(tag));
            option.show("icon");
            option.picture("icon", format("skill/tag%d", tag));
            option.text("name", heroSkillTags[tag].name);
        });
    }
};
}

void showHeroFilterWnd(const HeroFilter& now, std::function<void(const HeroFilter&)> refreshFilter, bool hideOther) {
    openWnd<tzHeroFilterWnd>(now, std::move(refreshFilter), hideOther);
}
void showSkillFilterWnd(const SkillFilter& now, std::function<void(const SkillFilter&)> refreshFilter) {
    openWnd<tzSkillFilterWnd>(now, std::move(refreshFilter));
}

// Sample openings: one option is ticked beforehand, and the callback ignores the new choice.
WINDOW(tzHeroFilterWnd, [] { showHeroFilterWnd({.filterRartList = {ERarityType::SSR}}, [](auto&) {}); })
WINDOW(tzSkillFilterWnd, [] { showSkillFilterWnd({.filterEffectList = {ESkillTag::Cure}}, [](auto&) {}); })
