// A homeland to look at. It can be dragged and pinched, and shows the buildings, the tower and the darkness around its
// light. A tap tells a building's name. That is enough for a visit; tzHomeLandMap adds what only the owner can do.
#pragma once
#include "engine/scene/zoom_map.h"
#include "game/common/window/panel.h"
#include "game/homeland/map/standing.h"

class HomeMapView : public ZoomMap {
public:
    static constexpr float GlideTime = 0.5f;

    HomeMapView();
    void onShow(int towerLevel);  // shows the middle of the land; the higher the tower, the more of it
    void showLand(const std::vector<HomeBuild>& buildings, int light);
    void onTestScale(bool in) { setZoom(zoom() + (in ? zoomStep_ : -zoomStep_)); }
    StandingBuild* getBuild(int buildId) const;
    std::vector<Footprint> grounds(const StandingBuild* but = nullptr) const;  // of all but the tower

    void onTouchEnded(const Touch&) override;

    std::vector<StandingBuild*> buildlist;  // all but the tower
    tzHomeLandMainBuild* mainBuild = nullptr;

protected:
    virtual StandingBuild& createBuild(int type) { return add<StandingBuild>(type); }
    virtual void onTapAt(Point onMap);
    virtual void closeMenu(bool fromDrag);
    StandingBuild* buildAt(Point onMap) const;
    void showPlate(StandingBuild& on);

    Panel menu_;
    float zoomStep_ = 0.03f, widerByLevel_ = 0.05f;

private:
    void keepInSight(const Node& building);

    Sprite& layerGradient;
    bool tapped_ = false;
};
