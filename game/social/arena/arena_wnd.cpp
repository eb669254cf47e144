// The arena's main window: the five best players stroll about the sand, with the player's opponents listed below.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/line_up/player_head.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/common/window/podium.h"
#include "game/entry/tutorial/guide.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/arena/arena_windows.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "game/social/ranks/rank_row.h"
#include "protocol/error_code.h"
#include "protocol/goods.h"
#include "protocol/player_card.h"

using g_Self::kArenaHandler;

// Runs the arena's main window and the checks before a fight. Data comes in as events, and their
// handlers redraw from ArenaInfo, PlayerList or the rank list, which hold the last state received.
// A tap on an opponent's fight button goes through canChanllenge and then sends a preview or a
// sweep request. The functions at the end that start fights take the same paths, so their checks
// match those of the buttons. refreshTime limits how often the player can ask for new opponents.
constexpr double ChangeWait = 5;  // seconds between two lists of opponents
constexpr int Medals = 3;

// Without a VIP record there is no limit to apply, so nothing opens. The money check covers the
// price of one attempt; a player who can't pay even that is sent to the VIP window.
static void buyAttempts() {
    if (!qnVipTable.getRecord(g_Self::getVipLevel())) return;
    if (!hasEnoughMoney(EMoneyType::Diamond, kArenaBaseTable->buyDiamond)) return showVipWnd("");
    showBuyCombatWnd({.price = kArenaBaseTable->buyDiamond,
                      .bought = g_GameData::ArenaInfo->BuyCombat,
                      .allowed = &VipRow::arenaBuy,
                      .buy = [](int count) { send(GS_Arena_BuyCombat_Req{count}); }});
}

// If not, tells the player why, or offers more attempts.
static bool canChanllenge() {
    // The squad comes first, so a player without heroes isn't offered attempts that couldn't be
    // used.
    if (g_Self::kFormation->isEmpty()) {
        g_Bubble.bubbleInfo(10694);  // "Place at least one hero in your squad."
        return false;
    }
    if (kArenaHandler->hasArenaCanFight()) return true;
    buyAttempts();
    return false;
}

// Asks for a preview with the rank as the list showed it. If the answer is DataChanged, the window
// loads the list again.
static void challenge(std::int64_t roleId, int rank) {
    if (canChanllenge()) send(GS_Arena_FightPreview_Req{roleId, rank});
}

static bool sweep() {
    if (!canChanllenge()) return false;
    send(GS_Arena_SaoDang_Req{});
    return true;
}

static void showCard(std::int64_t roleId, int rank) {
    send(GS_Formation_TipsInfo_Req{.PlayerId = roleId, .kind = EFormationTip::Arena, .param = rank});
}

// Of the strolling players, only those on the opponents' list can be challenged.
static void onWalkerTouched(const Podium::Place& walker) {
    // A rival on the list gets the card with the listed rank, which a challenge needs. Others fall
    // through to the plain player card.
    for (auto& rival : kArenaHandler->PlayerList)
        if (rival.RoleBaseInfo.RoleId == walker.player.RoleId) return showCard(walker.player.RoleId, rival.Rank);
    showPlayerCard(walker.player.RoleId);
}

static void showOpponent(Panel row, const ArenaPlayerInfo& rival, int index) {
    const auto roleId = rival.RoleBaseInfo.RoleId;
    const int rank = rival.Rank;
    // True for rivals ranked below the player: with an own rank of 50, rank 60 can be swept and
    // rank 40 must be fought. Without ArenaInfo it stays false, so the button starts a normal
    // fight.
    const bool canSweep = g_GameData::ArenaInfo && g_GameData::ArenaInfo->Rank < rank;
    row.root().id = format("rival%d", index + 1);
    showRival(row, rival.RoleBaseInfo);
    // Ranks 1 to 3 have their own cell picture and the rest share the fourth: rank 57 gives
    // min(57, 4), so rank_cell4.png.
    row.picture("cell", format("image/tz_rank/rank_cell%d.png", std::min(rank, Medals + 1)));
    row.show("medal", rank <= Medals);
    row.show("rank", rank > Medals);
    if (rank <= Medals) row.picture("medal", format("rank/%d", rank));
    row.text("rank", rank);

    row.state("actions", canSweep ? "sweep" : "");
    row.say("btnFightSweep", canSweep ? 10874 : 10875);  // "Quick fight", "Fight"
    // The tap handler stays set on a grey button, so that canChanllenge can offer more attempts.
    row.part("btnFightSweep").grey = !kArenaHandler->hasArenaCanFight();
    row.onTap("btnFightSweep", [=] { canSweep ? void(sweep()) : challenge(roleId, rank); });
    row.onTap("btnFight", [=] { challenge(roleId, rank); });
    row.onTap("touch", [=] { showCard(roleId, rank); });
}

namespace {
class tzArenaWnd : public qnBaseWnd {
public:
    tzArenaWnd()
        : qnBaseWnd("social/arena",
                    {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Arena}) {
        money({EMoneyType::Arena});
        onTap("btnAdd", buyAttempts);
        onTap("btnChangeAll", [this] { onChangeAll(); });
        onTap("rule", [] { showRuleWnd(RuleType_Arena); });
        onTap("btnShop", [] {
            if (!isLockAndTip(EFuncType::Shop3)) showShopWnd(EShopType::Shop3, {});
        });
        onTap("btnRankAward", showArenaRankAwardWnd);
        onTap("btnRecord", showArenaRecordWnd);
        badge("btnRecord", [] { return kArenaHandler->recordNotify; });
        everySecond("clocks", [this] { showClocks(); });

        onEvent(Event_Update_BaseInfo, [this] { refreshRoleInfo(); });
        onEvent(Event_Update_ArenaInfo, [this] { fill(); });
        onEvent(Event_Update_ArenaCombatList, [this] { refreshPlayList(); });
        onEvent(Event_Update_Rank, [this] { refreshRandHeros(); });
        onEvent(Event_BalanceOver_Win, onBalanceOverWin);
        onEvent(Event_Failed<GS_Arena_FightPreview_Req>, [](auto&, int code) {  // somebody else has that rank by now
            if (code == EErrorCode::DataChanged) send(GS_Arena_CombatList_Req{}, Quiet{});
        });
    }

    void refresh() {
        g_Guide->execGuide(GUIDE_STEP_ARENA);
        fill();
    }

    // Asks for a new list unless the wait from the last manual refresh is still running. The
    // request made here doesn't start a wait itself.
    void onShow() override {
        if (waitLeft() <= 0) send(GS_Arena_CombatList_Req{});
        askForPodium();
    }
    void onHide() override { part<Podium>("podium").refresh({}); }

private:
    static void onBalanceOverWin() {
        if (g_CombatSystem->getCombatType() != COMBAT_TYPE_ARENA) return;
        // A smaller number is a better rank: an old best of 120 and a new one of 95 open the
        // celebration. An equal best goes to the rank popup, which closes itself if the rank
        // hasn't improved.
        if (kArenaHandler->oldBestRank > g_GameData::ArenaInfo->BestRank) showArenaHistoryBestWnd();
        else showArenaRankUp();
    }

    static void askForPodium() { send(GS_Rank_List_Req{.RankType = ERankType::Arena, .open = false}, Quiet{}); }

    void refreshRandHeros() const {
        showPodium(part<Podium>("podium"), g_Self::kRankHandler->rankList[ERankType::Arena]);
        part<Podium>("podium").onTouch = onWalkerTouched;
    }

    void fill() {
        auto& arena = *g_GameData::ArenaInfo;
        refreshRoleInfo();
        // "Attempts left: "
        text("attempts", "%s%d/%d", getStringTable(11141), arena.DailyCount - arena.CombatCount, arena.DailyCount);
        refreshPlayList();
    }

    void refreshRoleInfo() {
        showPlayer(panel("own"), *g_GameData::RoleBaseInfo);
        text("ownPower", g_Self::getFightValue());
        showClocks();
        if (!g_GameData::ArenaInfo) return;
        const int rank = g_GameData::ArenaInfo->Rank;
        // -1 means no rank has been seen yet, and onShow asks for the podium anyway. A later
        // change of rank may have moved the top places too, so the ranking is requested again.
        if (lastSelfRank != -1 && lastSelfRank != rank) askForPodium();
        lastSelfRank = rank;
        text("ownRank", rank);
        text("dailyAward", "x%d", getArenaDailyAward(rank));
    }

    void refreshPlayList() const { slots("rivals").fill(kArenaHandler->PlayerList, showOpponent); }

    double waitLeft() const { return secondsUntil(refreshTime); }

    void showClocks() const {
        say("settles", 10042, g_Self::kTimeHandler->getArenaRefreshLeftTime());  // "Paid out in %s"
        // Rounding up keeps label and button in step: with 0.4 seconds left the label still shows
        // one second, and it changes back when the button is enabled.
        double wait = std::ceil(waitLeft());
        text("btnChangeAll", wait > 0 ? SprintfMMSS(wait) : getStringTable(11156));  // "Refresh"
        enable("btnChangeAll", wait <= 0);
    }

    void onChangeAll() {
        if (waitLeft() > 0) return;
        // Set before showClocks, so the button is disabled at once and not at the next tick. A tap
        // at 100 allows the next one from 105.
        refreshTime = serverNow() + ChangeWait;
        showClocks();
        send(GS_Arena_CombatList_Req{});
    }

    int lastSelfRank = -1;
    double refreshTime = 0;  // when the next list can be requested
};
}

void showArenaWnd() { openWnd<tzArenaWnd>(); }

// Takes the front of PlayerList as received, and does nothing while the list is empty.
void challengeFirstArenaRival() {
    if (kArenaHandler->PlayerList.empty()) return;
    auto& rival = kArenaHandler->PlayerList.front();
    challenge(rival.RoleBaseInfo.RoleId, rival.Rank);
}

bool sweepArena() { return sweep(); }
void showArenaChallenge(std::int64_t opponent, int rank) { challenge(opponent, rank); }

WINDOW(tzArenaWnd, showArenaWnd)
