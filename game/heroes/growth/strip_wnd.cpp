/*
 * Keeps a window on one hero and a strip of hero ids beside it. All ways of changing the hero end
 * in refreshDetail, which takes the hero's data, loads the country's scene and lets the derived
 * window draw through showHero. The strip is rebuilt only when goTo doesn't find the hero in it.
 * Centring takes two steps: goTo scrolls to the place and sets centring_, and a later frame glides
 * to the exact position.
 */
#include "game/heroes/growth/strip_wnd.h"

#include "game/common/tables/hero_rules.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/child.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_helper.h"

constexpr float Glide = 0.2f;  // seconds

bool canShowHero(int templateId) { return getHeroByTemplateId(templateId) && isKnownHero(templateId); }

int firstFighter() {
    // Falls back to the sorted list when nobody is in the line-up, and to 0 when the player has no
    // heroes.
    HeroRefs heroes = g_Self::kHeroHandler->getWorkHeros();
    if (heroes.empty()) heroes = g_Self::kHeroHandler->getSortedHeros();
    return heroes.empty() ? 0 : heroes.front()->HeroBaseInfo.TemplateId;
}

HeroStripWnd::HeroStripWnd(std::string_view layout)
    : qnBaseWnd(layout, {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true}) {
    onEvent(Event_Update_Data, [this] { onDataUpdateAck(); });
}

void HeroStripWnd::refresh(int templateId) {
    // With the list empty, goTo can't find the hero and so builds it anew.
    heroList_.clear();
    goTo(templateId);
}

void HeroStripWnd::listHeroes() {
    heroList_.clear();
    for (auto& hero : getListedHeroes()) heroList_.push_back(hero->HeroBaseInfo.TemplateId);
}

void HeroStripWnd::refreshDetail(int templateId) {
    if (!canShowHero(templateId)) return;
    hero_ = getHeroByTemplateId(templateId);
    auto& scene = part<qnCombatScene>("scene");
    // Heroes who share a scene don't cause it to load again.
    if (int id = tzHeroCountryTable[templateOf(*hero_).country].sceneid; id != scene.getSceneId()) scene.load(id);
    showHero();
}

void HeroStripWnd::goTo(int templateId) {
    // Must come before refreshDetail, because showHero draws the strip from this list.
    if (placeOf(templateId) < 0) listHeroes();
    refreshDetail(templateId);
    // Asks for the hero now shown, not for the one requested, since refreshDetail keeps the old
    // hero if the new one can't be shown.
    centring_ = placeOf(heroTid()) >= 0;
    if (centring_) list("strip").scrollTo(placeOf(heroTid()));
}

void HeroStripWnd::step(int places) {
    // A hero missing from the strip has place -1, so a step of 1 leads to the first card and a
    // step back does nothing.
    int place = placeOf(heroTid()) + places;
    if (place >= 0 && place < std::ssize(heroList_)) goTo(heroList_[place]);
}

// A card's position is known only once the list has created the card.
void HeroStripWnd::onFrameUpdate(float) {
    ListView& strip = list("strip").view;
    Node* cell = centring_ ? strip.cell(placeOf(heroTid())) : nullptr;
    // centring_ stays set, so the next frame tries again.
    if (!cell) return;
    centring_ = false;
    // Half the width is taken off to bring the card to the middle: a card at 500 in a strip 300
    // wide needs an offset of 350.
    strip.scrollTo(Point{cell->position.x - strip.size().width / 2, 0}, Glide);
}

Node* HeroStripWnd::findCard(int templateId) {
    int place = placeOf(templateId);
    Node* cell = place < 0 ? nullptr : list("strip").scrollTo(place).view.cell(place);
    return cell ? cell->find(heroCardId(templateId)) : nullptr;
}

void HeroStripWnd::onDataUpdateAck() {
    // The strip keeps its ids and their order here, so cards don't move under the player's finger.
    // A hero who is gone leaves a hidden card.
    if (getHeroByTemplateId(heroTid())) refreshDetail(heroTid());
    else hide();
}

void HeroStripWnd::showStrip() {
    HeroStrip strip{.selected = heroTid(), .training = showsTraining()};
    // A tap only changes the hero and doesn't centre the card, unlike goTo.
    strip.chosen = [this](const Ref<HeroInfo>& hero) { refreshDetail(hero->HeroBaseInfo.TemplateId); };
    list("strip").fill(heroList_, [strip](Panel cell, int templateId) {
        Panel card = childOf(cell);  // by position, since each filling renames the card
        auto hero = getHeroByTemplateId(templateId);
        card.show("", bool(hero));
        if (hero) showHeroItem(card, hero, strip);
    });
}

int HeroStripWnd::placeOf(int templateId) const {
    auto found = std::ranges::find(heroList_, templateId);
    return found == heroList_.end() ? -1 : int(found - heroList_.begin());
}
