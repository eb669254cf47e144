/*
 * Builds the growth pages of a hero from one table and passes each new hero state to the page on
 * show; the others get it when their tab is chosen. A page keeps the hero it drew last, so the
 * next refresh can compare the two and celebrate a gain before or instead of a plain redraw.
 * Interludes block touches, so a refresh or a change of tab ends them first.
 */
#include "game/heroes/growth/grow_panel.h"

#include "game/common/window/function_lock.h"
#include "game/common/window/model_wnd.h"
#include "game/heroes/growth/detail_wnd.h"
#include "game/heroes/growth/growth_parts.h"

namespace {
struct SubTab {
    std::string id;
    EGrowTab tab;
    std::unique_ptr<GrowPage> (*create)(Panel, tzHeroDetailWnd&);
    int function = 0;  // hides the tab while it is locked
};
// A tab's index is its EGrowTab value less 1, so the rows must keep the order of that enum.
const SubTab subTabs[] = {
    {"quality", EGrowTab::Quality, createHeroDetailJinjiePanel},
    {"star", EGrowTab::Star, createHeroDetailWnd_StarupPanel},
    {"fate", EGrowTab::Fate, createHeroFateDetailPanel},
    {"skill", EGrowTab::Skill, createHeroDetailSkillPanel, EFuncType::HeroSkill},
    {"training", EGrowTab::Xiulian, createHeroDetailXiliangPanel, EFuncType::HeroXiulian},
};
}

void GrowPage::refresh(const Ref<HeroInfo>& hero) {
    endInterlude();
    // celebrate finds the new hero in base() and the old one in its argument.
    auto before = std::exchange(hero_, hero);
    if (!isSameHero(before, hero) || !celebrate(before->HeroBaseInfo)) draw();
}

Sequence& GrowPage::beginInterlude() {
    blocks_ = true;
    showModelWnd();
    return run();
}

void GrowPage::endInterlude() {
    if (!std::exchange(blocks_, false)) return;
    run();
    hideModelWnd();
}

tzHeroDetailWnd_Grow::tzHeroDetailWnd_Grow(Panel layer, tzHeroDetailWnd& wnd) : Panel(layer) {
    std::vector<std::string> ids;
    for (auto& sub : subTabs) {
        ids.push_back(sub.id + "Tab");
        pages_.push_back(sub.create(panel(ids.back() + "_page"), wnd));
    }
    tabs(ids, [this, &wnd](int index) {
        if (!hero_) return;
        endInterlude();
        pages_[index]->refresh(hero_);
        wnd.setHeroDetailTabMoney();
    });
    onTouch(EGrowTab::Quality);
}

void tzHeroDetailWnd_Grow::refresh(const Ref<HeroInfo>& hero) {
    hero_ = hero;
    pages_[selectedTab()]->refresh(hero);
    for (auto& sub : subTabs) {
        show(sub.id + "Tab", !sub.function || !isLockNoTip(sub.function));
        badge(sub.id + "Tab", [hero, &sub] { return g_Self::kHeroHandler->getHeroGrowNotify(*hero, sub.tab); });
    }
}

void tzHeroDetailWnd_Grow::endInterlude() const {
    for (auto& page : pages_) page->endInterlude();
}
