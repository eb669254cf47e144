// Skills that take time: big skills, skills that take a turn, and those of bosses. Nearly all are one row, which one of
// three classes plays: a Strike hits, a Volley launches missiles, a Support helps its side.
//
//     registerRows<Strike>({{.id = 11911, .at = {38}, .shows = OnTargets, .rider = leaves(BuffId::Burning)}});
//
// One that needs more derives from one of the three and overrides a step. The skill's record says the rest: a big
// skill darkens the field, and one that takes a turn starts its cooldown.
#pragma once
#include "game/battle/buffs/buff_system.h"
#include "game/battle/rules/skill.h"

class ActingSkill;
using Deed = std::function<void(qnBaseSkill&, qnHero&)>;             // what a skill does to one unit
using Rider = std::function<void(ActingSkill&, const Hit&)>;         // follows a hit that did damage
using Condition = std::function<bool(ActingSkill&, const qnHero&)>;  // of a target, just before its hit

// Where the record's target effect shows.
enum Shows { Nowhere, OnTargets, OnSelf, OverTargetSide, OverBackRow };

// Many skills share an effect's shape, so it is asked for at the start and waits, to be at its height with the blow.
inline double effectDelay(double secondsToTheBlow) {
    constexpr double Swell = 0.25;
    return std::max(secondsToTheBlow - Swell, 0.0);
}

// Times are frames, thirty to a second, from the start of its animation.
struct ActionRow {
    int id = 0;
    std::string_view sequence;                // empty: that of its place in the list
    ETargetType rule = ETargetType::Default;  // None: it chooses nobody
    ETargetType otherwise = ETargetType::None;
    double run = 0;          // how long it takes to its first target; 0: it stays at home
    bool runsFirst = false;  // its animation begins only there
    std::vector<double> at;  // its blows
    double pause = 0;        // after the last of them, or after each if it goes one by one
    double length = 0;       // 0: that of its animation
    Shows shows = Nowhere;
    Deed marks;              // each target, at the start
    std::string_view sound;  // with each blow,
    double soundAt = 0;      // or once, before them
    bool needsNoTarget = false;
    bool noFrame = false;    // a big skill that leaves the field bright
    bool uncounted = false;  // among the uses that the result lists
    bool paysLate = false;   // it counts, and cools down, only with its blow

    // Strikes and volleys
    bool oneByOne = false;   // a blow for each target, not one for all
    bool aimsAnew = false;   // before each blow
    bool unguarded = false;  // no guard steps in
    bool spreads = false;    // the numbers stand apart
    Condition doubled, kills;
    Rider rider;

    // Support
    std::vector<Deed> self, each;  // for itself, then for each target
    Deed one;                      // for one of them, by chance

    Deed afterwards;  // for itself, when it is home again
};

class ActingSkill : public qnBaseSkill {
public:
    ActingSkill(const SkillSeat& seat, ActionRow row, ESideType side);
    void action() override;
    double getDamageRatio(const qnHero& target) override;
    bool canMustKill(const qnHero& target) override { return row.kills && row.kills(*this, target); }

    Heroes targets;                   // they stay the same for the whole action, also when they fall
    int blows = 0;                    // of this action, with the running one
    const qnHero* aimedAt = nullptr;  // by the running hit of a strike, although a guard may take it

protected:
    // The steps of an action, in their order.
    virtual bool chooseTargets();  // false: nothing comes of it
    virtual Point destination() const;
    virtual void start();
    virtual void play(TimedSteps& steps);  // from the start to the last blow
    virtual void blow() = 0;
    virtual void land(TimedSteps& /*steps*/) {}  // at home, before the darkness lifts
    virtual void finish();
    virtual bool endsWithItsSteps() const { return true; }

    void perform();  // all of them but the first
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

// A strike in poses: it winds up at home, dashes in, strikes, and may land with a third one. The row's times count
// from the dash.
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

// Its missiles make the hits, and the last one to arrive ends the action.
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
