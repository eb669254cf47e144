/*
 * Answers what the player may do with each trial boss from g_GameData::TrialBossInfo, and carries
 * the messages of its fights and sweeps. Replies that bring a new TrialBossInfo pass through
 * progress into updateTrialBossInfo, which swaps the whole record and then tells the windows. A
 * fight runs from the preview ack to the line-up, then through the battle mode's start request
 * into the battle, and the result route reports back with the boss and level of the start ack.
 */
#include "game/modes/trials/trial_boss_handler.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_wnd.h"
#include "game/modes/campaign/sweep_wnd.h"
#include "game/modes/trials/trial_handler.h"

static auto& bosses = g_Self::kTrialBossHandler;

// Returns a copy, so the caller's entry stays valid when a later ack replaces the list. An unknown
// id gives a default entry instead of a failure.
static TrialBossEntry getEntry(int bossId) {
    auto& list = g_GameData::TrialBossInfo->BossList;
    auto boss = std::ranges::find(list, bossId, &TrialBossEntry::BossId);
    return boss == list.end() ? TrialBossEntry{} : *boss;
}

int qnTrialBossHandler::getTrialBossLevel(int bossId) const { return getEntry(bossId).Level; }
int qnTrialBossHandler::getTrialBossCostTili(int bossId) const { return getEntry(bossId).CostTili; }

bool qnTrialBossHandler::isTrialBossOpen(int bossId) const {
    TrialBossEntry boss = getEntry(bossId);
    auto now = serverSecond();
    // The start second belongs to the period and the end second does not: with 100 and 200, the
    // boss is open from 100 through 199.
    return boss.StartTm <= now && now < boss.EndTm;
}

int qnTrialBossHandler::getNextLayer(int bossId) const {
    // The cap keeps the layer inside the table: with 10 layers, level 3 gives 4 and level 10 stays
    // at 10. The cast gives std::min two arguments of the same type.
    return std::min(getTrialBossLevel(bossId) + 1, int(qnTrialBossLayerTable.records().size()));
}

std::int64_t qnTrialBossHandler::getLeftTime(int bossId) const {
    TrialBossEntry boss = getEntry(bossId);
    auto now = serverSecond();
    // One number serves two countdowns. With a period from 100 to 200, second 40 gives 60 until
    // the start and second 150 gives 50 until the end.
    if (now < boss.EndTm) return (now < boss.StartTm ? boss.StartTm : boss.EndTm) - now;
    // The BossId test keeps a boss that is not in the list from causing a request. The new period
    // arrives with the ack, so this call still returns 0.
    if (boss.BossId) send(GS_TrialBoss_Data_Req{}, Quiet{});
    return 0;
}

// The stamina compared here is the price of a single fight, so the mark goes out once the player
// can't pay for one more.
bool qnTrialBossHandler::hasChallengeNotify(int bossId) const {
    return isTrialBossOpen(bossId) && hasEnoughMoney(EMoneyType::Tili, getTrialBossCostTili(bossId));
}
bool qnTrialBossHandler::hasRedPoint() const {
    // The lock is tested first, so a player who hasn't unlocked the trial bosses gets no mark even
    // while one is open.
    return !isLockNoTip(EFuncType::TrialBoss) &&
           std::ranges::any_of(g_GameData::TrialBossInfo->BossList,
                               [this](auto& boss) { return hasChallengeNotify(boss.BossId); });
}
RED_POINT(Force) { return bosses->hasRedPoint(); }

void qnTrialBossHandler::updateTrialBossInfo(std::optional<TrialBossInfo> info) const {
    // Without info the old record stays and no event goes out, so windows keep showing the last
    // good state.
    if (!info) return warning("invalid trialBossInfo");
    g_GameData::TrialBossInfo.edit() = std::move(*info);
    // Sent after the swap because listeners read the new record straight from g_GameData.
    Event_Update_TrialBossInfo.send();
}

// ---- Messages

static constexpr auto progress = [](auto& ack) { bosses->updateTrialBossInfo(std::move(ack.TrialBossInfo)); };
// Boss 1 maps to COMBAT_TYPE_TRIALBOSS1 and boss 3 to two above it, so the combat types must stay
// consecutive and in the order of the boss ids.
static int combatTypeOf(int bossId) { return COMBAT_TYPE_TRIALBOSS1 + bossId - 1; }

LINK(trialboss) { send(GS_TrialBoss_Data_Req{.open = true}); }
// The request comes back with its ack, and its open flag separates a visit through the link from a
// mere refresh of the data. The globe window goes up first because the boss window looks it up to
// set its scene.
static void openIfAsked(const GS_TrialBoss_Data_Ack&, const GS_TrialBoss_Data_Req& req) {
    if (!req.open) return;
    showForceWnd();
    showTrialBossWnd();
}
ON_ACK(GS_TrialBoss_Data, progress, openIfAsked)

ON_ACK(GS_TrialBoss_FightPreview, PUT(EnemyTeam), [](auto& ack) {
    hideWnd("tzTrialBossLevelWnd");
    // Boss and level travel through the line-up as param1 and param2 of the Fight, from which the
    // battle mode below builds the start request.
    showEmbattleNormal(combatTypeOf(ack.BossId), ack.BossId, ack.Level);
})
ON_ACK(GS_TrialBoss_FightStart, [](auto& ack) { enterBattle(ack, combatTypeOf(ack.BossId)); })
ON_ACK(GS_TrialBoss_FightResult, changeQuietly, progress, balance, Event_Trial_FightResult_Ack)

static void showSweep(const Swept& ack, const GS_TrialBoss_SaoDang_Req& req) {
    // The request is copied into the callback, which runs later, when the player sweeps again from
    // the window. That sends the same boss and layer, and the next ack leads back here.
    showEliteSweepWnd(ack.SaoDangList, {.tili = bosses->getTrialBossCostTili(req.BossId),
                                        .sweep = [req](int count) { sweepTrialBoss(req.BossId, req.Level, count); }});
}
void sweepTrialBoss(int boss, int layer, int count) { send(GS_TrialBoss_SaoDang_Req{boss, layer, count}); }
ON_ACK(GS_TrialBoss_SaoDang, changeQuietly, progress, showSweep)
ON_ACK(GS_TrialBoss_FastSaoDang, change, progress)

// ---- Around the battle

static const ResultRoute route({COMBAT_TYPE_TRIALBOSS1, COMBAT_TYPE_TRIALBOSS2, COMBAT_TYPE_TRIALBOSS3},
                               Event_Trial_FightResult_Ack, showBalance,
                               [](const GS_TrialBoss_FightStart_Ack& start, const BattleResult& result) {
                                   // Boss and level come from the start ack and not from a window,
                                   // so the result is reported for the fight that was really
                                   // started.
                                   return GS_TrialBoss_FightResult_Req{start.BossId, start.Level, result};
                               });

BATTLE_MODE(trialBosses, {COMBAT_TYPE_TRIALBOSS1, COMBAT_TYPE_TRIALBOSS2, COMBAT_TYPE_TRIALBOSS3},
            {.fight =
                 [](const Fight& fight) { send(GS_TrialBoss_FightStart_Req{int(fight.param1), int(fight.param2)}); },
             .onlyBoss = [](const Fight& fight) { return qnTrialBossTable[int(fight.param1)].heroId(); }})
