/*
 * Turns a battle into the result that is reported: the grade, the round reached, and a row of
 * statistics for each unit that getHeroListSkipHelper returns. getBattleResult puts it together
 * from both sides and only reads the battle.
 */
#include "game/battle/rules/outcome.h"

#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "protocol/challenge.h"

constexpr std::size_t ReportedSkills = 4;

int calcFightResult(const Battle& battle) {
    const qnCombatPlayer &player = battle.left, &enemy = battle.right;
    int living = player.getLivedHeroCount(), trial = battle.setup.trialType;
    // Without survivors nothing counts as won. A RoundLive trial needs no more than a survivor, so
    // it is decided before the enemy is looked at.
    if (living == 0 || trial > ETrialType::GoldFarming) return EBattleResult::Fail;
    if (trial == ETrialType::RoundLive) return EBattleResult::Win1;

    // An empty field isn't enough while further sections are to come.
    bool beaten = enemy.getLivedHeroCount() == 0 && enemy.curSection >= enemy.maxSection;
    if (!beaten || battle.rounds.getCurRound() > battle.rounds.getMaxRound()) return EBattleResult::Fail;
    int lost = int(player.heros.size()) - living;
    // Each unit lost costs one step from Win3, but a win never falls below Win1: with five units,
    // losing one gives the grade below Win3.
    return std::max(EBattleResult::Win3 - lost, EBattleResult::Win1);
}

static HeroFightRow rowOf(const qnHero& hero) {
    HeroFightRow row{.HeroId = hero.getHeroId(),
                     .Damage = hero.damageStat,
                     .Cure = hero.cureStat,
                     .Behit = hero.behitStat,
                     .Kills = hero.killStat,
                     .IsDie = hero.isDie(),
                     .HPPct = hero.getHpPercent(),
                     .MPPct = hero.getMpPercent()};
    // Reports the first four skills in list order, leaving out the normal attack so that it takes
    // no place.
    for (auto& skill : hero.skillList)
        if (!skill->isNormalAttack() && row.SkillList.size() < ReportedSkills)
            row.SkillList.push_back({skill->skillId, skill->callNumber});
    // Rounded to hundredths: 17 digits wouldn't be read back exactly, which would break the result's signature.
    for (int type = EAttrType::MinNum; type <= EAttrType::MaxNum; ++type)
        row.AttrList[type - 1] = std::round(hero.attr(type) * 100) / 100;
    return row;
}

static std::vector<HeroFightRow> rowsOf(const qnCombatPlayer& side) {
    Heroes heroes = side.getHeroListSkipHelper();
    // For an empty side this is the end of the list, which is never read, because the loop below
    // doesn't run then.
    auto best = std::ranges::max_element(heroes, {}, &qnHero::getMvpData);
    std::vector<HeroFightRow> rows;
    // Compares units and not scores, so of several with the same top score only the first is best.
    // If nobody scored above 0, nobody is.
    for (qnHero* hero : heroes) rows.emplace_back(rowOf(*hero)).IsBest = hero == *best && hero->getMvpData() > 0;
    return rows;
}

BattleResult getBattleResult(const Battle& battle) {
    return {.UUID = battle.info.UUID,
            .BattleType = battle.info.BattleType,
            .Round = battle.rounds.getAccumRound(),
            .RandomSeed = battle.info.RandomSeed,
            .Result = calcFightResult(battle),
            .Energy = battle.left.legend.getEnergyPercent(),
            .Self = rowsOf(battle.left),
            .Enemy = rowsOf(battle.right)};
}
