// The world boss in its lair, and the ranking of everyone who has fought it today.
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/modes/world/boss_windows.h"
#include "game/social/ranks/rank_row.h"

using g_Self::kWorldBossHandler;

static const WorldBossInfo& boss() { return *g_GameData::WorldBossInfo; }

int worldBossScene(int number) {
    constexpr std::array Scenes{48, 51, 49};
    // Numbers outside the range take the nearest scene instead of reading past the array: 2 gives
    // index 1 and scene 51, 0 gives scene 48, and 7 gives scene 49.
    return Scenes[std::clamp<int>(number, 1, Scenes.size()) - 1];
}

// Tells the player why when it returns false, so callers just stop and show no message of their
// own.
static bool isInHisHours() {
    if (kWorldBossHandler->isWorldBossTime()) return true;
    g_Bubble.bubbleInfo(18040);  // "The boss can't be fought at this hour."
    return false;
}

static void buyFights() {
    // The button calls this directly, so the hours are tested here as well as in mayFight.
    if (!isInHisHours()) return;
    showBuyCombatWnd({.price = kWorldBossBaseTable->buyCost,
                      .bought = boss().BuyCombat,
                      .allowed = kWorldBossBaseTable->buyLimit,
                      .tooPoor = [] { showUnDiamondBoxWnd(showRechargeWnd); },
                      .buy = [](int count) { send(GS_WorldBoss_BuyCombat_Req{count}); }});
}

// Offers to buy more fights if none are left.
static bool mayFight() {
    if (!isInHisHours()) return false;
    if (!kWorldBossHandler->fightsLeft()) buyFights();
    // The count is read again, but it grows only when the server's answer to a purchase stores a
    // new WorldBossInfo. A tap that had to offer fights therefore normally ends here with false,
    // and the player taps again after buying.
    return kWorldBossHandler->fightsLeft();
}

static void showBox(Panel cell, const HurtBox& box) {
    cell.item("award").refreshAward(box.Award, {.name = false});
    cell.text("hurt", formatBossHurt(double(box.Hurt)));
    // Uses the same comparison as getBoxCount, so the marked boxes agree with the count that
    // positions the list.
    cell.state("", box.Hurt <= kWorldBossHandler->selfRankData.Value ? "reached" : "");
}

static void showPlace(Panel row, const RankDetail& entry) {
    showRankRow(row, entry, foramatCurrency(entry.RankData.Value));
}

static void showBracket(Panel cell, const RankBand& band) {
    int rank = kWorldBossHandler->selfRankData.Rank;
    cell.text("places", band.label);
    cell.slots("awards").fill(band.row->awardList);
    // Finds the player's own band by the address of its award list, not by its contents, so two
    // bands with equal awards aren't confused. This needs getWorldBossRankAward to return a
    // reference into the same table rows. A rank of 0 means unranked and skips the lookup.
    cell.state("", rank && &getWorldBossRankAward(boss().Bid, rank) == &band.row->awardList ? "own" : "");
}

namespace {
// The buttons send requests and change nothing here themselves. The answers store their data in
// kWorldBossHandler, whose update event makes refresh draw the whole window anew. The countdown is
// also redrawn each second, because the phase changes without any message.
class tzWorldBossWnd : public qnBaseWnd {
public:
    tzWorldBossWnd() : qnBaseWnd("modes/world_boss", {.full = true, .outside = "", .newTag = ENewTagType::WorldBoss}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onTap("btnClose", [this] { hide(); });
        onTap("btnRule", [] { showRuleWnd(RuleType_WorldBoss); });
        onTap("btnRank", [] { send(GS_WorldBoss_RankList_Req{boss().Bid}); });
        onTap("btnRecord", [] { send(GS_WorldBoss_RecordList_Req{}); });
        onTap("btnBuy", buyFights);
        onTap("btnFight", [] {
            if (mayFight()) send(GS_WorldBoss_FightPreview_Req{boss().Bid});
        });
        everySecond("phase", [this] { showPhase(); });
        onEvent(Event_Update_WorldBoss, [this] { refresh(); });
        onEvent(Event_Game_Data, [] { send(GS_WorldBoss_Data_Req{}, Quiet{}); });  // it lacks damage and ranks
        onEvent(Event_WorldBoss_SaoDong_Ack, [] { showWorldBossSweepWnd(); });
    }

    void refresh() {
        int hero = qnWorldBossTable[boss().Bid].bossShow;
        // refresh runs on each update event, so the scene is loaded only when the boss's scene
        // differs from the one in the lair.
        if (auto& lair = part<qnCombatScene>("lair"); lair.getSceneId() != worldBossScene(boss().Bid))
            lair.load(worldBossScene(boss().Bid));
        part<qnHeroAvatar>("boss").refresh(hero);
        text("name", qnHeroTable[hero].name);
        say("fights", 18042, kWorldBossHandler->fightsLeft(), boss().DailyCount);  // "Fights left: %d/%d"
        // Set again on each refresh because the bar depends on BestHurt: while it is 0, the text
        // number is passed as the reason, and after a fight that did damage 0 is passed.
        onTap("btnSweep", boss().BestHurt ? 0 : 18041, [] {                        // "Fight him once today..."
            if (mayFight()) send(GS_WorldBoss_SaoDang_Req{boss().Bid});
        });
        const RankData& own = kWorldBossHandler->selfRankData;
        text("ownRank", own.Rank ? std::to_string(own.Rank) : "-");
        text("ownHurt", foramatCurrency(own.Value));
        int reached = kWorldBossHandler->getBoxCount(own.Value);
        // Keeps the last two reached boxes in view before the next goal: with 5 reached the list
        // scrolls to index 3, and with 1 reached it stays at 0. This relies on HurtList rising by
        // damage.
        list("boxes").fill(kWorldBossHandler->worldBossDetail.HurtList, showBox).scrollTo(std::max(reached - 2, 0));
        showPhase();
    }

private:
    void showPhase() {
        auto [left, words] = kWorldBossHandler->getWorldBossLeftTm();
        // The time left can be below zero when the stored start is more than a day old, so the
        // countdown is held at zero.
        text("phase", words + SprintfHHMMSSNo24(std::max(left, 0.0)));
        bool isOpen = kWorldBossHandler->isWorldBossTime();
        // Outside the show hours the boss is away; within them he waits until he can be fought,
        // and then the state is empty.
        state("", !kWorldBossHandler->isWorldBossShowTime() ? "away" : isOpen ? "" : "waiting");
    }
};

class tzWorldBossRankWnd : public qnBaseWnd {
public:
    tzWorldBossRankWnd() : qnBaseWnd("modes/world_boss_rank") {
        // Switching tabs needs no work, since refresh fills both lists beforehand.
        tabs({"ranks", "brackets"}, [](int) {});
    }

    void refresh(const std::vector<RankDetail>& rows) {
        list("rows").fill(rows, showPlace).scrollTo(0);
        show("empty", rows.empty());
        const RankData& own = kWorldBossHandler->selfRankData;
        const auto bands = getWorldBossRanks(boss().Bid);
        // Counts the bands with a smaller rank number to find where to scroll. With bands of rank
        // 1, 3 and 10 and an own rank of 5, two are smaller, so the list goes to index 2.
        const auto better = std::ranges::count_if(bands, [&own](auto& band) { return band.row->rank < own.Rank; });
        list("bands").fill(bands, showBracket).scrollTo(int(better));
        // An unranked player is passed as nullopt, though the damage is still shown.
        showOwnRankRow(panel("own"), own.Rank ? std::optional(own) : std::nullopt, foramatCurrency(own.Value));
        selectTab(0);
    }
};
}

void showWorldBossWnd() { openWnd<tzWorldBossWnd>(); }
void showWorldBossRankWnd(const std::vector<RankDetail>& rows) { openWnd<tzWorldBossRankWnd>(rows); }
// Asks for fresh data instead of opening the window directly; the answer opens it because openBoss
// is set.
WINDOW(tzWorldBossWnd, [] { send(GS_WorldBoss_Data_Req{.openBoss = true}); })
WINDOW(tzWorldBossRankWnd, [] { send(GS_WorldBoss_RankList_Req{boss().Bid}); })
