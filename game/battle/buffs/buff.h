// One buff on one unit. It changes the unit in `initMy` and undoes that in `free`. The turn, the formula and the
// targeting read the unit and do the rest.
#pragma once
#include "game/battle/rules/battle.h"
#include "game/common/tables/skill_tables.h"

struct BuffSeat {
    qnHero* attacker;  // who gives it; null for the battle itself, a legend or a flag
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

    int buffAccumCurRound = 0;  // turns its unit has had since it was given or renewed
    int buffLayer = 0;
    Absorb absorb;          // for absorbing shields
    bool watchful = false;  // needs `update` and `isEnd` every tick, not only once its unit has fallen
    bool removed = false;

    bool isDebuff() const { return buffRecord.is(EBuffTag::Debuff); }
    bool isShield() const { return buffRecord.is(EBuffTag::Shield); }
    virtual bool isAbsorbShield() const { return false; }
    void addAbsorbValue(std::optional<double> amount);
    bool layerIsFull() const { return buffLayer >= buffRecord.layer; }

    bool isAllEnd() const { return isEnd() || buffAccumCurRound >= buffRecord.round; }  // asked at the end of a turn
    bool isOneRoundEnd() const { return buffRecord.round - buffAccumCurRound == 1; }
    void resetRound() { buffAccumCurRound = 0; }
    void setMaxRound() { buffAccumCurRound = buffRecord.round + 1; }  // ends with its unit's next turn

    void showBubble() const;  // the word or looping effect that announces it

    virtual void initMy() = 0;  // called before it joins its unit's buffs
    virtual void free() {}      // called once it has left them
    virtual void addLayer(int /*layers*/) {}
    virtual void update() {}
    virtual void newHeroRound() { ++buffAccumCurRound; }
    virtual bool isEnd() const;  // true: ends at once, without a log entry
};

// Raises its unit's flag of the same id.
class FlagBuff : public qnBaseBuff {
public:
    using qnBaseBuff::qnBaseBuff;
    void initMy() override { hero.raiseFlag(buffId); }
    void free() override;
};

// Buffs register themselves. A maker that returns null refuses the buff.
using BuffMaker = std::function<std::unique_ptr<qnBaseBuff>(const BuffSeat&)>;
bool registerBuff(int buffId, BuffMaker maker);
template <class Buff>
bool registerBuffs(std::initializer_list<int> buffIds) {
    for (int id : buffIds) registerBuff(id, [](const BuffSeat& seat) { return std::make_unique<Buff>(seat); });
    return true;
}
const BuffMaker* findBuffMaker(int buffId);
