// A building's upgrade or a research: what it costs and takes, or how far it is, and what diamonds would do. In a layout
// <homeWork id="work"/>.
#pragma once
#include "game/common/window/panel.h"

struct WorkShow {
    AwardList costs;
    int time = 0;
    std::int64_t endTm = 0;  // above 0: it runs
    std::function<void()> begin, diamonds, speedUp;
    std::function<void()> over;  // its time is up
};
void showWork(Panel panel, const WorkShow& work);
void hideWork(Panel panel);

// Its "bar", "left" and diamond "price", each second.
void showWorkTimer(Panel panel, std::int64_t endTm, int time, std::function<void()> over);
void showHomeCost(Panel cost, const AwardInfo& need);  // of a <cost/>: green when it is owned, else red

// Both ask first, unless the player has switched that off.
void spendDiamonds(std::function<void()> spend);
void employHomeless(std::function<void()> employ);
