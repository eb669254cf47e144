// Bosses and big skills in the battle's window: every effect, pose and summoned unit that they use exists.
#include "game/common/tables/challenge_tables.h"
#include "server/common/battles.h"
#include "tests/battle/screen/fight.h"

namespace {

// Puts the player's heroes in slots 1, 3 and 5 against a boss and his line-up, then runs the game
// until something can be seen or a time limit passes.
struct SkillsOnScreen : FightTest {
    void fightBoss(std::array<int, 6> lineUp) {
        for (int slot : {1, 3, 5}) add(mine(), slot);
        theirs() = enemyTeam({.boss = 5, .lv = 30, .p = lineUp});
        for (int number = 0; auto& unit : theirs().HeroList) unit.HeroId = GivenId(format("enemy%d", ++number));
        fight(COMBAT_TYPE_TRIALBOSS1);
        g_CombatSystem->setSpeed(3);
    }
    // Needs a boss on the right side, so call it only after fightBoss().
    static qnHero& boss() { return **std::ranges::find_if(battle().right.heros, &qnHero::hasBossState); }
    // Being on the field is not enough: the unit must be ready to fight and its view shown. The
    // boss himself does not count, even if he stands in that slot.
    bool untilSeen(int slot) {
        auto seen = [slot] {
            const qnHero* unit = battle().right.getHeroByIndex(slot);
            return unit && unit->isReadyFight && !unit->hasBossState() && viewOf(*unit).shown();
        };
        return game.until(seen, 120);
    }
};

}

TEST_F(SkillsOnScreen, TheHydrasRunesRiseWhenSheFalls) {
    fightBoss(qnTrialBossTable[1].p);
    EXPECT_TRUE(untilSeen(1));
    // A blow of the boss's whole health brings about the fall without a long fight.
    calcOnlyShieldValue(&hero(), boss(), boss().maxHp);
    ASSERT_TRUE(untilSeen(4));
    ASSERT_TRUE(game.until([] { return boss().getGaugePercent() == 75; }, 120));
    game.shot("hydra_fallen");
    ASSERT_TRUE(game.until([] { return boss().isExecBigSkilling(); }, 120));
    game.run(0.4);
    game.shot("hydra_risen");
}

TEST_F(SkillsOnScreen, TheFoxMirrorsAHero) {
    fightBoss(qnTrialBossTable[2].p);
    ASSERT_TRUE(game.until([] { return battle().right.heros.size() == 2; }, 120));
    EXPECT_TRUE(untilSeen(enemy().slot));
    game.shot("fox_mirror");
}

TEST_F(SkillsOnScreen, TheDragonLeavesAPhantomInItsPlace) {
    fightBoss(qnTrialBossTable[3].p);
    // With 1 health the hero falls to the next blow that hurts him.
    hero().curHp = 1;
    ASSERT_TRUE(untilSeen(5));
    game.run(0.5);
    game.shot("dragon_caged");
    EXPECT_TRUE(boss().has(BuffId::CageOfFlames));
    // The boss must stand further left than his slot's usual place.
    EXPECT_LT(boss().fixPosition.x, getCombatHeroPos(ForceType::Right, boss().slot).x) << "or half of it is unseen";
}
