// Windows around a fight against a big boss: the offer of a revival, the result, a sweep's awards, and the records.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/line_up/player_head.h"
#include "game/battle/results/balance_panel.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/rules/battle.h"
#include "game/battle/screen/battle_hold.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/modes/world/boss_windows.h"

using g_Self::kWorldBossHandler;

// Gives 0 without a battle, so the windows that show it can also open outside one.
static std::int64_t damageDealt() {
    return g_CombatSystem->hasBattle() ? g_CombatSystem->battle().left.getBigBossHitHpStat() : 0;
}

// Repeats the id, UUID and seed of the start ack, so the request names the very fight that is to
// go on. Without such an ack nothing is sent.
static void askRevival() {
    auto* start = g_CombatSystem->fightReadyAckData<GS_WorldBoss_FightStart_Ack>();
    if (start) send(GS_WorldBoss_FightReborn_Req{start->Bid, start->BattleInfo.UUID, start->BattleInfo.RandomSeed});
}

static void showRecord(Panel cell, const BossRecord& record) {
    // A record without role info keeps its row, with an invisible fighter. The head is still
    // filled, from an empty info, so that the cell has defined content.
    cell.part("fighter").opacity = record.RoleBaseInfo ? 1 : 0;
    showPlayer(cell, record.RoleBaseInfo.value_or(RoleBaseInfo{}));
    cell.text("hurt", record.Hurt);
    // The difference can fall below zero if the record's time lies ahead of the clock, so it is
    // held at 0.
    cell.text("time", getPassTimeShort(std::max(secondsSince(record.Time), 0.0)));
    // The result is copied because the tap may come after the record itself is gone.
    cell.onTap("row", [result = record.ResultInfo] { showComBalanceDataWnd(result); });
}

namespace {
// The battle is paused while this window is open. Closing it means giving up.
class tzWorldBossRebornWnd : public qnBaseWnd {
public:
    tzWorldBossRebornWnd() : qnBaseWnd("modes/world_boss_reborn", {.outside = ""}) {
        // The tap just sends the request. The window stays, and the battle with it, until the ack
        // arrives.
        onTap("btnReborn", askRevival);
        onTap("btnGiveUp", [this] { hide(); });
        // A battle that ends in the meantime leaves nothing to revive for, so the offer closes by
        // itself.
        onEvent(Event_Combat_Finish, [this] { hide(); });
        onEvent(Event_GS_WorldBoss_FightReborn_Ack, [this] {
            // The ack alone is no permission: the handler's state decides whether the fighters
            // return. The window closes in both cases.
            if (kWorldBossHandler->reborn == ECommonState::YES) g_CombatSystem->reborn();
            hide();
        });
    }

    void refresh() {
        hold_.hold();
        text("hurt", foramatCurrency(damageDealt()));
    }
    // Releasing in onHide() covers the ways out that go through hide(): giving up, the end of the
    // battle and the ack. A path that skipped it would leave the battle held.
    void onHide() override { hold_.release(); }

private:
    BattleHold hold_;
};

// Shows the damage, rank and awards after the fight, and hands control back to the mode that was
// fought. The button and the back key both leave through onBackspace().
class tzWorldBossBalanceWnd : public ResultWnd {
public:
    tzWorldBossBalanceWnd() : ResultWnd("modes/world_boss_balance") {
        onTap("done", [this] { onBackspace(); });
        onTap("statistics", showBalanceDataWnd);
    }

    void refresh() {
        text("hurt", foramatCurrency(damageDealt()));
        int rank = kWorldBossHandler->selfRankData.Rank;
        // A rank of 0 means none, and fights of other combat types don't show one even if the
        // handler still holds a number.
        show("rank", rank && g_CombatSystem->getCombatType() == COMBAT_TYPE_WORLDBOSS);
        say("rank", 18043, rank);  // "Today's rank: %d"
        auto& best = part<qnHeroAvatar>("best");
        // The panel's refresh() fills in the awards and returns the hero to display, so this one
        // line does both.
        best.refresh(panel_.refresh(mergeAwards(g_CombatSystem->combatData.awardList)));
        best.playWinAnimation();
        run("page").play("", "arrive");
    }

    // The mode is looked up first, while the combat type is that of this battle. The window hides
    // before `closed` runs, as that step may lead to another window.
    void onBackspace() override {
        auto& fought = battleMode(g_CombatSystem->getCombatType());
        hide();
        fire(fought.closed);
    }

private:
    qnBalancePanel panel_{*this};
};

// Shows the outcome of a sweep from what kWorldBossHandler holds, so sweepAwardList and
// selfRankData must be set before it opens.
class tzWorldBossSweepWnd : public qnBaseWnd {
public:
    tzWorldBossSweepWnd() : qnBaseWnd("modes/world_boss_sweep") {
        onTap("done", [this] { hide(); });
    }

    void refresh(bool isLegionBoss) {
        AwardList awards = mergeAwards(kWorldBossHandler->sweepAwardList);
        // For a legion boss the damage part is hidden; its text is still filled below, without
        // effect on the screen.
        show("damage", !isLegionBoss);
        text("hurt", foramatCurrency(kWorldBossHandler->selfRankData.Value));
        show("empty", awards.empty());
        slots("awards").fill(awards);
        slots("awards").appear();
    }
};

class tzBossRecordWnd : public qnBaseWnd {
public:
    tzBossRecordWnd() : qnBaseWnd("modes/boss_record") {}
    void refresh(const std::vector<BossRecord>& records) {
        // Scrolls to the first record, so a new list doesn't open at the place where an earlier
        // one was left.
        list("records").fill(records, showRecord).scrollTo(0);
        show("empty", records.empty());
    }
};
}

void showWorldBossRebornWnd() { openWnd<tzWorldBossRebornWnd>(); }
void showWorldBossSweepWnd(bool isLegionBoss) { openWnd<tzWorldBossSweepWnd>(isLegionBoss); }
void showBossRecordWnd(const std::vector<BossRecord>& records) { openWnd<tzBossRecordWnd>(records); }

void showWorldBossBalance() {
    // A battle may have run at another speed; back at 1, the result window plays its animations at
    // normal pace.
    g_GameStateMachine->setTimeScale(1);
    openWnd<tzWorldBossBalanceWnd>();
}

WINDOW(tzWorldBossRebornWnd, showWorldBossRebornWnd)
WINDOW(tzWorldBossBalanceWnd, [] {
    // The balance window reads damage, combat type and awards from the combat system, so a sample
    // battle has to be fought before it opens.
    fightSampleBattle();
    showWorldBossBalance();
})
WINDOW(tzWorldBossSweepWnd, [] {
    // The sweep window takes its contents from the handler, so samples are put there first: one
    // award in gold, one in hero souls, and the damage.
    kWorldBossHandler->sweepAwardList = {{EResourceType::Money, EMoneyType::Gold, 48000},
                                         {EResourceType::Money, EMoneyType::HeroSoul, 30}};
    kWorldBossHandler->selfRankData.Value = 48'750;
    showWorldBossSweepWnd();
})
WINDOW(tzBossRecordWnd, [] { send(GS_WorldBoss_RecordList_Req{}); })
