/*
 * Shows the elite campaign as a globe, a strip of levels and a detail panel, all following the
 * level selected in `record`. A tap on a cell or marker sends the traveller walking, and the level
 * is selected when he arrives. Changed progress selects the current level afresh, while a sweep or
 * changed game data redraws only the details. Opening and closing also switch the scene of the
 * campaign's window beneath, if there is one.
 */
#include "game/modes/campaign/force_elite_wnd.h"

#include "game/common/foundation/audio.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/new_tag.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/campaign/force_elite_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_wnd.h"
#include "game/modes/campaign/globe.h"
#include "protocol/force_fights.h"

constexpr int FewestListed = 6, ListedAhead = 2;
constexpr float CloudsOpen = 16 / 15.f;  // seconds

static auto& elite = g_Self::kForceEliteHandler;
static int tiliOf(int rounds) { return kForceEliteBaseTable->constTili * rounds; }
static bool isLocked(const ForceEliteLevelRow& level) { return !elite->isForceUnLock(level.fid); }

static std::string whyNotYet(const ForceEliteLevelRow& level) {
    // The chapter's lock is named first; only when that is open can an earlier elite level be the
    // reason.
    if (isLocked(level))
        return getStringTable(10092, qnForceEliteTable[level.fid].mainId);  // "Clear campaign chapter %d first."
    return getStringTable(11592);                                           // "Clear the earlier stages first."
}

static int bossOf(const ForceEliteLevelRow& level) {
    // A level without a list of its own has its boss under the level's id; otherwise the first in
    // the list counts.
    return qnForceEliteNpcTable[level.npcList.empty() ? level.id : level.npcList.front()].bossHero();
}

static Globe::Stand standOf(const ForceEliteLevelRow& level) {
    // With 12 passed, the traveller stands at 12 but before 13, whose boss still bars the road.
    return {.step = level.index, .before = level.id > g_GameData::ForceEliteInfo->LevelId};
}

// The last level of each chapter has a fortress.
static Globe::Look lookOfLevel(int index) {
    constexpr int LevelsPerChapter = 5;
    // Index 5, 10 and so on leave the remainder 0, which is the picture for a chapter's last
    // level.
    return {"campaign/ground/magic", format("campaign/wilds/%d", index % LevelsPerChapter)};
}

static void setCampaignScene(tzForceWnd::Scene scene) {
    if (auto* beneath = findWnd<tzForceWnd>()) beneath->setTopScene(scene);
}

// The selection begins at the first level, so `record` points to a row before the first refresh.
tzForceEliteWnd::tzForceEliteWnd()
    : qnBaseWnd("modes/forceelite",
                {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true, .newTag = ENewTagType::Elite}),
      globe_(part<Globe>("globe")),
      record(&qnForceEliteLevelTable[getNextEliteLevelId(0)]) {
    globe_.setWorld({.sea = "campaign/sea_night",
                     .markerLayout = "modes/tb_forceeliteitem",
                     .lookOf = lookOfLevel,
                     .showMarker = [this](Panel marker, int index) { showMarker(marker, index); },
                     .onFarWalk = [this] { blowClouds(*this, "enterexit"); }});
    money({EMoneyType::Tili});
    onTap("btnClose", [this] { hide(); });
    for (auto fight : {"btnBigFight", "btnFight"}) onTap(fight, [this] { onFight(); });
    onTap("goto", [this] { onLockGoto(); });
    for (auto fight : {"btnBigFight", "btnFight"}) cost(fight, EMoneyType::Tili, tiliOf(1));
    // The count is copied into the handler, but the level is read from `record` at the tap, so the
    // sweep goes to whatever is selected then.
    for (auto [button, count] : {std::pair{"sweep", 1}, {"sweepMany", MostEliteSweeps}})
        cost(button, EMoneyType::Tili, tiliOf(count),
             [=, this] { send(GS_ForceElite_SaoDang_Req{record->id, count}); });
    panel("sweepMany").say("title", 11717);  // "Quick fight x5"
    Panel::onEvent(Event_Update_ForceElite, [this] { refresh(); });
    for (auto* event : {&Event_ForceEliteSaoDangAck, &Event_Game_Data})
        onEvent(*event, [this] { refreshLevelDetail(); });
}

void tzForceEliteWnd::onShow() {
    testUnusedMem();
    // Reads the flag and resets it in one step, so the clouds belong to a single opening. Reached
    // another way, the window sets the scene at once.
    if (!std::exchange(g_Self::kForceHandler->isFromForce, false))
        return setCampaignScene(tzForceWnd::Scene::BehindElite);
    showModelWnd();
    g_Audio->playSound("audio/sound/tz_rise_normal.mp3");
    blowClouds(*this, "exit");
    // The scene beneath changes only after the clouds have had their 16/15 of a second, about
    // 1.07. The run has a name so that onHide can end it early.
    run("clouds").wait(CloudsOpen).then([] {
        hideModelWnd();
        setCampaignScene(tzForceWnd::Scene::BehindElite);
    });
}

void tzForceEliteWnd::onHide() {
    skip("clouds");
    clearClouds(*this);
    // Comes last, so that the campaign's scene holds even if ending the clouds early has set the
    // other one.
    setCampaignScene(tzForceWnd::Scene::Campaign);
}

void tzForceEliteWnd::refresh(int index) {
    if (isShow()) g_Guide->execGuide(GUIDE_STEP_FORCEELITE);
    globe_.traveller().refresh(g_Self::getHeadId());
    // An index with no level, such as the default 0, falls back to the current level and also
    // turns the globe to face it.
    auto level = getEliteLevelByIndex(index);
    if (!level) {
        level = qnForceEliteLevelTable.getRecord(elite->getCurForceEliteLevelId());
        globe_.face(true);
    }
    // If neither lookup finds a level, the former selection stays. It has to be settled before the
    // two calls below, which both read it.
    if (level) record = level;
    refreshLevelDetail();
    showStrip();
}

void tzForceEliteWnd::refreshLevelDetail() {
    globe_.standAt(standOf(*record));
    say("levelName", 11351, qnHeroTable[bossOf(*record)].name);  // "Elite stage: %s"
    slots("awards").fill(AwardList(record->awardList.begin(), record->awardList.end()));
    auto [canFight, canSweep] = elite->getForceEliteCanFightSweep(record->id);
    // A level that may be swept counts as passed. The next level in turn is shown as locked if its
    // chapter is not open yet.
    state("panelDetail", canSweep ? "passed" : canFight && !isLocked(*record) ? "next" : "locked");
    text("lockText", whyNotYet(*record));
}

void tzForceEliteWnd::showStrip() {
    // Selecting 3 lists 6 levels and selecting 7 lists 9. Going back to 2 keeps the 9, so cells
    // don't vanish from the strip.
    listed_ = std::max({listed_, FewestListed, record->index + ListedAhead});
    std::vector<const ForceEliteLevelRow*> levels;
    for (auto& level : qnForceEliteLevelTable)
        if (level.index <= listed_) levels.push_back(&level);
    // The strip's order comes from the index, not from the order of rows in the table.
    std::ranges::sort(levels, {}, &ForceEliteLevelRow::index);
    // Indices count from 1 and the list from 0.
    list("levels").fill(levels, [this](Panel cell, auto level) { showCell(cell, *level); }).scrollTo(record->index - 1);
}

void tzForceEliteWnd::showCell(Panel cell, const ForceEliteLevelRow& level) {
    enum Plate { NotReached, Selected, Open };
    auto [canFight, canSweep] = elite->getForceEliteCanFightSweep(level.id);
    // The value of the plate is also the number in its picture's name. The selected level is told
    // by its address, so `record` must point into the same table as the cells.
    Plate plate = &level == record ? Selected : canFight ? Open : NotReached;
    cell.root().id = format("level%d", level.index);
    cell.text("number", level.index);
    cell.picture("plate", format("image/tz_force/force_numbg%d.png", int(plate)));
    cell.show("passed", canSweep);
    cell.onTap("go", [this, &level] { onLevelTap(level); });
}

void tzForceEliteWnd::showMarker(Panel marker, int index) {
    auto level = getEliteLevelByIndex(index);
    // The globe may ask for an index that has no level; its marker is then hidden.
    marker.show("", level);
    if (!level) return;
    // With 13 as the level to fight, 12 is open while 13 and those after it are grey and show
    // their boss.
    bool barred = level->id >= elite->getCurForceEliteLevelId();
    marker.text("number", index);
    marker.part("plate").grey = barred;
    marker.show("boss", barred);
    if (barred) marker.part<qnHeroAvatar>("boss").refresh(bossOf(*level));
    marker.onTap("go", [this, level] { onLevelTap(*level); });
}

void tzForceEliteWnd::onLevelTap(const ForceEliteLevelRow& level) {
    // The current level and the passed ones can be walked to, unless their chapter is locked;
    // otherwise a bubble gives the reason.
    if (isLocked(level) || level.id > elite->getCurForceEliteLevelId()) g_Bubble.bubbleInfo(whyNotYet(level));
    else gotoNextForce(level.index);
}

void tzForceEliteWnd::gotoNextForce(int index) {
    // The selection changes on arrival, so panel and strip stay with the old level during the
    // walk.
    if (auto level = getEliteLevelByIndex(index)) globe_.walkTo(standOf(*level), [this, index] { refresh(index); });
}

void tzForceEliteWnd::onFight() const {
    if (isLocked(*record)) g_Bubble.bubbleInfo(whyNotYet(*record));
    else if (afford(EMoneyType::Tili, tiliOf(1)))
        send(GS_ForceElite_FightPreview_Req{record->id, g_Self::getPlayerId()});
}

// Leads to what has to be cleared first: the campaign's chapter, or an earlier elite level.
void tzForceEliteWnd::onLockGoto() {
    // Hiding uncovers the campaign, where the chapter is cleared; refreshing selects the elite
    // level that is due.
    if (isLocked(*record)) hide();
    else refresh();
}

void showForceEliteWnd() { openWnd<tzForceEliteWnd>(); }

// The campaign's window opens first, since this one sets the scene of the window beneath it and
// returns to it on closing.
LINK(forceelite) {
    showForceWnd();
    showForceEliteWnd();
}
WINDOW(tzForceEliteWnd, showForceEliteWnd)
