/*
 * Shows a homeland and names the building that is tapped. showLand() matches the nodes to the
 * given list and keeps the tower apart from buildlist; buildAt() picks the frontmost under a
 * finger. A tap comes in through onTap and leads to onTapAt() and showPlate(), while a touch that
 * ends without a tap closes the menu. Derived classes can replace createBuild(), onTapAt() and
 * closeMenu().
 */
#include "game/homeland/map/map_view.h"

#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "game/common/foundation/metrics.h"
#include "game/homeland/map/ground.h"

constexpr float TowerPlateHeight = 430;

HomeMapView::HomeMapView()
    : menu_(adopt(loadLayout("homeland/menu"), HomeOrder::Controls)),
      layerGradient(adopt(std::make_unique<Sprite>("image/tz_homeland/gradientbg.png"), HomeOrder::Darkness)) {
    id = "land";
    least = 0.5f;
    most = 1.2f;
    give = 0.02f;
    shade = Clear;
    anchor = {0, 0};
    setSize(g_Layout.room());
    content().setSize({HomeMapSide, HomeMapSide});
    add<HomeGround>(*this);
    layerGradient.id = "darkness";
    layerGradient.position = middleOf(ReservedSquare);
    menu_.root().visible = false;
    onTap = [this](Point onMap) {
        tapped_ = true;
        onTapAt(onMap);
    };
}

void HomeMapView::onShow(int towerLevel) {
    menu_.root().visible = false;
    // With the usual 0.05, a tower of level 10 gives 1 - 0.5 = 0.5, which is just the least zoom.
    focus({HomeMapSide / 2, HomeMapSide / 2}, 1 - widerByLevel_ * towerLevel, 0);
}

// ---- Buildings

void HomeMapView::showLand(const std::vector<HomeBuild>& buildings, int light) {
    // A node keeps the type it was made with, so an id that now has another type loses its node
    // here and gets a new one below.
    std::erase_if(buildlist, [&](StandingBuild* node) {
        auto* entry = entryOf(buildings, &HomeBuild::BuildId, node->build.BuildId);
        bool gone = !entry || entry->Type != node->record.type;
        if (gone) node->remove();
        return gone;
    });
    for (const HomeBuild& entry : buildings) {
        if (entry.Type == EHomeBuildType::MainTower) {
            if (!mainBuild) mainBuild = &add<tzHomeLandMainBuild>(*this);
            mainBuild->refresh(entry);
            mainBuild->showLight(light);
        } else if (auto* node = getBuild(entry.BuildId); node && node != mainBuild) {
            node->refresh(entry);
        } else if (homeBuildRecords.getRecord(entry.Type)) {
            buildlist.emplace_back(&createBuild(entry.Type))->refresh(entry);
        } else {
            warning("homeland: building %d is of the unknown type %d", entry.BuildId, entry.Type);
        }
    }
    // Light 0 reaches 4 and each step adds 2. A value out of range, even a negative one, counts as
    // the most.
    float reach = 4 + 2 * (light >= 0 && light <= MostHomeLight ? light : MostHomeLight);
    // reach is at least 4, so a scale of 1 means that it was not set yet: the first change takes
    // no time, later ones 1.2 seconds.
    layerGradient.run(scaleTo(layerGradient.scale.x == 1 ? 0 : 1.2f, reach, Ease::Out), "light");
}

StandingBuild* HomeMapView::getBuild(int buildId) const {
    for (auto* node : buildlist)
        if (node->build.BuildId == buildId) return node;
    return mainBuild && mainBuild->build.BuildId == buildId ? mainBuild : nullptr;
}

std::vector<Footprint> HomeMapView::grounds(const StandingBuild* but) const {
    std::vector<Footprint> all;
    for (auto* node : buildlist)
        if (node != but) all.push_back(node->ground());
    return all;
}

StandingBuild* HomeMapView::buildAt(Point onMap) const {
    StandingBuild* nearest = mainBuild && mainBuild->covers(onMap) ? mainBuild : nullptr;
    // Of two with the same order, the later in the list wins, and a building wins over the tower.
    for (auto* node : buildlist)
        if (node->covers(onMap) && (!nearest || node->order() >= nearest->order())) nearest = node;
    return nearest;
}

// ---- Taps

void HomeMapView::onTouchEnded(const Touch& touch) {
    // Reset before ZoomMap handles the touch, as onTap is expected to set it within that call.
    tapped_ = false;
    ZoomMap::onTouchEnded(touch);
    if (!tapped_) closeMenu(true);
}

void HomeMapView::onTapAt(Point onMap) {
    auto* building = buildAt(onMap);
    if (!building) return closeMenu(false);
    building->doClickAction();
    showPlate(*building);
}

void HomeMapView::closeMenu(bool) { menu_.root().visible = false; }

void HomeMapView::showPlate(StandingBuild& on) {
    menu_.root().visible = true;
    menu_.root().position = on.position;
    menu_.text("name", on.record.name);
    menu_.text("level", "Lv.%d", on.build.Level);
    Node& plate = menu_.part("plate");
    float usual = on.isTower() ? TowerPlateHeight : 90 + 20 * on.record.length;
    // Starts 10 too low and rises into place: length 7 gives 90 + 140 = 230, so it goes from 220
    // to 230 unless the building is higher.
    plate.position = {0, std::max(usual, on.height()) - 10};  // high enough for an airship, too
    plate.run(moveBy(0.1f, {0, 10}), "rise");
    keepInSight(on);
}

// Near an edge of the screen, moves the map to make room for what surrounds the building.
void HomeMapView::keepInSight(const Node& building) {
    constexpr Insets Margin{.left = 200, .top = 450, .right = 250, .bottom = 200};
    constexpr float RaisedTo = 300;
    Point at = getContentOffset() + building.position * zoom(), to = at;
    // std::clamp needs a lower bound no greater than the upper, so the view must be at least 450
    // wide.
    to.x = std::clamp(at.x, Margin.left, size().width - Margin.right);
    // A building at 150 is raised to 300, beyond the margin of 200. In a view 720 high, one at 500
    // comes down to 720 - 450 = 270.
    to.y = at.y < Margin.bottom ? RaisedTo : std::min(at.y, size().height - Margin.top);
    if (to != at) focus(building.position, zoom(), GlideTime, to);
}
