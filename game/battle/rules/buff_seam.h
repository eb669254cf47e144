// What the rules ask of the buffs, whose kinds they don't know. A buff acts through the unit that carries it: it raises
// the unit's flag of its own id, or changes its modifiers; the turn, the formula and the targeting read those.
#pragma once
#include "game/battle/buffs/buff_ids.h"
#include "game/battle/rules/defines.h"

class qnCombatPlayer;

struct BuffValues {
    std::optional<double> param1{}, param2{};  // what they mean is the buff's matter
    qnHero* partner = nullptr;                 // of the two halves of a guard's link
    double bubbleDelay = 0;
};
struct BuffIcon {
    int buffId = 0, layers = 0;
    bool lastTurn = false;  // it blinks
    bool operator==(const BuffIcon&) const = default;
};
struct Absorb {
    double left = 0, total = 0;
};

class BattleBuffs {
public:
    virtual ~BattleBuffs() = default;

    virtual void createCommonBuff(qnHero* /*attacker*/, qnHero&, int /*buffId*/, BuffValues = {}) {}
    virtual void createTeamBuff(qnCombatPlayer&, int /*buffId*/, double /*param1*/, double /*param2*/) {}

    virtual void update() {}  // each tick
    virtual void newHeroRoundBegin(qnHero&) {}
    virtual void newHeroRoundEnd(qnHero&) {}

    virtual void removeHeroBuffById(qnHero&, int /*buffId*/) {}
    virtual void removeHeroAllBuff(qnHero&) {}
    virtual void clearHeroShield(qnHero&) {}
    virtual void clearHeroAbsorbShield(qnHero&) {}

    virtual bool heroHasBuff(const qnHero&, int /*buffId*/) const { return false; }
    virtual bool heroHasShield(const qnHero&) const { return false; }
    virtual int layersOf(const qnHero&, int /*buffId*/) const { return 0; }
    virtual Absorb absorbOf(const qnHero&, int /*buffId*/ = 0) const { return {}; }  // 0: all its absorbing shields
    virtual std::vector<BuffIcon> iconsOf(const qnHero&) const { return {}; }        // oldest first, one for each id

    virtual void useLayer(qnHero&, int /*buffId*/) {}
    virtual double absorb(qnHero&, double damage) { return damage; }  // by its shields; answers what they leave
    virtual void showTrigger(qnHero&, int /*buffId*/) {}              // if it has that buff
};

// Set by the buffs. The battle is still empty when it calls this.
inline std::unique_ptr<BattleBuffs> (*makeBattleBuffs)(Battle&) = nullptr;
