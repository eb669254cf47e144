/*
 * Shows the chapters on a globe and in a strip, and leads from there to the map, the targets, the
 * elite stages and the trial bosses. refreshDetail paints what depends on chapterId, and select is
 * what changes chapterId. A tap on a chapter first walks the globe there and selects it on
 * arrival. After a won campaign fight, onBalanceOver repaints and plays the next chapter's show if
 * one is due. shutChapter_ remembers a chapter that the role's level still keeps shut, so that
 * onRestoreRender can walk there once it opens.
 */
#include "game/modes/campaign/force_wnd.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/music_state.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/campaign/force_elite_handler.h"
#include "game/modes/campaign/force_elite_wnd.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "game/modes/campaign/globe.h"
#include "game/modes/campaign/new_function.h"
#include "game/modes/trials/trial_boss_handler.h"
#include "game/offers/events/operate_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "protocol/force_fights.h"

constexpr int FewestListed = 6;      // chapters in the strip
constexpr double PointerTime = 4;    // seconds for which a finger points at a claimable target
constexpr float CloudsClose = 0.9f;  // seconds

static auto& campaign = g_Self::kForceHandler;
static bool isNew(int tag) { return g_Self::kNewTagHandler->isNewTag(tag); }

static Globe::Look lookOfChapter(int step) {
    // The globe may ask for more steps than there are chapters, so the looks repeat: with 20
    // chapters, step 20 gives 20 and step 21 gives 1. Steps have to count from 1.
    int chapter = (step - 1) % int(qnForceTable.size()) + 1;
    return {format("campaign/chapter/%d", chapter), getChapterLandmark(chapter)};
}

tzForceWnd::tzForceWnd()
    : qnBaseWnd("modes/force", {.full = true, .retain = Retain::Lv3, .outside = ""}), globe_(part<Globe>("globe")) {
    globe_.setWorld({.sea = "campaign/sea_day",
                     .markerLayout = "modes/tb_forceitem",
                     .lookOf = lookOfChapter,
                     .showMarker = [this](Panel marker, int chapter) { showMarker(marker, chapter); },
                     .onFarWalk = [this] { blowClouds(*this, "enterexit"); }});
    panel("controls").money({EMoneyType::Tili});
    onTap("btnClose", [this] { onBackspace(); });
    onTap("btnChapter", [this] { onChapter(); });
    onTap("btnAward", [this] { onAward(); });
    onTap("btnElite", [this] { onElite(); });
    onTap("btnTrialBoss", [this] { onTrialBoss(); });
    onTap("rank", [] {
        if (!isLockAndTip(EFuncType::Rank)) send(GS_Rank_List_Req{ERankType::Force});
    });
    onTap("newFunction", showNewFuncListWnd);
    onTap("miji", [] { execLink("miji"); });

    newTag("elite", [] { return isNew(ENewTagType::Elite); });
    // The red point waits until the "new" tag is gone, so the two don't appear together.
    badge("elite", [] { return !isNew(ENewTagType::Elite) && g_Self::kForceEliteHandler->hasRedPoint(); });
    badge("trialBosses", [] { return g_Self::kTrialBossHandler->hasRedPoint(); });
    newTag("trialBosses", [] { return isNew(ENewTagType::TrialBoss); });
    panel("rank").badge("icon", [] { return g_Self::kRankHandler->hasRankAwardNotifyByType(ERankType::Force); });
    panel("newFunction").badge("icon", [] { return g_Self::kNewFunctions->hasNewFuncNotify(); });
    panel("miji").badge("icon", ERedPointType::Miji);
    everySecond("pointer",
                [this] { show("pointer", getGlobalTime() < pointerUntil_ && campaign->hasForceTargetNotify()); });

    onEvent(Event_BalanceOver_Win, [this] { onBalanceOver(); });
    onEvent(Event_Update_TargetAward, [this] { showTarget(); });
    onEvent(Event_StarAward_Ack, [this] { select(chapterId); });
}

void tzForceWnd::onShow() {
    g_MusicState->randomForceMusic();
    // Starts again whenever the window is shown: at time 100 the finger may point until 104.
    pointerUntil_ = getGlobalTime() + PointerTime;
    show("pointer", campaign->hasForceTargetNotify());
}

void tzForceWnd::onHide() {
    skip("clouds");
    clearClouds(*this);
}

void tzForceWnd::onBackspace() {
    hide();
    showMain();
}

void tzForceWnd::onRestoreRender() {
    // The calls below lead to refreshDetail, whose standAt would put the figure back at chapterId
    // in the middle of its walk or chase.
    if (globe_.isChasing() || globe_.isMoving()) return;
    setTopScene(Scene::Campaign);
    g_MusicState->randomForceMusic();
    // Walks on only if the player still stands right before the shut chapter. With chapter 7 shut
    // and 6 selected, reaching the needed level elsewhere starts the walk to 7 on return.
    if (shutChapter_ == chapterId + 1 && campaign->isForceUnLock(shutChapter_)) gotoNextForce(shutChapter_);
}

void tzForceWnd::refresh(int chapter) {
    Windows::hideAll(this);
    globe_.traveller().refreshHeadAvatar(g_Self::getHeadId());
    // A refresh that nobody asked for keeps the selected chapter and only repaints.
    if (isUnasked()) return refreshDetail();
    select(chapter == CurrentChapter ? campaign->getCurForceId() : chapter);
}

void tzForceWnd::select(int chapter) {
    // A chapter that is still locked gives way to the one before it, so a locked 7 selects 6. The
    // lower bound keeps chapter 1 from turning into 0.
    chapterId = std::max(1, campaign->isForceUnLock(chapter) ? chapter : chapter - 1);
    // Has to come before setTopScene, whose refreshDetail sets it again if the current chapter is
    // still locked.
    shutChapter_ = 0;
    setTopScene(Scene::Campaign);
    // Comes after setTopScene, because refreshDetail fills the strip on the way. The list counts
    // from 0.
    list("chapters").scrollTo(chapterId - 1);
    checkNewChapterShow();
}

void tzForceWnd::refreshDetail() {
    // Set here but not cleared when the chapter has opened, since onRestoreRender repaints first
    // and then still needs the old value. select clears it.
    if (int next = campaign->getCurForceId(); !campaign->isForceUnLock(next)) shutChapter_ = next;
    globe_.standAt({chapterId});
    say("chapterName", 10172, getNumberBig(chapterId));  // "Chapter %s"
    std::string hint = campaign->getChapterHint(chapterId);
    text("hint", hint);
    show("hintPlate", !hint.empty());
    showStrip();
    showTarget();
    showEntries();
}

void tzForceWnd::showEntries() const {
    show("btnElite", !isLockNoTip(EFuncType::ForceElite));
    show("btnTrialBoss", !isLockNoTip(EFuncType::TrialBoss));
    show("doubleDrop", g_Self::kOperateHandler->isOperateDoubleDrop(EFuncType::ForceElite));
}

void tzForceWnd::showTarget() const {
    int target = campaign->getCurForceTargetAndCell().target;
    show("btnAward", target > 0);
    // Zero means that no target is left, and the table has to be read with a real one.
    if (target <= 0) return;
    bool waits = campaign->hasForceTargetNotify();
    int perfect = g_GameData::ForceInfo->ForceTarget.PerfectCount;
    text("targetCount", "%d/%d", perfect, target);
    bar("targetBar", perfect, target);
    slots("targetAwards").fill(qnForceTargetTable[target].awardList, [=](Panel place, const AwardInfo& award) {
        place.item("award").refreshAward(award, {.name = false});
        place.item("award").touchable = false;
        place.state("", waits ? "waits" : "");
    });
}

void tzForceWnd::showStrip() {
    // Lists one chapter beyond the current one, but at least six: at chapter 3 the strip ends at
    // 6, at chapter 9 it ends at 10. Chapters past the table's end don't appear, as only its rows
    // are gone through.
    int last = std::max(campaign->getCurForceId() + 1, FewestListed);
    std::vector<int> chapters;
    for (auto& row : qnForceTable)
        if (row.id <= last) chapters.push_back(row.id);
    list("chapters").fill(chapters, [this](Panel cell, int chapter) { showChapter(cell, chapter); });
}

void tzForceWnd::showChapter(Panel cell, int chapter) {
    bool perfect = campaign->isForcePerfect(chapter);
    // The current chapter also counts as ahead while the role's level is too low for it. Being
    // selected takes precedence over this in the state below.
    bool ahead = chapter > campaign->getCurForceId() || !campaign->isForceUnLock(chapter);
    cell.root().id = format("chapter%d", chapter);
    cell.state("", chapter == chapterId ? "selected" : ahead ? "ahead" : "");
    cell.text("name", format(getLayoutTable("Chap.%d"), chapter));
    cell.picture("land", format("image/tz_icon/force/fl_forcetag_%d_01.png", chapter));
    cell.picture("landmark", getChapterLandmark(chapter));
    cell.picture("passed", perfect ? "image/tz_force/fl_perfect.png" : "image/tz_force/fl_cleared.png");
    cell.show("passed", campaign->isForcePass(chapter));
    cell.show("perfect", perfect);
    cell.onTap("card", [this, chapter] { onChapterTap(chapter); });
}

void tzForceWnd::showMarker(Panel marker, int chapter) {
    auto row = qnForceTable.getRecord(chapter);
    // Hides the markers of steps past the last chapter, for which the table has no row.
    marker.show("", row);
    if (!row) return;
    bool open = campaign->isForceUnLock(chapter);
    // A locked chapter shows the level it asks for in place of its number.
    marker.text("number", open ? std::to_string(chapter) : format("Lv.%d", row->roleLvl));
    marker.show("lock", !open);
    marker.part("plate").grey = chapter > campaign->getCurForceId();
    marker.picture("passed", getStageBadge(campaign->isForcePerfect(chapter)));
    marker.show("passed", campaign->isForcePass(chapter));
    marker.onTap("go", [this, chapter] { onChapterTap(chapter); });
}

void tzForceWnd::onChapterTap(int chapter) {
    // The level is checked first, so a chapter that fails both tests names the level it needs.
    if (!campaign->isForceUnLock(chapter))
        g_Bubble.bubbleInfo(10156, qnForceTable[chapter].roleLvl);             // "Reach level %d first."
    else if (chapter > campaign->getCurForceId()) g_Bubble.bubbleInfo(11592);  // "Clear the earlier stages first."
    else gotoNextForce(chapter);
}

void tzForceWnd::gotoNextForce(int chapter) {
    // chapterId stays at the old chapter until the figure arrives. A repaint on the way would put
    // it back there.
    globe_.walkTo({chapter}, [this, chapter] { select(chapter); });
}

// ---- A new chapter

static void getFuncGuide() {
    // As the player now stands at the start of a chapter, the one just completed is one less.
    if (campaign->isAtChapterStart()) g_Self::kNewFunctions->announceInCampaign(campaign->getCurForceId() - 1);
}

void tzForceWnd::onBalanceOver() {
    // A win in another mode says nothing about the campaign's chapters.
    if (g_CombatSystem->getCombatType() != COMBAT_TYPE_FORCE) return;
    refreshDetail();
    // lastChapterId was stored before the fight's progress came in, so the two differ only when
    // the fight completed a chapter.
    if (campaign->getCurForceId() != campaign->lastChapterId) checkNewChapterShow();
}

// Without a show the guide follows at once. With one it waits for the show's end, so that they
// don't overlap.
void tzForceWnd::checkNewChapterShow() {
    if (!campaign->isChapterShowDue()) return getFuncGuide();
    int chapter = campaign->getCurForceId();
    showNewForceChapterWnd(chapter, [chapter] {  // never called for the first chapter, which has no show
        // Has to come before the walk: gotoNextForce ends in select, which calls
        // checkNewChapterShow again, and an unmarked show would play once more. It also comes
        // before the window check, so the show counts as seen even if the window is gone.
        campaign->setChapterShown(chapter);
        // The window is looked up afresh instead of being captured, since it may have been closed
        // during the show.
        auto* wnd = shownWnd<tzForceWnd>();
        if (!wnd) return;
        getFuncGuide();
        if (campaign->isForceUnLock(chapter)) wnd->gotoNextForce(chapter);
    });
}

// ---- The buttons

void tzForceWnd::onChapter() const { showForceLevelWnd(chapterId); }

void tzForceWnd::onAward() const {
    // The same button claims a target that is reached, or else opens the ladder of targets.
    if (campaign->hasForceTargetNotify()) send(GS_Force_TargetAward_Req{});
    else showForceTargetWnd();
}

void tzForceWnd::onElite() {
    if (isLockAndTip(EFuncType::ForceElite)) return;
    // The clouds get 0.9 seconds to close, the elite window opens behind them, and then they part
    // again.
    blowClouds(*this, "enter");
    showModelWnd();
    run("clouds").wait(CloudsClose).then([this] {
        // Comes before the check, so that what showModelWnd put up is removed even if this window
        // was hidden meanwhile.
        hideModelWnd();
        if (!isShow()) return;
        campaign->isFromForce = true;
        showForceEliteWnd();
        blowClouds(*this, "exit");
    });
}

void tzForceWnd::onTrialBoss() const {
    if (isLockAndTip(EFuncType::TrialBoss)) return;
    campaign->isFromForce = true;
    execLink("trialboss");
}

// ---- Behind other windows

void tzForceWnd::setTopScene(Scene scene) {
    state("", scene == Scene::Campaign ? "" : "behindElite");
    // Paints for chapterId, so select sets that before it calls this method.
    refreshDetail();
}

void tzForceWnd::setTopBossScene(int boss) {
    constexpr int FirstBoss = 90011, FirstSky = 3;
    // Values outside 1 to 3 are brought to the nearest end. Boss 2 gives index 1, and so bg4.jpg
    // and the chase of 90012.
    int index = std::clamp(boss, 1, 3) - 1;
    // Unlike setTopScene, this doesn't call refreshDetail, whose standAt would place the figure at
    // the chapter again.
    state("", "chase");
    picture("bossSky", format("image/tz_bg/bg%d.jpg", FirstSky + index));
    globe_.chase(FirstBoss + index);
}

void showForceWnd() { openWnd<tzForceWnd>(); }
LINK(force) { showForceWnd(); }
WINDOW(tzForceWnd, showForceWnd)
