/*
 * Builds the line-up of a big boss, limits claimed damage, and makes up damage and fight records
 * for invented players. inventRecord takes its boss from bigBossTeam, at the fighter's own level.
 */
#include "server/battle/big_boss.h"

#include "game/common/tables/challenge_tables.h"
#include "server/common/battles.h"
#include "server/common/population.h"
#include "server/heroes/line_up.h"

BattleTeam bigBossTeam(int hero, int level) {
    constexpr int BossSlot = 5;
    LineUpRow row{.boss = BossSlot, .lv = level, .diff = kWorldBossBaseTable->diff};
    // Slots count from 1, the array from 0.
    row.p[BossSlot - 1] = hero;
    return enemyTeam(row);
}

std::int64_t provenHurt(std::int64_t claimed, const ResultInfo& result) {
    std::int64_t taken = 0;
    for (auto& wave : result.Enemy)
        for (auto& enemy : wave.HeroList) taken += enemy.HurtData.Behit;
    // A claim of 900 with 700 taken gives 700; a negative one gives 0.
    return std::max<std::int64_t>(0, std::min(claimed, taken));
}

std::int64_t hurtAtPlace(int place) {
    double level = double(levelAtPlace(place)) / levelAtPlace(1),
           within = 1 - 0.4 * std::sqrt(double(place - 1) / InventedPlayers);
    // The last term falls by one per place, so neighbours with equal products still differ. Places
    // start at 1.
    return std::int64_t(double(kWorldBossBaseTable->bestHurt) * std::pow(level, 2.5) * within) + InventedPlayers -
           place;
}

// The heroes share the damage by their power, and have all fallen.
BossRecord inventRecord(const Player& fighter, int bossHero, int function, std::int64_t hurt, std::int64_t time) {
    // Summed first, as each share is divided by it; it must not be 0.
    std::int64_t power = 0;
    TipsInfo team = lineUpOf(fighter);
    for (auto& hero : team.HeroList) power += hero.FV;
    BattleTeam boss = bigBossTeam(bossHero, fighter.level());
    ResultTeam own{team.RoleBaseInfo}, enemy{boss.RoleBaseInfo, {{boss.HeroList.front(), {.Behit = hurt}}}};
    auto& [bossDetail, bossFigures] = enemy.HeroList.front();
    for (auto& attribute : bossDetail.AttrList) attribute.Value /= boss.Factor;
    for (auto& hero : team.HeroList) {
        // With 1000 damage, powers 300 and 100 give 750 and 250; fractions are dropped.
        own.HeroList.push_back(
            {hero, {.Damage = hurt * hero.FV / power, .Behit = hero.FV, .IsDie = ECommonState::YES}});
        bossFigures.Damage += hero.FV;
    }
    // Needs at least one hero; among equals the first is best.
    std::ranges::max_element(own.HeroList, {}, [](auto& hero) { return hero.HurtData.Damage; })->HurtData.IsBest =
        ECommonState::YES;
    return {team.RoleBaseInfo,
            hurt,
            time,
            {.UUID = format("0:0:%d", time), .BattleType = function, .Self = {own}, .Enemy = {enemy}}};
}
