// The course of a fight against the guild's boss: line-up, buffs, battle and result. Also handles its other answers.
#include "engine/base/at_start.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/rules/battle.h"
#include "game/battle/screen/combat_box.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/modes/world/boss_windows.h"
#include "game/social/guild/legion_help.h"

namespace {
// Offers buffs for diamonds before the battle. The choice lives only in chosen_: each tap changes
// it and redraws cards and price, and the server hears of it once, when the fight starts.
class tzLegionBossBuffWnd : public qnBaseWnd {
public:
    tzLegionBossBuffWnd() : qnBaseWnd("modes/legion_bossbuff", {.begins = true}) {
        money({EMoneyType::Diamond});
        onTap("fight", [this] { fight(); });
    }

    void refresh() {
        // Each refresh starts with nothing chosen, so buffs from an earlier fight are never
        // carried over unseen.
        chosen_.clear();
        showChoice();
    }

private:
    bool isChosen(int buffId) const { return std::ranges::count(chosen_, buffId); }

    // Added up anew from the table each time, so it can't drift from the choice. Two chosen buffs
    // at 20 and 50 give 70, and none gives 0.
    int price() const {
        int sum = 0;
        for (auto& buff : kLegionBaseTable->boss.combatBuff) sum += isChosen(buff.buffId) ? buff.costDiamond : 0;
        return sum;
    }

    void toggle(int buffId) {
        // erase returns how many it removed. Zero means that the buff wasn't chosen, so it is
        // added; an id is therefore in the list at most once.
        if (!std::erase(chosen_, buffId)) chosen_.push_back(buffId);
        showChoice();
    }

    void showChoice() {
        for (int number = 0; auto& buff : kLegionBaseTable->boss.combatBuff) {
            // Cards are numbered from 1 by their place in the table, while the choice is kept by
            // buffId. The two needn't agree.
            Panel card = panel(format("buff%d", ++number));
            card.state("", isChosen(buff.buffId) ? "chosen" : "");
            card.cost("buffPrice", EMoneyType::Diamond, buff.costDiamond);
            card.onTap("", [this, id = buff.buffId] { toggle(id); });
        }
        show("free", !price());
        show("price", price());
        cost("price", EMoneyType::Diamond, price());
    }

    void fight() {
        // If the diamonds don't suffice, the window stays open with its choice. Nothing is
        // deducted here; that comes with the server's answer.
        if (!hasDiamondsOrShop(price())) return;
        send(GS_LegionBoss_FightStart_Req{chosen_});
        hide();
    }

    std::vector<int> chosen_;
};
}
static void showLegionBossBuff() { openWnd<tzLegionBossBuffWnd>(); }
WINDOW(tzLegionBossBuffWnd, showLegionBossBuff)

static constexpr auto putBoss = [](auto& ack) { kLegionHandler->updateLegionBossInfo(ack.LegionBossInfo); };

// The enemy team is stored before the line-up window opens.
ON_ACK(GS_LegionBoss_FightPreview, PUT(EnemyTeam),
       [](auto& ack) { showEmbattleNormal(COMBAT_TYPE_LEGIONBOSS, ack.BossId); })

BATTLE_MODE(legionBoss, {COMBAT_TYPE_LEGIONBOSS}, {.fight = [](const Fight&) { showLegionBossBuff(); }})

ON_ACK(GS_LegionBoss_FightStart, [](auto& ack) {
    if (!leaveLastBattle()) return;
    change(ack);  // pays for the buffs
    // The boss is updated before the battle begins, because thresholds() reads its HurtList from
    // there.
    putBoss(ack);
    enterBattle(ack, COMBAT_TYPE_LEGIONBOSS);
})

static HurtThresholds thresholds() { return thresholdsOf(g_GameData::LegionDetail->LegionBossInfo.HurtList); }
// The function is registered, not its result, so the thresholds come from the boss's data at the
// time they are asked for.
static const AtStart dropsBoxes([] { g_bossHurtList[COMBAT_TYPE_LEGIONBOSS] = thresholds; });

// Boss and buffs are taken from the answer that started the fight, so the result belongs to that
// fight even if the boss's data has changed since.
static GS_LegionBoss_FightResult_Req resultOf(const GS_LegionBoss_FightStart_Ack& start, const BattleResult& result) {
    return {start.BossId, start.BuffList, g_CombatSystem->battle().left.getBigBossHitHpStat(), result};
}
static const ResultRoute route({COMBAT_TYPE_LEGIONBOSS}, Event_LegionBossResult_Ack, showWorldBossBalance, resultOf);

// The event comes last, so that its listeners find the new boss and attempts already stored.
ON_ACK(GS_LegionBoss_FightResult, changeQuietly, PUT(LegionInfo), putBoss, balance, Event_LegionBossResult_Ack)

static void keepSweepAwards(const Changed& ack) {
    // An answer without awards stores an empty list, so those of an earlier sweep don't show up
    // again. They go to the world boss's handler, as both bosses share the sweep window.
    g_Self::kWorldBossHandler->sweepAwardList = ack.AwardList.value_or(AwardList{});
}
// The awards must be kept before the last event, for that is the one on which the boss's window
// goes on to show them.
ON_ACK(GS_LegionBoss_SaoDang, changeQuietly, PUT(LegionInfo), putBoss, Event_LegionBossAck, keepSweepAwards,
       Event_LegionBoss_SaoDong_Ack)
ON_ACK(GS_LegionBoss_PassAward, change, PUT(LegionInfo), Event_LegionBossAck)
ON_ACK(GS_LegionBoss_BuyCombat, change, PUT(LegionInfo), Event_LegionBossAck)
ON_ACK(GS_LegionBoss_RankList, [](auto& ack) { showLegionBossRank(ack.RankList); })
ON_ACK(GS_LegionBoss_RecordList, [](auto& ack) { showBossRecordWnd(ack.RecordList); })
