// Missiles, which fly across the field and hit on arrival. Nothing freezes them, and they hit even when nobody watches.
#pragma once
#include "game/battle/rules/formula.h"
#include "game/battle/rules/timeline.h"

enum class EPathType { Line = 1, Bezier };

struct Missile {
    qnHero* attacker = nullptr;
    qnHero* from = nullptr;  // null: the attacker; a bolt that jumps on starts from another unit
    qnHero* target = nullptr;
    int effectId = 0;
    EPathType path = EPathType::Line;
    std::function<void()> arrive{};    // the target has been resumed by then
    std::function<void()> handBack{};  // FIGHT_RANGEWAIT_TIME later
};

// A missile on its way. The view draws it from unit to unit, using the offsets and bones of its effect.
struct Flight {
    int id = 0;  // counts from 1 in each battle
    Missile missile;
    Point from, to;  // where the two units stood when it started
    int angle = 0;   // degrees at which an arc starts; 0: a straight flight
    int started = 0, ticks = 0;
    bool arrived = false;
    Timeline timeline{};
    float progress(int tick) const { return ticks ? std::min(1.f, float(tick - started) / ticks) : 1; }
};

void launch(Missile missile);

// Launches the skill's missile, which deals its hit and calls its `hited`. With all targets given, a guard may step in.
void createMissileEffect(qnHero& target, qnBaseSkill& skill, bool spreadNumbers, std::optional<Heroes> targets = {});
// The same, starting from another unit.
void createMissileEffectPath(qnHero& from, qnHero& target, qnBaseSkill& skill, bool spreadNumbers);

inline constexpr double MISSILE_SPEED = 1200;
double straightFlightTime(Point from, Point to);
std::optional<double> arcFlightTime(Point from, Point to, int angle);  // none: no arc at that angle reaches the target
