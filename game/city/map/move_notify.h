// Two marks at the edges of the city's view: an arrow to a building out of sight that has a red point, while the map is
// moved, and a hammer that points to the building that can be built now. It lies over the map, clear of the panels.
#pragma once
#include "game/city/map/city_map.h"

class tzMainMoveNotify : public Node {
public:
    explicit tzMainMoveNotify(tzMainMap& map, Insets panels = {});  // how far they reach in from the edges
    void onShow();

private:
    Point fromCenter(const tzMainMapNode& building) const;
    void getDirectionNotifyObject();
    void refreshLRNotify();
    void refreshBuildUnlock();
    void svMoveEnd();
    void go(Panel mark, const tzMainMapNode* building);

    tzMainMap& map_;
    Insets panels_;
    Panel arrow_, hammer_;
    const tzMainMapNode *dirNotifyObject = nullptr, *unLockBuild = nullptr;
};
