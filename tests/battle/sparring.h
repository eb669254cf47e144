// A duel whose rounds don't begin until it is run on, so that a test can give buffs, use skills and deal turns itself.
// Nobody dodges or hits critically, and a hit of ratio 1 does 1000 damage, give or take two per cent.
#pragma once
#include "game/battle/buffs/buff_system.h"
#include "tests/battle/rules/teams.h"

constexpr double FullHp = 100000, Attack = 1000;

struct Fighter {
    int slot = 1;
    std::vector<int> skills;  // by their places, from the normal attack on; 0: none there
    int templateId = 0;       // 0: a hero of strength
};
using Fighters = std::vector<Fighter>;

BattleInfo recordOf(const Fighters& left, const Fighters& right);
Fighters fullSide(const Fighter& special = {});  // six who do nothing, but for that one
Fighters lairOf(int bossTemplateId);             // a boss with its company

struct Sparring : Duel {
    explicit Sparring(BattleInfo info, int combatType = COMBAT_TYPE_PATA);
    Sparring(const Fighters& left, const Fighters& right) : Sparring(recordOf(left, right)) {}
    ~Sparring() { EXPECT_EQ(battle.timeouts, 0); }

    qnBuffSystem& buffs = buffsOf(battle);
    void give(qnHero& hero, int buffId, std::optional<double> amount = {});
    void link(qnHero& guard, qnHero& ward);
    int logged(int type) const { return int(lines(type).size()); }

    void wait(double seconds);
    void use(qnHero& hero, int place);  // a skill, to its end
    void takeTurn(qnHero& hero);
    double hit(qnHero& attacker, qnHero& target, int place = 0);  // at once; answers the damage
    bool runToRound(int round);                                   // false if the battle ends before
};

inline double lost(const qnHero& hero) { return hero.baseMaxHp - hero.curHp; }
inline double lost(const qnCombatPlayer& side) { return side.getMaxTotalHp() - side.getCurTotalHp(); }
#define EXPECT_ABOUT(value, expected) EXPECT_NEAR(value, expected, std::abs(expected) * 0.021 + 2)
