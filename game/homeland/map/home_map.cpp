/*
 * Turns touches on the owner's land into moving, following and menus. A tap goes to the first that
 * takes it: move mode, the followed hero, a held menu entry, an enemy, a hero, a building;
 * otherwise it closes the menu. The map glides to a tapped building and arriveAt() then opens its
 * menu, while the tower's opens at once. hero, showView2 and move mode decide when the view zooms
 * out and when the window gets its panels back through onNeedsRoom.
 */
#include "game/homeland/map/home_map.h"

#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/homeland/map/ground.h"
#include "game/homeland/state/home_handler.h"

constexpr float Overview = 0.8f;  // the zoom for an overview

tzHomeLandMap::tzHomeLandMap()
    : effectJianZao(addEffect(*this, "effect/ui_jianzao/ui_jianzao")),
      fingerEffect(addEffect(*this, "effect/pointer", {}, "animation")) {
    zoomStep_ = 0.02f;
    widerByLevel_ = 0.04f;
    effectJianZao.id = "dust";
    effectJianZao.setOrder(HomeOrder::Controls);
    fingerEffect.id = "finger";
    fingerEffect.setOrder(HomeOrder::Finger);
    effectJianZao.visible = fingerEffect.visible = false;

    for (int n = 0; n < tzHomeHero::Most; ++n) homeHeroList.push_back(&add<tzHomeHero>(*this));
    for (int n = 0; n <= MostInvaders; ++n) HomeEnemyList.push_back(&add<tzHomeEnemy>(*this, n == MostInvaders));

    mapNodeMenu.onChosen = [this] { fingerEffect.visible = false; };
    moveMode.onChange = [this](bool on) {
        // closeMenu() may report that no room is needed; the call after it has the last word.
        if (on) closeMenu(true);
        fire(onNeedsRoom, on);
    };
}

void tzHomeLandMap::onShow() {
    // Cleared first, because closeMenu() gives the panels back only while no hero is followed.
    // Stopping "arrive" keeps an earlier gotoBuild() from opening its menu now.
    hero = nullptr;
    stop("arrive");
    closeMenu(true);
    HomeMapView::onShow(g_Self::kHomeLandHandler->getMainLevel());
}

void tzHomeLandMap::refresh() {
    // Move mode ends before showLand(), which may remove the building being moved.
    moveMode.endMove();
    showLand(homeland().MapInfo.BuildList, homeland().MapInfo.MainTower.Light);
    if (mainBuild) mainBuild->refreshOwnSigns();
}

// ---- Where it looks

void tzHomeLandMap::gotoBuild(int buildId, Arrival arrival) {
    auto* building = getBuild(buildId);
    if (!building) return;
    hero = nullptr;
    focus(building->position, most, GlideTime);
    // Waits as long as the glide takes. It keeps the id, not the node, as a refresh may remove the
    // building meanwhile.
    run(sequence(delay(GlideTime), call([=, this] { arriveAt(buildId, arrival); })), "arrive");
}

void tzHomeLandMap::arriveAt(int buildId, const Arrival& arrival) {
    auto* building = getBuild(buildId);
    if (!building || moveMode.isOn()) return;
    if (!building->isTower()) openMenu(*building);
    fingerEffect.visible = !arrival.pointAt.empty();
    // Needs openMenu() to have run, as that works out where the entries are.
    fingerEffect.position = mapNodeMenu.placeOf(arrival.pointAt);
    if (!arrival.withOthers) return;
    showView2 = true;
    fire(onFocusType, building->record.type);
}

void tzHomeLandMap::lookAtTower() {
    // Looking 160 below the tower at zoom 0.8 puts it 128 above the middle of the view.
    constexpr Point Below{0, -160};
    if (mainBuild) focus(mainBuild->position + Below, Overview, GlideTime);
}

void tzHomeLandMap::stepBack() { focus(mapPoint(rect().center()), Overview, GlideTime); }

void tzHomeLandMap::triggerHeroSuoding(tzHomeHero* followed) {
    closeMenu(true);
    hero = followed;
    fire(onNeedsRoom, hero != nullptr);
    if (!hero) stepBack();
}

void tzHomeLandMap::arrange() {
    if (hero) focus(hero->position, most, 0);
    HomeMapView::arrange();
}

void tzHomeLandMap::showBuilt(int buildId) {
    auto* build = g_Self::kHomeLandHandler->getBuild(buildId);
    if (!build) return;
    int length = homeBuildRecords[build->Type].length;
    effectJianZao.position = middleOf({build->XY, length});
    effectJianZao.scale = Point{1, 1} * (length == 9 ? 1.5f : length == 7 ? 1.3f : 1);
    effectJianZao.visible = true;
    effectJianZao.run(sequence(delay(effectJianZao.getAnimDuration("1")), show(false)), "settle");
    if (g_Audio) g_Audio->playSound(AudioDefine::UI_BUILDING);
}

// ---- The menu

void tzHomeLandMap::openMenu(StandingBuild& on) {
    showPlate(on);
    mapNodeMenu.refreshMenu(on);
}

void tzHomeLandMap::closeMenu(bool fromDrag) {
    mapNodeMenu.hide();
    fingerEffect.visible = false;
    // The flag is cleared either way, so the view steps back at most once after zooming in. After
    // a drag it stays where the finger left it.
    if (std::exchange(showView2, false) && !fromDrag) stepBack();
    if (!moveMode.isOn() && !hero) fire(onNeedsRoom, false);
}

// ---- Fingers

bool tzHomeLandMap::onTouchBegan(const Touch& touch) {
    moveMode.stopProgress();
    // The tower is no tzHomeLandNodeBuild, so the cast gives null and a press can't pick it up.
    auto* pressed = dynamic_cast<tzHomeLandNodeBuild*>(buildAt(mapPoint(ownPoint(touch.position))));
    if (pressed && fingers_.empty() && !moveMode.isOn() && !hero) moveMode.press(*pressed);
    return HomeMapView::onTouchBegan(touch);
}

bool tzHomeLandMap::takesOver(const Touch& touch) {
    if (!HomeMapView::takesOver(touch)) return false;
    moveMode.stopProgress();
    return true;
}

void tzHomeLandMap::onTouchEnded(const Touch& touch) {
    moveMode.stopProgress();
    HomeMapView::onTouchEnded(touch);
}

void tzHomeLandMap::onTouchCancelled(const Touch& touch) {
    moveMode.stopProgress();
    HomeMapView::onTouchCancelled(touch);
}

void tzHomeLandMap::onTapAt(Point onMap) {
    if (moveMode.isOn()) return moveMode.tapAt(onMap);
    if (hero) return triggerHeroSuoding(nullptr);
    if (mapNodeMenu.isHeld() || tapWalker(onMap)) return;
    if (auto* building = buildAt(onMap)) tapBuild(*building);
    else closeMenu(false);
}

// Ignores walkers behind the tapped building.
bool tzHomeLandMap::tapWalker(Point onMap) {
    auto* building = buildAt(onMap);
    auto isMeant = [=](HomeWalker* walker) {
        return walker->covers(onMap) && (!building || walker->order() >= building->order());
    };
    // Enemies are asked before heroes, whichever of them is in front.
    if (auto enemy = std::ranges::find_if(HomeEnemyList, isMeant); enemy != HomeEnemyList.end()) {
        (*enemy)->challenge();
        return true;
    }
    auto resident = std::ranges::find_if(homeHeroList, isMeant);
    if (resident == homeHeroList.end()) return false;
    triggerHeroSuoding(*resident);
    return true;
}

void tzHomeLandMap::tapBuild(StandingBuild& building) {
    building.doClickAction();
    if (building.isTower()) return openMenu(building);
    // When already zoomed in, closing would make the view step back first. Instead the old menu
    // stays until the next building's replaces it.
    if (!showView2) closeMenu(false);
    gotoBuild(building.build.BuildId, {});
}
