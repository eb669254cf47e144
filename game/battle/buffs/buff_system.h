// All buffs of a battle: who can get one, what a second one of the same kind does, and when they end.
//
//     buffsOf(battle).createCommonBuff(&giver, target, BuffId::Poisoned, {.param1 = 2});  // two layers
//
// A buff may give or remove others as it starts or ends, so every operation here is reentrant.
#pragma once
#include "game/battle/buffs/buff.h"

class qnBuffSystem : public BattleBuffs {
public:
    explicit qnBuffSystem(Battle& battle) : battle_(battle) {}

    void createCommonBuff(qnHero* attacker, qnHero& hero, int buffId, BuffValues values = {}) override;
    void createTeamBuff(qnCombatPlayer& side, int buffId, double param1, double param2) override;

    void update() override;
    void newHeroRoundBegin(qnHero& hero) override;
    void newHeroRoundEnd(qnHero& hero) override;

    void removeHeroBuffById(qnHero& hero, int buffId) override;
    void removeHeroAllBuff(qnHero& hero) override;
    void clearHeroShield(qnHero& hero) override;
    void clearHeroAbsorbShield(qnHero& hero) override;
    // These spare buffs that can't be cleared, and return how many they removed. "Ok" means any but a debuff.
    int removeHeroAllDebuff(qnHero& hero) { return clear(hero, &qnBaseBuff::isDebuff, All); }
    int removeHeroOneDebuff(qnHero& hero) { return clear(hero, &qnBaseBuff::isDebuff, Newest); }
    int removeHeroAllOkbuff(qnHero& hero) { return clear(hero, std::not_fn(&qnBaseBuff::isDebuff), All); }
    int removeHeroOneOkbuff(qnHero& hero) { return clear(hero, std::not_fn(&qnBaseBuff::isDebuff), Newest); }
    int removeHeroTypebuff(qnHero& hero, int buffTag);  // the newest with that tag
    void resetHeroAllDebuff(qnHero& hero);              // their durations start over

    qnBaseBuff* getHeroHasBuff(const qnHero& hero, int buffId) const;  // the oldest; valid until the next tick
    bool heroHasBuff(const qnHero& hero, int buffId) const override { return getHeroHasBuff(hero, buffId); }
    bool heroHasDebuff(const qnHero& hero) const;
    bool heroHasDebuffThisRound(const qnHero& hero) const;
    bool heroHasShield(const qnHero& hero) const override;
    bool hasAllLayers(const qnHero& hero, int buffId) const;
    int layersOf(const qnHero& hero, int buffId) const override;
    Absorb absorbOf(const qnHero& hero, int buffId = 0) const override;
    double caclAbsorbShield(const qnHero& hero) const { return absorbOf(hero).left; }
    std::vector<BuffIcon> iconsOf(const qnHero& hero) const override;

    void useLayer(qnHero& hero, int buffId) override;
    double absorb(qnHero& hero, double damage) override;
    void showTrigger(qnHero& hero, int buffId) override;

private:
    enum class Exit { Logged, Silent };
    using Test = std::function<bool(const qnBaseBuff&)>;
    static constexpr int Newest = 1, All = std::numeric_limits<int>::max();  // how many to remove

    struct Carried {  // one unit's buffs
        // Oldest first. Removed buffs stay until the next tick, so that loops over the list keep their place.
        std::vector<std::unique_ptr<qnBaseBuff>> buffList;
        // Most ticks change nothing, so buffs are only checked if `watched`, or once their unit has fallen.
        bool watched = false, endWithHero = false;
    };

    Carried& of(const qnHero& hero) const;
    std::vector<qnBaseBuff*> carriedBy(const qnHero& hero) const;
    void endWhatIsOver(Carried& carried);
    void spreadAlongChain(const BuffSeat& seat);
    bool renew(qnBaseBuff& held, const BuffValues& values);
    void add(const BuffSeat& seat, const BuffMaker& make);
    void remove(qnBaseBuff& buff, Exit exit);
    int removeWhere(const qnHero& hero, Exit exit, const Test& test, int most = All);
    int clear(const qnHero& hero, const Test& test, int most);

    Battle& battle_;
    mutable std::deque<Carried> bySerial_;
};

inline qnBuffSystem& buffsOf(Battle& battle) { return static_cast<qnBuffSystem&>(*battle.buffs); }
