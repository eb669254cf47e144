// The campaign's messages, and its path through the line-up, battle and result windows.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/new_tag.h"
#include "game/heroes/bag/boxes.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "game/modes/campaign/new_function.h"
#include "game/modes/campaign/sweep_wnd.h"
#include "game/offers/vip/novice_offer.h"

constexpr int OfferChapter = 13;  // where new players are offered their first purchase
constexpr int GreatHero = 1304;   // awarded by a target

static auto& campaign = g_Self::kForceHandler;
// Moves the data out of the answer, so no later step may read ack.ForceInfo.
static constexpr auto progress = [](auto& ack) { campaign->updateForceInfoData(std::move(ack.ForceInfo)); };

ON_ACK(GS_Force_Data, progress)

ON_ACK(GS_Force_FightPreview, PUT(EnemyTeam), [](auto& ack) {
    showEmbattleNormal(COMBAT_TYPE_FORCE, ack.LevelId);
    hideWnd("tzLevelWnd");
})

ON_ACK(GS_Force_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_FORCE); })

static const ResultRoute route({COMBAT_TYPE_FORCE}, Event_Force_FightResult_Ack, showBalance,
                               [](const GS_Force_FightStart_Ack& start, const BattleResult& result) {
                                   // The level comes from the answer that started the fight, so a
                                   // selection changed since then can't affect the result.
                                   return GS_Force_FightResult_Req{start.LevelId, result};
                               });

// A result may be sent twice. By the second answer the chapter already counts as passed.
static void rememberChapter(const GS_Force_FightResult_Ack& ack) {
    // Has to see the chapter from before the fight. Completing chapter 4 stores 4, and then
    // progress moves the player to 5. A second answer with the same UUID would store 5, and
    // onBalanceOver in force_wnd.cpp would no longer notice the new chapter.
    if (std::exchange(campaign->lastResult, ack.ResultInfo.UUID) != ack.ResultInfo.UUID)
        campaign->lastChapterId = campaign->getCurForceId();
}
static void noteOfferChapter() {
    // Needs the chapter from before the fight and the one after it, so it runs behind both
    // rememberChapter and progress.
    if (campaign->lastChapterId == OfferChapter && campaign->getCurForceId() > OfferChapter)
        campaign->isFirstPassChapter6 = true;
}
static void noteOwnedHeroes(BattleBalance& ack) {
    if (ack.AwardList) markOwnedHeroes(*ack.AwardList);
}
// The order matters: rememberChapter reads the old progress, progress replaces it, and
// noteOfferChapter compares the two.
ON_ACK(GS_Force_FightResult, rememberChapter, progress, noteOwnedHeroes, changeQuietly, balance,
       Event_Force_FightResult_Ack, noteOfferChapter)

static void showSweep(const GS_Force_SaoDang_Ack& ack, const GS_Force_SaoDang_Req& req) {
    // A sweep asked for with fromGetWay shows its awards here. Otherwise they are left to the
    // sweep window opened below.
    applyChange(ack, req.fromGetWay ? Awards::Show : Awards::Hidden);
    if (!req.fromGetWay) showLevelSweepWnd(ack.SaoDangList, req.LevelId);
}
ON_ACK(GS_Force_SaoDang, showSweep, Event_Force_SaoDang_Ack)
ON_ACK(GS_Force_FastSaoDang, changeQuietly, Event_Force_SaoDang_Ack)

static void noteGreatHero(const Changed& ack) {
    // Set anew by each target answer; one without awards gives false.
    g_Self::kBoxHandler->targetAwardSun = std::ranges::any_of(ack.AwardList.value_or(AwardList{}), [](auto& award) {
        return award.Type == EResourceType::Hero && award.Id == GreatHero;
    });
}
// The event comes last, so that the windows listening for it read the new progress.
ON_ACK(GS_Force_TargetAward, noteGreatHero, progress, change, Event_Update_TargetAward)

// ---- Around the battle

static void announceNewFunction() {
    // Passes the chapter just completed: when the show of chapter 5 is due, that is 4.
    if (campaign->isChapterShowDue()) g_Self::kNewFunctions->checkNewFunction(campaign->getCurForceId() - 1);
}

static bool hasNextLevel() {
    int passed = g_GameData::ForceInfo->LevelId;
    // Holds only if the level just fought is the latest one passed and another follows it.
    // Fighting an older big level again therefore offers no next one.
    return g_CombatSystem->getLevelId() == passed && getNextForceLevelId(passed);
}

// The globe beneath the map shows the new chapter.
static void leaveFinishedChapter() {
    if (campaign->isChapterShowDue()) hideWnd<tzForceLevelWnd>();
}

// Within a chapter the map starts the next fight directly. At the start of a new one the map
// closes instead, provided that the chapter's show is still due and the role's level is high
// enough; otherwise nothing happens.
static void goOn() {
    if (!campaign->isAtChapterStart()) {
        if (auto* map = findWnd<tzForceLevelWnd>()) map->onFight();
    } else if (campaign->isChapterShowDue() && campaign->isForceUnLock(campaign->getCurForceId())) {
        hideWnd<tzForceLevelWnd>();
        g_Self::kNewTagHandler->checkNewTag();
    }
}

// Only for a player who is stuck at the chapter's last level.
static void offerFirstPurchase() {
    if (campaign->getCurForceLevelId().level == getMaxForceLevelId(OfferChapter)) offerNoviceRecharge();
}

// For this mode param1 holds the level's id, which sceneOf relies on as well.
static void startFight(const Fight& fight) { send(GS_Force_FightStart_Req{int(fight.param1)}); }
static int sceneOf(const Fight& fight) { return qnForceLevelTable[int(fight.param1)].sceneId; }
// Asks for the preview and not for the fight itself, so the player passes through the line-up
// again.
static void tryAgain() { send(GS_Force_FightPreview_Req{g_CombatSystem->getLevelId()}); }

BATTLE_MODE(campaign, {COMBAT_TYPE_FORCE},
            {.fight = startFight,
             .baseScene = sceneOf,
             .won = announceNewFunction,
             .hasNext = hasNextLevel,
             .next = goOn,
             .closed = leaveFinishedChapter,
             .retry = tryAgain,
             .returned = offerFirstPurchase})
