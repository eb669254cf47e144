// What flies across the field and hits when it arrives. Nothing freezes it, and it needs no picture to hit.
#pragma once
#include "game/battle/rules/formula.h"
#include "game/battle/rules/timeline.h"

enum class EPathType { Line = 1, Bezier };

struct Missile {
    qnHero* attacker = nullptr;
    qnHero* from = nullptr;  // null: the attacker; a bolt that jumps starts at another unit
    qnHero* target = nullptr;
    int effectId = 0;
    EPathType path = EPathType::Line;
    std::function<void()> arrive{};    // the target has been woken by then
    std::function<void()> handBack{};  // FIGHT_RANGEWAIT_TIME later
};

// One on its way. The view draws it from unit to unit, by the offsets and bones of its effect.
struct Flight {
    int id = 0;  // from 1, within a battle
    Missile missile;
    Point from, to;  // where the two units stood when it started
    int angle = 0;   // in degrees, at which an arc starts; 0: it flies straight
    int started = 0, ticks = 0;
    bool arrived = false;
    Timeline timeline{};
    float progress(int tick) const { return ticks ? std::min(1.f, float(tick - started) / ticks) : 1; }
};

void launch(Missile missile);

// The skill's own missile: it makes the skill's hit, and tells the skill by `hited`. With a list, a guard may step in.
void createMissileEffect(qnHero& target, qnBaseSkill& skill, bool spreadNumbers, std::optional<Heroes> targets = {});
// The same from one unit to another.
void createMissileEffectPath(qnHero& from, qnHero& target, qnBaseSkill& skill, bool spreadNumbers);

inline constexpr double MISSILE_SPEED = 1200;
double straightFlightTime(Point from, Point to);
std::optional<double> arcFlightTime(Point from, Point to, int angle);  // none: no arc at that angle gets there
