// What the player can do in a battle besides big skills: the focus, timed taps and energy balls.
#pragma once
#include "game/battle/rules/defines.h"

// The enemy that the player's heroes aim at.
class qnCombatFocus {
public:
    qnHero* target = nullptr;
    int getCountdown() const { return cdRound_; }  // rounds until the player may choose again
    bool setTarget(qnHero& hero);
    void newRound() { cdRound_ = std::max(cdRound_ - 1, 0); }

private:
    int cdRound_ = 0;
};

// A hit may bring up a ring; tapped in time, it lets the hero strike again, up to four times. One chain runs at a time.
class qnCombatQte {
public:
    static constexpr int COMBAT_QTE_MAX_COMBO = 5, COMBAT_QTE_ROUND_PROTECT = 3;
    explicit qnCombatQte(Battle& battle) : battle_(battle) {}

    struct Ring {
        int serial = 0;  // counts the battle's rings
        const qnHero* target = nullptr;
        bool first = false;   // the first ring of its chain
        bool shown = false;   // until its time is up, even after the tap
        bool graded = false;  // the button is gone
    };
    const Ring& ring() const { return ring_; }
    qnHero* getQteAttack() const { return attacker_; }
    qnHero* getQteTarget() const { return target_; }
    bool isBusy() const { return ring_.shown || target_; }  // no big skill, legend or focus until it is over
    bool isQteRedoing(const qnHero& hero) const { return &hero == attacker_; }
    double getQteEvalDamage(const qnHero& hero) const;

    void checkQte(qnHero& attacker, qnHero& target, const qnBaseSkill& skill, double damage);
    bool setQteEval(EQTEEval grade);
    bool endRing();
    void update();
    void resetQteSection();

private:
    bool mayStart(const qnHero& attacker, const qnHero& target, const qnBaseSkill& skill) const;
    void enterQte(qnHero& attacker, qnHero& target);
    void showRing(bool first);
    void exitQte();

    Battle& battle_;
    Ring ring_;
    qnHero *attacker_ = nullptr, *target_ = nullptr;
    EQTEEval grade_ = EQTEEval::Bad;
    int combo_ = 0;
    std::map<int, int> lastRound_;  // by unit serial: the round in which the unit last started or suffered a chain
};
int calcTriggerRate(const qnHero& attacker, const qnHero& target);  // chance of a new chain, per mille

// Energy balls, which the dead leave for the other side's legend.
class EnergyBalls {
public:
    explicit EnergyBalls(Battle& battle) : battle_(battle) {}

    struct Ball {
        int id;
        int forceType;  // the dead unit's side
        Point place;
        int energy;
        int appeared;  // tick
        bool gathering = false, given = false;
    };
    const std::vector<Ball>& list() const { return balls_; }

    void heroDied(const qnHero& hero);
    bool gather(int id);
    void gatherEnergyBallImmediate();
    void update();

private:
    void gather(Ball& ball);
    void give(Ball& ball);
    Battle& battle_;
    std::vector<Ball> balls_;
    int made_ = 0;
};
