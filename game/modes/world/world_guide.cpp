// The first visit to the world: into the dungeon, through its first level, and to the two ways to collect its gains.
#include "game/battle/line_up/embattle_wnd.h"
#include "game/battle/system/combat_system.h"
#include "game/entry/tutorial/stages.h"
#include "game/modes/world/world_windows.h"

constexpr const char *WinWnd = "tzBalanceWinWnd", *LoseWnd = "tzBalanceLoseWnd";

// After press() the script goes on to what the tap itself brings about. After finger() it does the
// next step on its own, here by sending the start request.
static Script fightFirstLevel() {
    co_await press("tzWorldDungeonWnd.btnFight");
    co_await reach("tzEmbattleWnd.btnFight");
    findWnd<tzEmbattleWnd>()->onAutoFormation();
    co_await finger("tzEmbattleWnd.btnFight");
    send(GS_WorldDungeon_FightStart_Req{});
    co_await answer<GS_WorldDungeon_FightStart_Req>(Event_CommFight_Ack);
    // The third condition ends the wait when the battle stops without a result window; otherwise
    // the script would hang here.
    co_await until([] { return Windows::shown(WinWnd) || Windows::shown(LoseWnd) || !g_isFighting(); });
}

static Script takeGains() {
    co_await tip(20024);
    co_await press("tzWorldDungeonWnd.btnGain");
    co_await press("tzWorldGainWnd.btnGet");
    co_await answer<GS_World_IdleGain_Req>(Event_World_IdleGain_Ack);
    co_await tip(20025);
    co_await press("tzWorldDungeonWnd.btnSweep");
    co_await press("tzWorldDungeonFastWnd.btnUse");
}

static Script tzGuideIdle(bool) {
    co_await tip(20022);
    co_await finger("tzWorldWnd.node1010.lbName");
    showWorldDungeonWnd();
    co_await tip(20023);
    co_await fightFirstLevel();
    if (Windows::shown(LoseWnd)) {
        co_await finger("tzBalanceLoseWnd.return");
        hideWnd(LoseWnd);
    }
    // Covers a defeat as well as a battle left early. The gains are explained only after a
    // victory, because nothing is stored before the first level is passed.
    if (!Windows::shown(WinWnd)) co_return;
    co_await played(WinWnd);
    co_await finger("tzBalanceWinWnd.btnNext");
    hideWnd(WinWnd);  // without starting the next fight
    Event_BalanceOver_Win.send();
    co_await takeGains();
}

// PassLevel is 0 until a level has been won, so a player who loses the first fight still counts as
// not having done this.
static bool hasWonInDungeon() { return g_GameData::WorldInfo->DungeonInfo.PassLevel > 0; }
static const bool known = registerGuide(GUIDE_STEP_IDLE, {tzGuideIdle, EFuncType::World, hasWonInDungeon});
