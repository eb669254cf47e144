// A full-length hero outside battles: <hero id="hero"/> and part<qnHeroAvatar>("hero").refresh(1001). Between other
// animations, the hero idles. Windows scale and mirror the figure.
#pragma once
#include "game/common/foundation/animation.h"

class qnHeroAvatar : public Node {
public:
    qnHeroAvatar();

    void refresh(int heroOrAvatarId);
    void refreshHeadAvatar(int avatarId);

    void setAnimation(std::string_view name, bool loop = false);
    void playAnimationOnce(std::string_view name, std::string_view next = ANIMATION_SEQUENCE_IDLE);
    void playIdleAnimation() { setAnimation(ANIMATION_SEQUENCE_IDLE, true); }
    void playMoveAnimation() { setAnimation(ANIMATION_SEQUENCE_RUN, true); }
    void playPhyattackAnimation() { playAnimationOnce(ANIMATION_SEQUENCE_PHYATTACK); }
    void playMeleeAnimation() { playAnimationOnce(ANIMATION_SEQUENCE_MELEE); }
    void playWinAnimation() { playAnimationOnce(ANIMATION_SEQUENCE_WIN); }
    void playShowOrWinAnimation();
    void playRandomAnimation();  // a victory or show animation, with voice
    float getAnimDuration(std::string_view name) { return anim->getAnimDuration(name); }

    void arrange() override;  // puts the feet in the middle of the lower edge

    float height() const { return height_ * anim->scale.y * scale.y; }  // with headwear, in the parent's units
    qnUIAnimation* anim;
    int heroTemplateId = -1;

private:
    void appear(int heroOrAvatarId, bool isNew);

    Node &shadow_, &overHead_;  // follow="hero.overHead" keeps anything at the latter
    float height_ = 0;          // unscaled
};
