// The three basic ways to land a hit. Used unchanged, they are skills 10001 to 10003.
#pragma once
#include "game/battle/rules/skill.h"

inline constexpr int SkillId_NormalAttack = 10001, SkillId_MissileAttack = 10002, SkillId_MagicAttack = 10003;

// Hits the enemy straight ahead, with the animation "attack_normal".
class BaseAttack : public qnBaseSkill {
public:
    explicit BaseAttack(const SkillSeat& seat);
    std::function<void(const Hit&)> hitExtraAction;  // an extra effect of the hit; each subclass says when it runs
};

// Runs up, strikes and runs back. The extra action follows each hit that did damage.
class qnBaseNormalAttack : public BaseAttack {
public:
    using BaseAttack::BaseAttack;
    void action() override;
};

// Casts from where it stands. The extra action follows each hit that did damage; `struck` is then the unit aimed at.
class qnBaseMagicAttack : public BaseAttack {
public:
    using BaseAttack::BaseAttack;
    void action() override;
};

// Fires one missile at each target; the last arrival ends the action. The extra action follows every arrival.
class qnBaseMissileAttack : public BaseAttack {
public:
    using BaseAttack::BaseAttack;
    void action() override;
    void hited(const Hit& hit) override;

private:
    std::size_t hitIndex = 0, missiles_ = 0;
};
