/*
 * Builds a battle from the two configured hero lists and fights it without the server. test()
 * fills the record, and play() hands that same record to the combat system, so the seed stays the
 * same until test() runs again. At the end the route's sender answers itself: it sets empty awards
 * and sends the very event that ResultDelivery waits for, which lets the result window open.
 */
#include "game/battle/system/test_battle.h"

#include "engine/base/random.h"
#include "game/battle/system/result_routes.h"
#include "game/common/tables/battle_tables.h"
#include "game/common/tables/hero_tables.h"

constexpr int TestScene = 7;

// A battle built by the client isn't reported to the server and brings no awards.
static const ResultRoute route({COMBAT_TYPE_LOCALTEST}, Event_LocalTest_FightResult_Ack, showBalance,
                               [](const BattleReady&, const BattleResult& result) -> ResultSender {
                                   // Copies just the outcome, since the sender runs later than the
                                   // call that prepares it.
                                   return [outcome = result.Result] {
                                       g_CombatSystem->setBalanceAwards({}, outcome, {});
                                       Event_LocalTest_FightResult_Ack.send();
                                   };
                               });

BattleHeroDetail makeTestHero(int templateId, int slot, int level, GivenId heroId) {
    const HeroRow& row = qnHeroTable[templateId];
    BattleHeroDetail hero{.HeroId = std::move(heroId), .TemplateId = templateId, .Index = slot, .Level = level};
    hero.Arms = {row.armsType, row.armsLevel};
    // Skill places count from 1, and an empty place still uses up its number: {5, 0, 9} gives
    // skills at places 1 and 3.
    for (int place = 0; place < int(row.skillId.size()); ++place)
        if (row.skillId[place]) hero.SkillList.push_back({place + 1, row.skillId[place]});
    return hero;
}

static BattleTeam testTeam(int side, const std::vector<int>& templates, int formationId) {
    BattleTeam team;
    team.RoleBaseInfo.FV = 1000;
    team.Formation = {.FormationId = formationId, .Level = 2, .ActSkill = {102, ESkillType::Active, 1}};
    // A zero leaves its slot free: {12, 0, 15} fills slots 1 and 3. Hero ids are ten times the
    // side plus the slot, so they stay distinct between the sides for up to ten slots.
    for (int slot = 1; int templateId : templates) {
        if (templateId)
            team.HeroList.push_back(makeTestHero(templateId, slot, tzCombatTest_Data->level, side * 10 + slot));
        ++slot;
    }
    return team;
}

void qnCombatTest::test() {
    levelBattleReadyAck.BattleInfo = {.BattleType = EFuncType::World,
                                      .RandomSeed = random(1'234'560, 12'345'678),
                                      .Self = {testTeam(ForceType::Left, tzCombatTest_Data->LeftHeroList, 3)},
                                      .Enemy = {testTeam(ForceType::Right, tzCombatTest_Data->RightHeroList, 1)}};
}

void qnCombatTest::play() const {
    g_CombatSystem->combatSceneId = TestScene;
    g_CombatSystem->startBattle(levelBattleReadyAck, COMBAT_TYPE_LOCALTEST);
}
