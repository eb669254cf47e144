// The darkness behind a big skill or a timed tap, and who stands above it.
#pragma once
#include "game/battle/rules/defines.h"

class Darkness {
public:
    explicit Darkness(Battle& battle) : battle_(battle) {}

    bool isDarking() const { return attacker_; }
    const qnHero* attacker() const { return attacker_; }
    bool isLifted(const qnHero& hero) const { return std::ranges::count(lifted_, &hero); }

    void showDarkNode(qnHero& attacker);
    void hideDarkNode(qnHero& hero);  // wakes all others; the darkness goes if it is this unit's
    void pushTargetList(const qnHero& attacker, const Heroes& targets);
    void clear();
    void update();  // one that was forgotten ends by itself

private:
    Battle& battle_;
    qnHero* attacker_ = nullptr;
    Heroes lifted_;
    int ticks_ = 0;
};
