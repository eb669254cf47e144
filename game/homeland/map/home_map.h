// The map of the player's own home-land: he moves and places its buildings, opens their menus, and follows his heroes.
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
        std::string pointAt{};   // an entry of its menu, for the finger
    };
    void gotoBuild(int buildId, Arrival arrival);  // its menu opens once the map is there
    void lookAtTower();                            // over a window that covers the lower half
    void showBuilt(int buildId);                   // it rises from the dust
    void closeMenu(bool fromDrag) override;
    void triggerHeroSuoding(tzHomeHero* hero);  // he stays in the middle; none: the view is free again

    std::function<void(bool wanted)> onNeedsRoom;  // the window hides its panels, or brings them back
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
    tzHomeHero* hero = nullptr;  // who is followed
    bool showView2 = false;      // the view has closed in on a building
};
