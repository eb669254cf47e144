#include "game/battle/rules/darkness.h"

#include "game/battle/rules/battle.h"

constexpr int LongestDarkness = 6 * TicksPerRealSecond;
constexpr int LongestUnderALegend = 8 * TicksPerRealSecond;

void Darkness::showDarkNode(qnHero& attacker) {
    clear();
    attacker_ = &attacker;
}

void Darkness::hideDarkNode(qnHero& hero) {
    if (!attacker_) return;
    battle_.resumeExclude(hero);
    if (&hero == attacker_) clear();
}

void Darkness::pushTargetList(const qnHero& attacker, const Heroes& targets) {
    if (&attacker != attacker_) return;
    for (qnHero* target : targets)
        if (target != attacker_ && !isLifted(*target)) lifted_.push_back(target);
}

void Darkness::clear() {
    attacker_ = nullptr;
    lifted_.clear();
    ticks_ = 0;
}

void Darkness::update() {
    if (!attacker_) return;
    bool underALegend = battle_.left.legend.isExecBigSkilling();
    if (++ticks_ > (underALegend ? LongestUnderALegend : LongestDarkness)) hideDarkNode(*attacker_);
}
