// The city: a map to drag and pinch, with a building for each feature of the game and heroes in its streets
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
    void onShow();                                                 // back to the initial view
    void refresh(bool animated = true);                            // updates all buildings and centres the inn
    void refreshCityHero() { cityHeroMgr.refreshMoveHeroList(); }  // adds missing figures to the streets
    void gotoPointPos(int building);
    Point getObjectOffsetOfSv(const Node& standing) const;  // its position in the view
    void onTestScale(bool up);                              // the zoom buttons of the desktop
    void playEffectFoucs(Point onMap);                      // a ring that draws attention to this point
    CityObject* pickObject(Point onMap) const;

    // Places something on the land. Nearer things cover those farther away.
    template <class T>
    T& stand(std::unique_ptr<T> node, float foot = 0) {
        int order = 2000 - int(node->position.y + foot);
        return adopt(std::move(node), order);
    }

    std::function<void(int function)> onEnterFeature;
    std::function<void()> svMoving, svMoveEnd;               // the view is moving; a finger was lifted
    std::function<void(tzMainMapNode*)> onNewBuldCanUnlock;  // the building that a tap would build, or null

    bool onTouchBegan(const Touch&) override;
    bool takesOver(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;

    CitySky& sky = adopt(std::make_unique<CitySky>(), 2100);  // over the houses, beneath their names
    tzMainMapNodeMgr mapNodeMgr{*this};
    tzCityHeroMgr cityHeroMgr{*this};

private:
    void showPressed(Node* body);  // null: nothing

    Weak<Node> sunk_;
    CityObject* pressed_ = nullptr;  // the target of a tap, even if the finger slips a little
    bool alone_ = true;              // only one finger since the start; two never count as a tap
};
using CityMap = tzMainMap;
