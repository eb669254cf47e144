// Counts a battle's rounds and hands out its turns.
#pragma once
#include "game/battle/rules/defines.h"

class qnCombatRound {
public:
    static constexpr int FatigueRound = 4;  // from this round of a wave on, every round wears the defences down
    qnCombatRound(Battle& battle, int maxRound) : battle_(battle), maxRound_(maxRound) {}

    bool needRefreshSeqTable = false;  // a skill has summoned or moved a unit; takes effect next round
    bool timeIsUp = false;

    bool isStarted() const { return started_; }
    int getCurRound() const { return curRound_; }      // within the wave; 0 before the first
    int getAccumRound() const { return accumRound_; }  // over all waves
    int getMaxRound() const { return maxRound_; }
    qnHero* attackerHero() const { return attacker_; }
    const Heroes& tableSeqHeros() const { return table_; }  // the order of turns

    bool isNeedWait() const;  // a turn, a big skill, a legend, a flag or a ring is going on
    bool isTimeOver() const;  // by the clock or by the rounds

    void start();  // called for the battle and for each wave
    void reborn();
    void update();
    void restartWatchdog() { turnTicks_ = 0; }

private:
    void generateSeqTable();
    void nextRound();
    void reviveSnake();
    bool isHeldUp() const;
    bool curRoundIsOver() const;
    void watchTurn();
    bool fireBigSkill();
    qnHero* nextAttacker();

    Battle& battle_;
    bool started_ = false;
    int maxRound_, curRound_ = 0, accumRound_ = 0;
    Heroes table_;
    std::size_t dealt_ = 0;  // turns taken from the table this round
    qnHero* attacker_ = nullptr;
    int turnTicks_ = 0;
};
