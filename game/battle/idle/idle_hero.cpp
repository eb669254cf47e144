// One hero of the idle battle, who appears, runs up to a monster, strikes it until it falls, and looks for the next.
#include "game/battle/idle/idle_hero.h"

#include "game/battle/idle/idle_effects.h"
#include "game/battle/idle/idle_skills.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/state_machine.h"

constexpr float HeroScale = 0.65f;
constexpr double HeroHp = 10000;

namespace {
struct Gait {
    float attackRange, moveSpeed;
};
}

static Gait gaitOf(const IdleSkillRow& attack) {
    // The farther a hero can strike, the slower it runs.
    if (attack.kind == EIdleAttack::Magic) return {300, 100};
    return attack.kind == EIdleAttack::Missile ? Gait{250, 125} : Gait{200, 150};
}

tzGuajiHero::tzGuajiHero(tzHeroTeam& team, const HeroRow& hero, int avatarId, int index)
    : IdleUnit(team.system, HeroScale, "image/tz_progress/progress60x6_2.png"),
      action0(qnIdleSkillTable.getRecord(hero.skillId[0])),
      action1(qnIdleSkillTable.getRecord(hero.skillId[1])),
      heroTeam(team),
      formationIndex(index) {
    curHp = maxHp = HeroHp;
    dress(hero, avatarId);
}

// A hero without a normal attack counts as melee, but search does nothing for it.
bool tzGuajiHero::isMelee() const { return !action0 || action0->kind == EIdleAttack::Melee; }

// Two columns of three, the first on the right.
Point tzGuajiHero::placeInTeam() const {
    // Index 0 stands at (70, 100) from the team's position, index 4 at (-70, 0) and index 5 at
    // (-70, -100).
    constexpr int Rows = 3;
    constexpr float Column = 70, Row = 100;
    return heroTeam.position +
           Point{formationIndex < Rows ? Column : -Column, Row - Row * float(formationIndex % Rows)};
}

void tzGuajiHero::playRise(int effectId) {
    // Id 0 leaves the previous effect running. selfEffect is weak because effects also remove
    // themselves.
    if (!effectId) return;
    if (selfEffect) selfEffect->remove();
    selfEffect = createInstantEffect(this, effectId);
}

void tzGuajiHero::update() {
    if (state.change()) enter();
    else if (state.current() == GuajiHeroState::Search) search();
    else if (state.current() == GuajiHeroState::Fight && attackTarget->isDie()) {
        stopActions();
        state.request(GuajiHeroState::Search);
    }
    // Blows only lower the bar for a while, as health is filled up again at each five-second tick.
    if (g_GameStateMachine->isFiveSecondPassed()) curHp = maxHp;
    keepApart(heroTeam.heros);
    follow();
}

void tzGuajiHero::enter() {
    constexpr Point BesideIt{80, 0};
    constexpr int AroundIt = 100;
    switch (state.current()) {
        case GuajiHeroState::Show: attackTarget = nullptr; return appear(placeInTeam());
        // Melee heroes aim for a spot right beside the target at its own height, the others for a
        // random one. It is picked once on entering the search, so that the hero doesn't waver
        // between goals.
        case GuajiHeroState::Search: approach_ = isMelee() ? BesideIt : randomOffset(AroundIt); return;
        case GuajiHeroState::Fight:
            anim->setAnimation(ANIMATION_SEQUENCE_IDLEATTACK, true);
            return afterAMoment([this] { startNormalAttack(*this); });
        case GuajiHeroState::Sweep: return runToPlace();
        case GuajiHeroState::Invalid: return;
    }
}

// Melee heroes take any monster of the pack, the others the nearest.
void tzGuajiHero::chooseTarget() {
    auto living = heroTeam.attackTarget->living();
    // Makes search run for the new target at once instead of waiting for the next second.
    isFirstStep_ = true;
    // The last monster of the pack may have just died; the hero then waits until the team has
    // picked another pack.
    if (living.empty()) attackTarget = nullptr;
    else if (isMelee()) attackTarget = anyOf(living);
    else attackTarget = std::ranges::min(living, {}, [this](tzMonster* monster) { return distanceTo(*monster); });
}

bool tzGuajiHero::isInRange() const {
    // Melee heroes also have to stand level with the target: one that is 150 away but 40 higher is
    // still out of range.
    constexpr float Level = 10;
    return distanceTo(*attackTarget) <= gaitOf(*action0).attackRange &&
           (!isMelee() || std::abs(position.y - attackTarget->position.y) <= Level);
}

// Once a second, runs towards a place on the hero's own side of the target.
void tzGuajiHero::search() {
    if (!action0) return;
    if (heroTeam.attackTarget && (!attackTarget || attackTarget->isDie())) chooseTarget();
    if (!attackTarget) return;
    Point there = attackTarget->position;
    face(there);
    if (isInRange()) {
        stopActions();
        state.request(GuajiHeroState::Fight);
    } else if (std::exchange(isFirstStep_, false) || g_GameStateMachine->isOneSecondPassed()) {
        // The signs follow the side the hero is on: with the hero at x = 300, the target at 500
        // and an offset of 80, the goal is 420, and the hero needn't run through the monster.
        Point side{std::copysign(approach_.x, position.x - there.x), std::copysign(approach_.y, position.y - there.y)};
        runTowards(*attackTarget, side, gaitOf(*action0).moveSpeed);
    }
}

void tzGuajiHero::runToPlace() {
    constexpr float Speed = 400, Haste = 2;
    Point place = placeInTeam();
    // The old run has to stop first, or two moves would pull at the position at once.
    stopActions();
    face(place);
    anim->setAnimation(ANIMATION_SEQUENCE_RUN, true);
    if (auto* running = anim->skeleton.current()) running->timeScale = Haste;
    run(sequence(moveTo((place - position).length() / Speed, place),
                 call([this] { anim->setAnimation(ANIMATION_SEQUENCE_WIN, true); })));
}
