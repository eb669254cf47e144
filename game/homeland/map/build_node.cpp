/*
 * Keeps the signs of an owned building up to date and shows it lifted while it is moved. refresh()
 * takes over the entry, sets the arrows and the sleep sign, and starts a step that runs every
 * second for bubble, scaffold and production ring. The ring's countdown is shared:
 * refreshProduction() starts or clears it, updatePropgress() runs it down. lift() raises the
 * picture with its signs, while footprint and range stay on the ground.
 */
#include "game/homeland/map/build_node.h"

#include "engine/base/random.h"
#include "engine/scene/layout/layout.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/item_icon.h"
#include "game/homeland/map/ground.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/wild/wild_windows.h"

constexpr int ShortestRound = 295, LongestRound = 305;  // seconds; about as often as the output is requested
constexpr float Lift = 20, GhostOpacity = 150 / 255.f;

// Both effects start hidden and are sized for a length of 7: a length of 9 gives a scale of 9 / 7,
// about 1.29.
static qnUIAnimation& addRising(Node& on, const char* id, int length) {
    auto& arrows = addEffect(on, "homeland/effect/up/up", {0, length * grid_y / 2}, format("%dx%d", length, length));
    arrows.id = id;
    arrows.scale = Point{1, 1} * (length / 7.f);
    arrows.visible = false;
    return arrows;
}

static int moneyOf(const HomeBuildRow& record) { return homeBuildUpgradeRecords(record.type, 1).output[0]; }

tzHomeLandNodeBuild::tzHomeLandNodeBuild(int type)
    : StandingBuild(type),
      signs_(layerIcon.adopt(loadLayout("homeland/signs"), 1)),
      spriteOverlap(adopt(std::make_unique<Sprite>(), -1)),
      upEffect(addRising(layerIcon, "boosted", record.length)),
      lbBeWork(addRising(layerIcon, "boostMarker", record.length)) {
    signs_.root().position = {0, (record.length + 7) / 2 * grid_y};
    signs_.onTap("bubble", [this] { onBubble(); });
    if (int money = moneyOf(record)) signs_.picture("product", getAwardIconPath(EResourceType::Money, money));

    spriteOverlap.id = "footprint";
    spriteOverlap.position = {0, middle()};
    spriteOverlap.visible = false;
    if (record.range > 0) {
        // Order -2 puts the range beneath the footprint at -1. With a range of 0, nodeDraw stays
        // null, which showRange() has to check.
        nodeDraw = &adopt(GridLines::ofRange(record.length, record.range), -2);
        nodeDraw->id = "range";
        nodeDraw->visible = false;
    }
}

void tzHomeLandNodeBuild::refresh(const HomeBuild& entry) {
    StandingBuild::refresh(entry);
    if (!entry.BuildId) return;  // a ghost has no signs
    showUpgradeArrow(g_Self::kHomeLandHandler->canRise(build));
    auto* work = g_Self::kHomeLandHandler->getProduceInfo(entry.BuildId);
    auto* house = g_Self::kHomeLandHandler->getHouseInfo(entry.BuildId);
    upEffect.visible = (work && work->EffectRate > 0) || (house && house->EffectRate > 0);
    refreshProduction();
    refreshZZZ(false);
    signs_.everySecond("signs", [this] {
        refreshBubble();
        refreshMask();
        updatePropgress();
    });
}

// ---- Signs

void tzHomeLandNodeBuild::refreshProduction() {
    auto* work = g_Self::kHomeLandHandler->getProduceInfo(build.BuildId);
    bool produces = work && work->TotalRate > 0 && moneyOf(record);
    signs_.show("production", produces);
    // Zero stops updatePropgress(). A round under way is left alone, so a refresh doesn't set the
    // ring back to its start.
    if (!produces) maxCanchuTime = 0;
    else if (!maxCanchuTime) canchuTime = maxCanchuTime = random(ShortestRound, LongestRound);
}

// Only a picture: the real output comes from the server.
void tzHomeLandNodeBuild::updatePropgress() {
    if (!maxCanchuTime) return;
    // Shows the time gone by: in a round of 300 with 120 left, the ring is at 180. It is drawn
    // before the test for 0, so the ring is full once before the next round begins.
    signs_.bar("round", maxCanchuTime - canchuTime, maxCanchuTime);
    if (canchuTime <= 0) {
        signs_.part<qnUIAnimation>("yield").setAnimation(std::to_string(moneyOf(record)));
        canchuTime = maxCanchuTime = random(ShortestRound, LongestRound);
    }
    --canchuTime;
}

void tzHomeLandNodeBuild::refreshZZZ(bool hide) {
    // hide wins over the other tests; the menu uses it while it is open here. Otherwise the sign
    // shows when the level has places for heroes and none is filled.
    signs_.show("sleep",
                !hide && levelOf(build).heroNum > 0 && g_Self::kHomeLandHandler->heroesOf(build.BuildId).empty());
}

void tzHomeLandNodeBuild::refreshBubble() {
    bool heroIsBack = record.type == EHomeBuildType::Airship && g_Self::kHomeLandHandler->hasWildEventCompleted();
    bool villageWaits = record.type == EHomeBuildType::RelayStation && g_Self::kHomeLandHandler->hasVillageToTrade();
    signs_.show("news", heroIsBack || villageWaits);
    if (heroIsBack || villageWaits)
        signs_.picture("bubble", format("image/tz_homeland/homeland_bubble%d.png", record.type));
}

void tzHomeLandNodeBuild::onBubble() const {
    if (record.type == EHomeBuildType::RelayStation) return showHomeLandVillageWnd();
    // The bubble is refreshed once a second, so the event can be gone by the time of the tap; the
    // window then gets node 0.
    auto* done = g_Self::kHomeLandHandler->hasWildEventCompleted();
    showHomeLandWildWnd({.nodeId = done ? done->NodeId : 0});
}

// When the time is up, it stays at its last value until the server confirms the upgrade.
void tzHomeLandNodeBuild::refreshMask() {
    auto* next = nextLevelOf(build);
    // Without a next level there is no building time to measure against, so the scaffold stays
    // hidden even if EndTm is set.
    bool works = build.EndTm > 0 && next;
    signs_.show("mask", works);
    if (!works || build.EndTm <= serverSecond()) return;
    signs_.part("scaffold").scale = Point{1, 1} * (record.length / 7.f);
    signs_.bar("built", workPercent(build.EndTm, next->time), 100);
}

// ---- In move mode

void tzHomeLandNodeBuild::lift(bool up) {
    if (up) doClickAction();
    // When set down, the order comes from the middle's height: 1200 gives 5000 - 1200 = 3800. The
    // final position must therefore be set before lift(false).
    setOrder(up ? HomeOrder::Lifted : HomeOrder::standingAt(position.y + middle()));
    layerIcon.position.y = up ? Lift : 0;
    uiEffect.setIconOpacity(up ? GhostOpacity : 1);
    spriteOverlap.visible = up;
}

void tzHomeLandNodeBuild::showAllowed(bool allowed) {
    spriteOverlap.setPicture(
        format("image/tz_homeland/build/overlap_%s%d.png", allowed ? "green" : "red", record.length));
}

void tzHomeLandNodeBuild::showRange(bool shown) {
    if (nodeDraw) nodeDraw->visible = shown;
}
