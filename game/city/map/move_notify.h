// Two pointers over the city view: while the map moves, an arrow at the edge to a building out of sight that has a red
// point; and a hammer to the building that can be built now. They stay clear of the panels.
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
