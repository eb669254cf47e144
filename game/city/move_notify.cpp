/*
 * Points the player to buildings out of sight on the map: an arrow for one with a red point, a
 * hammer for one that can be unlocked. The map drives both through callbacks set in the
 * constructor, which place the marks again as it moves. Once it stops, the arrow goes after a
 * delay, and a tap on a mark moves the map to its building.
 */
#include "game/city/move_notify.h"

#include "engine/scene/layout/layout.h"

constexpr float MarginX = 10, MarginY = 20, Arrow = 40, Hammer = 35, HammerY = 390;

tzMainMoveNotify::tzMainMoveNotify(tzMainMap& map)
    : map_(map), panel_(adopt(loadLayout("city/edge"))), arrow_(panel_.part("arrow")), hammer_(panel_.part("hammer")) {
    anchor = {0, 0};
    setSize(map.size());
    arrow_.visible = hammer_.visible = false;
    panel_.onTap("goArrow", [this] { go(arrow_, dirNotifyObject); });
    panel_.onTap("goHammer", [this] { go(hammer_, unLockBuild); });
    // The map keeps these callbacks, so they hold a weak reference and do nothing once this node
    // is gone.
    Weak<tzMainMoveNotify> self(this);
    map.svMoving = [self] {
        if (!self) return;
        self->refreshLRNotify();
        self->refreshBuildUnlock();
    };
    map.svMoveEnd = [self] {
        if (self) self->svMoveEnd();
    };
    map.onNewBuldCanUnlock = [self](tzMainMapNode* building) {
        if (!self) return;
        self->unLockBuild = building;
        self->refreshBuildUnlock();
    };
    // Runs the new handler once by hand, so that a building already waiting gets its hammer before
    // the map first moves.
    map.onNewBuldCanUnlock(map.mapNodeMgr.getCanUnlockBuild());
}

void tzMainMoveNotify::onShow() { arrow_.visible = false; }

Point tzMainMoveNotify::fromCenter(const tzMainMapNode& building) const {
    return map_.getObjectOffsetOfSv(building) - map_.rect().center();
}

void tzMainMoveNotify::getDirectionNotifyObject() {
    float half = map_.size().width / 2;
    for (auto& [id, building] : map_.mapNodeMgr.nodelist) {
        float x = fromCenter(*building).x;
        if (building->redPoint() && (x >= half - Arrow || x <= -half)) dirNotifyObject = building;
    }
}

// It stands at the edge on the way there, or over the building once that has come into sight.
void tzMainMoveNotify::refreshLRNotify() {
    // A target is kept while it has its red point, so the arrow does not jump between buildings
    // during a move.
    if (!dirNotifyObject || !dirNotifyObject->redPoint()) getDirectionNotifyObject();
    if (!dirNotifyObject) return;
    Size view = map_.size();
    Point middle = map_.rect().center(), to = fromCenter(*dirNotifyObject) + Point{0, 100}, at = middle + to;
    // With a view 1000 wide and its middle at 500, a target 460 or more to the right puts the
    // arrow at 950, and one 500 or more to the left puts it at 50.
    if (to.x >= middle.x - Arrow) at.x = view.width - MarginX - Arrow;
    else if (to.x <= -middle.x) at.x = MarginX + Arrow;
    if (to.y >= middle.y) at.y = view.height - MarginY - Arrow;
    else if (to.y <= -middle.y) at.y = MarginY + Arrow;
    else at.y += to.y > 0 ? -Arrow : Arrow;
    arrow_.visible = true;
    arrow_.position = at;
    Point way = at - middle;
    // The angle is counted from the y axis, hence x before y: a way of (0, 1) gives 0 degrees and
    // (1, 0) gives 90.
    panel_.part("way").rotation = std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>;
}

void tzMainMoveNotify::refreshBuildUnlock() {
    // Without a building x is 0, which counts as neither side, so the hammer stays hidden.
    float half = map_.size().width / 2, x = unLockBuild ? fromCenter(*unLockBuild).x : 0;
    bool right = x >= half - Hammer;
    hammer_.visible = right || x <= -half;
    hammer_.position = {right ? 2 * half - MarginX - Hammer : MarginX + Hammer, HammerY};
    panel_.part("side").rotation = right ? 90 : -90;
}

void tzMainMoveNotify::svMoveEnd() {
    refreshBuildUnlock();
    run(sequence(delay(2), call([this] {
                     arrow_.visible = false;
                     // With the target forgotten, the next move searches the buildings again.
                     dirNotifyObject = nullptr;
                 })),
        "hide");
}

void tzMainMoveNotify::go(Node& mark, const tzMainMapNode* building) {
    if (!building) return;
    mark.visible = false;
    map_.focus(building->position, map_.zoom(), 0);
}
