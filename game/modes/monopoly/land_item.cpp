/*
 * Draws one board cell and times its effects. refresh stores the land and updates the sign at
 * once, but after the first call a changed event stays hidden. onStopInLand and onTrigger bring it
 * in through resetCurEffect, which plays the old effect out before refreshLandEffect reads the
 * stored land. lastEvent links the two, holding what is on screen while data may already be newer.
 */
#include "game/modes/monopoly/land_item.h"

#include "engine/scene/layout/layout.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/journey_tables.h"
#include "game/modes/monopoly/monopoly_wnds.h"
#include "game/modes/monopoly/scenes.h"

constexpr float LeavingTime = 0.5f;

tzMonopolyLandItem::tzMonopolyLandItem()
    : parts_(adopt(loadLayout("modes/tb_monopoly_land"))),
      tile_(parts_.part<qnUIAnimation>("tile")),
      effect_(parts_.part<qnUIAnimation>("event")) {
    parts_.onTap("touch", [this] {
        if (data) showMonopolyLandInfoWnd(*data);
    });
}

void tzMonopolyLandItem::refresh(const MonopolyLand& land) {
    // Must come before data is overwritten. The first refresh has no earlier land, so it never
    // counts as an upgrade.
    bLevelUp = data && land.LandStar > data->LandStar;
    data = land;
    if (auto type = qnMonopolyLandTypeTable.getRecord(land.LandType)) {
        parts_.picture("icon", type->landIcon);
        parts_.picture("face", format("board/face/%d", type->type));
    }
    parts_.show("level", land.LandStar > 1);
    parts_.text("stars", land.LandStar);
    if (std::exchange(bFirstInit, false)) refreshLandEffect(false);
}

void tzMonopolyLandItem::onStopInLand() {
    tile_.setAnimation("stand", true);
    if (std::exchange(bLevelUp, false)) onUpgrade();
    resetCurEffect();
}

void tzMonopolyLandItem::onTrigger() {
    if (data && data->EventType != lastEvent) resetCurEffect();
}

void tzMonopolyLandItem::onUpgrade() {
    auto& upgrade = parts_.part<qnUIAnimation>("upgrade");
    upgrade.refreshBone(boardSkeleton("ui_shengji"));
    upgrade.setAnimation("animation");
    g_Audio->playSound(AudioDefine::UI_AWARD);
}

void tzMonopolyLandItem::resetCurEffect() {
    // lastEvent still names the old effect here; refreshLandEffect replaces it later.
    auto leaving = landEffectOf(lastEvent);
    if (leaving) effect_.setAnimation(format("out%s", leaving->variant));
    // Without an old effect the delay is 0. The call reads data when it runs, so a refresh during
    // the half second decides what appears.
    effect_.run(sequence(delay(leaving ? LeavingTime : 0), call([this] { refreshLandEffect(true); })), "change");
}

void tzMonopolyLandItem::refreshLandEffect(bool arriving) {
    if (!data) return;
    lastEvent = data->EventType;
    auto effect = landEffectOf(lastEvent);
    effect_.visible = effect;
    if (!effect) return;
    effect_.refreshBone(boardSkeleton(effect->skeleton));
    std::string steady = format("keep%s", effect->variant);
    if (!arriving) return void(effect_.setAnimation(steady, true));
    effect_.playAnimationOnce(format("in%s", effect->variant), steady);
    g_Audio->playSound(AudioDefine::UI_HERO_UPGRADE);
}

void tzMonopolyLandItem::onTick(float) {
    Node& content = parts_.part("content");
    auto top = tile_.skeleton ? tile_.skeleton->bone("ui") : std::nullopt;
    // The bone's offset is added to the home position, not the current one, so it doesn't pile up
    // each frame.
    if (top && content.home) content.position = *content.home + top->position;
}
