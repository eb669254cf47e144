// What a building does, in figures: each a <homeAttr/> with an icon, which a tap explains.
#pragma once
#include "game/common/window/panel.h"
#include "game/homeland/state/home_handler.h"

// The figure of a building's type; type 0: its places for heroes. With a building, a tap tells how the figure is made up.
void setHomelandAttrTip(Panel row, int type, std::string_view text, int buildId = 0);
void showStoreAttr(Panel row, int money, double limit);

struct LevelText {
    bool plus = false;  // before what a booster of houses adds
    bool perHour = true;
};
std::string levelText(const HomeLevelRow& level, LevelText form = {});  // "120/h", "20%", "3"
std::string perHourText(std::int64_t amount);

std::string nameAndLevel(const HomeBuild& build);
void showBuildPicture(Panel panel, int type, int level);  // in its "building"
void showYard(Panel panel, const HomeBuild& build);       // a <homeYard/>: that picture, and the heroes before it

int firstBuildOf(int type);  // its id; 0: there is none
