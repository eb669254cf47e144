/*
 * Sets up a game scene with two layers: one scaled to the design size, where windows go, and one
 * above it for side bars and touch effects. Entering the scene hands its layer to Windows, and
 * qnBaseWnd::show refuses to work without one.
 */
#include "game/window/scene.h"

#include "engine/base/random.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/skeleton.h"
#include "engine/scene/stage.h"

constexpr int AboveAll = 1 << 30;

// Covers what a layout leaves free at the sides, and keeps touches from what may lie there.
struct SideBar : Fill {
    SideBar() : Fill(Black) { anchor = {0, 0}; }
    bool onTouchBegan(const Touch&) override { return true; }
};

GameScene::GameScene(std::string name) {
    id = std::move(name);
    anchor = {0, 0};
    layer_ = &add<Node>();
    layer_->anchor = {0, 0};
    above_ = &add<Node>();
    above_->setOrder(AboveAll);
    resize();
}

void GameScene::resize() {
    const qnLayout& screen = g_Layout;
    setSize({screen.FRAME_WIDTH, screen.FRAME_HEIGHT});
    layer_->scale = {screen.scale, screen.scale};
    layer_->position = {screen.offsetX, 0};
    layer_->setSize(screen.room());
    layoutScreen = screen.room();
    // Drops the old bars, which would otherwise pile up with each resize.
    above_->clear();
    if (screen.offsetX <= 0) return;
    // With a FRAME_WIDTH of 1000 and an offsetX of 50, the bars start at 0 and 950.
    for (float x : {0.f, screen.FRAME_WIDTH - screen.offsetX}) {
        auto& bar = above_->add<SideBar>();
        bar.position = {x, 0};
        bar.setSize({screen.offsetX, screen.FRAME_HEIGHT});
    }
}

void GameScene::onEnter() {
    Windows::layer = layer_;
    stage().onAnyTouch = [this](const Touch& touch) { sparkle(touch.position); };
}

void GameScene::onExit() {
    // Withdraws only its own layer, as another scene may have set one already.
    if (Windows::layer == layer_) Windows::layer = nullptr;
    stage().onAnyTouch = nullptr;
}

void GameScene::sparkle(Point screen) {
    auto figure = findFigure("effect/touch");
    if (!figure) return;
    auto& effect = above_->add<Skeleton>(figure);
    effect.position = above_->ownPoint(screen);
    effect.scale = {g_Layout.scale, g_Layout.scale};
    effect.rotation = float(random(0, 360));
    auto* entry = effect.play("animation");
    // The effect removes itself when its animation ends, or after 0.1 seconds if there is no such
    // animation.
    effect.run(sequence(delay(entry ? entry->endTime : 0.1f), removeSelf()));
}
