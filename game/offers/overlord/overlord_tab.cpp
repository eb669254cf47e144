/*
 * Runs the overlord's page, which shows either the choice of a hero or the track, depending on
 * whether a theme hero is set. Each refresh() reads the player's state anew from OverlordInfo and
 * kOverlordHandler; the page itself remembers only the level last given to the bar and whether a
 * claim was sent. Taps send requests or open dialogs without redrawing the page, so their results
 * appear with a later refresh().
 */
#include "game/offers/overlord/overlord_tab.h"

#include "engine/scene/progress.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "game/offers/tasks/featured_hero.h"

using g_Self::kOverlordHandler;

constexpr float NearlyFull = 0.9999f, BarTime = 0.2f;
constexpr int FirstScrolled = 8;  // below this level the list shows its start
constexpr double RanksLast = 10;  // seconds before they are fetched again

static const OverlordLevelInfo& levels() { return g_GameData::OverlordInfo->LevelInfo; }

static void openRanking() {
    // A list older than RanksLast is asked for again with open set, and no window is opened here.
    // A fresher one is shown at once from the handler.
    bool old = secondsSince(kOverlordHandler->lastRefreshTime) > RanksLast;
    if (old) send(GS_Overlord_RankList_Req{.open = true});
    else showOverlordRankWnd();
}

tzTaskWnd_Overlord::tzTaskWnd_Overlord(Panel page) : page_(page), track_(page.panel("trackView")) {
    page.everySecond("time", [page] { page.text("time", getPassTime1(kOverlordHandler->getOverlordLeftTime())); });
    track_.onTap("ranking", openRanking);
    track_.onTap("exchange", showOverlordScoreWnd);
    track_.onTap("activate", showOverlordActiveWnd);
    track_.onTap("buyLevel", [] {
        send(GS_Overlord_RankList_Req{});
        showOverlordLevelUpWnd();
    });
}

void tzTaskWnd_Overlord::refresh() {
    bool chosen = kOverlordHandler->getThemeHeroId() != 0;
    page_.show("choiceView", !chosen);
    page_.show("trackView", chosen);
    if (chosen) showTrack();
    else showThemeChoice(page_.panel("choiceView"));
}

void tzTaskWnd_Overlord::showTrack() {
    bool known = showFeaturedHero(track_.panel("theme"), kOverlordHandler->getThemeHeroId());
    // The flag is taken only when the hero is known; otherwise the cheer waits for a later
    // refresh. std::exchange clears it, so it isn't repeated by the refreshes that follow.
    if (known && std::exchange(isGetReq_, false)) track_.part<qnHeroAvatar>("hero").playShowOrWinAnimation();
    playProgress(levels().Level, levels().Exp);

    track_.badge("exchange", [] { return kOverlordHandler->hasOverlordExchangeGift(); });
    track_.badge("claimAll", [] { return kOverlordHandler->hasOverlordLevelGift(); });
    // "You have claimed everything here."
    track_.onTap("claimAll", kOverlordHandler->hasOverlordLevelGift() ? 0 : 10265, [this] { claim(levels().Level); });
    track_.state("", kOverlordHandler->isOverlordActive() ? "bought" : "");
    track_.say("activate", kOverlordHandler->isOverlordActive() ? 11337 : 10166);  // "Activated", "Activate"
    int rank = kOverlordHandler->getSelfRank();
    // "My rank: ", "Unranked"
    track_.text("rank", getStringTable(11718) + (rank ? std::to_string(rank) : getStringTable(10232)));

    // Level 7 scrolls to 0 and level 8 to index 7. Beyond the table its last row is used: with 50
    // rows, level 60 gives 49.
    int own = std::min(levels().Level, int(qnOverlordLevelAwardTable.size()));
    track_.list("levels")
        .fill(qnOverlordLevelAwardTable, [this](Panel cell, auto& row) { showLevel(cell, row); })
        .scrollTo(own < FirstScrolled ? 0 : own - 1);
}

// The pale layer of the bar runs ahead, and the bright one follows. For a new level both go to the end first.
void tzTaskWnd_Overlord::playProgress(int level, int exp) {
    int full = kOverlordBaseTable->levelExp;
    // 300 of 1000 gives 0.3, while 1000 or more gives 0.9999, so the bar stops just short of its
    // end.
    float share = std::min(float(exp) / float(full), NearlyFull);
    auto ahead = [track = track_](float to) { return [=] { track.part<Gauge>("ahead").setValue(to, BarTime); }; };
    auto follow = [track = track_, level](float to) {
        track.part<Gauge>("exp").setValue(to, 0);
        track.text("level", level);
    };
    auto arrive = [=, track = track_] {
        follow(share);
        track.text("expCount", "%d/%d", exp, full);
        track.text("expTotal", exp);
    };
    // lastLevel_ is empty only on the first call, which goes straight to arrive() without any
    // steps.
    auto before = std::exchange(lastLevel_, level);
    if (!before) return arrive();
    Sequence& steps = track_.run("exp");
    // Rising from level 4 to 6 runs to the end once, not twice. The number changes when the bright
    // bar gets there.
    if (*before < level) steps.then(ahead(NearlyFull)).wait(2 * BarTime).then([=] { follow(NearlyFull); });
    steps.then(ahead(share)).wait(2 * BarTime).then(arrive);
}

static int stateOf(int level, int claimedUpTo, bool owned) {
    // With level 12 reached and 10 claimed, row 10 is END, rows 11 and 12 are YES if the line is
    // owned, and row 13 is NO.
    if (level <= claimedUpTo) return ECommonState::END;
    return owned && level <= levels().Level ? ECommonState::YES : ECommonState::NO;
}

// Returns whether something in it can be claimed.
static bool showLine(PanelSlots places, const AwardList& awards, int state) {
    places.fill(awards, [state](Panel place, const AwardInfo& award) {
        place.state("", state == ECommonState::END ? "taken" : state == ECommonState::YES ? "waits" : "");
        place.item("award").refreshAward(award, {.name = false});
        place.item("award").needTip = state != ECommonState::YES;
    });
    return !awards.empty() && state == ECommonState::YES;
}

void tzTaskWnd_Overlord::showLevel(Panel cell, const OverlordLevelRow& row) {
    bool reached = row.level <= levels().Level, bought = kOverlordHandler->isOverlordActive();
    cell.state("", reached ? "reached" : "");
    cell.text("number", row.level);
    cell.show("above", row.level > 1);
    cell.show("below", row.level < int(qnOverlordLevelAwardTable.size()));

    bool waits = showLine(cell.slots("free"), row.lowAward, stateOf(row.level, levels().LowAward, true));
    // This has to be |= and not a short-circuiting ||: the paid line must be drawn even when the
    // free one already has something to claim.
    waits |= showLine(cell.slots("paid"), row.boughtLine(kOverlordHandler->getThemeHeroId()),
                      stateOf(row.level, levels().HighAward, bought));
    cell.show("get", waits);
    cell.onTap("get", [this, level = row.level] { claim(level); });
    cell.onTap("whole", [=, this, level = row.level] {
        // Without the paid track a tap on the row leads to its sale even if a free award waits;
        // that one is claimed through "get".
        if (!bought) showOverlordActiveWnd();
        else if (waits) claim(level);
    });
}

void tzTaskWnd_Overlord::claim(int level) {
    isGetReq_ = true;
    send(GS_Overlord_LevelAward_Req{level});
}
