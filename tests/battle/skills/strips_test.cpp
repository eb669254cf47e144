// Big skills and legends in the battle's window. SHOTS=shots ./test Strips draws them frame by frame.
#include "game/battle/field/seen_at.h"
#include "game/common/tables/skill_tables.h"
#include "tests/battle/screen/fight.h"

namespace {

// The parameter is the hero, legend or god under test. The enemy side has swordsmen in slots 1 to
// 3 and an archer in slot 5.
struct Strips : FightTest, testing::WithParamInterface<int> {
    Strips() {
        for (int slot : {1, 2, 3, 5}) add(theirs(), slot, Tough, 100, slot < 4 ? Swordsman : Archer);
        // Slot 2 stays free on this side, because the tests of big skills and of vanishing put
        // their own hero there.
        for (int slot : {1, 3, 5}) add(mine(), slot, Tough, 100, slot < 4 ? Swordsman : Archer);
        mine().RoleBaseInfo.FV = 100000;
    }
    // Repeats the command until the combat system accepts it, so a test needn't know when the
    // battle is ready to take it.
    bool untilObeyed(Command::Kind kind, int value = 0) {
        return game.until([=] { return g_CombatSystem->command(kind, value); }, 30);
    }

    // Returns the effects that were on the field at the first hit, if there was one.
    std::set<int> watch(std::string_view name, std::vector<int> effectIds = {}) {
        // That makes ninety frames of 1/30 second, three seconds in all, with pictures after
        // frames 9, 18 and so on, numbered 0 to 9.
        constexpr int Pictures = 10, FramesBetween = 9;
        std::set<int> seen;
        // A hit is noticed as a change from this value, so the watch has to begin before the blow
        // lands.
        double health = battle().right.getCurTotalHp();
        bool struck = false;
        for (int frame = 1; frame <= Pictures * FramesBetween; ++frame) {
            game.run(1 / 30.0);
            if (frame % FramesBetween == 0) game.shot(format("%s%d_%d", name, GetParam(), frame / FramesBetween - 1));
            if (struck || battle().right.getCurTotalHp() == health) continue;
            struck = true;
            for (int id : effectIds)
                if (shows(format("effect%d", id))) seen.insert(id);
        }
        return seen;
    }
};
struct BigSkillStrips : Strips {};
struct LegendStrips : Strips {};
struct VanishingStrips : Strips {};
struct GodStrips : Strips {};

}

TEST_P(BigSkillStrips, TheEffectIsThereWhenTheBlowComes) {
    add(mine(), 2, Tough, 100, GetParam());
    fight();
    hero(1).addMp(qnHero::maxMp);
    ASSERT_TRUE(untilObeyed(Command::BigSkill, hero(1).serial));
    game.run(0.4);
    // The row's key is the hero's id followed by a 1: hero 1107 has row 11071.
    const HeroSkillRow& skill = qnHeroSkillTable[GetParam() * 10 + 1];
    // An empty set fails too, so this also catches a blow that never came.
    EXPECT_THAT(watch("skill", {skill.targetEffectId}), testing::ElementsAre(skill.targetEffectId));
}
INSTANTIATE_TEST_SUITE_P(, BigSkillStrips, testing::Values(1107, 1201, 2201));  // by hero

TEST_P(LegendStrips, TheEffectIsThereWhenTheBlowComes) {
    // Legend 1 should show effect 712, legend 4 effect 742.
    int legend = GetParam(), overTheEnemy = 702 + 10 * legend;
    mine().Formation = {
        .FormationId = legend, .SkillList = {{legend * 100 + 1, ESkillType::Active, 10}}, .Energy = 100};
    fight();
    ASSERT_TRUE(untilObeyed(Command::Legend));
    EXPECT_THAT(watch("legend", {overTheEnemy}), testing::ElementsAre(overTheEnemy));
}
INSTANTIATE_TEST_SUITE_P(, LegendStrips, testing::Values(1, 2, 4));

TEST_P(VanishingStrips, HeIsGoneForATurnAndThenHomeAgain) {
    add(mine(), 2, Tough, 100, GetParam());
    fight();
    qnHero& rider = hero(1);
    rider.addMp(qnHero::maxMp);
    ASSERT_TRUE(untilObeyed(Command::BigSkill, rider.serial));
    // He must be seen to go first; otherwise the next wait could end before he has even left.
    ASSERT_TRUE(game.until([&] { return !viewOf(rider).shown(); }, 30));
    ASSERT_TRUE(game.until([&] { return !rider.hasVanished; }, 60));
    watch("return");
    EXPECT_TRUE(viewOf(rider).shown());
    EXPECT_EQ(viewOf(rider).position, seenAt(rider.fixPosition));
}
INSTANTIATE_TEST_SUITE_P(, VanishingStrips, testing::Values(1101));

TEST_P(GodStrips, HisBigSkillStrikes) {
    theirs().HeroList.clear();
    add(theirs(), 5, Tough, 100, GetParam());
    fight();
    enemy().addMp(qnHero::maxMp);
    ASSERT_TRUE(game.until([] { return enemy().isExecBigSkilling(); }, 30));
    watch("god");
    // Three heroes stand on the left, so anything below three times Tough means that the blow cost
    // health.
    EXPECT_LT(battle().left.getCurTotalHp(), 3 * Tough);
}
INSTANTIATE_TEST_SUITE_P(, GodStrips, testing::Values(90001, 90002, 90003));
