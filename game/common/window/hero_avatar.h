// A hero on his feet, outside battles: <hero id="hero"/> and part<qnHeroAvatar>("hero").refresh(1001). Between two other
// animations he stands idle; windows scale and mirror him.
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
    void playRandomAnimation();  // one that he likes to show, with his voice
    float getAnimDuration(std::string_view name) { return anim->getAnimDuration(name); }

    void arrange() override;  // his feet stand in the middle of the lower edge

    qnUIAnimation* anim;
    int heroTemplateId = -1;
};
