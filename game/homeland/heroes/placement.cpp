/*
 * Gathers where a hero lives and works, draws it on a row, and sends changes of place. The home is
 * asked twice per hero, once for the house and once for the work, and the answers are copied into
 * a snapshot that must be built anew after a change. Sending does not check whether the leaving
 * hero is free to go, so callers ask mayLeave first.
 */
#include "game/homeland/heroes/placement.h"

#include "game/common/foundation/message.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/homeland/state/home_handler.h"

PlacedHero placementOf(const HeroBaseInfo& hero) {
    HeroPlace house = home->getHeroIconAndRate(hero.TemplateId, true);
    HeroPlace work = home->getHeroIconAndRate(hero.TemplateId, false);
    return {.hero = hero,
            .houseId = house.build ? house.build->BuildId : 0,
            .workId = work.build ? work.build->BuildId : 0,
            .houseRate = house.rate,
            .workRate = work.rate,
            .houseIcon = house.icon,
            .workIcon = work.icon};
}

std::vector<PlacedHero> placementsOfAll() {
    std::vector<PlacedHero> all;
    for (auto& hero : *g_GameData::HeroList) all.push_back(placementOf(hero->HeroBaseInfo));
    return all;
}

void showPlacedHero(Panel row, const PlacedHero& placed) {
    tzItem& icon = row.item("hero");
    icon.refreshHero(placed.hero);
    // The row shows neither level nor stars, and an icon may lack either node.
    for (Node* mark : std::initializer_list<Node*>{icon.lbLv, icon.nodeStar})
        if (mark) mark->visible = false;
    setHeroName(row.part<Label>("name"), placed.hero);
    // The rate is a fraction, so 0.5 is passed on as 50.
    row.text("rate", percent(placed.rate() * 100));
    row.picture("house", placed.houseIcon);
    row.picture("work", placed.workIcon);
}

bool mayLeave(int buildId, int heroTid) {
    auto* airship = home->getAirshipBuild();
    // Only the airship can hold a hero back. For any other building the check ends at the id, and
    // the hero may leave.
    bool isOut = airship && airship->BuildId == buildId && home->getWildEventByHeroTid(heroTid);
    if (isOut) g_Bubble.bubbleInfo(13194);  // "This hero is still travelling. ..."
    return !isOut;
}

// Either hero may be 0: no one coming empties the place, and no one leaving fills a free one.
void setHero(int buildId, int leaving, int coming) {
    if (home->getHouseInfo(buildId)) send(GS_Homeland_HouseHeroSet_Req{buildId, leaving, coming});
    else send(GS_Homeland_ProduceHeroSet_Req{buildId, leaving, coming});
}
