// Small battles for tests: plain heroes with round numbers, and a battle that the test runs step by step.
//
//     Duel duel(record({plain(1)}, {plain(1, {{EAttrType::HP, 500}})}));
//     duel.untilLogged(REPORT_TYPE_DIE);
#pragma once
#include "game/battle/rules/attacks.h"
#include "game/battle/system/driver.h"
#include "tests/expect.h"

// A hero of strength: 10000 health, 1000 of both attacks, no defence, no luck, and the generic strike.
BattleHeroDetail plain(int slot, std::map<int, double> attrs = {}, std::vector<int> skills = {SkillId_NormalAttack});
BattleHeroDetail asBoss(BattleHeroDetail hero);
BattleHeroDetail ofType(int heroType, BattleHeroDetail hero);

using Wave = std::vector<BattleHeroDetail>;
// Hero ids are "L" or "R", wave, slot: "R12".
BattleInfo wavesRecord(std::vector<Wave> left, std::vector<Wave> right);
inline BattleInfo record(Wave left, Wave right) { return wavesRecord({std::move(left)}, {std::move(right)}); }

// A skill without an action, for hits that the test makes itself.
struct TestSkill : qnBaseSkill {
    TestSkill(qnHero& hero, int skillId = SkillId_NormalAttack, int place = NormalAttack);
};

struct Duel {
    explicit Duel(BattleInfo info, BattleSetup setup = {.combatType = COMBAT_TYPE_FORCE});
    Battle battle;
    BattleDriver driver{battle};

    qnHero& left(int slot = 1) { return *battle.left.getHeroByIndex(slot); }
    qnHero& right(int slot = 1) { return *battle.right.getHeroByIndex(slot); }

    void run(double battleSeconds);
    bool until(const std::function<bool()>& is);  // tick by tick; false if the battle ends first
    bool untilLogged(int type, std::size_t times = 1);
    int outcome();  // runs the battle to its end

    std::vector<BattleLog::Line> lines(int type) const;
    std::string who(int type) const;  // the heroes in those lines: "L11 R11"
};
