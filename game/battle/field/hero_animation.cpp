/*
 * Plays a fighter's animations and fits the swings of an attack to given moments. `playAttack`
 * only stores the blows; `onTick` then starts each swing early enough, and between swings `wait`
 * picks a stance. `setAnimation` and `playAnimationOnce` end an attack, while `react` fits into
 * its pauses.
 */
#include "game/battle/field/hero_animation.h"

#include "game/common/foundation/audio.h"
#include "game/common/tables/hero_tables.h"

constexpr Point UnknownBone{0, 60};
constexpr float AtOnce = 0.03f;        // a sound with a shorter delay doesn't wait
constexpr float FollowThrough = 0.3f;  // share of the time between two quick blows that is left to the first
constexpr const char* FollowUpBlow = "attack_special_2";

static FigureRef figureOf(int avatarId) {
    FigureRef figure = findFigure(qnHeroAvatarTable[avatarId].bone);
    return figure ? figure : makeFigure("humanoid", {});
}

qnHeroAnimation::qnHeroAnimation(int avatarId) : skeleton(add<Skeleton>(figureOf(avatarId))), avatarId_(avatarId) {}

void qnHeroAnimation::start(std::string_view name, bool loop) {
    // Keeps the requested name even if idle plays instead, so `wait` doesn't restart a missing
    // stance every frame.
    curSequenceName = name;
    if (!skeleton.play(name, loop)) skeleton.play(ANIMATION_SEQUENCE_IDLE, loop);
}

void qnHeroAnimation::setAnimation(std::string_view name, bool loop) {
    attacking_ = false;
    blows_.clear();
    start(name, loop);
    playAnimSound(name);
}

void qnHeroAnimation::playAnimationOnce(std::string_view name, std::string_view next) {
    setAnimation(name, false);
    if (!skeleton.queue(next, true)) skeleton.queue(ANIMATION_SEQUENCE_IDLE, true);
}

void qnHeroAnimation::playAttack(std::string_view name, std::string_view next, std::span<const float> blows) {
    if (blows.empty()) return playAnimationOnce(name, next);
    attacking_ = true;
    swing_ = name;
    rest_ = next;
    freeAt_ = earliest_ = now_ = 0;
    blows_.clear();
    // Blows must strictly increase, and others are dropped: 0.5, 0.5, 0.9 leaves 0.5 and 0.9.
    for (float blow : blows)
        if (blows_.empty() || blow > blows_.back()) blows_.push_back(blow);
    playAnimSound(name);
}

void qnHeroAnimation::react(std::string_view name, std::string_view next) {
    if (blows_.empty()) return playAnimationOnce(name, next);
    if (now_ < freeAt_) return;  // in mid-swing
    start(name, false);
    // Holds off `wait` until the reaction ends; a swing that is due still interrupts it.
    freeAt_ = now_ + skeleton.duration(name);
}

void qnHeroAnimation::playAnimSound(std::string_view name) {
    if (silent) return;
    // Cancels a delayed sound of the previous animation.
    stop("sound");
    const HeroAvatarSoundRow& row = getAvatarSound(avatarId_, name);
    if (name == ANIMATION_SEQUENCE_RUN || row.sound.empty()) return;
    auto play = [&row] { g_Audio->playSound(row.sound); };
    // `soundFrame` is used as seconds.
    if (row.soundFrame <= AtOnce) play();
    else run(sequence(delay(float(row.soundFrame)), call(play)), "sound");
}

// Seconds from the start of a swing to its blow.
float qnHeroAnimation::windUp(std::string_view swing) const {
    const SkeletonData::Animation* animation = skeleton.figure().find(swing);
    if (!animation) return 0;
    // Without a "hit" event, the blow counts as halfway through.
    auto hit = std::ranges::find(animation->events, "hit", &SkeletonData::Event::name);
    return hit == animation->events.end() ? animation->duration / 2 : hit->time;
}

void qnHeroAnimation::onTick(float dt) {
    if (attacking_ && dt > 0) {
        // With a blow at 1.0 and a wind-up of 0.4, the swing starts in the frame that reaches 0.6.
        bool due = !blows_.empty() && now_ + dt >= std::max(earliest_, blows_.front() - windUp(swing_));
        if (due) swing(dt);
        else if (now_ >= freeAt_) wait();
    }
    now_ += dt;
}

// The swing starts with this frame, at whatever speed makes it land on time.
void qnHeroAnimation::swing(float frame) {
    float blow = blows_.front();
    blows_.pop_front();
    start(swing_, false);
    Skeleton::Entry* entry = skeleton.current();
    if (!entry) return;
    // A wind-up of 0.4 with 0.2 left plays at double speed. The frame time as lower limit prevents
    // a division by zero when the blow is already due.
    entry->timeScale = std::max(windUp(swing_), frame) / std::max(blow - now_, frame);
    freeAt_ = now_ + entry->endTime / entry->timeScale;
    // After blows at 1.0 and 1.5, the second swing can't start before 1.15.
    if (!blows_.empty()) earliest_ = blow + (blows_.front() - blow) * FollowThrough;
    if (swing_ == ANIMATION_SEQUENCE_SKILL1) swing_ = FollowUpBlow;
}

void qnHeroAnimation::wait() {
    // The attack ends only here, once the last swing has played out; then `rest_` outranks the
    // other stances.
    attacking_ = !blows_.empty();
    std::string_view stance =
        swing_ == ANIMATION_SEQUENCE_SKILL1 ? ANIMATION_SEQUENCE_CHARGE : ANIMATION_SEQUENCE_IDLEATTACK;
    if (moving) stance = ANIMATION_SEQUENCE_RUN;
    if (!attacking_) stance = rest_;
    if (stance != curSequenceName) start(stance, true);
}

Point qnHeroAnimation::bone(std::string_view name) const {
    auto place = skeleton.bone(name);
    return place ? place->position * scale.y : UnknownBone;
}
