/*
 * Builds the city from land, water, decorations and buildings, and turns touches into taps on
 * whatever stands there. Dragging and pinching are left to ZoomMap; the overrides here add the
 * pressed look and the tap. A touch picks its target when it begins, and the action follows when
 * the finger lifts. Buildings are created and updated through mapNodeMgr, whose initNodes runs
 * with every refresh.
 */
#include "game/city/map/city_map.h"

#include "engine/scene/button.h"
#include "game/common/foundation/animation.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/metrics.h"

constexpr int Inn = 8;  // the building shown first

namespace {
struct LandPiece {
    const char* number;
    Point middle;
};
}
constexpr LandPiece Land[] = {{"", {512, 512}},   {"1", {256, 1280}}, {"2", {768, 1280}}, {"3", {1280, 1280}},
                              {"4", {1280, 768}}, {"5", {1280, 256}}, {"6", {900, 1668}}, {"7", {1668, 768}}};

tzMainMap::tzMainMap() {
    id = "city";
    least = 0.97f;
    most = 1.48f;
    give = 0.02f;
    shade = Clear;
    onScroll = [this] { fire(svMoving); };
    setSize(g_Layout.room());
    content().setSize({Side, Side});
    for (auto& [number, middle] : Land) add<Sprite>(format("image/tz_main/main_map%s.jpg", number)).position = middle;
    adopt(std::make_unique<CityWater>(), 1).anchor = {0, 0};
    for (auto& row : qnMainCityTable) {
        auto sprite = std::make_unique<Sprite>(row.icon);
        sprite->position = {float(row.position[0]), float(row.position[1])};
        bringToLife(*sprite);
        sky.shine(*sprite, sprite->position);
        // The sprite's position is its middle, but depth depends on where it touches the ground.
        // At y 900 with a height of 200, the foot is -100 and the order 2000 - 800 = 1200.
        float foot = -sprite->size().height / 2;
        stand(std::move(sprite), foot);
    }
    refresh(false);
}

void tzMainMap::onShow() {
    focus({Side / 2, Side / 2}, 1, 0);
    refresh(false);
}

void tzMainMap::refresh(bool animated) {
    mapNodeMgr.initNodes();
    auto& [x, y] = qnMainMapTable[Inn].position;
    focus({float(x), float(y)}, zoom(), animated ? 0.5f : 0);
}

void tzMainMap::gotoPointPos(int building) {
    auto& [x, y] = qnMainMapTable[building].position;
    focus({float(x), float(y)});
}

Point tzMainMap::getObjectOffsetOfSv(const Node& standing) const {
    return getContentOffset() + standing.position * zoom();
}

void tzMainMap::onTestScale(bool up) { setZoom(zoom() + (up ? 0.02f : -0.02f)); }

void tzMainMap::playEffectFoucs(Point onMap) {
    auto ring = createBoneAnimation("ui_tishiguangquan");
    if (!ring) return;
    ring->position = onMap;
    ring->scale = {0.5f, 0.5f};
    auto* playing = ring->play("animation");
    // Without a playable animation the delay is 0, so the ring goes at once instead of staying on
    // the map.
    ring->run(sequence(delay(playing ? playing->endTime : 0), removeSelf()));
    adopt(std::move(ring), 5000);
}

// Walkers are asked first, so a hero in front of a building can still be tapped.
CityObject* tzMainMap::pickObject(Point onMap) const {
    for (auto* walker : cityHeroMgr.cityHeroList)
        if (walker->pickTest(onMap)) return walker;
    for (auto& [id, node] : mapNodeMgr.nodelist)
        if (node->pickTest(onMap)) return node;
    return nullptr;
}

void tzMainMap::showPressed(Node* body) {
    // The previous figure is released before another one sinks, so at most one is down. The
    // reference is weak because a figure may leave the map while it is pressed.
    if (sunk_) spring(*sunk_);
    sunk_ = body;
    if (sunk_) sink(*sunk_);
}

bool tzMainMap::onTouchBegan(const Touch& touch) {
    // Must be read before the base class gets the touch. A second finger makes it false, and it
    // stays so until a touch begins with no other finger down; the end of a pinch is thus no tap.
    alone_ = fingers_.empty();
    pressed_ = pickObject(mapPoint(ownPoint(touch.position)));
    showPressed(pressed_ && alone_ ? &pressed_->body() : nullptr);
    return ZoomMap::onTouchBegan(touch);
}

bool tzMainMap::takesOver(const Touch& touch) {
    if (!ZoomMap::takesOver(touch)) return false;
    showPressed(nullptr);
    return true;
}

void tzMainMap::onTouchCancelled(const Touch& touch) {
    showPressed(nullptr);
    ZoomMap::onTouchCancelled(touch);
}

void tzMainMap::onTouchEnded(const Touch& touch) {
    showPressed(nullptr);
    ZoomMap::onTouchEnded(touch);
    if (!alone_) return;
    // The distance is measured from where the finger first touched, so a small slip still counts.
    // The target is the one picked at the start, even if the finger now lies beside it.
    if (pressed_ && (ownPoint(touch.position) - ownPoint(touch.start)).length() < MOVE_TEST_DELTA) {
        if (g_Audio) g_Audio->playSound(AudioDefine::UI_CLICK);
        pressed_->doClickAction();
    }
    fire(svMoveEnd);
}
