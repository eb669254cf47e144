// One monster of the idle battle: it appears, wanders, chases the first hero who comes near, and falls.
#include "game/battle/idle/idle_monster.h"

#include "engine/base/random.h"
#include "game/battle/field/bubble_pool.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/openers.h"

constexpr float MonsterScale = 0.5f, Sight = 400, AttackRange = 200, MoveSpeed = 80;
constexpr int AroundThePack = 100, AroundTheHero = 200;

tzMonster::tzMonster(tzMonsterTeam& team, const HeroRow& kind)
    : IdleUnit(team.system, MonsterScale, "image/tz_progress/progress60x6_1.png"), heroTeam(team) {
    constexpr double Toughness = 1.125;
    // With a damageShow of 100 and a roll of 6, health is 100 * 6 * 1.125 = 675. The lower limit
    // of 1 keeps a monster from starting out dead when damageShow is 0.
    curHp = maxHp = std::max(system.chapter.damageShow, 1) * random(5, 8) * Toughness;
    refreshNewId(kind);
}

void tzMonster::refreshNewId(const HeroRow& kind) { dress(kind, kind.avatarId); }

void tzMonster::loseHp(const tzGuajiHero& attacker, std::int64_t damage, bool isCritical) {
    using enum ECombatBubble;
    if (state.current() == MonsterState::Sweep) return;  // a missile was still on its way
    curHp -= double(damage);
    // The arms only decide how the number looks here; the damage has already been taken off as
    // given.
    bool counters = isWeaked(attacker.heroRecord->armsType, heroRecord->armsType);
    Point head = position + Point{0, getHudHpHeight()};
    if (isCritical)
        system.bubble.showIdleViolentBubble(head, counters ? WeakedViolentDecHp : NormalViolentDecHp, -damage);
    else system.bubble.showIdleNumBubble(head, counters ? WeakedDecHp : NormalDecHp, -damage);
    if (isDie()) state.request(MonsterState::Die);
}

void tzMonster::update() {
    if (auto left = state.change()) {
        // leave comes first because it refills health and makes the monster visible again: Sweep
        // can then still hide it, and the death check below doesn't send a revived monster
        // straight back to Die.
        leave(*left);
        enter();
    } else step();
    // Another request may have replaced its death, and its pack would wait for that forever.
    if (isDie() && state.current() != MonsterState::Sweep) state.request(MonsterState::Die);
    keepApart(heroTeam.heros);
    follow();
}

void tzMonster::leave(MonsterState left) {
    if (left != MonsterState::Die) return;
    // Cancels the hiding that fall has scheduled, which could otherwise hit a monster that is
    // already back.
    anim->stopActions();
    anim->setAnimation(ANIMATION_SEQUENCE_IDLE, true);
    curHp = maxHp;
    visible = hud.visible = true;
}

void tzMonster::enter() {
    isFirstStep_ = true;
    switch (state.current()) {
        case MonsterState::Show: isShowOk = false; return appear(heroTeam.position + randomOffset(AroundThePack));
        // Drawn once per chase, so the monster keeps heading for the same spot around the hero.
        case MonsterState::MoveForward: approach_ = randomOffset(AroundTheHero); return;
        case MonsterState::Fight:
            return afterAMoment([this] {
                if (!anim->isAttacking()) anim->setAnimation(ANIMATION_SEQUENCE_IDLEATTACK, true);
            });
        case MonsterState::Die: return fall();
        // Nothing is counted or dropped here, unlike in fall.
        case MonsterState::Sweep: visible = false; return;
        case MonsterState::Search:
        case MonsterState::Invalid: return;
    }
}

void tzMonster::step() {
    // This is checked before the other branches because chase and strike use the target without
    // testing it.
    bool isAfterAHero = state.current() == MonsterState::MoveForward || state.current() == MonsterState::Fight;
    if (isAfterAHero && !attackTarget) state.request(MonsterState::Search);  // the hero has left the line-up
    else if (state.current() == MonsterState::Search) search();
    else if (state.current() == MonsterState::MoveForward) chase();
    else if (state.current() == MonsterState::Fight && g_GameStateMachine->isOneSecondPassed()) strike();
}

void tzMonster::search() {
    constexpr int WanderChance = 300;  // per mille
    attackTarget = nullptr;
    // The first hero has to be nearer than 400, each later one nearer than the best so far: of
    // heroes at 350, 250 and 300, the one at 250 is taken.
    for (auto* hero : system.leftPlayer.heros)
        if (distanceTo(*hero) < (attackTarget ? distanceTo(*attackTarget) : Sight)) attackTarget = hero;
    if (attackTarget) {
        face(attackTarget->position);
        state.request(MonsterState::MoveForward);
    } else if ((isFirstStep_ || g_GameStateMachine->isFiveSecondPassed()) && isSucceedRate(WanderChance)) wander();
}

void tzMonster::wander() {
    constexpr float Walk = 2;
    // The place is measured from the pack, not from the monster, so repeated walks don't lead it
    // away from the others.
    Point place = heroTeam.position + randomOffset(AroundThePack);
    // Until this is cleared, search rolls the 30 percent chance every frame; afterwards it does so
    // only at the five-second ticks.
    isFirstStep_ = false;
    face(place);
    anim->setAnimation(ANIMATION_SEQUENCE_RUN, true);
    stopActions();
    run(sequence(moveTo(Walk, place), call([this] { anim->setAnimation(ANIMATION_SEQUENCE_IDLE, true); })));
}

void tzMonster::chase() {
    if (distanceTo(*attackTarget) <= AttackRange) {
        stopActions();
        state.request(MonsterState::Fight);
    } else if (std::exchange(isFirstStep_, false) || g_GameStateMachine->isOneSecondPassed()) {
        face(attackTarget->position);
        runTowards(*attackTarget, approach_, MoveSpeed);
    }
}

// Called once a second; the swing started here lands with the next blow.
void tzMonster::strike() {
    constexpr double Blow = 50;
    constexpr std::array NextBlow{1.f};
    face(attackTarget->position);
    // The blow counts even if the hero has just left the range; the distance only decides whether
    // to swing again or give chase.
    attackTarget->curHp -= Blow;
    if (distanceTo(*attackTarget) > AttackRange) state.request(MonsterState::MoveForward);
    else anim->playAttack(ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_IDLEATTACK, NextBlow);
}

void tzMonster::fall() {
    constexpr Point Drop{0, 100};
    heroTeam.countDeath();
    hud.visible = false;
    stopActions();
    // Has to come before the delayed hiding below, which runs on anim too and would be cancelled
    // with the rest.
    anim->stopActions();
    anim->setAnimation(ANIMATION_SEQUENCE_DIE, false);
    anim->run(sequence(delay(getAnimDuration(ANIMATION_SEQUENCE_DIE)), call([this] { visible = false; })));
    if (!g_isFighting()) system.guajiGoldBatch.emitNpcFallGold(position + Drop, position);
}
