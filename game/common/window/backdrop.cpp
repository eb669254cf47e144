/*
 * Shows one row of tzSceneTable as a background with looping skeletons, and holds fighters and
 * floating numbers in front of it. `load` replaces all of this but may keep the old picture
 * beneath the new, veiled one, until `onTick` finds the veil gone and removes it.
 */
#include "game/common/window/backdrop.h"

#include "engine/scene/layout/box.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/animation.h"
#include "game/common/tables/scene_tables.h"

constexpr Point Middle{360, 740};
constexpr int Former = -2, Right = 100, AboveAll = 10'000'000;  // drawing orders

static LayoutTag<qnCombatScene> scene{"scene", {{"scene", &qnCombatScene::load}}};

void qnCombatScene::load(int id) {
    // If a second load comes before the first picture was seen, the older one is still in view and
    // must be the one to stay. It is detached because `clear` would remove it with the rest.
    Weak<Node>& inSight = former_ ? former_ : picture_;
    auto former = inSight && paintsAside ? inSight->detach() : nullptr;
    clear();
    skeletons_.clear();
    auto& row = tzSceneTable[id];
    sceneId = row.id;
    auto place = [&](Node& node, int order) {
        node.position = Middle;
        node.setOrder(order);
    };
    if (!row.bg.empty()) {
        auto& ground = add<Sprite>(row.path + "/" + row.bg);
        ground.scale = Point{1, 1} * float(row.bgScale);
        place(ground, -1);
        picture_ = &ground;
        if (former) {
            former_ = &adopt(std::move(former), Former);
            ground.veil = LongestWait;
        }
    }
    for (std::size_t i = 0; i < row.spinePath.size(); ++i) {
        auto made = createBoneAnimation(row.path + "/" + row.spinePath[i]);
        // A skeleton that can't be made is skipped, but `i` still matches the row's other lists.
        if (!made) continue;
        if (i < row.sequenceName.size()) made->play(row.sequenceName[i], true);
        skeletons_.push_back(made.get());
        place(adopt(std::move(made)), i < row.zorder.size() ? row.zorder[i] : 0);
    }
}

void qnCombatScene::closeIn(float height) {
    auto& row = tzSceneTable[sceneId];
    if (!picture_ || row.ground <= 0) return;
    // Never below 1, so the picture only grows. With ground at 600 and a height of 900, zoom is
    // 1.5 and the centre moves from 740 to 1110. Both values start from the table, so repeated
    // calls don't add up.
    float zoom = std::max(1.f, height / float(row.ground));
    picture_->scale = Point{1, 1} * (float(row.bgScale) * zoom);
    picture_->position.y = Middle.y * zoom;
}

Node& qnCombatScene::addHero(std::unique_ptr<Node> hero, bool right, int order) {
    // An order of 5 becomes 105 on the right, so orders have to stay below 100 to keep the sides
    // apart.
    return adopt(std::move(hero), order + right * Right);
}
Node& qnCombatScene::addBubbleLayer(std::unique_ptr<Node> layer) { return adopt(std::move(layer), AboveAll); }

// Moves by the difference to the last offset, so a zero offset brings the scene back.
void qnCombatScene::shake(Point offset) { position += offset - std::exchange(shaken_, offset); }

void qnCombatScene::onTick(float dt) {
    const bool isAwaited = dt == 0;  // its window is still waiting for the new picture
    if (former_ && (isAwaited || picture_->veil <= 0)) {
        std::exchange(former_, {})->remove();
        picture_->veil = 0;
    }
    // Cancels the time scale: at double speed the skeletons run at half. The lower limit avoids
    // dividing by zero.
    for (Node* skeleton : skeletons_) skeleton->speed = 1 / std::max(0.01f, stage().timeScale);
}

void qnCombatScene::arrange() {
    Size room = parent() ? parent()->size() : layoutScreen;
    // The larger ratio wins, so that no edge stays bare; the other direction may stick out.
    scale = Point{1, 1} * std::max({1.f, room.width / size().width, room.height / size().height});
}
