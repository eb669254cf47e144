// The result of a hero draw, card by card. Heroes and their fragments get cards, moneys are shown at the end.
#pragma once
#include "game/common/window/openers.h"

struct DrawResult {
    AwardList awards;             // everything drawn; heroes know whether the player already had them
    int ticket = 0, count = 1;    // price of the same draw again
    std::function<bool()> again;  // draws again; false: refused, and the player was told why
    std::string promise{};        // shown with a single hero: how soon a top hero is guaranteed
    bool isSeasonDraw = false;
};
void showDrawResultWnd(const DrawResult& result);
