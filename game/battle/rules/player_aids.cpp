/*
 * Keeps the state behind three things the player can do: choose an enemy to focus on, tap rings
 * and gather energy balls. Hits reach checkQte, which starts a chain or carries it on. A graded
 * ring makes the hero attack again through setQteEval, and the hit of that attack comes back to
 * checkQte, until exitQte closes the chain. Balls are made in heroDied, marked by gather, and paid
 * out and removed by update once they are ripe.
 */
#include "game/battle/rules/player_aids.h"

#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"

// ---- The focus

constexpr int FocusRounds = 2;

// A choice made in round 3 sets the countdown to 2, and newRound takes off one per round, so the
// next choice is possible in round 5. Choosing the same unit again is refused and doesn't restart
// the countdown.
bool qnCombatFocus::setTarget(qnHero& hero) {
    if (cdRound_ > 0 || hero.isSame(target)) return false;
    target = &hero;
    cdRound_ = FocusRounds;
    return true;
}

// ---- Timed taps

constexpr int FirstLevelWithTaps = 5;
constexpr std::array GradeFactors = {1.0, 1.1, 1.3, 1.5};  // by EQTEEval

// The types form a circle: 1 beats 2, 2 beats 3, and 3 beats 1, since 3 % 3 + 1 is 1.
static bool beats(int type, int other) { return type % 3 + 1 == other; }

int calcTriggerRate(const qnHero& attacker, const qnHero& target) {
    // A boss at 40% health gives 5 * 5 * 10 = 250, which becomes 500 with the better type and 125
    // with the worse. An ordinary unit above half health gives 20.
    int rate = (target.hasBossState() ? 5 : 1) * (target.getHpPercent() <= 50 ? 5 : 2) * 10;
    if (beats(attacker.heroType(), target.heroType())) return rate * 2;
    return beats(target.heroType(), attacker.heroType()) ? rate / 2 : rate;
}

// The grade of the last tap scales the attacker's damage as long as his chain runs; other units
// get 1. The grade is used as an index, so it must stay within the four factors.
double qnCombatQte::getQteEvalDamage(const qnHero& hero) const {
    return isQteRedoing(hero) ? GradeFactors[int(grade_)] : 1;
}

void qnCombatQte::checkQte(qnHero& attacker, qnHero& target, const qnBaseSkill& skill, double damage) {
    // Only the first hit of a skill counts, so a skill with several hits can't bring up several
    // rings.
    if (battle_.setup.playerLevel < FirstLevelWithTaps || skill.thisRoundHitCount > 1) return;
    if (attacker_) {
        if (&attacker != attacker_ || &target != target_ || !skill.isNormalAttack()) return;
        // The chain starts at 1, so follow-up hits show rings at 2, 3 and 4, and the fifth hit
        // ends it: four rings in all.
        return ++combo_ < COMBAT_QTE_MAX_COMBO ? showRing(false) : exitQte();
    }
    if (!mayStart(attacker, target, skill) || !battle_.isSucceedRate(calcTriggerRate(attacker, target))) return;
    // No chain starts on the last enemy when eight such hits would finish it: with 100 damage, it
    // needs more than 800 health.
    bool nearlyOver = battle_.right.getLivedHeroCount() <= 1 && damage * 8 >= target.curHp;
    if (!nearlyOver) enterQte(attacker, target);
}

bool qnCombatQte::mayStart(const qnHero& attacker, const qnHero& target, const qnBaseSkill& skill) const {
    auto roundsSince = [this](const qnHero& hero) {
        auto last = lastRound_.find(hero.serial);
        // A unit without an entry counts as fully rested. A target chained in round 2 is free
        // again in round 5, an attacker already in round 3.
        return last == lastRound_.end() ? COMBAT_QTE_ROUND_PROTECT : battle_.rounds.getCurRound() - last->second;
    };
    if (!attacker.isLeft() || target.isLeft() || target.isDie() || !battle_.isFighting()) return false;
    if (roundsSince(target) < COMBAT_QTE_ROUND_PROTECT || roundsSince(attacker) == 0) return false;
    if (skill.hasTag(ESkillTag::PassiveSkill) || skill.isBigSkill()) return false;
    return !battle_.isPvP() && !isCombatTypeTrialBoss(battle_.setup.combatType);
}

void qnCombatQte::enterQte(qnHero& attacker, qnHero& target) {
    attacker_ = &attacker;
    target_ = &target;
    lastRound_[attacker.serial] = lastRound_[target.serial] = battle_.rounds.getCurRound();
    combo_ = 1;
    showRing(true);
    battle_.dark.showDarkNode(attacker);
    battle_.log.add(REPORT_TYPE_QTEENTER, attacker);
}

void qnCombatQte::showRing(bool first) {
    // The new ring starts ungraded, which lets setQteEval accept a tap again.
    ring_ = {.serial = ring_.serial + 1, .target = target_, .first = first, .shown = true};
}

bool qnCombatQte::setQteEval(EQTEEval grade) {
    if (!attacker_ || !ring_.shown || ring_.graded) return false;
    // Kept as a reference because exitQte clears attacker_, while the dark node still has to be
    // hidden afterwards.
    qnHero& hero = *attacker_;
    ring_.graded = true;
    grade_ = grade;
    battle_.show(cue::RingGraded{grade});
    qnBaseSkill* attack = hero.getSkillBySequence(qnBaseSkill::NormalAttack);
    if (grade == EQTEEval::Bad || !attack) {
        exitQte();
    } else {
        // The running skill is cut short and the hero's turn reopened, so that the round can't end
        // before the extra attack does.
        if (hero.curSkill) hero.curSkill->actioning = false;
        hero.roundEnded = false;
        hero.curSkill = attack;
        attack->execSkill();
    }
    battle_.dark.hideDarkNode(hero);
    return true;
}

bool qnCombatQte::endRing() {
    if (!ring_.shown) return false;
    // Counts as a miss only if nobody tapped; an earlier grade stands. This must come before
    // `shown` is cleared, or the grade would be refused and the chain would stay open.
    setQteEval(EQTEEval::Bad);
    ring_.shown = false;
    return true;
}

void qnCombatQte::exitQte() {
    // Needs a running chain, since the report reads the attacker before he is cleared.
    battle_.log.add(REPORT_TYPE_QTEXIT, *attacker_);
    attacker_ = target_ = nullptr;
    grade_ = EQTEEval::Bad;
    // Takes the button away but leaves `shown` alone, so isBusy holds until endRing.
    ring_.graded = true;
}

// A chain also ends when its hero dies, or when the extra attack brings no ring because a guard took the hit.
void qnCombatQte::update() {
    if (!attacker_) return;
    qnHero& hero = *attacker_;
    // A missile still in the air may yet bring the next ring, so it counts as attacking.
    auto isHis = [&hero](const Flight& flight) { return flight.missile.attacker == &hero; };
    bool attacking = hero.isRunning() || std::ranges::any_of(battle_.flights, isHis);
    if (!hero.isDie() && (!ring_.graded || attacking)) return;
    exitQte();
    battle_.dark.hideDarkNode(hero);
}

void qnCombatQte::resetQteSection() {
    if (attacker_) exitQte();
    ring_.shown = false;
    // Left units lose their entries, so an earlier chain no longer holds them back. Right units
    // keep theirs.
    std::erase_if(lastRound_, [this](auto& last) { return battle_.unit(last.first)->isLeft(); });
}

// ---- Energy balls

constexpr double BallRate = 400;
constexpr int BallEnergy = 10;
// Multiplied first, because 4 / 3 on its own would be 1 in whole numbers.
constexpr int BallRipens = TicksPerRealSecond * 4 / 3;
constexpr std::string_view BallSound = "audio/sound/tz_rise_normal.mp3";

void EnergyBalls::heroDied(const qnHero& hero) {
    bool company = hero.getTemplateId() == BossTemplate::Rune || hero.getTemplateId() == BossTemplate::Snake;
    // Without a legend on the left no balls appear at all, even in PvP. Outside PvP only the right
    // side's dead leave them.
    if (battle_.left.legend.isEmpty() || company || (hero.isLeft() && !battle_.isPvP())) return;
    if (battle_.isFinished() || !battle_.isSucceedRate(BallRate)) return;
    balls_.push_back({++made_, hero.forceType, hero.fixPosition + Point{0, 50}, BallEnergy, battle_.now()});
    battle_.playSound(BallSound);
}

bool EnergyBalls::gather(int id) {
    auto ball = std::ranges::find(balls_, id, &Ball::id);
    if (ball == balls_.end() || ball->gathering) return false;
    gather(*ball);
    return true;
}

void EnergyBalls::gather(Ball& ball) {
    if (!std::exchange(ball.gathering, true)) battle_.playSound(BallSound);
}

void EnergyBalls::give(Ball& ball) {
    // The flag makes sure that a ball pays once, though both update and gatherEnergyBallImmediate
    // call this.
    if (!std::exchange(ball.given, true)) battle_.side(ball.forceType).other().legend.addEnergy(ball.energy);
}

// Pays at once but leaves the balls in the list; update shows and removes them when they are ripe.
void EnergyBalls::gatherEnergyBallImmediate() {
    for (Ball& ball : balls_) {
        give(ball);
        gather(ball);
    }
}

void EnergyBalls::update() {
    if (balls_.empty()) return;
    // Ripening counts from the ball's appearance, not from the tap, so a ball tapped late is paid
    // at the next update.
    auto isDone = [this](const Ball& ball) { return ball.gathering && battle_.now() - ball.appeared >= BallRipens; };
    for (Ball& ball : balls_) {
        if (ball.forceType == ForceType::Left || battle_.isAutoCombat()) gather(ball);
        if (!isDone(ball)) continue;
        give(ball);
        battle_.show(cue::BallGathered{ball.id, ball.place, ball.energy});
    }
    std::erase_if(balls_, isDone);
}
