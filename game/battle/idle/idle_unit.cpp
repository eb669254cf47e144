/*
 * Gives the units of the idle battle their figure, shadow and health bar, and the timed moves they
 * share. dress creates the figure, so it has to come before the moves. The shadow is a node on the
 * map's shadow layer, not a child of the unit, so follow has to copy place and visibility to it.
 */
#include "game/battle/idle/idle_unit.h"

#include "engine/base/random.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/tables/hero_tables.h"

constexpr float FigureSize = 1.1f;  // our figures are drawn small for this map
constexpr float ShadowSize = 0.7f;
constexpr Size BarSize{52, 9};

int idleDepth(Point place) {
    // A step of 1 in y outweighs 63 in x. The place (550, 1260) gets 3740 * 64 + 550 = 239910,
    // between BehindUnits and Coins.
    constexpr float FarEdge = 5000, Row = 64;
    return int(std::ceil((FarEdge - place.y) * Row + place.x));
}

Point randomOffset(int most) { return {float(random(-most, most)), float(random(-most, most))}; }

IdleUnit::IdleUnit(tzGuajiSystem& system, float scale, std::string_view barFill)
    : system(system),
      figureScale(scale * FigureSize),
      hud(adopt(std::make_unique<ProgressBar>(), 1)),
      spriteShadow(system.nodeYingzi.add<Sprite>("image/tz_combat/yingzi.png")) {
    visible = spriteShadow.visible = false;  // until it appears
    spriteShadow.scale = Point{1, 1} * ShadowSize * scale;
    hud.setPicture("image/tz_progress/progress60x6_0.png");
    hud.setFill(barFill);
    hud.edge = {1.5f, 1.5f, 1.5f, 1.5f};
    hud.setSize(BarSize);
}

void IdleUnit::free() {
    spriteShadow.remove();
    remove();
}

void IdleUnit::dress(const HeroRow& hero, int avatarId) {
    constexpr float OverTheHead = 8;
    // Set first, because getHudHpHeight below reads the avatar from it.
    heroRecord = &hero;
    if (anim) anim->remove();
    anim = &add<qnHeroAnimation>(avatarId);
    anim->silent = true;
    anim->scale = {figureScale, figureScale};
    anim->setAnimation(ANIMATION_SEQUENCE_IDLE, true);
    hud.position = {0, getHudHpHeight() + OverTheHead};
}

float IdleUnit::getHudHpHeight() const { return float(heroRecord->avatar().hudOffsetY) * figureScale; }

float IdleUnit::getAnimDuration(std::string_view name) const {
    constexpr float Blend = 0.1f;  // the end blends into what follows
    return std::max(anim->skeleton.duration(name) - Blend, 0.f);
}

void IdleUnit::afterAMoment(std::function<void()> deed) {
    stopActions();
    run(sequence(delay(float(random(1, 10)) * Thirtieth), call(std::move(deed))));
}

// The fade runs on the figure and the cheer on the unit, so neither stops the other. Stopping the
// unit's actions before the cheer ends leaves isShowOk unset.
void IdleUnit::appear(Point place) {
    constexpr float FadeIn = 0.5f;
    position = place;
    visible = true;
    afterAMoment([this] {
        anim->playAnimationOnce(ANIMATION_SEQUENCE_WIN, ANIMATION_SEQUENCE_IDLE);
        run(sequence(delay(getAnimDuration(ANIMATION_SEQUENCE_WIN)), call([this] { isShowOk = true; })));
    });
    anim->stopActions();
    anim->setAnimation(ANIMATION_SEQUENCE_IDLE, true);
    anim->opacity = 0;
    anim->run(fadeTo(FadeIn, 1));
}

// Takes as long as running to the target itself would.
void IdleUnit::runTowards(const IdleUnit& target, Point offset, float speed) {
    stopActions();
    // A figure that already runs is left alone, so that a new course doesn't restart its stride.
    if (anim->curSequenceName != ANIMATION_SEQUENCE_RUN || anim->isAttacking())
        anim->setAnimation(ANIMATION_SEQUENCE_RUN, true);
    // The destination is fixed now; a target that moves on needs another call.
    run(moveTo(distanceTo(target) / speed, target.position + offset));
}

void IdleUnit::follow() {
    constexpr float BarRuns = 0.1f;
    if (int depth = idleDepth(position); depth != order()) setOrder(depth);
    spriteShadow.position = position;
    spriteShadow.visible = visible;
    spriteShadow.opacity = hud.opacity = anim->opacity;
    // Rounded up to whole percents, so that 3 of 1000 points still show as 1%. Below zero the bar
    // is empty.
    float health = float(std::clamp(std::ceil(curHp * 100 / maxHp) / 100, 0., 1.));
    if (health != hud.value()) hud.setValue(health, BarRuns);
}
