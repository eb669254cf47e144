// The rules' interface to the buffs, whose kinds they don't know. A buff acts through the unit that carries it: it
// raises the flag with its own id or changes the unit's modifiers, which the turn, the formula and the targeting read.
#pragma once
#include "game/battle/buffs/buff_ids.h"
#include "game/battle/rules/defines.h"

class qnCombatPlayer;

struct BuffValues {
    std::optional<double> param1{}, param2{};  // each buff gives them its own meaning
    qnHero* partner = nullptr;                 // the other unit in a guard's link
    double bubbleDelay = 0;
};
struct BuffIcon {
    int buffId = 0, layers = 0;
    bool lastTurn = false;  // the icon blinks
    bool operator==(const BuffIcon&) const = default;
};
struct Absorb {
    double left = 0, total = 0;
};

class BattleBuffs {
public:
    virtual ~BattleBuffs() = default;

    virtual void createCommonBuff(qnHero* attacker, qnHero&, int buffId, BuffValues = {}) = 0;
    virtual void createTeamBuff(qnCombatPlayer&, int buffId, double param1, double param2) = 0;

    virtual void update() = 0;  // each tick
    virtual void newHeroRoundBegin(qnHero&) = 0;
    virtual void newHeroRoundEnd(qnHero&) = 0;

    virtual void removeHeroBuffById(qnHero&, int buffId) = 0;
    virtual void removeHeroAllBuff(qnHero&) = 0;
    virtual void clearHeroShield(qnHero&) = 0;
    virtual void clearHeroAbsorbShield(qnHero&) = 0;

    virtual bool heroHasBuff(const qnHero&, int buffId) const = 0;
    virtual bool heroHasShield(const qnHero&) const = 0;
    virtual int layersOf(const qnHero&, int buffId) const = 0;
    virtual Absorb absorbOf(const qnHero&, int buffId = 0) const = 0;  // 0: all absorbing shields
    virtual std::vector<BuffIcon> iconsOf(const qnHero&) const = 0;    // oldest first, one per id

    virtual void useLayer(qnHero&, int buffId) = 0;
    virtual double absorb(qnHero&, double damage) = 0;  // returns the damage that gets past the shields
    virtual void showTrigger(qnHero&, int buffId) = 0;  // does nothing without that buff
};

// Defined next to the buffs. The battle is still empty when this is called.
std::unique_ptr<BattleBuffs> makeBattleBuffs(Battle&);
