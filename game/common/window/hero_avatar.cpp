/*
 * Shows a full-length hero and plays its animations, some of them with a voice. Both refresh
 * methods load the figure first and then call appear(), which works out the height, scales a newly
 * loaded skeleton and starts the idle loop. arrange() places the figure, its shadow and the
 * overHead node from that height.
 */
#include "game/common/window/hero_avatar.h"

#include "engine/base/random.h"
#include "engine/scene/layout/tag.h"
#include "engine/scene/sprite.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/shadow.h"
#include "game/common/tables/hero_tables.h"

static LayoutTag<qnHeroAvatar> tag{"hero", {{"hero", &qnHeroAvatar::refresh}}};

qnHeroAvatar::qnHeroAvatar() : shadow_(add<Sprite>("image/tz_combat/yingzi.png")), overHead_(add()) {
    overHead_.id = "overHead";
    anim = &add<qnUIAnimation>();
}

// The parts share one point at the feet, and only overHead_ is raised. A height of 200 at an anim
// scale of 0.5 puts it at 100.
void qnHeroAvatar::arrange() {
    for (Node* part : children()) part->position = {size().width / 2, 0};
    overHead_.position.y = height_ * anim->scale.y;
    if (anim->skeleton) castShadow(shadow_, *anim->skeleton);
}

// Windows are made for ordinary heroes: how much taller or smaller others are counts half. The big bosses have windows
// of their own.
static float heightInWindows(const HeroAvatarRow& avatar) {
    constexpr float Ordinary = 150;
    const auto height = float(avatar.hudOffsetY);
    // A height of 250 becomes (250 + 150) / 2 = 200, and 100 becomes 125.
    return avatar.avatarId < HeroAvatarRow::FirstBoss ? (height + Ordinary) / 2 : height;
}

void qnHeroAvatar::appear(int id, bool isNew) {
    heroTemplateId = id;
    // The callers load the figure while passing `isNew`, so getAvatarId() already belongs to the
    // new one here.
    const HeroAvatarRow& avatar = qnHeroAvatarTable[anim->getAvatarId()];
    height_ = heightInWindows(avatar);
    // Brings the skeleton to the height worked out above: 200 / 250 scales it by 0.8. hudOffsetY
    // must not be 0.
    if (isNew && anim->skeleton) anim->skeleton->scale = Point{1, 1} * (height_ / float(avatar.hudOffsetY));
    playIdleAnimation();
}

void qnHeroAvatar::refresh(int id) {
    appear(id, anim->refreshHeroTemplateId(id));
    // Comes after appear(), which starts the idle animation. Id 1003 gives 0.75.
    anim->setStartTime(float(id % 10) / 4);  // else heroes standing together would blink in unison
}

void qnHeroAvatar::refreshHeadAvatar(int avatarId) { appear(avatarId, anim->refreshAvatarId(avatarId)); }

// A voice stops with the animation that it belongs to.
void qnHeroAvatar::setAnimation(std::string_view name, bool loop) {
    stop("voice");
    anim->setAnimation(name, loop);
}
void qnHeroAvatar::playAnimationOnce(std::string_view name, std::string_view next) {
    stop("voice");
    anim->playAnimationOnce(name, next);
}

void qnHeroAvatar::playShowOrWinAnimation() {
    playAnimationOnce(random(0, 1) ? ANIMATION_SEQUENCE_WIN : ANIMATION_SEQUENCE_SHOW);
}

void qnHeroAvatar::playRandomAnimation() {
    constexpr float WorthShowing = 0.5f;  // seconds
    if (!anim->skeleton) return;
    std::vector<const char*> known;
    for (auto name : {ANIMATION_SEQUENCE_SHOW, ANIMATION_SEQUENCE_WIN})
        if (anim->skeleton->duration(name) > WorthShowing) known.push_back(name);
    if (known.empty()) return;
    auto name = anyOf(known);
    // This stops the action named "voice", so it has to come before the new voice is started under
    // that name.
    playAnimationOnce(name);
    // After refreshHeadAvatar() the id is an avatar's, which may have no hero row and is then used
    // directly.
    auto hero = qnHeroTable.getRecord(heroTemplateId);
    auto& voice = getAvatarSound(hero ? hero->avatarId : heroTemplateId, name);
    if (!voice.sound.empty())
        run(sequence(delay(float(voice.soundFrame)), call([&voice] { g_Audio->playSound(voice.sound); })), "voice");
}
