// Where a hero lives and works, for the three windows that place heroes.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

struct PlacedHero {
    HeroBaseInfo hero;
    int houseId = 0, workId = 0;  // 0 for none
    double houseRate = 0, workRate = 0;
    std::string houseIcon, workIcon;

    double rate() const { return std::max(houseRate, workRate); }
};
PlacedHero placementOf(const HeroBaseInfo& hero);
std::vector<PlacedHero> placementsOfAll();
void showPlacedHero(Panel row, const PlacedHero& placed);  // its "hero", "name", "rate", "house" and "work"

bool mayLeave(int buildId, int heroTid);  // false for a scout who is travelling; then also tells the player
void setHero(int buildId, int leaving, int coming);
