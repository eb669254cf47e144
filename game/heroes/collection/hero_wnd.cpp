// The player's heroes and those not summoned yet, the line-up and the skill books
#include "game/heroes/collection/hero_wnd.h"

#include "game/battle/line_up/formation_wnd.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/equipment/frag_compose_wnd.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/growth/skill_list.h"

namespace {

// Which kind a row is follows from what is set: a nonzero heading wins, then a non-null hero, and
// what remains is a stack of fragments. showPlace tests in that order, so a new kind of row needs
// its own test there.
struct Place {  // a row of the list: a heading, a hero, or a hero's fragments
    int heading = 0;
    Ref<HeroInfo> hero;
    StackInfo fragments;
    // A stack of hero fragments carries the template id of its hero, so one search by this id
    // finds owned heroes and fragments alike.
    int templateId() const { return hero ? hero->HeroBaseInfo.TemplateId : fragments.Id; }
};

// A tap on a hero not owned yet: with enough fragments for that hero it opens composing, with
// fewer it shows where to get more. A count equal to the need is enough.
void summonOrSeek(const StackInfo& fragments) {
    if (fragments.Count >= getHeroComposeNeed(fragments.Id).frag) showFragComposeWnd(fragments, EEquipSlotType::Hero);
    else showHeroGetWay(fragments.Id);
}

}

namespace {
class tzHeroWnd : public qnBaseWnd {
public:
    tzHeroWnd() : qnBaseWnd("heroes/hero", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        showMainMenu(panel("menuPanel"), EMainMenuTab::Hero);
        // The order of the names must match EHeroWndTab, because tab() casts the selected index
        // straight to that enum.
        tabs({"heroes", "formation", "skills"}, [this](int) { showTab(); });
        badge("heroes", [] { return g_Self::kHeroFragHandler->hasRedPoint() || g_Self::kHeroHandler->hasRedPoint(); });
        badge("skills", [] { return g_Self::kHeroHandler->skillCanActive(); });
        onTap("filter", [this] { chooseFilter(); });
        onTap("frag", [this] {
            isFrag_ = !isFrag_;
            showHeroes();
        });
        // firstMissing_ is read at the tap, not when the handler is set, so the jump fits the list
        // as it was last collected.
        onTap("compose", [this] { list("cards").scrollTo(firstMissing_, 0.3f); });
        for (auto* event : {&Event_Update_Data, &Event_Update_IntroHeroDescribe})
            onEvent(*event, [this] {
                // Other tabs can skip the redraw, since showTab collects the heroes anew when the
                // player comes back to this one.
                if (tab() == EHeroWndTab::Heroes) showHeroes();
            });
    }

    void refresh(EHeroWndTab wanted) {
        bool locked = isLockNoTip(EFuncType::SkillInherit);
        // Both resets come before selectTab, whose callback draws the list with these values. The
        // skill filter is left alone here.
        if (!isUnasked()) {
            filter_ = {};
            isFrag_ = false;
        }
        show("skills", !locked);
        // While the skills are locked their tab is hidden, so a request for it ends on the heroes.
        // Other requests pass unchanged.
        selectTab(int(locked && wanted == EHeroWndTab::Skills ? EHeroWndTab::Heroes : wanted));
    }

    void onHide() override { part<tzFormationWnd>("formation_page").doDestroy(); }

    void openSkill(int skillId) {
        // The wanted tab may have been refused because the skills are locked. Then the heroes are
        // on screen and there is no skill list to move.
        if (tab() != EHeroWndTab::Skills) return;
        if (!skillFilter_.isFIt(qnHeroSkillTable[skillId])) {  // it would hide that skill
            skillFilter_ = {};
            // The list has to be refilled without the filter before viewTableCell, which could not
            // reach a skill the list doesn't hold.
            showSkills();
        }
        skills_.viewTableCell(skillId);
    }

    // Searches the rows as last collected, so a hero hidden by the filter gives null. Owned heroes
    // stand before the fragments and win if both have the same id. The row number doubles as the
    // cell number, which is why headings are counted too.
    Node* findCard(int templateId) {
        auto place = std::ranges::find(places_, templateId, &Place::templateId);
        if (place == places_.end()) return nullptr;
        int index = int(place - places_.begin());
        return list("cards").scrollTo(index).view.cell(index);
    }

private:
    EHeroWndTab tab() const { return EHeroWndTab(selectedTab()); }

    void showTab() {
        show("lists", tab() != EHeroWndTab::Formation);
        show("frag", tab() == EHeroWndTab::Heroes);
        // Hidden for every tab at first. Only showHeroes, through showCompose, may bring the
        // button back, so it can't linger on the other tabs.
        show("compose", false);
        if (tab() == EHeroWndTab::Heroes) showHeroes();
        if (tab() == EHeroWndTab::Formation) part<tzFormationWnd>("formation_page").refresh();
        if (tab() == EHeroWndTab::Skills) showSkills();
    }

    // Each tab has its own filter. Both callbacks store the choice, redraw, and then go back to
    // the top, as the old scroll position has no meaning in a list of other rows.
    void chooseFilter() {
        if (tab() == EHeroWndTab::Skills)
            return showSkillFilterWnd(skillFilter_, [this](auto& chosen) {
                skillFilter_ = chosen;
                showSkills();
                list("skillList").scrollTo(0);
            });
        showHeroFilterWnd(filter_, [this](auto& chosen) {
            filter_ = chosen;
            showHeroes();
            list("cards").scrollTo(0);
        });
    }

    void showSkills() {
        picture("filter", getFilterPicture(skillFilter_.isSet()));
        skills_.fill(getAllSkillLines(skillFilter_));
    }

    // Rebuilds the rows in display order. With 3 listed heroes and 2 stacks of fragments, the
    // headings are rows 0 and 4, the heroes 1 to 3, the fragments 5 and 6, and firstMissing_ is 5.
    void collectPlaces() {
        places_ = {{.heading = 10438}};  // "Owned"
        for (auto& hero : getListedHeroes())
            if (filter_.isFIt(hero->HeroBaseInfo)) places_.push_back({.hero = hero});
        places_.push_back({.heading = 10439});  // "Not owned"
        firstMissing_ = int(places_.size());
        for (auto& fragments : g_Self::kHeroFragHandler->getSortedHeroFragsByType())
            if (isKnownHero(fragments.Id) && filter_.isFragFIt(fragments)) places_.push_back({.fragments = fragments});
        // Without any fragments to show, the index would lie one past the end. In the example
        // above without its 2 stacks there are 5 rows, and 5 becomes 4, the heading itself.
        firstMissing_ = std::min(firstMissing_, int(places_.size()) - 1);
    }

    void showHeroes() {
        picture("filter", getFilterPicture(filter_.isSet()));
        picture("frag", isFrag_ ? "image/tz_button/btn_frag2.png" : "image/tz_button/btn_frag1.png");
        showCompose();
        // Must precede the fill: the function that picks the kind of cell looks into places_ by
        // index.
        collectPlaces();
        list("cards")
            .kinds([this](int index) { return places_[index].heading ? "heading" : "card"; })
            .fill(places_, [this](Panel cell, const Place& place) { showPlace(cell, place); });
    }

    void showPlace(Panel cell, const Place& place) {
        if (place.heading) return cell.say("heading", place.heading);
        if (place.hero) {
            showHeroCard(cell, *place.hero, isFrag_);
            // The handlers copy the id or the stack instead of keeping the reference to place,
            // because the next collectPlaces replaces the whole vector.
            cell.onTap("", [id = place.templateId()] { showHeroDetailWnd(id); });
        } else {
            showHeroFrag(cell, place.fragments);
            cell.onTap("", [fragments = place.fragments] { summonOrSeek(fragments); });
        }
    }

    void showCompose() {
        auto ready = g_Self::kHeroFragHandler->hastHeroFragComposeNotify();
        show("compose", ready.has_value());
        // Nothing to compose: the button is hidden already, and there is no id to look up in the
        // hero table.
        if (!ready) return;
        auto& hero = qnHeroTable[*ready];
        quality("compose", qnColor::getHeroBand(qnHeroRarityTable[hero.rarity].qualityLvl));
        picture("composeIcon", hero.icon);
    }

    HeroFilter filter_;
    SkillFilter skillFilter_;  // kept when the window closes
    bool isFrag_ = false;
    // Indexes here are the indexes of the "cards" list. Change it only together with a refill of
    // that list.
    std::vector<Place> places_;
    // Row of the first hero not owned, or of the heading above if there is none.
    int firstMissing_ = 0;
    tzHeroSkillList skills_{panel("skills_page"), {.offersInherit = true}};
};
}

void showHeroWndTab(EHeroWndTab tab) { openWnd<tzHeroWnd>(tab); }
void showHeroWnd() { showHeroWndTab(EHeroWndTab::Heroes); }

static const bool opensSkill = showHeroWndSkill.by([](int skillId) {
    showHeroWndTab(EHeroWndTab::Skills);
    // The window is looked up after opening and may be absent. openSkill comes second because it
    // needs the skills tab to be selected.
    if (auto* wnd = findWnd<tzHeroWnd>()) wnd->openSkill(skillId);
});

Node* findHeroCard(int templateId) {
    // Asks for a window that is shown, so the tutorial gets null while the heroes are closed and
    // can simply ask again.
    auto* wnd = shownWnd<tzHeroWnd>();
    return wnd ? wnd->findCard(templateId) : nullptr;
}

WINDOW(tzHeroWnd, [] { showHeroWnd(); })
WINDOW(tzHeroWnd__Formation, [] { showHeroWndTab(EHeroWndTab::Formation); })
WINDOW(tzHeroWnd__Skills, [] { showHeroWndTab(EHeroWndTab::Skills); })
