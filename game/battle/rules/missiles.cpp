/*
 * Sends missiles from unit to unit and lets them act when they land. launch fixes the flight's
 * ends, time and path, then puts two steps on its timeline: the arrival, and a little later the
 * return to the skill. The functions for skills wrap a damage calculation in such a missile and
 * pass its result to the skill's `hited`.
 */
#include "game/battle/rules/missiles.h"

#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"

constexpr double LongestStraightFlight = 0.6;
constexpr double Metre = 300, Gravity = 9.8;
// Written out, since maths libraries disagree on the last digit of a tangent.
constexpr int FlattestArc = 40, SteepestArc = 45;
constexpr std::array Tangents = {0.839099631, 0.869286738, 0.900404044, 0.932515086, 0.965688775, 1.0};

// 600 units take 0.5 seconds; beyond 720 the limit of 0.6 holds.
double straightFlightTime(Point from, Point to) {
    double dx = to.x - from.x, dy = to.y - from.y;
    return std::min(std::sqrt(dx * dx + dy * dy) / MISSILE_SPEED, LongestStraightFlight);
}

// The time a fall takes from the line of launch down to the target. At 45 degrees, 600 units
// across on level ground are 2 metres, so the drop is 2 and the flight lasts about 0.636 seconds.
// A target straight above or below, or on or over that line, gives none, and launch keeps the
// straight flight.
std::optional<double> arcFlightTime(Point from, Point to, int angle) {
    double across = std::abs(to.x - from.x) / Metre, up = (to.y - from.y) / Metre;
    double drop = across * Tangents[std::clamp(angle, FlattestArc, SteepestArc) - FlattestArc] - up;
    if (across == 0 || drop <= 0) return {};
    return std::sqrt(drop / (Gravity / 2)) - 0.003;
}

void launch(Missile missile) {
    Battle& battle = missile.attacker->battle;
    if (!missile.from) missile.from = missile.attacker;
    // The steps below hold a reference to this flight, so the container must not move its elements
    // when others are added or removed.
    Flight& flight = battle.flights.emplace_back(++battle.flightCount, std::move(missile));
    flight.from = flight.missile.from->position();
    flight.to = flight.missile.target->position();
    double seconds = straightFlightTime(flight.from, flight.to);
    if (flight.missile.path == EPathType::Bezier) {
        int angle = battle.pick(FlattestArc, SteepestArc);
        if (auto arc = arcFlightTime(flight.from, flight.to, angle)) {
            flight.angle = angle;
            seconds = *arc;
        }
    }
    flight.started = battle.now();
    flight.ticks = ticksOf(seconds);
    battle.playSound("audio/sound/tz_skill_fly.mp3");

    TimedSteps steps;
    steps.wait(seconds).then([&flight] {
        flight.arrived = true;
        flight.missile.target->resume();
        // A target that has left the field isn't hit, but handBack still follows.
        if (flight.missile.arrive && flight.missile.target->onField) flight.missile.arrive();
    });
    steps.wait(FIGHT_RANGEWAIT_TIME).then(flight.missile.handBack);
    flight.timeline.run(std::move(steps));
}

static void launchHit(qnHero& from, qnHero& target, qnBaseSkill& skill, bool spread, std::optional<Heroes> targets) {
    // Shared by both callbacks: arrive fills it in and handBack reads it. It names the target from
    // the start, so the skill gets a usable hit even if arrive was skipped.
    auto hit = std::make_shared<Hit>(Hit{.struck = &target});
    auto arrive = [hit, &target, &skill, spread, targets = std::move(targets)] {
        skill.battle.numberSpread = spread ? Battle::NumberSpread : 0;
        *hit = calcDamage(skill.hero, target, skill, targets ? &*targets : nullptr);
        skill.battle.numberSpread = 0;
    };
    launch({.attacker = &skill.hero,
            .from = &from,
            .target = &target,
            .effectId = skill.skillRecord.flyEffectId,
            .arrive = arrive,
            .handBack = [hit, &skill] { skill.hited(*hit); }});
}

void createMissileEffect(qnHero& target, qnBaseSkill& skill, bool spreadNumbers, std::optional<Heroes> targets) {
    launchHit(skill.hero, target, skill, spreadNumbers, std::move(targets));
}

void createMissileEffectPath(qnHero& from, qnHero& target, qnBaseSkill& skill, bool spreadNumbers) {
    launchHit(from, target, skill, spreadNumbers, {});
}
