// The city: a map that one drags and pinches, with a building for each feature of the game and heroes in its streets.
//
//     auto& map = add<tzMainMap>();
//     map.onEnterFeature = [](int function) { ... };  // a tap on a building that is open
//     map.onShow();                                   // whenever its window shows
#pragma once
#include "engine/scene/zoom_map.h"
#include "game/city/map/sky.h"
#include "game/city/map/walker.h"

class tzMainMap : public ZoomMap {
public:
    static constexpr float Side = 1800;

    tzMainMap();
    void onShow();                                                 // the first view again
    void refresh(bool animated = true);                            // all buildings anew, with the inn in the middle
    void refreshCityHero() { cityHeroMgr.refreshMoveHeroList(); }  // lets in who is missing in the streets
    void gotoPointPos(int building);
    Point getObjectOffsetOfSv(const Node& standing) const;  // where it stands in the view
    void onTestScale(bool up);                              // the zoom buttons of the desktop
    void playEffectFoucs(Point onMap);                      // a ring that draws the eye there
    CityObject* pickObject(Point onMap) const;

    // Puts something on the land: the nearer covers the farther.
    template <class T>
    T& stand(std::unique_ptr<T> node, float foot = 0) {
        int order = 2000 - int(node->position.y + foot);
        return adopt(std::move(node), order);
    }

    std::function<void(int function)> onEnterFeature;
    std::function<void()> svMoving, svMoveEnd;               // the view moves; a finger let go of it
    std::function<void(tzMainMapNode*)> onNewBuldCanUnlock;  // the building that only waits for a tap, or none

    bool onTouchBegan(const Touch&) override;
    void onTouchEnded(const Touch&) override;

    CitySky& sky = adopt(std::make_unique<CitySky>(), 2100);  // over the houses, beneath their names
    tzMainMapNodeMgr mapNodeMgr{*this};
    tzCityHeroMgr cityHeroMgr{*this};

private:
    CityObject* pressed_ = nullptr;  // what a tap will mean, even if the finger slips a little
    bool alone_ = true;              // one finger from the start: two never tap
};
using CityMap = tzMainMap;
