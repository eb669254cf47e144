// What a hero draw has given, card by card. Heroes and their fragments get a card, moneys are shown at the end.
#pragma once
#include "game/common/window/openers.h"

struct DrawResult {
    AwardList awards;             // all of the draw; heroes know whether the player had them
    int ticket = 0, count = 1;    // what another draw like it costs
    std::function<bool()> again;  // draws once more; false: refused, and the player knows why
    std::string promise{};        // shown with a single hero: how soon one of the best will come
    bool isSeasonDraw = false;
};
void showDrawResultWnd(const DrawResult& result);

void showDrawShare(AwardList cards, bool ofSeason);  // asks, then tells the world; true: of a season
