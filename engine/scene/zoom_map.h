// A large map that is dragged in every direction, and zoomed with two fingers or the wheel around the place that they
// point at. Nodes added to it move along. Without a layout it fills its parent, and keeps its centre when the screen
// turns.
#pragma once
#include "engine/scene/scroll.h"

class ZoomMap : public ScrollView {
public:
    ZoomMap() : ScrollView(Both) { bounces = false; }

    float least = 0.5f, most = 1.5f;  // zoom limits; besides, the map always fills the view
    float give = 0.15f;               // how far two fingers can push it past these limits while they hold it
    float zoom() const { return content().scale.x; }
    void setZoom(float zoom) { focus(mapPoint(rect().center()), zoom, 0); }

    // Brings a point of the map to a place in the view, by default the centre, as near as the edges allow.
    void focus(Point onMap, float zoom, float time = 0.5f, std::optional<Point> inView = {});
    void focus(Point onMap) { focus(onMap, zoom()); }
    Point mapPoint(Point inView) const;

    std::function<void(Point onMap)> onTap;  // for taps outside the nodes on it

    bool onTouchBegan(const Touch&) override;
    bool takesOver(const Touch&) override;
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    bool onWheel(Point screen, float lines) override;
    void onExit() override;
    void arrange() override;

protected:
    std::map<int, Point> fingers_;  // where each is in the view

private:
    float allowed(float zoom) const;
    void put(Point onMap, Point inView, float zoom);
    void pinch(const Touch&);
    void letGo(int finger);

    std::optional<float> wheeled_;  // the zoom that the wheel's animation ends with
    bool pinched_ = false;
};
