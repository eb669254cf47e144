/*
 * Fills two kinds of cards: one for a type that can still be built, one for a building that
 * stands. The first works from the records of level 1 and the build limit, the second from the
 * building's present state. Both leave icons and figures to the shared attribute helpers and just
 * decide which figure to pass and where a tap leads.
 */
#include "game/homeland/building/build_cards.h"

#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/state/home_openers.h"

constexpr int AllBuilt = 13155;

void showBuildCard(Panel card, int type) {
    auto& first = homeBuildUpgradeRecords(type, 1);
    int count = home->getBuildCount(type), limit = home->getBuildLimit(type);
    // Reaching the limit turns the card grey, replaces the count and makes a tap explain instead
    // of build.
    bool full = count >= limit;
    card.text("name", homeBuildRecords[type].name);
    showBuildPicture(card, type, 1);
    card.text("score", first.score);
    // The card has room for one cost, and front() must not be called on an empty list.
    if (!first.costList.empty()) showHomeCost(card.panel("cost"), first.costList.front());
    card.text("count", full ? getStringTable(AllBuilt) : format("%d/%d", count, limit));
    card.part("face").grey = full;
    card.badge("face", [type] { return home->hasOneBuildCreateNotify(type); });
    card.onTap("card", [type, full] {
        if (full) g_Bubble.bubbleInfo(AllBuilt);
        else findCreatePoint(type);
    });
}

// The actual figure if there are heroes in the building, or else what its level promises.
static std::string figureOf(const HomeBuild& build) {
    // Either lookup may give null, so each is tested before use. A building whose places are all
    // empty falls through to the figure of its level.
    auto* house = home->getHouseInfo(build.BuildId);
    auto* produce = home->getProduceInfo(build.BuildId);
    if (house && !house->HeroList.empty()) return percent(house->TotalRate * 100);
    if (produce && produce->Output && !produce->HeroList.empty()) return perHourText(produce->perHour());
    return levelText(levelOf(build));
}

void showBuildCard2(Panel card, int buildId) {
    auto* build = home->getBuild(buildId);
    card.show("face", build);
    if (!build) return;
    showBuildPicture(card, build->Type, build->Level);
    card.text("level", "Lv.%d", build->Level);
    setHomelandAttrTip(card.panel("figure"), build->Type, figureOf(*build));

    int places = levelOf(*build).heroNum, heroes = int(home->heroesOf(buildId).size());
    card.show("places", places > 0);
    setHomelandAttrTip(card.panel("places"), 0, format("%d/%d", heroes, places));
    // Must follow the call above, which sets the usual icon; this one marks a building with no
    // place left.
    if (heroes >= places) card.panel("places").picture("icon", "image/tz_homeland/attr/attr00.png");
    // Keeps the id and not the pointer, as the tap looks the building up again.
    card.onTap("card", [buildId] { gotoBuildAnim(buildId, false); });
}
