// A fighter's figure: it plays what the battle names, with its sounds, and makes every blow land when its damage does.
#pragma once
#include "game/common/foundation/animation.h"

class qnHeroAnimation : public Node {
public:
    explicit qnHeroAnimation(int avatarId);

    void setAnimation(std::string_view name, bool loop);
    void playAnimationOnce(std::string_view name, std::string_view next);
    // An attack whose blows fall so many seconds from now. The figure runs while it is `moving`, waits with its weapon
    // ready, and swings once for each blow.
    void playAttack(std::string_view name, std::string_view next, std::span<const float> blows);
    // Being hit: an attack that is under way goes on afterwards.
    void react(std::string_view name, std::string_view next);

    bool isAttacking() const { return attacking_; }
    float followThrough(std::string_view swing) const { return skeleton.duration(swing) - windUp(swing); }  // seconds

    Point bone(std::string_view name) const;  // from his feet, in the field's units
    void onTick(float dt) override;

    Skeleton& skeleton;
    std::string curSequenceName;
    bool moving = false, silent = false;

private:
    void start(std::string_view name, bool loop);
    void playAnimSound(std::string_view name);
    float windUp(std::string_view swing) const;
    void swing(float frame);
    void wait();

    int avatarId_;
    std::string swing_, rest_;
    std::deque<float> blows_;  // on the figure's own clock, which stands still while he is frozen
    float now_ = 0, freeAt_ = 0, earliest_ = 0;
    bool attacking_ = false;
};
