// A chapter as a map: nine stages along a road, with the player's figure on the next one to fight.
#pragma once
#include "game/common/tables/force_tables.h"
#include "game/common/window/base_wnd.h"

class tzForceLevelWnd : public qnBaseWnd {
public:
    tzForceLevelWnd();
    void refresh(int chapter, int stage = 0);  // stages count from 1; 0 selects the first one that isn't passed
    void onFight();                            // plays the falling sword, then calls onBoss
    void onBoss() const;                       // opens a big level's popup, or else the line-up
    void onHide() override { skip("sword"); }

private:
    void showStage(const ForceLevelRow& level, Point place);
    void showDots(const ForceSceneRow& road) const;
    void showTraveller(Point place) const;

    int forceId = 0;
    const ForceLevelRow* record = nullptr;  // the selected level
    std::vector<Node*> stages_, dots_;
    Node* awards_;
};

void showForceLevelWnd(int chapter, int stage = 0);
void showLevelWnd(const ForceLevelRow& level);  // the popup of a big level
void previewLevel(int levelId);                 // if the player has enough stamina

// Pictures
std::string getChapterLandmark(int chapter);
const char* getStageBadge(bool perfect);
