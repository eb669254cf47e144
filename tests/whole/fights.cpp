/*
 * Measures finished battles and searches for the enemy strength at which a line-up breaks even, by
 * replaying battles against scaled enemies and summing their margins.
 */
#include "tests/whole/fights.h"

#include "game/battle/system/driver.h"
#include "game/common/tables/common_tables.h"

double marginOf(const Battle& battle) {
    auto left = [](const qnCombatPlayer& side) { return side.getCurTotalHp() / side.getMaxTotalHp(); };
    return left(battle.left) - left(battle.right);
}

double lengthOf(const Battle& battle) {
    const int speed = battle.setup.playerLevel < gameCommonTable->muilt5.lvLimit ? 2 : 3;
    return battle.now() / (TicksPerSecond * COMBAT_SPEED[speed]);
}

BattleInfo withStronger(BattleInfo info, double factor) {
    for (BattleTeam& wave : info.Enemy)
        for (BattleHeroDetail& enemy : wave.HeroList)
            for (AttrTriple& attr : enemy.AttrList)
                if (attr.Attr <= EAttrType::MagicDefend) attr.Value *= factor;
    return info;
}

double headroomIn(const BattleInfo& info, const BattleSetup& setup) {
    constexpr int Steps = 7, Battles = 4;
    double low = 0.25, high = 16;
    // Bisects by ratio: the first try is sqrt(0.25 * 16) = 2, and seven halvings of the 64-fold
    // range leave bounds about 3% apart.
    for (int step = 0; step < Steps; ++step) {
        double middle = std::sqrt(low * high), margin = 0;
        BattleInfo tried = withStronger(info, middle);
        for (int battles = 0; battles < Battles; ++battles) {
            // `tried` is copied afresh at each step, so all steps fight with the same four seeds.
            ++tried.RandomSeed;
            Battle battle(tried, setup);
            BattleDriver(battle).runToEnd();
            margin += marginOf(battle);
        }
        (margin > 0 ? low : high) = middle;
    }
    return std::sqrt(low * high);
}
