/*
 * Drives the shared combat system through a test battle in one go, then builds a ResultInfo from
 * the units and the rows of the result and hands it over with awards through setBalanceAwards.
 * sampleResult reads that record back from combatData, so the fight has to come first.
 */
#include "game/battle/results/sample_battle.h"

#include "engine/phone/device.h"
#include "game/battle/rules/battle.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/test_battle.h"
#include "game/common/foundation/server_clock.h"

constexpr float Step = 0.25f;  // seconds
constexpr int Age = 90 * 60;

// Pairs each row with its unit by hero id, so every id in the rows must occur in side.heros.
// Attributes are numbered by their place, from 1: the values 30 and 5 become types 1 and 2.
static ResultTeam resultOf(const qnCombatPlayer& side, const std::vector<HeroFightRow>& rows) {
    ResultTeam team{*g_GameData::RoleBaseInfo};
    for (auto& row : rows) {
        auto unit = *std::ranges::find(side.heros, row.HeroId, &qnHero::getHeroId);
        auto& [detail, hurt] = team.HeroList.emplace_back(unit->battleHeroDetail);
        hurt = {row.Damage, row.Behit, row.Cure, row.IsDie, row.IsBest};
        for (auto [skill, count] : row.SkillList) hurt.SkillList.push_back({skill, count});
        for (int type = 0; double value : row.AttrList)
            detail.AttrList.push_back({++type, EAttrAdditionType::Fixed, value});
    }
    return team;
}

void fightSampleBattle() {
    // A battle that already has its record is kept, so a repeated call doesn't fight again.
    if (g_CombatSystem->hasBattle() && g_CombatSystem->combatData.balanceAckData) return;
    qnCombatTest sample;
    auto& sides = sample.levelBattleReadyAck.BattleInfo;
    sides.Self.front().RoleBaseInfo = sides.Enemy.front().RoleBaseInfo = *g_GameData::RoleBaseInfo;
    auto platform = std::exchange(g_targetPlatform, "android");  // with a desktop's health, it would take minutes
    sample.play();
    g_targetPlatform = platform;
    g_CombatSystem->setAutoCombat(true);
    auto& battle = g_CombatSystem->battle();
    while (!battle.isFinished()) g_CombatSystem->update(Step);
    g_CombatSystem->finish();

    // The outcome is set to Win3 however the fight went, while the heroes' figures come from the
    // fight. At server second 10000, the UUID ends in 4600.
    ResultInfo result{.UUID = format("1:1:%d", serverSecond() - Age),
                      .BattleType = EFuncType::Arena,
                      .Result = EBattleResult::Win3,
                      .Self = {resultOf(battle.left, battle.result().Self)},
                      .Enemy = {resultOf(battle.right, battle.result().Enemy)}};
    AwardList awards{{EResourceType::Money, EMoneyType::Gold, 12000},
                     {EResourceType::Money, EMoneyType::HeroExp, 800},
                     {EResourceType::Money, EMoneyType::Diamond, 50}};
    g_CombatSystem->setBalanceAwards(result, result.Result, awards);
}

ResultInfo sampleResult() {
    fightSampleBattle();
    return *g_CombatSystem->combatData.balanceAckData;
}
