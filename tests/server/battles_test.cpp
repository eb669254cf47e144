// How the server creates and ends battles.
#include "server/common/battles.h"

#include "game/battle/system/driver.h"
#include "protocol/force.h"
#include "protocol/tamper.h"
#include "server/common/population.h"
#include "tests/server/ask.h"

namespace {
struct GS_Test_Result_Req {
    ::BattleResult BattleResult;
    FIELDS(GS_Test_Result_Req, BattleResult)
};
struct GS_Test_Result_Ack : BattleBalance {
    FIELDS_OF(BattleBalance, GS_Test_Result_Ack)
};

struct BattlesTest : testing::Test {
    // The subject 70 is also the number of diamonds that the rule below pays for a win. There are
    // two waves of enemies, which won() relies on when it names a hero of Enemy[1].
    BattleInfo open(int type = EFuncType::Force, AwardList cost = {}) {
        return openBattle(player, {.type = type,
                                   .subject = 70,
                                   .enemy = enemyWaves(qnForceNpcTable, {101021, 101031}),
                                   .cost = std::move(cost)});
    }
    // Takes seed and hero ids from the battle itself, so that must have an own hero and a second
    // wave. Damage 900 and energy 40 are looked for again in the answer and in the next battle.
    static GS_Test_Result_Req won(const BattleInfo& battle) {
        BattleResult result{.UUID = battle.UUID,
                            .RandomSeed = battle.RandomSeed,
                            .Result = EBattleResult::Win3,
                            .Energy = 40,
                            .Self = {{.HeroId = battle.Self[0].HeroList[0].HeroId, .Damage = 900}},
                            .Enemy = {{.HeroId = battle.Enemy[1].HeroList[0].HeroId, .IsDie = 1}}};
        // Signed last, since a field changed after signing makes the server refuse the result, as
        // `edited` shows below.
        return {signedResult(result, battle)};
    }
    std::int64_t diamonds() { return player.count(EResourceType::Money, EMoneyType::Diamond); }
    TestPlayer player;
};
}

SERVE_RESULT(GS_Test_Result, EFuncType::Force) {
    if (battle.won()) player.give(EResourceType::Money, EMoneyType::Diamond, battle.subject);
}

TEST_F(BattlesTest, AResultIsPaidOnceAndAnsweredAlikeAgain) {
    const auto before = diamonds();
    auto request = won(open());
    Message first = served(player, request);
    EXPECT_EQ(served(player, request).text, first.text);
    EXPECT_EQ(open().Self[0].Formation.Energy, 40);
    EXPECT_EQ(served(player, request).text, first.text) << "also with the next battle open";
    // Three servings of one request bring one payment: 70, not 210.
    EXPECT_EQ(diamonds(), before + 70);

    ResultInfo result = fromJson<GS_Test_Result_Ack>(first.text).ResultInfo;
    EXPECT_EQ(result.Self.at(0).HeroList.at(0).HurtData.Damage, 900);
    EXPECT_EQ(result.Enemy.back().HeroList.at(0).HeroDetail.State, EBattleHeroState::Boss);
    EXPECT_TRUE(findResult(player.world(), result.UUID));
}

TEST_F(BattlesTest, NobodyFillsTheRecordsWithSkills) {
    const BattleInfo battle = open();
    BattleResult result = won(battle).BattleResult;
    // The result is signed again after this change, so the length of the list is what is tested
    // and not the signature: of 100,000 entries the answer keeps 4.
    result.Self[0].SkillList.assign(100'000, {1, 1});
    auto ack = ask<GS_Test_Result_Ack>(player, GS_Test_Result_Req{signedResult(result, battle)});
    EXPECT_EQ(ack.ResultInfo.Self.at(0).HeroList.at(0).HurtData.SkillList.size(), 4u);
}

TEST_F(BattlesTest, AFightIsPaidWithItsResultAndLeavingItBringsNoNewLuck) {
    const auto before = diamonds();
    // The cost is everything the player has, so it cannot be paid twice.
    const AwardList cost{{EResourceType::Money, EMoneyType::Diamond, before}};
    const auto seed = open(EFuncType::Force, cost).RandomSeed;
    // Opening a battle of another mode leaves the first one. Coming back must give the old seed,
    // and until a result arrives nothing is paid.
    open(EFuncType::Arena);
    BattleInfo again = open(EFuncType::Force, cost);
    EXPECT_EQ(again.RandomSeed, seed);
    EXPECT_EQ(diamonds(), before);
    EXPECT_EQ(refusal(player, won(again)), 0);
    // That is before - before + 70: the result takes the cost and adds the reward for the win.
    EXPECT_EQ(diamonds(), 70);
    EXPECT_NE(open().RandomSeed, seed);
    // Only 70 diamonds are left, too few for the cost, so the opening itself is refused.
    EXPECT_THROW(open(EFuncType::Force, cost), Refusal);
}

TEST_F(BattlesTest, OnlyTheOpenBattleOfItsOwnModeEnds) {
    const auto before = diamonds();
    EXPECT_EQ(refusal(player, GS_Test_Result_Req{{.Result = EBattleResult::Win3}}), EErrorCode::FightRefused);
    EXPECT_EQ(refusal(player, won(open(EFuncType::Arena))), EErrorCode::FightRefused);
    // The next open() replaces this battle, so its result comes too late although it is signed
    // correctly.
    auto givenUp = won(open());
    BattleInfo battle = open();
    auto request = won(battle), otherSeed = request, fourStars = request, edited = request, bare = request;
    ++otherSeed.BattleResult.RandomSeed;
    ++fourStars.BattleResult.Result;
    // With a fresh signature, these two have to be refused for the wrong seed and for a result
    // above Win3.
    for (auto* resigned : {&otherSeed, &fourStars})
        resigned->BattleResult = signedResult(resigned->BattleResult, battle);
    // Here the signature stays as it was and no longer matches the damage.
    ++edited.BattleResult.Self[0].Damage;
    bare.BattleResult.Sign.clear();
    for (auto& wrong : {givenUp, otherSeed, fourStars, edited, bare}) EXPECT_NE(refusal(player, wrong), 0);
    EXPECT_EQ(diamonds(), before);
    EXPECT_EQ(refusal(player, request), 0) << "a refusal leaves it open";
}

TEST_F(BattlesTest, ARivalBringsAllThatTheyHave) {
    BattleTeam rival = teamOf(*player.world().find(inventedId(1)));
    BattleInfo battle = openBattle(player, {.type = EFuncType::Arena, .enemy = {rival, rival}, .buffs = {{701, 0.2}}});
    EXPECT_EQ(battle.Self[0].HeroList.at(0).Index, 2);
    EXPECT_EQ(battle.Self[0].BuffList.at(0).Value1, 0.2);
    EXPECT_TRUE(rival.Flag.TemplateId && rival.Formation.ActSkill.SkillId && rival.RoleBaseInfo.FV);
    std::set<std::string> ids{battle.Self[0].HeroList[0].HeroId};
    for (auto& wave : battle.Enemy)
        for (auto& hero : wave.HeroList) {
            ids.insert(hero.HeroId);
            ASSERT_EQ(hero.BuffList.size(), 4u) << "two gems and a suit of runes";
            EXPECT_GT(hero.BuffList[0].Value1, 0);
        }
    // The own hero and twelve enemies: the same rival fights as both waves, yet their heroes must
    // not share ids.
    EXPECT_EQ(ids.size(), 13u);
}

TEST_F(BattlesTest, InventedPlayersCouldHaveComeAsFarAsTheySay) {
    World& world = player.world();
    // Lets the given player's team fight instead of the test player's, and counts Win1 or better
    // as a win.
    auto wins = [&](Player& who, int combatType, std::vector<BattleTeam> enemy) {
        BattleInfo battle = buildBattle(world, {.enemy = std::move(enemy), .self = {teamOf(who)}});
        return fightUnseen(battle, {.combatType = combatType, .playerId = who.id()}).Result >= EBattleResult::Win1;
    };
    for (int place : {1, 400, 1000, 1800, 2600, 3300}) {
        SCOPED_TRACE(place);
        Player& who = *world.find(inventedId(place));
        auto& passed = qnForceLevelTable[who.read(g_GameData::ForceInfo).LevelId];
        EXPECT_TRUE(wins(who, COMBAT_TYPE_FORCE, enemyWaves(qnForceNpcTable, passed.npcList)));
        // Someone 1000 places further down must lose, so place 3300 needs invented players down to
        // 4300.
        EXPECT_FALSE(wins(*world.find(inventedId(place + 1000)), COMBAT_TYPE_ARENA, {teamOf(who)}));
    }
}
