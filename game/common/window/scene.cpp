/*
 * Keeps two nodes: a layer scaled to design units, which holds the windows, and one above it for
 * side bars and touch effects. resize lays out both, from the constructor on. Between onEnter and
 * onExit, touches arrive through the stage, while onTick drives the windows until `free` destroys
 * them.
 */
#include "game/common/window/scene.h"

#include "engine/base/random.h"
#include "engine/draw/screen.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/skeleton.h"
#include "engine/scene/snapshot.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"

constexpr int AboveAll = 1 << 30;

namespace {
// Covers the sides that a layout leaves free, and blocks touches there.
struct SideBar : Fill {
    SideBar() : Fill(paletteColor("wood.bottom-10"), paletteColor("wood.bottom-24")) { anchor = {0, 0}; }
    bool onTouchBegan(const Touch&) override { return true; }
};

struct CameraRoom : Node {
    CameraRoom() { visible = g_Island; }
};
}
static LayoutTag<CameraRoom> tag{"camera"};

GameScene::GameScene(std::string name) : layer_(add<Node>()), above_(add<Node>()) {
    id = std::move(name);
    anchor = layer_.anchor = {0, 0};
    above_.setOrder(AboveAll);
    resize();
}

void GameScene::resize() {
    const qnLayout& screen = g_Layout;
    setSize({screen.FRAME_WIDTH, screen.FRAME_HEIGHT});
    layer_.scale = {screen.scale, screen.scale};
    layer_.position = {screen.offsetX, 0};
    layer_.setSize(screen.room());
    layoutScreen = screen.room();
    // Removes the old bars, and with them any touch effect that still plays.
    above_.clear();
    if (screen.offsetX <= 0) return;
    // With a screen 1000 wide and an offset of 100, the bars start at 0 and 900.
    for (float x : {0.f, screen.FRAME_WIDTH - screen.offsetX}) {
        auto& bar = above_.add<SideBar>();
        bar.position = {x, 0};
        bar.setSize({screen.offsetX, screen.FRAME_HEIGHT});
    }
}

void GameScene::free() {
    TextureRef last;
    // The picture must be taken before the windows are destroyed, as it shows them. Without an
    // open screen or `paintsAside`, the layer gets none.
    if (Screen* screen = openedScreen(); screen && paintsAside) {
        Snapshot picture(layer_);
        picture.take(*screen);
        last = picture.texture();
    }
    windows_.reset();
    if (last) layer_.add<Sprite>(last).anchor = {0, 0};
}

void GameScene::onEnter() {
    stage().onAnyTouch = [this](const Touch& touch) {
        sparkle(g_lastTouch = touch.position);
        if (g_Self::exists()) g_Self::state().lastTouchTm = serverNow();
    };
}
// The handler holds `this`, so it must not outlast the scene's time on the stage.
void GameScene::onExit() { stage().onAnyTouch = nullptr; }

void GameScene::onTick(float) {
    if (windows_ && !paused) windows_->update(stage().frameTime());  // real time, whatever the battle speed
}

void GameScene::sparkle(Point screen) {
    auto figure = findFigure("effect/touch");
    if (!figure) return;
    auto& effect = above_.add<Skeleton>(figure);
    effect.position = above_.ownPoint(screen);
    effect.scale = {g_Layout.scale, g_Layout.scale};
    effect.rotation = float(random(0, 360));
    // The effect removes itself after one run of the animation, or after 0.1 seconds if none could
    // be started.
    auto* entry = effect.play("animation");
    effect.run(sequence(delay(entry ? entry->endTime : 0.1f), removeSelf()));
}
