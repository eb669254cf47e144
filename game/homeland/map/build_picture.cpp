/*
 * Shows a building as a still picture with an animation of the same number, and scales both
 * together to fit a given room.
 */
#include "game/homeland/map/build_picture.h"

#include "engine/scene/layout/tag.h"
#include "game/common/tables/home_tables.h"

constexpr float Foot = 10;  // how far a picture reaches below the building's lowest corner

static LayoutTag<tzHomeLandBuildAnim> tag{"homeBuilding"};

void tzHomeLandBuildAnim::refresh(int type, int level) {
    auto* record = homeBuildRecords.getRecord(type);
    const HomeLevelRow& row = levelOf({.Type = type, .Level = level});
    corner_.visible = record && row.level;
    if (!corner_.visible) return;

    spriteIcon.setPicture(format("%s%d.png", record->buildbg, row.animation));
    spriteIcon.anchor = {0.5f, 0};
    spriteIcon.position = {0, -Foot};
    bool isOther = effectBuild.refreshBone(record->bone);
    // Only another bone or another number starts the animation anew, so a repeated refresh doesn't
    // make it jump.
    if (!isOther && look_ == row.animation) return;
    look_ = row.animation;
    effectBuild.setAnimation(std::to_string(look_), true);
    effectBuild.setRandomStartTime();
}

std::string tzHomeLandBuildAnim::shining(bool lit) const { return format(lit ? "%d_on" : "%d_off", look_); }

float tzHomeLandBuildAnim::height() const { return spriteIcon.size().height - Foot; }

void tzHomeLandBuildAnim::arrange() {
    Size room = size(), picture = spriteIcon.size();
    if (room.width <= 0 || picture.width <= 0) return;
    // A picture of 350 x 400 in a room of 280 x 240 gets min(0.8, 0.6) = 0.6. The corner then lies
    // 10 * 0.6 = 6 above the lower edge, which leaves room for the foot.
    float fit = std::min(room.width / picture.width, room.height / picture.height);
    corner_.scale = {fit, fit};
    corner_.position = {room.width / 2, (room.height - picture.height * fit) / 2 + Foot * fit};
}
