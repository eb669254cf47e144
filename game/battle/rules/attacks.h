// The three ordinary ways to deliver a hit. As they stand, they are the skills 10001 to 10003.
#pragma once
#include "game/battle/rules/skill.h"

inline constexpr int SkillId_NormalAttack = 10001, SkillId_MissileAttack = 10002, SkillId_MagicAttack = 10003;

// At the enemy straight ahead, with "attack_normal".
class BaseAttack : public qnBaseSkill {
public:
    explicit BaseAttack(const SkillSeat& seat);
    std::function<void(const Hit&)> hitExtraAction;  // a rider; each kind says when it runs
};

// Runs up, strikes, runs back. The rider follows each hit that did damage.
class qnBaseNormalAttack : public BaseAttack {
public:
    using BaseAttack::BaseAttack;
    void action() override;
};

// Casts where it stands. The rider follows each hit that did damage, and is told the target that was aimed at.
class qnBaseMagicAttack : public BaseAttack {
public:
    using BaseAttack::BaseAttack;
    void action() override;
};

// One missile at each target; the last one's arrival ends the action. The rider follows every arrival.
class qnBaseMissileAttack : public BaseAttack {
public:
    using BaseAttack::BaseAttack;
    void action() override;
    void hited(const Hit& hit) override;

private:
    std::size_t hitIndex = 0, missiles_ = 0;
};
