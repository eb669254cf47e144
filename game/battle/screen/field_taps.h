// What the player can tap on the field itself: the ring of a timed tap, and the energy balls that the fallen leave.
#pragma once
#include "game/battle/field/battle_field.h"

class TimedTap : public Node {
public:
    explicit TimedTap(const BattleField& field);
    void update();
    void showGrade(EQTEEval grade);

private:
    const BattleField& field_;
    Node &face_, &grade_;
    qnUIAnimation& ring_;
    int serial_ = 0;   // the ring being drawn
    float drawn_ = 0;  // how far it has closed, from 0 to 1
};

class qnCombatEnergyBall : public Node {
public:
    qnCombatEnergyBall(int ball, Point place);  // its button's id is "ball" and that number
    void leave();

private:
    qnUIAnimation* orb_;
};
