// The menu below a building of the player's own: its details or heroes, its upgrade, and its removal.
#pragma once
#include "game/common/window/panel.h"
#include "game/homeland/map/standing.h"

class tzHomeLandMenu {
public:
    explicit tzHomeLandMenu(Panel panel);
    void refreshMenu(StandingBuild& on);
    void hide();
    bool isHeld() const { return gotoBotton; }
    Point placeOf(std::string_view entry) const;  // on the map

    std::function<void()> onChosen;

private:
    void refreshInfo();
    void refreshUpgrade();
    void popupUI();
    void choose(void (*open)(const HomeBuild&));
    void onIcon();

    Panel panel_;
    Weak<StandingBuild> node_;
    std::map<std::string, Point, std::less<>> places_;  // of the entries that are shown
    bool gotoBotton = false;                            // a finger is on one of them
};
