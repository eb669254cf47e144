// One buff on one unit. It changes the unit in `initMy` and undoes that in `free`; what follows from it is the matter
// of the turn, the formula and the targeting, which read the unit.
#pragma once
#include "game/battle/rules/battle.h"
#include "game/common/tables/skill_tables.h"

struct BuffSeat {
    qnHero* attacker;  // who gives it; nobody for the battle itself, a legend or a flag
    qnHero& hero;
    const HeroBuffRow& record;
    BuffValues values;
};

class qnBaseBuff {
public:
    explicit qnBaseBuff(const BuffSeat& seat);
    qnBaseBuff(const qnBaseBuff&) = delete;
    virtual ~qnBaseBuff() = default;

    qnHero* const attacker;
    qnHero& hero;
    const HeroBuffRow& buffRecord;
    const int buffId;
    const BuffValues values;
    const int startRound;

    int buffAccumCurRound = 0;  // its unit's own turns since it was given or renewed
    int buffLayer = 0;
    Absorb absorb;          // of a shield that absorbs
    bool watchful = false;  // it needs `update` and `isEnd` with every tick, not only when its unit has fallen
    bool removed = false;

    bool isDebuff() const { return buffRecord.is(EBuffTag::Debuff); }
    bool isShield() const { return buffRecord.is(EBuffTag::Shield); }
    virtual bool isAbsorbShield() const { return false; }
    void addAbsorbValue(std::optional<double> amount);
    bool layerIsFull() const { return buffLayer >= buffRecord.layer; }

    bool isAllEnd() const { return isEnd() || buffAccumCurRound >= buffRecord.round; }  // at the end of a turn
    bool isOneRoundEnd() const { return buffRecord.round - buffAccumCurRound == 1; }
    void resetRound() { buffAccumCurRound = 0; }
    void setMaxRound() { buffAccumCurRound = buffRecord.round + 1; }  // it ends with its unit's next turn

    void showBubble() const;  // the word or the loop with which it comes

    virtual void initMy() = 0;  // it is not yet among its unit's buffs
    virtual void free() {}      // and no longer
    virtual void addLayer(int /*layers*/) {}
    virtual void update() {}
    virtual void newHeroRound() { ++buffAccumCurRound; }
    virtual bool isEnd() const;  // at once, without a line in the log
};

// Raises its unit's flag of the same id.
class FlagBuff : public qnBaseBuff {
public:
    using qnBaseBuff::qnBaseBuff;
    void initMy() override { hero.raiseFlag(buffId); }
    void free() override;
};

// The register of buffs, which their families fill themselves. A maker that answers null refuses the buff.
using BuffMaker = std::function<std::unique_ptr<qnBaseBuff>(const BuffSeat&)>;
bool registerBuff(int buffId, BuffMaker maker);
template <class Buff>
bool registerBuffs(std::initializer_list<int> buffIds) {
    for (int id : buffIds) registerBuff(id, [](const BuffSeat& seat) { return std::make_unique<Buff>(seat); });
    return true;
}
const BuffMaker* findBuffMaker(int buffId);
