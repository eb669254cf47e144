// A chapter as a map: nine stages on a road, and the player's figure on the one that he fights next.
#pragma once
#include "game/common/tables/force_tables.h"
#include "game/common/window/base_wnd.h"

class tzForceLevelWnd : public qnBaseWnd {
public:
    tzForceLevelWnd();
    void refresh(int chapter, int stage = 0);  // from 1; 0: the first that isn't passed
    void onFight();                            // the sword strikes, then onBoss
    void onBoss() const;                       // a big level's popup, or on to the line-up
    void onHide() override { skip("sword"); }

private:
    void showStage(const ForceLevelRow& level, Point place);
    void showDots(const ForceSceneRow& road) const;
    void showTraveller(Point place) const;

    int forceId = 0;
    const ForceLevelRow* record = nullptr;  // the selected one
    std::vector<Node*> stages_, dots_;
    Node* awards_;
};

void showForceLevelWnd(int chapter, int stage = 0);
void showLevelWnd(const ForceLevelRow& level);  // the popup of a big level
void previewLevel(int levelId);                 // if the stamina is enough

// Pictures
std::string getChapterLandmark(int chapter);
const char* getStageBadge(bool perfect);
