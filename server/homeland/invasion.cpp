// Invasions of the homeland: announced, under way, over, and after a rest the next. Beating one makes the next harder.
#include "game/battle/buffs/buff_ids.h"
#include "protocol/formation.h"
#include "protocol/homeland_force.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/homeland/land.h"

// Keeps one invasion per land and serves the fights in it. `openLand` calls `keepInvasion`, which
// replaces the invasion once its rest is over and picks players near the level of its row as
// invaders. Each win takes one invader off `EnemyList`, and the empty list opens the boss fight.
// Beating the boss sets `KillTm`, which closes the invasion, starts the longer rest and raises the
// next number. Previews and starts build the enemy through the same functions, so both make the
// same checks.
constexpr std::int64_t RestIfMissed = Hour, RestIfBeaten = 20 * Hour;  // one a day can be beaten

constexpr std::int64_t BossSubject = 0;  // for invaders it is their id

// A beaten invasion rests from `KillTm`, a missed one from `EndTm`: one that ended unbeaten at
// 10:00 is due at 11:00.
bool isInvasionDue(const HomeForceInfo& last) {
    return serverTime() >= (last.KillTm ? last.KillTm + RestIfBeaten : last.EndTm + RestIfMissed);
}

void keepInvasion(Player& player, Land& land) {
    HomeForceInfo& force = land.info.ForceInfo;
    if (!isInvasionDue(force)) return;

    // Beaten 3 gives 4, missed 3 gives 3 again, and 0 becomes 1. The upper bound repeats the last
    // record, so the records must be numbered from 1 without gaps.
    int number = std::clamp(force.ForceId + (force.KillTm > 0), 1, int(homeForceRecords.size()));
    auto& row = homeForceRecords[number];
    force = {.ForceId = number, .BossId = row.bossId};
    force.StartTm = serverTime() + (land.rich ? 0 : kHomeBaseTable->force.startMinute * Minute);
    force.EndTm = force.StartTm + kHomeBaseTable->force.endMinute * Minute;
    for (Player* invader : playersNear(player.world(), row.lv, std::min(row.darkIn, MostInvaders))) {
        auto& role = invader->read(g_GameData::RoleBaseInfo);
        force.EnemyList.push_back({role.RoleId, role.AvatarId, role.HeadId});
    }
    // Keeps the original number while wins shorten `EnemyList`.
    force.EnemyCount = int(force.EnemyList.size());
}

// Invaders can be fought as soon as they are announced.
static const HomeForceInfo& needInvasion(Player& player) {
    // `openLand` may put a new invasion in place of a due one, so the state is judged after it.
    const HomeForceInfo& force = openLand(player).ForceInfo;
    need(!force.KillTm && force.stateAt(serverTime()) != EForceState::Over, EErrorCode::NotInOpenTime);
    return force;
}

// The invader's line-up, at the strength set by the invasion.
static BattleTeam invaderTeam(Player& player, std::int64_t roleId) {
    auto& force = needInvasion(player);
    // A beaten invader has left the list and can't be fought again.
    need(entryOf(force.EnemyList, &HomeInvader::RoleId, roleId), EErrorCode::PlayerNotFound);
    const Player& invader = need(player.world().find(roleId), EErrorCode::PlayerNotFound);
    auto& row = homeForceRecords[force.ForceId];
    LineUpRow lineUp{.lv = row.lv, .diff = row.diff};
    auto& heroes = invader.read(g_GameData::BattleLayout).Layout;
    // The two line-ups may differ in size, so the shorter one sets how many heroes are copied.
    std::copy_n(heroes.begin(), std::min(heroes.size(), lineUp.p.size()), lineUp.p.begin());
    BattleTeam team = enemyTeam(lineUp);
    team.RoleBaseInfo.RoleName = invader.read(g_GameData::RoleBaseInfo).RoleName;
    return team;
}

static BattleTeam bossTeam(Player& player) {
    auto& force = needInvasion(player);
    // If no invaders were found at the start, the boss can be fought right away.
    need(force.EnemyList.empty(), EErrorCode::NotCleared);
    auto& row = homeForceRecords[force.ForceId];
    auto& boss = homeForceBossRecords[force.BossId];
    return enemyTeam({.boss = boss.boss, .bossLvl = row.bossLvl, .lv = row.lv, .diff = row.bossDiff, .p = boss.p});
}

std::vector<BattleBuff> lightBuffs(const HomelandInfo& land) {
    double share = homeLightRecords[land.MapInfo.MainTower.Light].attrAdd;
    // A light level that adds nothing gives no buffs at all, rather than five empty ones.
    if (!share) return {};
    return {{SideBuff::Health, share},
            {SideBuff::PhysicalAttack, share},
            {SideBuff::PhysicalDefence, share},
            {SideBuff::MagicAttack, share},
            {SideBuff::MagicDefence, share}};
}

static BattleInfo openFight(Player& player, std::int64_t subject, BattleTeam enemy) {
    // Reading is enough here: the caller's `invaderTeam` or `bossTeam` argument has already run
    // `openLand` before this body starts.
    auto& land = player.read(keptLand).info;
    return openBattle(player, {.type = EFuncType::Homeland,
                               .subject = subject,
                               .enemy = {std::move(enemy)},
                               .buffs = lightBuffs(land),
                               .cost = {homeForceRecords[land.ForceInfo.ForceId].fightCost}});
}

SERVE(GS_HomelandForce_FightPreview) {
    ack.PlayerId = req.PlayerId;
    ack.EnemyTeam = invaderTeam(player, req.PlayerId);
}

SERVE(GS_HomelandForce_FightStart) {
    ack.PlayerId = req.PlayerId;
    ack.BattleInfo = openFight(player, req.PlayerId, invaderTeam(player, req.PlayerId));
}

SERVE_RESULT(GS_HomelandForce_FightResult, EFuncType::Homeland) {
    // Invaders, the boss and wild robbers share one battle type, so the subject must show which
    // fight this was.
    need(isInvented(battle.subject));
    HomeForceInfo& force = openLand(player).ForceInfo;
    // `erase_if` returns the number removed, so a second win over the same invader pays nothing.
    if (battle.won() && std::erase_if(force.EnemyList, [&](auto& invader) { return invader.RoleId == battle.subject; }))
        player.give(homeForceRecords[force.ForceId].awardList);
    closeLand(player);
    ack.ForceInfo = force;
}

SERVE(GS_HomelandForce_BossFightPreview) { ack.EnemyTeam = bossTeam(player); }
SERVE(GS_HomelandForce_BossFightStart) { ack.BattleInfo = openFight(player, BossSubject, bossTeam(player)); }

SERVE_RESULT(GS_HomelandForce_BossFightResult, EFuncType::Homeland) {
    need(battle.subject == BossSubject);
    HomelandInfo& land = openLand(player);
    // `openLand` may just have replaced the invasion, so its state is tested again. The test of
    // `KillTm` keeps a second win from paying twice.
    if (HomeForceInfo& force = land.ForceInfo; battle.won() && force.EnemyList.empty() && !force.KillTm) {
        force.KillTm = serverTime() - 1;  // the invasion ends once that second has passed
        player.give(homeForceRecords[force.ForceId].bossAwardList);
        did(player, ETaskType::HomelandForcePass);
    }
    // Rebuilds `MainTask`, which is why the answer is copied after it.
    closeLand(player);
    ack.ForceInfo = land.ForceInfo;
    ack.MainTask = land.MainTask;
}
