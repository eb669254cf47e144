// The darkness behind a big skill or a timed tap, and the units shown above it.
#pragma once
#include "game/battle/rules/defines.h"

class Darkness {
public:
    explicit Darkness(Battle& battle) : battle_(battle) {}

    bool isDarking() const { return attacker_; }
    const qnHero* attacker() const { return attacker_; }
    bool isLifted(const qnHero& hero) const { return std::ranges::count(lifted_, &hero); }

    void showDarkNode(qnHero& attacker);
    void hideDarkNode(qnHero& hero);  // resumes everybody else, and ends the darkness if this unit started it
    void pushTargetList(const qnHero& attacker, const Heroes& targets);
    void clear();
    void update();  // ends a darkness that has lasted too long

private:
    Battle& battle_;
    qnHero* attacker_ = nullptr;
    Heroes lifted_;
    int ticks_ = 0;
};
