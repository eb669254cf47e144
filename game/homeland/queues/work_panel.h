// A building's upgrade or a research: its cost and duration or its progress, and the price in diamonds. In a layout
// <homeWork id="work"/>.
#pragma once
#include "game/common/window/panel.h"

struct WorkShow {
    AwardList costs;
    int time = 0;
    std::int64_t endTm = 0;  // above 0 while it is running
    std::function<void()> begin, diamonds, speedUp;
    std::function<void()> over;  // called when the time is up
};
void showWork(Panel panel, const WorkShow& work);
void hideWork(Panel panel);

// Updates its "elapsed" bar, the time "left" and the diamond "price" every second.
void showWorkTimer(Panel panel, std::int64_t endTm, int time, std::function<void()> over);
// Fills a <cost/>: green if the player has enough. If not, it is red and also shows how much they have, since some
// players can't tell red from green.
void showHomeCost(Panel cost, const AwardInfo& need);

// Both ask for confirmation first, unless the player has switched that off.
void spendDiamonds(std::function<void()> spend);
void employHomeless(std::function<void()> employ);
