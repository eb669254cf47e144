// A battle in which nothing happens by itself until `runUntil`. Nobody dodges or hits critically, and a hit of ratio 1
// does 1000 damage, give or take two per cent.
#pragma once
#include "game/battle/buffs/buff_system.h"
#include "game/battle/rules/formula.h"
#include "game/battle/rules/skill.h"
#include "game/battle/system/driver.h"
#include "tests/expect.h"

constexpr double FullHp = 100000, Attack = 1000;

struct Fighter {
    int slot = 1;
    std::vector<int> skills;  // by their places, from the normal attack on; 0: none there
    int templateId = 1001;
    double hp = FullHp;
};

BattleHeroDetail detailOf(const Fighter& fighter, int side);
BattleInfo recordOf(const std::vector<Fighter>& left, const std::vector<Fighter>& right);
std::vector<Fighter> fullSide(const Fighter& special = {});  // six who do nothing, but for that one

class Sparring {
public:
    explicit Sparring(BattleInfo info, int combatType = COMBAT_TYPE_PATA);
    Sparring(const std::vector<Fighter>& left, const std::vector<Fighter>& right) : Sparring(recordOf(left, right)) {}
    ~Sparring() { EXPECT_EQ(battle.timeouts, 0); }

    Battle battle;
    qnBuffSystem& buffs = buffsOf(battle);

    qnHero& ours(int slot = 1) { return *battle.left.getHeroByIndex(slot); }
    qnHero& theirs(int slot = 1) { return *battle.right.getHeroByIndex(slot); }
    void give(qnHero& hero, int buffId, std::optional<double> amount = {});
    int logged(int type) const;

    void wait(double seconds);
    void use(qnHero& hero, int place);  // a skill, to its end
    void takeTurn(qnHero& hero);
    double hit(qnHero& attacker, qnHero& target, int place = 0);  // at once; answers the damage

    // Lets the battle run; false if it ends first.
    bool runUntil(const std::function<bool()>& done);
    bool runToRound(int round);

private:
    BattleDriver driver{battle};
};

inline double lost(const qnHero& hero) { return hero.baseMaxHp - hero.curHp; }
#define EXPECT_ABOUT(value, expected) EXPECT_NEAR(value, expected, std::abs(expected) * 0.021 + 2)
