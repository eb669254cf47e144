// The map of the player's own homeland, to move and place buildings, open their menus, and follow heroes.
#pragma once
#include "game/homeland/map/menu.h"
#include "game/homeland/map/move_mode.h"
#include "game/homeland/map/walkers.h"

class tzHomeLandMap : public HomeMapView {
public:
    tzHomeLandMap();
    void onShow();
    void refresh();  // ends move mode

    struct Arrival {
        bool withOthers = true;  // the window may show the others of its type
        std::string pointAt{};   // a menu entry for the finger to point at
    };
    void gotoBuild(int buildId, Arrival arrival);  // its menu opens once the map is there
    void lookAtTower();                            // above a window that covers the lower half
    void showBuilt(int buildId);                   // the building rises from the dust
    void closeMenu(bool fromDrag) override;
    void triggerHeroSuoding(tzHomeHero* hero);  // keeps the hero in the middle; null frees the view again

    std::function<void(bool wanted)> onNeedsRoom;  // tells the window to hide its panels, or to show them again
    std::function<void(int type)> onFocusType;

    bool onTouchBegan(const Touch&) override;
    bool takesOver(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    void arrange() override;

    HomeMoveMode moveMode{*this};

private:
    StandingBuild& createBuild(int type) override { return add<tzHomeLandNodeBuild>(type); }
    void onTapAt(Point onMap) override;
    bool tapWalker(Point onMap);
    void tapBuild(StandingBuild& building);
    void arriveAt(int buildId, const Arrival& arrival);
    void openMenu(StandingBuild& on);
    void stepBack();

    tzHomeLandMenu mapNodeMenu{menu_};
    qnUIAnimation &effectJianZao, &fingerEffect;
    std::vector<tzHomeHero*> homeHeroList;
    std::vector<tzHomeEnemy*> HomeEnemyList;
    tzHomeHero* hero = nullptr;  // the hero being followed
    bool showView2 = false;      // the view has zoomed in on a building
};
