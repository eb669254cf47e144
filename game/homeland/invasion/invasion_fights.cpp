// The fights of an invasion: their preview, and their path through line-up, battle and result.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/homeland/invasion/invasion.h"
#include "game/homeland/state/home_answers.h"
#include "game/homeland/windows.h"
#include "protocol/homeland_force.h"

static const HomeForceInfo& force() { return homeland().ForceInfo; }
static const HomeForceRow& forceRow() { return homeForceRecords[force().ForceId]; }

// From right to left. Of the boss's team, only the boss is shown.
static std::vector<BattleHeroDetail> shownEnemies() {
    std::vector<BattleHeroDetail> enemies;
    for (auto& enemy : g_GameData::EnemyTeam->HeroList) {
        // An empty list of invaders means that the boss's turn has come, and then the rest of the
        // boss's team is filtered out.
        bool shown = !force().EnemyList.empty() || enemy.TemplateId == getBossTemplateId(force().BossId);
        // Heroes without a record are dropped, since showEnemy looks each one up in the table.
        // Inserting at the front reverses the team: A, B, C becomes C, B, A.
        if (shown && qnHeroTable.getRecord(enemy.TemplateId)) enemies.insert(enemies.begin(), enemy);
    }
    return enemies;
}

static void showEnemy(Panel place, const BattleHeroDetail& enemy) {
    place.item("enemy").refreshNpc(qnHeroTable[enemy.TemplateId], enemy.Level);
    place.item("enemy").touchable = false;
    // The icon's own level is blanked because the level has a text of its own below.
    place.item("enemy").setItemLevel("");
    place.text("level", "Lv.%d", enemy.Level);
    place.show("boss", enemy.State == EBattleHeroState::Boss);
}

namespace {
// The answer to a preview opens this window, once the enemy team has been stored. It closes when a
// fight is answered.
class tzHomeLandLevelWnd : public qnBaseWnd {
public:
    tzHomeLandLevelWnd() : qnBaseWnd("homeland/homeland_level", {.retain = Retain::Lv3}) {
        onEvent(Event_CommFight_Ack, [this] { hide(); });
    }

    void refresh(std::int64_t invaderId, bool isBoss) {
        slots("enemies").fill(shownEnemies(), showEnemy);
        // The boss and the invaders have separate awards, but the cost of a fight comes from the
        // same field for both.
        slots("awards").fill(isBoss ? forceRow().bossAwardList : forceRow().awardList, ItemShow{});
        text("light", homeLightRecords[homeland().MapInfo.MainTower.Light].description());
        cost("fight", forceRow().fightCost, [invaderId] {
            // Which line-up to open is decided at the tap, from the list as it is then. The boss
            // is named by the id in the force info, so the invader id of 0 passed for a boss is
            // not used.
            if (force().EnemyList.empty()) showEmbattleNormal(COMBAT_TYPE_HOMELANDBOSS, force().BossId);
            else showEmbattleNormal(COMBAT_TYPE_HOMELANDFORCE, invaderId);
        });
    }
};
}

void askNextInvasionFight() {
    // Testing for an empty list also keeps front from being called on one. No window opens here:
    // that is left to the answer of either request.
    if (force().EnemyList.empty()) send(GS_HomelandForce_BossFightPreview_Req{});
    else send(GS_HomelandForce_FightPreview_Req{force().EnemyList.front().RoleId});
}

static void openInvasion() {
    // Before the start the player sees the march, during the invasion the next fight's preview at
    // once, and afterwards just a message.
    switch (home->getForceState()) {
        case EForceState::Announced: return showHomeLandForceWnd();
        case EForceState::UnderWay: return askNextInvasionFight();
        case EForceState::Over: return g_Bubble.bubbleInfo(13181);  // "The invasion is over."
    }
}
LINK(homeland_force) { withHomeland(openInvasion); }

// ---- An invader

ON_ACK(GS_HomelandForce_FightPreview, PUT(EnemyTeam),
       [](auto& ack) { openWnd<tzHomeLandLevelWnd>(ack.PlayerId, false); })
ON_ACK(GS_HomelandForce_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_HOMELANDFORCE); })
ON_ACK(GS_HomelandForce_FightResult, PUT_HOME(ForceInfo), changeQuietly, balance, Event_HomelandForce_FightResult_Ack)

static const ResultRoute invaderRoute({COMBAT_TYPE_HOMELANDFORCE}, Event_HomelandForce_FightResult_Ack, showBalance,
                                      [](const GS_HomelandForce_FightStart_Ack& start, const BattleResult& result) {
                                          // The invader's id is taken from the answer that started
                                          // the battle, so the result is reported for the one who
                                          // was fought, even if the list has changed since.
                                          return GS_HomelandForce_FightResult_Req{start.PlayerId, result};
                                      });

// The first parameter of the fight carries the invader's id.
static void fightInvader(const Fight& fight) { send(GS_HomelandForce_FightStart_Req{fight.param1}); }
BATTLE_MODE(invader, {COMBAT_TYPE_HOMELANDFORCE}, {.fight = fightInvader})

// ---- The boss

static void cheer(const BattleBalance& ack) {
    // Any result above Fail counts as a win, and other results show no bubble.
    if (ack.ResultInfo.Result > EBattleResult::Fail) g_Bubble.bubbleInfo(10039);  // "Attack won"
}
// The enemy team is stored as part of this answer, because shownEnemies reads it from the game
// data when the window is filled. The id is 0, as a boss is not a player.
ON_ACK(GS_HomelandForce_BossFightPreview, PUT(EnemyTeam), [] { openWnd<tzHomeLandLevelWnd>(0, true); })
ON_ACK(GS_HomelandForce_BossFightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_HOMELANDBOSS); })
ON_ACK(GS_HomelandForce_BossFightResult, PUT_HOME(ForceInfo), PUT_HOME(MainTask), changeQuietly, balance,
       Event_HomelandBoss_FightResult_Ack, cheer)

static const ResultRoute bossRoute({COMBAT_TYPE_HOMELANDBOSS}, Event_HomelandBoss_FightResult_Ack, showBalance,
                                   [](const GS_HomelandForce_BossFightStart_Ack&, const BattleResult& result) {
                                       // There is one boss per invasion, so the result goes
                                       // without an id and the starting answer is not needed.
                                       return GS_HomelandForce_BossFightResult_Req{result};
                                   });

static void fightBoss(const Fight&) { send(GS_HomelandForce_BossFightStart_Req{}); }
// For this mode the first parameter is the boss id, which is turned into the template id of the
// hero.
static int bossOf(const Fight& fight) { return getBossTemplateId(int(fight.param1)); }
BATTLE_MODE(invasionBoss, {COMBAT_TYPE_HOMELANDBOSS}, {.fight = fightBoss, .onlyBoss = bossOf})

WINDOW(tzHomeLandLevelWnd, [] { withHomeland(askNextInvasionFight); })
