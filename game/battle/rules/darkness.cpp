/*
 * Keeps track of one darkness at a time: who started it, which units are lifted above it and how
 * long it has lasted. Showing a new one replaces the old. It ends when its own attacker hides it,
 * on clear, or after 6 * 390 = 2340 counted ticks.
 */
#include "game/battle/rules/darkness.h"

#include "engine/base/log.h"
#include "game/battle/rules/battle.h"

constexpr int LongestDarkness = 6 * TicksPerRealSecond;

void Darkness::showDarkNode(qnHero& attacker) {
    clear();
    attacker_ = &attacker;
}

void Darkness::hideDarkNode(qnHero& hero) {
    if (!attacker_) return;
    // Any unit's call resumes the others, but only the attacker's ends the darkness.
    battle_.resumeExclude(hero);
    if (&hero == attacker_) clear();
}

void Darkness::pushTargetList(const qnHero& attacker, const Heroes& targets) {
    // Targets of a unit that didn't start the darkness stay below it.
    if (&attacker != attacker_) return;
    for (qnHero* target : targets)
        if (target != attacker_ && !isLifted(*target)) lifted_.push_back(target);
}

void Darkness::clear() {
    attacker_ = nullptr;
    lifted_.clear();
    ticks_ = 0;
}

// Time doesn't count while the attacker is frozen: a legend may strike in the middle of its big skill.
void Darkness::update() {
    if (!attacker_ || attacker_->isFrozen() || ++ticks_ <= LongestDarkness) return;
    echo(format("battle: the darkness of hero %s has not ended in time", attacker_->getHeroId()));
    ++battle_.timeouts;
    hideDarkNode(*attacker_);
}
