/*
 * Lets the player lift one building, carry it over the grid and set it down. A held press or
 * placeNew() leads to triggerMove(), which stores the building in moved_ and its old cell in
 * from_; move mode is on for as long as moved_ is set. Drags on the handle and taps on the map
 * lead to standOn(), which places the building and judges the ground. Confirming the move of an
 * existing building and cancelling both go through endMove(), which clears the marks on the other
 * buildings too.
 */
#include "game/homeland/map/move_mode.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/motion.h"
#include "engine/scene/progress.h"
#include "game/common/foundation/message.h"
#include "game/homeland/map/ground.h"
#include "game/homeland/windows.h"
#include "protocol/homeland.h"

constexpr float HoldTime = 0.44f, BarTime = 1;
constexpr int FarthestStep = 5;  // cells; a finger further ahead has lost the building

// Covers the lifted building, and keeps touches on it from the map.
class HomeMoveMode::Handle : public Node {
public:
    explicit Handle(HomeMoveMode& mode) : mode_(mode) {
        id = "handle";
        anchor = {0.5f, 0};
        move(arrows_, {Motion::Pulse});
    }
    void fit(int length) {
        // A building 3 cells long gets a handle 2.1 grid_x wide and 3.6 grid_y high, so it reaches
        // a little above the ground, onto the house.
        setSize({length * grid_x * 0.7f, length * grid_y * 1.2f});
        arrows_.position = rect().center();
    }

    bool onTouchBegan(const Touch& touch) override {
        // dragTo() gets the finger's place less this offset, so the building's corner does not
        // jump to the finger. The touch is refused while the ring merely shows the filling bar.
        grip_ = onMap(touch.position) - mode_.ring_.root().position;
        dragging_ = false;
        return mode_.isOn();
    }
    bool takesOver(const Touch&) override { return true; }
    void onTouchMoved(const Touch& touch) override {
        const Point way = mode_.map_.ownPoint(touch.position) - mode_.map_.ownPoint(touch.start);
        // Stays true once the finger has gone far enough, so a drag may return to its start, while
        // the tremble of a tap moves nothing.
        dragging_ |= way.length() > MOVE_TEST_DELTA;
        if (dragging_) mode_.dragTo(onMap(touch.position) - grip_);
    }

private:
    Point onMap(Point screen) const { return mode_.map_.content().ownPoint(screen); }

    HomeMoveMode& mode_;
    Sprite& arrows_ = add<Sprite>("homeland/handle");
    Point grip_;  // from the building's corner to the finger
    bool dragging_ = false;
};

// Members are built in the order the class declares them: ring_ has to come before btnMove, which
// is added to its "grip" part.
HomeMoveMode::HomeMoveMode(HomeMapView& map)
    : map_(map),
      nodeDraw(map.adopt(GridLines::ofLand(), HomeOrder::Ground + 1)),
      ring_(map.adopt(loadLayout("homeland/move_ring"), HomeOrder::Controls)),
      btnMove(ring_.part("grip").add<Handle>(*this)) {
    nodeDraw.id = "grid";
    nodeDraw.visible = ring_.root().visible = false;
    ring_.onTap("cancelMove", [this] { cancel(); });
    ring_.onTap("confirmMove", [this] { confirm(); });
}

std::vector<tzHomeLandNodeBuild*> HomeMoveMode::buildings() const {
    std::vector<tzHomeLandNodeBuild*> all;
    // The cast is unchecked, so buildlist must hold nothing but tzHomeLandNodeBuild.
    for (auto* node : map_.buildlist) all.push_back(static_cast<tzHomeLandNodeBuild*>(node));
    return all;
}

// ---- Starting it

void HomeMoveMode::press(tzHomeLandNodeBuild& building) {
    auto showBar = [this, at = building.position] {
        ring_.root().visible = true;
        ring_.root().position = at;
        ring_.state("", "holding");
        ring_.part<ProgressBar>("hold").setValue(0, 0);
    };
    auto fill = [this](Node&, float part) { ring_.part<ProgressBar>("hold").setValue(part, 0); };
    auto begin = [this, held = Weak(&building)] {
        if (held) triggerMove(*held);
    };
    // Move mode begins 1.44 seconds after the press: 0.44 with nothing shown, then 1 for the bar.
    // stopProgress() finds the sequence by the name "hold". The weak reference covers a building
    // that is gone before the bar is full.
    map_.run(sequence(delay(HoldTime), call(showBar), tween(BarTime, fill), call(begin)), "hold");
}

void HomeMoveMode::stopProgress() {
    map_.stop("hold");
    ring_.root().visible = isOn();
}

void HomeMoveMode::placeNew(int type) {
    cancel();
    HomeCell middle = positionChangePoint(map_.mapPoint(map_.rect().center()));
    auto place = findFreePlace(middle, homeBuildRecords[type].length, map_.grounds());
    if (!place) return;
    auto& ghost = map_.add<tzHomeLandNodeBuild>(type);
    ghost.refresh({.Type = type, .XY = *place});
    ghost.id = "ghost";
    map_.focus(ghost.position);
    triggerMove(ghost);
}

// Shows the relevant ranges: of the building's own type, of those it boosts, and of those that boost it.
void HomeMoveMode::triggerMove(tzHomeLandNodeBuild& building) {
    moved_ = &building;
    from_ = building.ground().at;
    firstTouch = true;
    building.lift(true);
    building.showRange(true);
    const HomeBuildRow& own = building.record;
    for (auto* other : buildings()) {
        const HomeBuildRow& its = other->record;
        other->showRange(its.type == own.type || its.type == own.addType || its.addType == own.type);
    }
    nodeDraw.visible = ring_.root().visible = true;
    ring_.state("", "moving");
    btnMove.fit(own.length);
    // Standing on its old cell at once puts the ring in place and sets the confirm button before
    // the first drag.
    standOn(from_);
    fire(onChange, true);
}

// ---- While it is on

void HomeMoveMode::standOn(HomeCell cell) {
    moved_->setPointXY(cell);
    ring_.root().position = moved_->position;
    Footprint ground = moved_->ground();
    bool allowed = isFreePlace(ground, map_.grounds(moved_.get()));
    moved_->showAllowed(allowed);
    ring_.enable("confirmMove", allowed);

    const HomeBuildRow& own = moved_->record;
    bool boosts = !isGhost() && own.range > 0 && !getBuildOverBorder(ground);
    for (auto* other : buildings())
        other->showBoosted(boosts && other->record.type == own.addType &&
                           getBuildAddition(ground, own.range, other->ground()));
}

void HomeMoveMode::dragTo(Point corner) {
    if (!isOn()) return;
    HomeCell cell = positionChangePoint(corner);
    // The reach is measured from the cell the building has now, so it moves along with each
    // accepted step. A jump beyond it is dropped and the building stays where it is.
    if (getBuildOverlap({cell, 1}, Footprint{moved_->ground().at, 1}.grown(FarthestStep))) standOn(cell);
}

void HomeMoveMode::tapAt(Point onMap) {
    // standOn() follows moved_, so taps may be passed on only while move mode is on.
    if (!std::exchange(firstTouch, false)) standOn(positionChangePoint(onMap));
}

// ---- Ending it

// A new building stays in the player's hand while they look at its price.
void HomeMoveMode::confirm() {
    if (!isOn()) return;
    if (isGhost()) return showHomeLandBuildCreateWnd(moved_->record.type, moved_->ground().at);
    // The building stays on its new cell without waiting for an answer, as endMove() does not put
    // it back. The request comes first because endMove() clears moved_.
    send(GS_Homeland_BuildMove_Req{moved_->build.BuildId, moved_->ground().at});
    endMove();
}

void HomeMoveMode::cancel() {
    if (isOn()) moved_->setPointXY(from_);
    endMove();
}

void HomeMoveMode::endMove() {
    if (!isOn()) return;
    if (isGhost()) moved_->remove();
    else moved_->lift(false);
    // isGhost() above still needs moved_, while stopProgress() below needs it empty, or the ring
    // would stay visible.
    moved_ = {};
    stopProgress();
    nodeDraw.visible = false;
    for (auto* building : buildings()) {
        building->showRange(false);
        building->showBoosted(false);
    }
    fire(onChange, false);
}
