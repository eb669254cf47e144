// What the six legends share: their passives, their strength, and how each attack opens and closes.
#pragma once
#include "game/battle/buffs/buff_system.h"

class Legend : public qnBaseLegendSkill {
public:
    // A legend's skills are numbered 100 x its id + their place. The passives in these places switch something on:
    static constexpr int Sign = 4, Crown = 9;  // in the legend's own attack
    static constexpr int Rage = 7;             // in the formula

    Legend(qnCombatPlayer& side, const BattleFormation& battleGod);
    void execInitPassiveSkill(qnHero& hero) override;

protected:
    qnCombatPlayer& side;
    Battle& battle;

    qnHero& actingHero() const { return *side.heros.front(); }  // dead or alive
    double amount() const;                                      // strength of the blow, shield or heal
    bool has(int place) const { return flags.contains(skillIdAt(place)); }
    // Only draws a chance if the legend has that passive.
    bool succeeds(int place, int perMille) { return has(place) && battle.isSucceedRate(perMille); }
    void give(qnHero& hero, int buffId, BuffValues values = {}) {
        battle.buffs->createCommonBuff(nullptr, hero, buffId, values);
    }
    bool strike(qnHero& target, int effectId, int attackType);  // true: it did damage

    // Darkens the field and freezes everybody. The legend's own steps follow, timed from here, and then `close`.
    TimedSteps open(int riseEffectId);
    void close(TimedSteps& steps, int endFrame);

private:
    int skillIdAt(int place) const { return battleGod.FormationId * 100 + place; }
    void applyPassive(int place, qnHero& hero);

    const BattleFormation& battleGod;
    LegendSkillInfo ActSkill;
    bool isFirst = true;  // its passives are logged only once
};
