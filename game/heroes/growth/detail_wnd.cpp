/*
 * Shows one hero under four tabs and keeps portrait, badges and money bar in step with the
 * selection. showHero passes the hero to the portrait and then calls doSelectTab, which sets the
 * look, refreshes the panel of the current tab and chooses the money. A tap on a tab takes the
 * same doSelectTab route but leaves the portrait alone. The links and window entries open the
 * window first and choose a tab afterwards, so a locked tab leaves the earlier selection in place.
 */
#include "game/heroes/growth/detail_wnd.h"

#include "engine/scene/swipe.h"
#include "game/common/foundation/audio.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"

// Level and Grow are open from the start. Equip needs EquipLevel unlocked, and Mowen needs both
// functions: with EquipLevel open and Mowen locked, only the rune tab stays closed.
static bool isOpen(EHeroDetailTab tab) {
    if (tab == EHeroDetailTab::Level || tab == EHeroDetailTab::Grow) return true;
    return !isLockNoTip(EFuncType::EquipLevel) && (tab == EHeroDetailTab::Equip || !isLockNoTip(EFuncType::Mowen));
}

tzHeroDetailWnd::tzHeroDetailWnd() : HeroStripWnd("heroes/herodetail") {
    // The names must stand in the order of EHeroDetailTab, since a tab's index is cast straight to
    // that enum.
    tabs({"levelTab", "growTab", "equipTab", "runeTab"}, [this](int) {
        // A tab can be selected before there is a hero, as the constructor does below; the panels
        // must not be refreshed then.
        if (heroDesc()) doSelectTab();
    });
    choose(EHeroDetailTab::Level);
    wireBars();
    onSwipe(part("portrait"), [this](int places) {
        g_Audio->stopAllSound();  // the previous hero's voice
        step(places);
    });
    onEvent(Event_Update_IntroHeroDescribe, [this] { onDataUpdateAck(); });
    onEvent(Event_Effect_WearSuit, [this](const SuitQuality& before) { detail_.onEffectWearSuit(before); });
}

void tzHeroDetailWnd::wireBars() {
    onTap("lineUp", [] { showHeroWndTab(EHeroWndTab::Formation); });
    onTap("smeltHero", [] { execLink("smelt_hero"); });
    onTap("smeltEquip", [] { execLink("smelt_equip"); });
    bindMowenWays(*this);
    onTap("runeSuits", [] { showMowenSuitWnd(); });
}

void tzHeroDetailWnd::refresh(int templateId) {
    HeroStripWnd::refresh(templateId);
    // speak reads the hero stored in the portrait, so it has to follow the base refresh.
    moduleAvatar.speak();
}

void tzHeroDetailWnd::choose(EHeroDetailTab tab) {
    if (isOpen(tab)) selectTab(int(tab));
}

void tzHeroDetailWnd::choose(EGrowTab tab) {
    // Grow is never locked, so this selection always succeeds before the sub-tab is set.
    choose(EHeroDetailTab::Grow);
    grow_.onTouch(tab);
}

void tzHeroDetailWnd::showHero() {
    auto& hero = heroDesc();
    moduleAvatar.refreshDetail(hero);
    // Called directly, without selecting a tab, so a new hero appears under the tab already in
    // use.
    doSelectTab();
    show("equipTab", isOpen(EHeroDetailTab::Equip));
    show("runeTab", isOpen(EHeroDetailTab::Mowen));
    // Each badge function keeps its own reference to this hero, so all four must be set again when
    // the hero changes.
    badge("levelTab", [hero] { return g_Self::kHeroHandler->getHeroCanUpgrade(*hero); });
    badge("growTab", [hero] { return g_Self::kHeroHandler->getHeroGrowNotify(*hero); });
    badge("equipTab", [hero] { return g_Self::kHeroHandler->getHeroEquipNotify(*hero); });
    badge("runeTab", [hero] { return g_Self::kHeroHandler->getHeroMowenNotify(*hero); });
}

void tzHeroDetailWnd::doSelectTab() {
    // Indexed by EHeroDetailTab: Mowen is 3 and gives "runes". A new tab needs an entry here, in
    // the constructor's names and in the switch.
    constexpr const char* looks[] = {"level", "grow", "equip", "runes"};
    state("", looks[selectedTab()]);
    // The panels are all built on "body", so a running interlude ends before any of them is drawn.
    grow_.endInterlude();
    switch (currTab()) {
        case EHeroDetailTab::Level:
        // Level and Equip share one panel and pass it the same hero; here only the look set above
        // differs.
        case EHeroDetailTab::Equip: detail_.refresh(heroDesc()); break;
        case EHeroDetailTab::Grow: grow_.refresh(heroDesc()); break;
        case EHeroDetailTab::Mowen: runes_.refresh(heroDesc()); break;
    }
    setHeroDetailTabMoney();
}

bool tzHeroDetailWnd::showsTraining() const {
    return currTab() == EHeroDetailTab::Grow && grow_.currGrowTab() == EGrowTab::Xiulian;
}

void tzHeroDetailWnd::setHeroDetailTabMoney() {
    // The sub-tab is remembered while other tabs are shown, so it counts only under Grow. With
    // Star remembered and Equip selected, this gives Any and the bar shows gold.
    EGrowTab growth = currTab() == EHeroDetailTab::Grow ? grow_.currGrowTab() : EGrowTab::Any;
    if (currTab() == EHeroDetailTab::Level || growth == EGrowTab::Quality) money({EMoneyType::HeroExp});
    else if (currTab() == EHeroDetailTab::Equip) money({EMoneyType::Gold});
    else if (growth == EGrowTab::Star) money({EMoneyType::HeroSoul});
    else money({});
    showStrip();
}

static tzHeroDetailWnd* openOn(int templateId) {
    // Null tells the callers that no window was opened, so they choose no tab.
    if (!canShowHero(templateId)) return nullptr;
    openWnd<tzHeroDetailWnd>(templateId);
    return findWnd<tzHeroDetailWnd>();
}
void showHeroDetailWnd(int templateId) { openOn(templateId); }

void showHeroDetailTab(int templateId, EHeroDetailTab tab) {
    if (auto* wnd = openOn(templateId)) wnd->choose(tab);
}

void showHeroGrowTab(int templateId, EGrowTab tab) {
    if (auto* wnd = openOn(templateId)) wnd->choose(tab);
}

LINK(hero) {
    // An id that finds no hero falls back to the first fighter. An unknown page opens the window
    // without choosing a tab, so the last one stays.
    int hero = getHeroByTemplateId(id) ? id : firstFighter();
    if (page == "equip") showHeroDetailTab(hero, EHeroDetailTab::Equip);
    else if (page == "quality") showHeroGrowTab(hero, EGrowTab::Quality);
    else if (page == "xiulian") showHeroGrowTab(hero, EGrowTab::Xiulian);
    else showHeroDetailWnd(hero);
}

WINDOW(tzHeroDetailWnd, [] { showHeroDetailTab(firstFighter(), EHeroDetailTab::Equip); })
WINDOW(tzHeroDetailWnd__Level, [] { showHeroDetailTab(firstFighter(), EHeroDetailTab::Level); })
WINDOW(tzHeroDetailWnd__Runes, [] { showHeroDetailTab(firstFighter(), EHeroDetailTab::Mowen); })
WINDOW(tzHeroDetailWnd__Quality, [] { showHeroGrowTab(firstFighter(), EGrowTab::Quality); })
WINDOW(tzHeroDetailWnd__Star, [] { showHeroGrowTab(firstFighter(), EGrowTab::Star); })
WINDOW(tzHeroDetailWnd__Fate, [] { showHeroGrowTab(firstFighter(), EGrowTab::Fate); })
WINDOW(tzHeroDetailWnd__Skill, [] { showHeroGrowTab(firstFighter(), EGrowTab::Skill); })
WINDOW(tzHeroDetailWnd__Training, [] { showHeroGrowTab(firstFighter(), EGrowTab::Xiulian); })
