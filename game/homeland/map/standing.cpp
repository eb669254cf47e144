/*
 * Keeps a building's cell, its place on the map and its drawing order in step, and tells whether a
 * point hits it. refresh() takes over the entry and passes its cell to setPointXY(), from which
 * position and order follow. The main tower adds its light: showLight() stores the strength that
 * mainTowerUp() later reads, so it has to run first. refreshOwnSigns() likewise relies on the
 * level that refresh() has stored.
 */
#include "game/homeland/map/standing.h"

#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/motion.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/panel.h"
#include "game/heroes/tips/tips.h"
#include "game/homeland/map/ground.h"
#include "game/homeland/state/home_handler.h"

constexpr float BuildScale = 0.85f;  // the rest of its ground is street
// The order counts: light 2 belongs to the first of them, light 3 to the second, and so on.
constexpr HomeCell SmallTowers[] = {{148, 38}, {139, 28}, {129, 38}, {139, 47}};

qnUIAnimation& addEffect(Node& on, const std::string& skeleton, Point at, std::string_view animation) {
    auto& effect = on.add<qnUIAnimation>();
    effect.refreshBone(skeleton);
    effect.position = at;
    if (!animation.empty()) effect.setAnimation(animation, true);
    return effect;
}

StandingBuild::StandingBuild(int type) : record(homeBuildRecords[type]) {
    if (isTower()) return;
    uiEffect.scale = {BuildScale, BuildScale};
    // Scaling shrinks the picture towards the lowest corner, and this raises it so that its middle
    // stays put. With a length of 4 the middle is at 2 grid_y; scaled it falls to 1.7, and the
    // offset adds the missing 0.3.
    uiEffect.position.y = middle() * (1 - BuildScale);
}

void StandingBuild::refresh(const HomeBuild& entry) {
    build = entry;
    id = format("build%d", entry.BuildId);
    uiEffect.refresh(entry.Type, entry.Level);
    setPointXY(entry.XY);
}

void StandingBuild::setPointXY(HomeCell cell) {
    cell_ = cell;
    position = pointChangePosition(cell);
    // Depth is taken from the middle of the ground, not from the lowest corner. A lifted building
    // keeps its own order while it is moved.
    if (order() != HomeOrder::Lifted) setOrder(HomeOrder::standingAt(position.y + middle()));
}

// Either on its ground, or on the house that rises from the middle.
bool StandingBuild::covers(Point onMap) const {
    if (getBuildOverlap({positionChangePoint(onMap), 1}, ground())) return true;
    // The house counts as half as wide as its ground: a length of 4 gives 2 grid_x, one to each
    // side of the corner.
    float wide = record.length * grid_x / 2;
    return Rect{-wide / 2, middle(), wide, height() - middle()}.contains(onMap - position);
}

void StandingBuild::doClickAction() { layerIcon.run(sequence(scaleTo(0.05f, 1.1f), scaleTo(0.05f, 1)), "click"); }

void StandingBuild::showUpgradeArrow(bool shown) {
    if (!spriteUp) {
        spriteUp = &add<Sprite>("image/tz_common/arrow_up_3.png");
        spriteUp->id = "canRise";
        spriteUp->position = {0, 30};
        spriteUp->scale = {0.6f, 0.6f};
        move(*spriteUp, {Motion::Bob, 5, 1});
    }
    spriteUp->visible = shown;
}

// ---- The main tower

tzHomeLandMainBuild::tzHomeLandMainBuild(Node& map)
    : StandingBuild(EHomeBuildType::MainTower), marks_(adopt(loadLayout("homeland/light_marks"))) {
    marks_.position = {0, -16};
    for (HomeCell cell : SmallTowers) {
        // The small towers are added to the map and not to this node, so each is sorted by its own
        // depth.
        auto& tower = map.add();
        tower.position = pointChangePosition(cell);
        tower.setOrder(HomeOrder::standingAt(tower.position.y + grid_y));
        tower.add<Sprite>("image/tz_homeland/build/build_0_1.png").anchor = {0.5f, 0};
        effectXiao.push_back(&addEffect(tower, "homeland/xiaota/3x3_xiaota"));
    }
}

// The first light is the tower's own. Each further one belongs to a small tower.
void tzHomeLandMainBuild::showLight(int light) {
    // With light 3, the first three marks are lit, the first two small towers play "1_on1" and
    // "1_on2", and the others play "1_off".
    light_ = std::clamp(light, 0, MostHomeLight);
    uiEffect.effectBuild.setAnimation(uiEffect.shining(light_ > 0), true);
    for (int n = 0; Node * mark : Panel(marks_).part("marks").children()) Panel(*mark).show("lit", n++ < light_);
    for (int n = 1; auto* tower : effectXiao) {
        tower->setAnimation(n < light_ ? format("1_on%d", n) : "1_off", true);
        ++n;
    }
}

void tzHomeLandMainBuild::mainTowerUp() {
    uiEffect.effectBuild.playAnimationOnce(format("%d_on_in", uiEffect.look()), uiEffect.shining(light_ > 0));
    // Light n + 1 is at index n - 1, so MostHomeLight may exceed the number of small towers by one
    // at most.
    for (int n = 1; n < light_; ++n) effectXiao[n - 1]->playAnimationOnce(format("1_on%d_in", n), format("1_on%d", n));
}

void tzHomeLandMainBuild::refreshOwnSigns() {
    showUpgradeArrow(g_Self::kHomeLandHandler->canRise(build));
    std::string key = format("%d_HomeLandMainBuild", g_Self::getPlayerId());
    // The level celebrated last is kept per player. With 3 stored and a tower of level 4, the
    // fireworks run once and 4 is stored, so the next call ends here.
    if (tonumber(qnGameCore::getConfigValue(key)) >= build.Level) return;

    auto& fireworks = addEffect(*this, "homeland/effect/ui_yanhua/ui_yanhua", {0, 100});
    fireworks.id = "fireworks";
    fireworks.run(sequence(delay(fireworks.getAnimDuration("animation")), removeSelf()));
    qnGameCore::setConfigValue(key, build.Level);
    checkShowHomeLevelUpWnd(build.Level);
}
