// A duel whose rounds only begin when it is run on, so that a test can give buffs, use skills and take turns itself.
// Nobody dodges or hits critically, and a hit of ratio 1 does 1000 damage, plus or minus two per cent.
#pragma once
#include "game/battle/buffs/buff_system.h"
#include "tests/battle/rules/teams.h"

constexpr double FullHp = 100000, Attack = 1000;

struct Fighter {
    int slot = 1;
    std::vector<int> skills;  // by place, starting with the normal attack; 0: none
    int templateId = 0;       // 0: a hero of strength
};
using Fighters = std::vector<Fighter>;

BattleInfo recordOf(const Fighters& left, const Fighters& right);
Fighters fullSide(const Fighter& special = {});  // six heroes who do nothing, except for `special`
Fighters lairOf(int bossTemplateId);             // a boss with its companions

struct Sparring : Duel {
    explicit Sparring(BattleInfo info, int combatType = COMBAT_TYPE_PATA);
    Sparring(const Fighters& left, const Fighters& right) : Sparring(recordOf(left, right)) {}
    ~Sparring() { EXPECT_EQ(battle.timeouts, 0); }

    qnBuffSystem& buffs = buffsOf(battle);
    void give(qnHero& hero, int buffId, std::optional<double> amount = {});
    void link(qnHero& guard, qnHero& ward);
    int logged(int type) const { return int(lines(type).size()); }

    void wait(double seconds);
    void use(qnHero& hero, int place);  // uses a skill and waits for its end
    void takeTurn(qnHero& hero);
    double hit(qnHero& attacker, qnHero& target, int place = 0);  // hits at once; returns the damage
    bool runToRound(int round);                                   // false if the battle ends first
};

inline double lost(const qnHero& hero) { return hero.baseMaxHp - hero.curHp; }
inline double lost(const qnCombatPlayer& side) { return side.getMaxTotalHp() - side.getCurTotalHp(); }
#define EXPECT_ABOUT(value, expected) EXPECT_NEAR(value, expected, std::abs(expected) * 0.021 + 2)
