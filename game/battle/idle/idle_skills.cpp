/*
 * Turns a skill's table rows into a list of timed steps and runs them as an action of the hero.
 * startNormalAttack and startBigSkill fill a local Performance and hand its steps over with play.
 * The steps outlive that object, so they capture the hero and the table row, not the Performance.
 * They read the hero's target when they run, not when they are planned. The big skill ends by
 * starting the normal attack.
 */
#include "game/battle/idle/idle_skills.h"

#include "engine/base/random.h"
#include "game/battle/idle/idle_effects.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/audio.h"

constexpr float LeastRest = 0.1f, LightPause = 1, CyclePause = 0.06f, Retreat = 0.06f;
constexpr float LightHit = 10 * Thirtieth, LightShot = 8 * Thirtieth, MagicDelay = 5 * Thirtieth;

void calcDamage(tzGuajiHero& attacker, const HeroSkillRow& skill) {
    constexpr int CriticalChance = 150, SplashChance = 500;  // per mille
    constexpr double Least = 0.98, Most = 1.02;
    constexpr float SplashReach = 100;
    tzMonster* target = attacker.attackTarget;
    if (!target) return;
    tzGuajiSystem& system = attacker.system;
    // Rounded up: with damageShow 55 and a draw of 0 it is 55 * 0.98 = 53.9, so 54, and 108 if
    // critical.
    auto damage = std::int64_t(std::ceil(system.chapter.damageShow * (Least + random(0, 100) * (Most - Least) / 100)));
    bool isCritical = isSucceedRate(CriticalChance);
    if (isCritical) damage *= 2;
    if (damage <= 0) return;

    target->loseHp(attacker, damage, isCritical);
    createInstantEffect(target, skill.hitEffectId);
    if (system.isWatched) g_Audio->playSound(skill.attackSound);
    for (auto& pack : system.listMonsterTeam)
        for (tzMonster* monster : pack.heros) {
            // The reach is a square: a monster 90 away on both axes is hit. The target is in the
            // list too, at distance 0, and the check for the dead spares it if the first blow
            // killed it.
            auto [dx, dy] = monster->position - target->position;
            if (isSucceedRate(SplashChance) && !monster->isDie() && std::max(std::abs(dx), std::abs(dy)) < SplashReach)
                monster->loseHp(attacker, damage, isCritical);
        }
}

namespace {
// The steps of one skill, planned in advance.
class Performance {
public:
    Performance(tzGuajiHero& hero, const IdleSkillRow& row) : hero(hero), row(row), skill(qnHeroSkillTable[row.id]) {}

    void wait(float seconds) { steps_.push_back(delay(seconds)); }
    void then(std::function<void()> step) { steps_.push_back(call(std::move(step))); }

    // The same time goes to the swing and to the wait, so that the hit falls on the animation's
    // blow.
    void lightStrike() {
        float at = row.kind == EIdleAttack::Missile ? LightShot : LightHit;
        swing(ANIMATION_SEQUENCE_PHYATTACK, {at}, skill.idleRiseEffectId);
        wait(at);
        hit(skill.idleEffectId);
        wait(LeastRest);
    }

    void fullStrike(const char* usualAnimation) {
        std::string animation = row.animation.empty() ? usualAnimation : row.animation;
        std::vector<float> times;
        for (double frame : row.hits) times.push_back(float(frame) * Thirtieth);
        swing(animation, times, row.secondRise ? skill.riseAttackEffectId : skill.riseEffectId);
        mark();
        for (float last = 0; float time : times) {
            // The times count from the start of the swing, so each wait is the difference from the
            // last: hits at frames 10 and 16 wait 10 and then 6 thirtieths. They must be in
            // ascending order.
            wait(time - std::exchange(last, time));
            hit(0);
        }
        rest(animation);
    }

    void retreat() { steps_.push_back(moveTo(Retreat, hero.placeInTeam())); }

    void play(int times) {
        // The steps are moved out, so a Performance can be played once.
        hero.stopActions();
        hero.run(repeat(all(std::move(steps_), true), times));
    }

private:
    void swing(std::string animation, std::vector<float> blows, int riseEffectId) {
        then([&hero = hero, animation, blows, riseEffectId] {
            hero.anim->playAttack(animation, ANIMATION_SEQUENCE_IDLEATTACK, blows);
            hero.playRise(riseEffectId);
        });
    }

    void mark() {
        then([&hero = hero, &skill = skill, mark = row.mark] {
            if (mark == EIdleMark::OnTarget) createInstantEffect(hero.attackTarget, skill.targetEffectId);
            if (mark == EIdleMark::RiseOnTarget) createInstantEffect(hero.attackTarget, skill.riseEffectId);
            if (mark == EIdleMark::OnHero) hero.playRise(skill.targetEffectId);
        });
    }

    // `ownEffect`: replaces the skill's usual missile or spell in a light strike.
    void hit(int ownEffect) {
        // A missile skill returns here without calling calcDamage; the missile gets the hero and
        // the skill instead. The skill's usual effect is tried if `ownEffect` yields none.
        if (row.kind == EIdleAttack::Missile)
            return then([&hero = hero, &skill = skill, ownEffect] {
                if (!createMissileEffect(hero, skill, ownEffect)) createMissileEffect(hero, skill, skill.flyEffectId);
            });
        if (row.kind == EIdleAttack::Magic) {
            then([&hero = hero, &skill = skill, ownEffect] {
                if (!createInstantEffect(hero.attackTarget, ownEffect))
                    createInstantEffect(hero.attackTarget, skill.targetEffectId);
            });
            wait(MagicDelay);
        }
        then([&hero = hero, &skill = skill] { calcDamage(hero, skill); });
    }

    // The swing is fitted to the hit, so what is left of the animation is its follow-through.
    void rest(std::string_view animation) {
        // With a follow-through of 1 s and a pause of 6 frames (0.2 s), `left` is 1 - 0.1 - 0.2 =
        // 0.7 and the wait 0.9 s. An abrupt skill would wait 0.2 + 0.1 = 0.3 s.
        float pause = float(row.pause) * Thirtieth, spent = pause + (row.kind == EIdleAttack::Magic ? MagicDelay : 0);
        float left = row.abrupt ? 0 : hero.anim->followThrough(animation) - LeastRest - spent;
        wait(pause + std::max(left, LeastRest));
    }

    tzGuajiHero& hero;
    const IdleSkillRow& row;
    const HeroSkillRow& skill;
    std::vector<Act> steps_;
};
}

void startNormalAttack(tzGuajiHero& hero) {
    constexpr int LightStrikes = 2, WithoutEnd = -1;
    if (!hero.action0) return;
    Performance cycle(hero, *hero.action0);
    for (int strike = 0; strike < LightStrikes; ++strike) {
        cycle.lightStrike();
        cycle.wait(LightPause);
    }
    cycle.fullStrike(ANIMATION_SEQUENCE_PHYATTACK);
    cycle.wait(CyclePause);
    cycle.play(WithoutEnd);
}

void startBigSkill(tzGuajiHero& hero) {
    const IdleSkillRow* row = hero.action1;
    // Checked before play stops the hero, so a row with nothing to strike leaves the current
    // attack running.
    if (!row || (!row->light && row->hits.empty())) return;
    Performance skill(hero, *row);
    if (row->light) skill.lightStrike();
    else skill.fullStrike(ANIMATION_SEQUENCE_SKILL1);
    if (row->retreats) skill.retreat();
    // This must stay the last step: startNormalAttack stops the hero's actions, this one included.
    skill.then([&hero] { startNormalAttack(hero); });
    skill.play(1);
}
