// Handles the server's answers about the world boss, and the course of a fight against it.
#include "engine/base/at_start.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/rules/battle.h"
#include "game/battle/screen/combat_box.h"
#include "game/battle/system/last_chance.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/link.h"
#include "game/modes/world/boss_windows.h"

using g_Self::kWorldBossHandler;

// Shared by the answers that carry all three parts. WorldBossInfo goes first because each of the
// two updates sends Event_Update_WorldBoss, and listeners read the info at once. The first event
// still finds the old boxes; the second one corrects that.
static constexpr auto putState = [](auto& ack) {
    g_GameData::WorldBossInfo.edit() = ack.WorldBossInfo;
    kWorldBossHandler->updateSelfRankData(ack.SelfRankData);
    kWorldBossHandler->updateWorldBossDetail(ack.WorldBossDetail);
};

LINK(worldboss) { send(GS_WorldBoss_Data_Req{.openBoss = true}); }

// The flag is read from the request, not from the answer. A request without openBoss, such as the
// quiet one the boss window sends to update itself, stores the data and opens nothing.
ON_ACK(GS_WorldBoss_Data, putState, [](auto&, auto& req) {
    if (req.openBoss) showWorldBossWnd();
})
ON_ACK(
    GS_WorldBoss_SaoDang, putState, changeQuietly,
    [](auto& ack) { kWorldBossHandler->sweepAwardList = ack.AwardList.value_or(AwardList{}); },
    Event_WorldBoss_SaoDong_Ack)
ON_ACK(GS_WorldBoss_BuyCombat, PUT(WorldBossInfo), change, Event_Update_WorldBoss)
ON_ACK(GS_WorldBoss_RankList, [](auto& ack) {
    kWorldBossHandler->updateRankListData(ack.RankList);
    showWorldBossRankWnd(ack.RankList);
})
ON_ACK(GS_WorldBoss_RecordList, [](auto& ack) { showBossRecordWnd(ack.RecordList); })

// ---- A fight

ON_ACK(GS_WorldBoss_FightPreview, PUT(EnemyTeam),
       [](auto& ack) { showEmbattleNormal(COMBAT_TYPE_WORLDBOSS, ack.Bid, ack.Bid); })

static void startFight(const Fight& fight) { send(GS_WorldBoss_FightStart_Req{.Bid = int(fight.param1)}); }
// The fight carries two numbers: param1 goes to the server as the Bid, and param2 picks the scene.
static int sceneOf(const Fight& fight) { return worldBossScene(int(fight.param2)); }
BATTLE_MODE(worldBoss, {COMBAT_TYPE_WORLDBOSS}, {.fight = startFight, .scene = sceneOf})

ON_ACK(GS_WorldBoss_FightStart, [](auto& ack) {
    // If the last battle can't be left, the answer is dropped before anything is reset, so the
    // state of that battle stays whole.
    if (!leaveLastBattle()) return;
    // Both flags belong to a single fight, so they are reset before the new battle begins. A
    // leftover isRebornOffered would deny the player the offer in this fight.
    kWorldBossHandler->reborn = ECommonState::NO;
    kWorldBossHandler->isRebornOffered = false;
    kWorldBossHandler->updateWorldBossDetail(ack.WorldBossDetail);
    enterBattle(ack, COMBAT_TYPE_WORLDBOSS);
})

static HurtThresholds thresholds() { return thresholdsOf(kWorldBossHandler->worldBossDetail.HurtList); }

static bool offerRevival() {
    // The order matters: the exchange runs only when the whole left side has died, so the offer
    // isn't used up earlier. The first such defeat sets the flag and opens the window; a second
    // one in the same fight finds it set and returns false.
    if (!g_CombatSystem->battle().left.isAllDied() || std::exchange(kWorldBossHandler->isRebornOffered, true))
        return false;
    showWorldBossRebornWnd();
    return true;
}

// The functions themselves are registered, not their results, so the thresholds are read from the
// boxes known at the time of the call.
static const AtStart joinsBattles([] {
    g_bossHurtList[COMBAT_TYPE_WORLDBOSS] = thresholds;
    g_lastChance[COMBAT_TYPE_WORLDBOSS] = offerRevival;
});

ON_ACK(
    GS_WorldBoss_FightReborn,
    [](auto& ack) {
        g_CombatSystem->setUUID(ack.UUID);
        kWorldBossHandler->reborn = ack.Reborn;
    },
    Event_GS_WorldBoss_FightReborn_Ack)

// Called once per fight, so a result that is sent again still reports the revival.
static GS_WorldBoss_FightResult_Req resultOf(const GS_WorldBoss_FightStart_Ack& start, const BattleResult& result) {
    kWorldBossHandler->worldbossHurt = g_CombatSystem->battle().left.getBigBossHitHpStat();
    // The exchange reads the revival and sets it back to NO in one step. A second call for the
    // same fight would therefore report no revival.
    return {start.Bid, kWorldBossHandler->worldbossHurt, std::exchange(kWorldBossHandler->reborn, ECommonState::NO),
            result};
}
static const ResultRoute route({COMBAT_TYPE_WORLDBOSS}, Event_WorldBoss_FightResult_Ack, showWorldBossBalance,
                               resultOf);

// putState is listed before balance, as the result is meant to be shown with the new rank and
// boxes.
ON_ACK(GS_WorldBoss_FightResult, putState, changeQuietly, balance, Event_WorldBoss_FightResult_Ack)
