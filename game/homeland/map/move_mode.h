// Move mode: one building, or the ghost of a new one, is lifted and follows the finger from cell to cell, until the
// player confirms its place or gives up.
#pragma once
#include "game/homeland/map/build_node.h"
#include "game/homeland/map/map_view.h"

class HomeMoveMode {
public:
    explicit HomeMoveMode(HomeMapView& map);

    void press(tzHomeLandNodeBuild& building);  // a finger is on it; if it stays, a bar fills and move mode begins
    void stopProgress();
    void placeNew(int type);  // on the free ground nearest to the middle of the view
    void tapAt(Point onMap);
    void cancel();  // the building goes back to where it stood
    void endMove();
    bool isOn() const { return bool(moved_); }

    std::function<void(bool on)> onChange;

private:
    class Handle;
    void triggerMove(tzHomeLandNodeBuild& building);
    void dragTo(Point corner);
    void standOn(HomeCell cell);
    void confirm();
    bool isGhost() const { return moved_->build.BuildId == 0; }
    std::vector<tzHomeLandNodeBuild*> buildings() const;

    HomeMapView& map_;
    Node& nodeDraw;
    Panel ring_;
    Handle& btnMove;
    Weak<tzHomeLandNodeBuild> moved_;
    HomeCell from_{};
    bool firstTouch = false;  // the next tap only ends the touch that started move mode
};
