// A building's figures: each is a <homeAttr/> with an icon, and a tap explains it.
#pragma once
#include "game/common/window/panel.h"
#include "game/homeland/state/home_handler.h"

// The main figure of a building type; type 0: its places for heroes. With `buildId`, a tap tells how it is made up.
void setHomelandAttrTip(Panel row, int type, std::string_view text, int buildId = 0);
void showStoreAttr(Panel row, int money, double limit);

struct LevelText {
    bool plus = false;  // a plus sign in front of a bonus for houses
    bool perHour = true;
};
std::string levelText(const HomeLevelRow& level, LevelText form = {});  // "120/h", "20%", "3"
std::string perHourText(std::int64_t amount);

std::string nameAndLevel(const HomeBuild& build);
void showBuildPicture(Panel panel, int type, int level);  // in its "building"
void showYard(Panel panel, const HomeBuild& build);       // a <homeYard/>: that picture, with the heroes in front

int firstBuildOf(int type);  // its id; 0: there is none
