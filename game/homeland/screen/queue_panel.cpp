/*
 * Turns the state of the homeland into rows for builders, scholars and scouts, and fills the
 * panel's slots with them. refreshQueue fetches a fresh list from one row builder for each queue,
 * and its shared lambda makes each row a cell, so the queues differ only in their data. A row
 * brings its own tap action. When a countdown ends, refreshQueue runs again, so finished work
 * shows without waiting for an answer. Sliding is independent of the rows' content: slideIn and
 * onTaskMove share taskMoveLeft, which also decides the arrow's picture.
 */
#include "game/homeland/screen/queue_panel.h"

#include "game/common/foundation/server_clock.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/homeland/screen/home_wnd.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/wild/wild_windows.h"
#include "game/homeland/windows.h"
#include "game/offers/vip/vip_wnds.h"

constexpr int BuildRows = 3, TechRows = 2, WildRows = 3;
// How far the drawer moves: at x 0 it is open, at this x it is tucked away.
constexpr float PanelWidth = 300;
// Ids in the string table. Idle is also a mark: refreshQueue gives the idle look to rows without a
// time that carry this text.
constexpr int Idle = 13159, BuyBuilder = 13157, BuyScholar = 13158, WithCard = 13168, BackHome = 13190,
              SendHero = 13191;

namespace {
struct QueueRow {
    std::string icon;
    int text = 0;            // in the string table; with a time, it is shown once that is over
    // 0 if there is none. A time that is already past still gives the busy look, but the text is
    // shown instead of a countdown.
    std::int64_t endTm = 0;  // of the work under way
    bool dot = false;
    std::function<void()> tap;
};
using Rows = std::vector<QueueRow>;
}

// Without a time, and with a text other than Idle, an offer gets neither the busy nor the idle
// look.
static QueueRow offer(int text, std::function<void()> tap) {
    return {.icon = "image/tz_button/button_add.png", .text = text, .tap = std::move(tap)};
}

// ---- Builders

static void findWork() {
    // New buildings come before upgrades. Neither search looks at costs, so a tap may lead to
    // something the player can't afford yet.
    for (int type : home->getBuildList())
        if (home->getBuildCount(type) < home->getBuildLimit(type)) return findCreatePoint(type);
    for (auto& build : homeland().MapInfo.BuildList)
        if (home->canRise(build)) return gotoBuild(build.BuildId);
    g_Bubble.bubbleInfo(13221);  // "There's nothing to build right now."
}

static void offerCard() {
    // "The monthly card brings another builder. Activate it?", "Activate"
    showMessageBoxWnd(getStringTable(13174), [] { showVipCardWnd(); }, getStringTable(10166));
}

static Rows builderRows() {
    const HomeBaseInfo& base = homeland().BaseInfo;
    Rows rows;
    // The tap action keeps its own copy of the building, because an answer can replace the land's
    // list while the row is still on the screen.
    for (auto& build : homeland().MapInfo.BuildList)
        if (build.EndTm > serverSecond())
            rows.push_back({.icon = levelOf(build).icon, .endTm = build.EndTm, .tap = [build] { openUpgrade(build); }});
    bool hasWork = home->hasBuildCreateNotify() || home->hasBuildUpgradeNotify();
    // One row for each queue without work: with a BuildQueue of 2 and one building under way, one
    // idle row follows.
    while (std::ssize(rows) < base.BuildQueue)
        rows.push_back({.icon = "image/tz_homeland/build_queue.png", .text = Idle, .dot = hasWork, .tap = findWork});

    if (base.BuyBuildQueue < 1) rows.push_back(offer(BuyBuilder, [] { showHomeLandBuyQueueWnd(HomeWork::Build); }));
    // One builder is there from the start and BuyBuildQueue counts the bought ones, so anything
    // beyond that comes from the card: 2 > 1 + 0 means a card, 2 > 1 + 1 doesn't.
    bool hasCard = base.BuildQueue > 1 + base.BuyBuildQueue;
    if (!hasCard) rows.push_back(offer(WithCard, offerCard));
    // Work stands first, then idle places, then offers, so the cut takes offers before anything
    // else.
    if (rows.size() > BuildRows) rows.resize(BuildRows);
    return rows;
}

// ---- Scholars

static void findResearch() {
    // Takes the first research in the table's order that is unlocked and not begun, whatever it
    // costs. If there is none, the tap does nothing.
    for (auto& tech : homeTechRecords)
        if (!home->getTech(tech.id) && home->getTechCanActive(tech.id)) return showHomeTechWnd(tech.id);
}

static Rows scholarRows() {
    Rows rows;
    for (auto [id, endTm] : homeland().TechInfo.TechList)
        if (endTm > serverSecond())
            rows.push_back(
                {.icon = homeTechRecords[id].icon, .endTm = endTm, .tap = [id] { showHomeLandTechUpgradeWnd(id); }});
    bool hasWork = home->getHomeTechCanUpgrade();
    while (std::ssize(rows) < homeland().BaseInfo.TechQueue)
        rows.push_back({.icon = "image/tz_homeland/tech_queue.png", .text = Idle, .dot = hasWork, .tap = findResearch});
    // This resize works in both directions: one queue gives one row and one offer, while a third
    // row would be cut off.
    rows.resize(TechRows, offer(BuyScholar, [] { showHomeLandBuyQueueWnd(HomeWork::Tech); }));
    return rows;
}

// ---- Scouts

static void openWildFor(int hero) {
    // A hero already on an event is led to it. Otherwise the first event without a hero, which has
    // HeroTid 0, is chosen, and if there is none either, node 0 is passed.
    auto* event = home->getWildEventByHeroTid(hero);
    if (!event) event = entryOf(homeland().WildEvent.EventList, &WildEventNode::HeroTid, 0);
    showHomeLandWildWnd({.nodeId = event ? event->NodeId : 0});
}

// The event keeps its hero after its time is over, so the row counts down first and then shows
// BackHome. Only a hero without an event gets the dot.
static QueueRow scoutRow(int hero) {
    auto* event = home->getWildEventByHeroTid(hero);
    return {.icon = getPlayerHeadIconPath(hero),
            .text = event ? BackHome : Idle,
            .endTm = event ? event->EndTm : 0,
            .dot = !event,
            .tap = [hero] { openWildFor(hero); }};
}

// The airship's places, followed by the one that its next level adds.
static Rows scoutRows(const HomeBuild& airship) {
    int places = int(levelOf(airship).value);
    Rows rows;
    for (int hero : home->heroesOf(airship.BuildId)) rows.push_back(scoutRow(hero));
    // Must be taken before the loop adds rows, while rows still holds heroes only. With 2 places
    // and 1 hero, two rows follow and isFull is false; with 2 heroes, one row follows and isFull
    // is true.
    bool isFull = std::ssize(rows) >= places;
    while (std::ssize(rows) < std::min(places + 1, WildRows))
        rows.push_back({.icon = "image/tz_homeland/homeland_heroadd.png", .text = SendHero, .tap = [isFull] {
                            pointAtAirship(isFull);
                        }});
    return rows;
}

// ---- The panel

HomeQueuePanel::HomeQueuePanel(Panel panel) : panel_(panel) {
    panel_.onTap("slide", [this] { onTaskMove(); });
    // hasBuildUpgradeQueue checks for an idle builder itself, but hasBuildCreateNotify doesn't,
    // hence the check in front.
    panel_.badge("arrow", [] {
        bool builder = home->haveIdleBuildQueue() && (home->hasBuildCreateNotify() || home->hasBuildUpgradeQueue());
        return builder || (home->haveIdleTechQueue() && home->getHomeTechCanUpgrade());
    });
}

void HomeQueuePanel::refreshQueue() {
    auto show = [this](const std::string& queue, int title, int taken, int all, const Rows& rows) {
        panel_.text(queue + "Count", "%s(%d/%d)", getStringTable(title), taken, all);
        panel_.slots(queue).fill(rows, [&](Panel cell, const QueueRow& row, int index) {
            bool works = row.endTm > serverSecond();
            cell.reset();
            cell.root().id = format("%s%d", queue, index + 1);
            // Depends on endTm being set, not on works, so a scout whose time is over keeps the
            // busy look.
            cell.state("", row.endTm ? "busy" : row.text == Idle ? "idle" : "");
            cell.picture("icon", row.icon);
            cell.show("dot", row.dot);
            cell.onTap("", row.tap);
            if (!works) return cell.say("time", row.text);
            // Run as an action of the panel's root and not called directly, since refreshQueue
            // refills the very cell whose countdown is just ending.
            auto rebuild = [this] { panel_.root().run(call([this] { refreshQueue(); }), "rebuild"); };
            cell.countdown("time", double(row.endTm), {.form = homeDuration, .over = rebuild});
        });
    };
    const HomeBaseInfo& base = homeland().BaseInfo;
    show("builder", 13160, home->busyBuilds(), base.BuildQueue, builderRows());  // "Building"
    show("scholar", 13161, home->busyTechs(), base.TechQueue, scholarRows());    // "Research"

    auto* airship = home->getAirshipBuild();
    panel_.show("scouts", airship);
    if (!airship) return;
    Rows scouts = scoutRows(*airship);
    show("scout", 13162, int(home->heroesOf(airship->BuildId).size()), int(scouts.size()), scouts);  // "Wilderness"
}

void HomeQueuePanel::showArrow() const {
    panel_.picture("arrow", taskMoveLeft ? "image/tz_homeland/arrow_left.png" : "image/tz_homeland/arrow_right.png");
}

void HomeQueuePanel::slideIn() {
    taskMoveLeft = true;
    // A slide still running would carry the drawer away from the position set next.
    panel_.part("drawer").stop("slide");
    panel_.part("drawer").position.x = PanelWidth;
    panel_.show("rows", false);
    showArrow();
}

void HomeQueuePanel::onTaskMove() {
    taskMoveLeft = !taskMoveLeft;
    // The rows have to be visible during the slide in both directions. Only rest hides them, once
    // the drawer is tucked away.
    panel_.show("rows");
    auto rest = [this] { panel_.show("rows", !taskMoveLeft); };
    panel_.part("drawer").run(sequence(moveTo(0.2f, {taskMoveLeft ? PanelWidth : 0, 0}), call(rest)), "slide");
    showArrow();
}
