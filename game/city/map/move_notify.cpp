/*
 * Places both pointers from the offset between a building and the middle of the view. The map
 * drives this through three callbacks: while it moves, both pointers are placed anew; when it
 * stops, the arrow stays for two more seconds; and when another building can be built, the hammer
 * gets a new target. A tap on a pointer hides it and brings the map to its target.
 */
#include "game/city/map/move_notify.h"

#include "engine/scene/layout/layout.h"

constexpr float MarginX = 10, MarginY = 20, Arrow = 40, Hammer = 35, HammerY = 390;

tzMainMoveNotify::tzMainMoveNotify(tzMainMap& map, Insets panels)
    : map_(map), panels_(panels), arrow_(adopt(loadLayout("city/way"))), hammer_(adopt(loadLayout("city/way"))) {
    anchor = {0, 0};
    setSize(map.size());
    arrow_.root().id = "arrow";
    hammer_.root().id = "hammer";
    hammer_.picture("sign", "glyph/🔨");
    arrow_.show("", false);
    arrow_.onTap("go", [this] { go(arrow_, dirNotifyObject); });
    hammer_.onTap("go", [this] { go(hammer_, unLockBuild); });
    // The callbacks are stored in the map, so they hold this node weakly and do nothing once it is
    // gone.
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
    // Called once by hand, because a building may have become ready before the callback was set.
    // Null is fine and hides the hammer.
    map.onNewBuldCanUnlock(map.mapNodeMgr.getCanUnlockBuild());
}

void tzMainMoveNotify::onShow() { arrow_.show("", false); }

Point tzMainMoveNotify::fromCenter(const tzMainMapNode& building) const {
    return map_.getObjectOffsetOfSv(building) - map_.rect().center();
}

// The last match in the list's order wins, and without a match the target stays as it was. In a
// view 1000 wide, a building counts as out of sight from 460 to the right or 500 to the left of
// the middle.
void tzMainMoveNotify::getDirectionNotifyObject() {
    float half = map_.size().width / 2;
    for (auto& [id, building] : map_.mapNodeMgr.nodelist) {
        float x = fromCenter(*building).x;
        if (building->redPoint() && (x >= half - Arrow || x <= -half)) dirNotifyObject = building;
    }
}

// The arrow is at the edge in the building's direction, or above the building once that is in sight.
void tzMainMoveNotify::refreshLRNotify() {
    // A target is kept for as long as it has its red point, so the arrow doesn't jump between
    // buildings during one move.
    if (!dirNotifyObject || !dirNotifyObject->redPoint()) getDirectionNotifyObject();
    if (!dirNotifyObject) return;
    Size view = map_.size();
    Point middle = map_.rect().center(), to = fromCenter(*dirNotifyObject) + Point{0, 100}, at = middle + to;
    if (to.x >= middle.x - Arrow) at.x = view.width - MarginX - Arrow;
    else if (to.x <= -middle.x) at.x = MarginX + Arrow;
    // Within the view's height the arrow is drawn 40 back towards the middle instead of being put
    // at the edge.
    if (to.y >= middle.y) at.y = view.height - MarginY - Arrow;
    else if (to.y <= -middle.y) at.y = MarginY + Arrow;
    else at.y += to.y > 0 ? -Arrow : Arrow;
    at.x = std::clamp(at.x, panels_.left + Arrow, view.width - panels_.right - Arrow);
    at.y = std::clamp(at.y, panels_.bottom + Arrow, view.height - panels_.top - Arrow);
    arrow_.show("");
    arrow_.root().position = at;
    // Measured after clamping, so that the arrow turns to where it really stands. The angle is 0
    // straight up and 90 to the right, as for the hammer.
    Point way = at - middle;
    arrow_.part("way").rotation = std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>;
}

void tzMainMoveNotify::refreshBuildUnlock() {
    // Without a building x is 0, which counts as in sight and hides the hammer.
    float half = map_.size().width / 2, x = unLockBuild ? fromCenter(*unLockBuild).x : 0;
    bool right = x >= half - Hammer;
    hammer_.show("", right || x <= -half);
    constexpr float FromEdge = MarginX + Hammer;
    hammer_.root().position = {right ? 2 * half - panels_.right - FromEdge : panels_.left + FromEdge, HammerY};
    hammer_.part("way").rotation = right ? 90 : -90;
}

void tzMainMoveNotify::svMoveEnd() {
    refreshBuildUnlock();
    // Dropping the target makes the next move search again.
    run(sequence(delay(2), call([this] {
                     arrow_.show("", false);
                     dirNotifyObject = nullptr;
                 })),
        "hide");
}

void tzMainMoveNotify::go(Panel mark, const tzMainMapNode* building) {
    if (!building) return;
    mark.show("", false);
    map_.focus(building->position, map_.zoom(), 0);
}
