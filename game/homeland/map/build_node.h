// A building on the player's own land, with all its signs, or the ghost of a building that is being placed.
#pragma once
#include "game/common/window/panel.h"
#include "game/homeland/map/standing.h"

class tzHomeLandNodeBuild : public StandingBuild {
public:
    explicit tzHomeLandNodeBuild(int type);
    void refresh(const HomeBuild& entry) override;
    void refreshZZZ(bool hide) override;

    // ---- In move mode
    void lift(bool up);
    void showAllowed(bool allowed);  // green or red beneath it
    void showRange(bool shown);
    void showBoosted(bool shown) { lbBeWork.visible = shown; }

private:
    void refreshProduction();
    void updatePropgress();
    void refreshBubble();
    void refreshMask();
    void onBubble() const;

    Panel signs_;
    Sprite& spriteOverlap;
    qnUIAnimation &upEffect, &lbBeWork;
    Node* nodeDraw = nullptr;
    int canchuTime = 0, maxCanchuTime = 0;  // time left in the ring's round, and its length; 0 without production
};
