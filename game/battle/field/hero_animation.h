// A fighter's figure: it plays the animations that the battle names, with their sounds, and lands each blow on time.
#pragma once
#include "game/common/foundation/animation.h"

class qnHeroAnimation : public Node {
public:
    explicit qnHeroAnimation(int avatarId);

    void setAnimation(std::string_view name, bool loop);
    void playAnimationOnce(std::string_view name, std::string_view next);
    // An attack; `blows` are the seconds until each one lands. The figure runs while it is `moving`, waits with its
    // weapon ready, and swings once for each blow.
    void playAttack(std::string_view name, std::string_view next, std::span<const float> blows);
    // For hits and dodges: an attack in progress continues afterwards.
    void react(std::string_view name, std::string_view next);

    bool isAttacking() const { return attacking_; }
    float followThrough(std::string_view swing) const { return skeleton.duration(swing) - windUp(swing); }  // seconds

    Point bone(std::string_view name) const;  // relative to the feet, in field units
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
    std::deque<float> blows_;  // on the attack's own clock, which stops while the figure is frozen
    float now_ = 0, freeAt_ = 0, earliest_ = 0;
    bool attacking_ = false;
};
