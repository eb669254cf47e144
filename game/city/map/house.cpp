/*
 * Draws a building in each stage of its construction, either with its own bone animation or from
 * stacked pictures. With an animation the pictures stay hidden and the stages only switch its
 * clips. Otherwise all stages go through rise(), which cuts the house off at the share already
 * built and places lot, planks and scaffold to match.
 */
#include "game/city/map/house.h"

#include "game/city/map/life.h"
#include "game/common/foundation/animation.h"
#include "game/heroes/flags/flag_figure.h"

CityHouse::CityHouse(const MainMapRow& row) {
    position = {float(row.position[0]), float(row.position[1])};
    if (auto made = row.bone.empty() ? nullptr : createBoneAnimation(row.bone)) {
        // Moves the animation's origin to the middle of the map, 1800 / 2 = 900. A building at
        // (600, 700) gets the offset (300, 200).
        made->position = Point{900, 900} - position;  // these animations use the coordinates of the whole map
        skeleton_ = &adopt(std::move(made));
    }
    auto part = [this](const std::string& picture) {
        auto& sprite = add<Sprite>(picture);
        sprite.anchor = {0.5f, 0};
        sprite.position = {0, -Foot};
        return &sprite;
    };
    lot_ = part("city/lot");
    house_ = part(format("city/building_%d", row.id));
    planks_ = part("city/planks");
    scaffold_ = part("city/scaffold");
    life_ = bringToLife(*house_);
    if (skeleton_) lot_->visible = house_->visible = planks_->visible = scaffold_->visible = false;
    else showHouse();
}

void CityHouse::showLot() {
    if (skeleton_) skeleton_->play("1", true);
    else rise(0);
}

void CityHouse::showSite(float part) {
    // Stays between 0.2 and 0.8, so a site looks neither like a free lot nor like a finished
    // house. Half of the way gives 0.5.
    if (skeleton_) skeleton_->play("1", true);
    else rise(0.2f + 0.6f * part);
}

void CityHouse::showHouse(bool open) {
    if (skeleton_ && open) skeleton_->play("2", true);
    if (skeleton_) return;
    rise(1);
    house_->color = open ? White : Color{176, 182, 204};
    if (life_) life_->speed = open;
}

void CityHouse::rise(float part) {
    part_ = part;
    lot_->visible = part < 1;
    house_->visible = part > 0;
    scaffold_->visible = planks_->visible = part > 0 && part < 1;
    if (life_) life_->visible = part == 1;
    Size whole = house_->texture()->size;
    house_->setPart({0, 0, whole.width, whole.height * part});
    // The planks follow the edge of the cut, 8 below it: a picture 200 high and half built has
    // them 92 above its foot.
    planks_->position.y = house_->position.y + whole.height * part - 8;
}

void CityHouse::hoist(int templateId, int star) {
    // The old flag goes first, so there is at most one, and a templateId of 0 just takes it down.
    if (flag_) std::exchange(flag_, nullptr)->remove();
    if (!life_ || !templateId) return;
    auto& flag = life_->add<FlagFigure>();
    flag.show(templateId, 0, star);
    flag.position = {110, 60};
    flag.scale = {0.62f, 0.62f};
    flag_ = &flag;
}

void CityHouse::build() {
    if (auto hammer = createBoneAnimation("ui_jianzao")) {
        auto* playing = hammer->play("1");
        hammer->run(sequence(delay(playing ? playing->endTime : 0), removeSelf()));
        adopt(std::move(hammer));
    }
    if (skeleton_) return;
    // Growth starts from the share shown now. It stops short of 1 because rise(1) would already
    // remove the scaffold and show the moving things; that is left to showHouse().
    auto grow = [this, from = part_](Node&, float part) { rise(std::min(0.999f, from + (1 - from) * part)); };
    // Growing takes 2.1 seconds and the three bounces 0.08 + 0.12 + 0.2 = 0.4, together BuildTime.
    // Whoever waits for BuildTime relies on this sum.
    run(sequence(tween(BuildTime - 0.4f, grow), call([this] { showHouse(); }), scaleTo(0.08f, Point{1.12f, 0.86f}),
                 scaleTo(0.12f, Point{0.94f, 1.1f}), scaleTo(0.2f, 1, Ease::BackOut)),
        "build");
}
