// What the six legends share: their passives, their strength, and the frame in which each fires.
#pragma once
#include "game/battle/buffs/buff_system.h"

class Legend : public qnBaseLegendSkill {
public:
    // A legend's skills are numbered 100 x its id + their place. The passives in these places switch something on:
    static constexpr int Sign = 4, Crown = 9;  // in its own firing
    static constexpr int Rage = 7;             // in the formula

    Legend(qnCombatPlayer& side, const BattleFormation& battleGod);
    void execInitPassiveSkill(qnHero& hero) override;

protected:
    qnCombatPlayer& side;
    Battle& battle;

    qnHero& actingHero() const { return *side.heros.front(); }  // dead or alive
    double amount() const;                                      // of a blow, a shield or a heal
    bool has(int place) const { return flags.contains(skillIdAt(place)); }
    bool succeeds(int place, int perMille) { return has(place) && battle.isSucceedRate(perMille); }  // or draws nothing
    void give(qnHero& hero, int buffId, BuffValues values = {}) {
        battle.buffs->createCommonBuff(nullptr, hero, buffId, values);
    }
    bool strike(qnHero& target, int effectId, int attackType);  // true: it did damage

    // Darkens the field and freezes everybody; then come its own steps, counted from here, and `close`.
    TimedSteps open(int riseEffectId);
    void close(TimedSteps& steps, int endFrame);

private:
    int skillIdAt(int place) const { return battleGod.FormationId * 100 + place; }
    void applyPassive(int place, qnHero& hero);

    const BattleFormation& battleGod;
    LegendSkillInfo ActSkill;
    bool isFirst = true;  // the log names its passives once
};
