// Skills that take time: big skills, skills that take a turn, and boss skills. Nearly all are a single row, played by
// one of three classes: a Strike hits, a Volley launches missiles, a Support helps its own side.
//
//     registerRows<Strike>({{.id = 11911, .at = {38}, .shows = OnTargets, .rider = leaves(BuffId::Burning)}});
//
// Skills that need more derive from one of the three and override a step. The skill's record does the rest: a big skill
// darkens the field, and one that takes a turn starts its cooldown.
#pragma once
#include "game/battle/buffs/buff_system.h"
#include "game/battle/rules/skill.h"

class ActingSkill;
using Deed = std::function<void(qnBaseSkill&, qnHero&)>;             // what a skill does to one unit
using Rider = std::function<void(ActingSkill&, const Hit&)>;         // follows a hit that did damage
using Condition = std::function<bool(ActingSkill&, const qnHero&)>;  // checks a target just before its hit

// Where the record's target effect appears.
enum Shows { Nowhere, OnTargets, OnSelf, OverTargetSide, OverBackRow };

// How long an effect waits, so that it peaks with the blow.
inline double effectDelay(double secondsToTheBlow) {
    constexpr double Swell = 0.25;
    return std::max(secondsToTheBlow - Swell, 0.0);
}

// Times are frames, 30 per second, from the start of the animation.
struct ActionRow {
    int id = 0;
    std::string_view sequence;                // animation; empty: the default for its place in the list
    ETargetType rule = ETargetType::Default;  // None: the skill has no targets
    ETargetType otherwise = ETargetType::None;
    double run = 0;          // to the first target; 0: stays at home
    bool runsFirst = false;  // the animation only starts on arrival
    std::vector<double> at;  // when its blows fall
    double pause = 0;        // after the last blow, or after each one if `oneByOne`
    double length = 0;       // 0: as long as the animation
    Shows shows = Nowhere;
    Deed marks;              // done to each target at the start
    std::string_view sound;  // played with each blow
    double soundAt = 0;      // if set: when to play it just once
    bool needsNoTarget = false;
    bool noFrame = false;    // a big skill that doesn't darken the field
    bool uncounted = false;  // the result doesn't list its uses
    bool paysLate = false;   // its use and cooldown only start with the blow

    // Strikes and volleys
    bool oneByOne = false;   // one blow per target, not one for all
    bool aimsAnew = false;   // chooses targets again before each blow
    bool unguarded = false;  // no guard steps in
    bool spreads = false;    // scatters the damage numbers
    Deed first;              // done to each target before a hit takes health
    Condition doubled, kills;
    Rider rider;

    // Support
    std::vector<Deed> self, each;  // for itself, then for each target
    Deed one;                      // for one random target

    Deed afterwards;  // for itself, once back home
};

class ActingSkill : public qnBaseSkill {
public:
    ActingSkill(const SkillSeat& seat, ActionRow row, ESideType side);
    void action() override;
    double getDamageRatio(const qnHero& target) override;
    bool canMustKill(const qnHero& target) override { return row.kills && row.kills(*this, target); }
    void beforeDamage(qnHero& target) override {
        if (row.first) row.first(*this, target);
    }

    Heroes targets;                   // fixed for the whole action, even if they fall, unless `aimsAnew`
    int blows = 0;                    // in this action, including the current one
    const qnHero* aimedAt = nullptr;  // the target of a strike's current hit, even if a guard takes it

protected:
    // The steps of an action, in their order.
    virtual bool chooseTargets();  // false: the skill does nothing
    virtual Point destination() const;
    virtual void start();
    virtual void play(TimedSteps& steps);  // from the start to the last blow
    virtual void blow() = 0;
    virtual void land(TimedSteps& /*steps*/) {}  // at home, before the darkness lifts
    virtual void finish();
    virtual bool endsWithItsSteps() const { return true; }

    void perform();  // every step but the first
    void addBlow(TimedSteps& steps);
    void showTargetEffect(double delay);
    void pay();
    void pose(std::string_view sequence, int effectId = 0);
    bool darkens() const;
    void liftDarkness();

    ActionRow row;
};

class Strike : public ActingSkill {
public:
    Strike(const SkillSeat& seat, ActionRow row) : ActingSkill(seat, std::move(row), ESideType::Enemy) {}

protected:
    void blow() override;
    virtual Hit strike(qnHero& target);
};

// A strike in several poses: it winds up at home, dashes in, strikes, and may land in a third pose. The row's times
// count from the end of the dash.
class Lunge : public Strike {
public:
    struct Poses {
        double windUp;
        std::string_view strike, landing;
        double landingLength = 0;
    };
    Lunge(const SkillSeat& seat, ActionRow row, Poses poses) : Strike(seat, std::move(row)), poses(poses) {}

protected:
    void play(TimedSteps& steps) override;
    void land(TimedSteps& steps) override;
    const Poses poses;
};

// Its missiles deal the hits, and the last arrival ends the action.
class Volley : public ActingSkill {
public:
    Volley(const SkillSeat& seat, ActionRow row) : ActingSkill(seat, std::move(row), ESideType::Enemy) {}
    void hited(const Hit& hit) override;

protected:
    void start() override;
    void blow() override;
    bool endsWithItsSteps() const override { return false; }
    virtual void allArrived() { actioning = false; }
    int inFlight = 0;

private:
    bool isOver() const { return inFlight <= 0 && blows == int(row.at.size()); }
};

class Support : public ActingSkill {
public:
    Support(const SkillSeat& seat, ActionRow row) : ActingSkill(seat, std::move(row), ESideType::Self) {}

protected:
    void blow() override;
};

template <class Skill>
bool registerRows(std::initializer_list<ActionRow> rows) {
    for (auto& row : rows)
        registerSkill(row.id, [row](const SkillSeat& seat) { return std::make_unique<Skill>(seat, row); });
    return true;
}
