/*
 * Turns a world under a figure that stays on top. Grounds, markers and figures hang on arms around
 * one hub below the screen, so moving means rotating an arm or the node that holds it. setWorld
 * comes first, then standAt, which records the stand in stand_ and puts all nodes into its resting
 * pose. walkTo turns the ground and the markers away from that pose but leaves stand_ alone, so
 * the goal becomes the new stand only when standAt is called for it. chase starts from the same
 * pose and spins the ground until the next standAt.
 */
#include "game/modes/campaign/globe.h"

#include "engine/base/random.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "engine/scene/sprite.h"
#include "game/common/window/model_wnd.h"

// Distances from the globe's centre, which lies `Sunk` below the centre of the screen.
constexpr float Sunk = 480, Horizon = 600, Road = 545;
constexpr float BesideDoor = 8;  // degrees from a landmark to the traveller who has reached it
constexpr float LongestDrag = 200, DragPerDegree = 10, SpringTime = 0.15f;
constexpr int NearSteps = 2;  // up to this many steps are walked one by one, a second each
constexpr float FarWalkTime = 1, ChaseTurnTime = 20;
constexpr Color Gloom{125, 125, 125};

static LayoutTag<Globe> tag{"globe", {}};

// Adds a node that stands upright on the arm, at that distance from the hub.
template <class T, class... Args>
static T& plant(Node& arm, float distance, Args&&... args) {
    T& node = arm.add<T>(std::forward<Args>(args)...);
    node.position = {0, distance};
    return node;
}

static Node& addArm(Node& hub, int steps) {
    Node& arm = hub.add();
    arm.rotation = float(steps) * Globe::StepAngle;
    return arm;
}

// Brings the step's place to the top. Place i lies i * 15 degrees along the ground, so step 3
// gives -30, or -22.5 half a step short of it, and step 25 gives 0 again because it shares the
// place of step 1.
float Globe::Stand::groundAngle() const {
    float half = step % Places ? ringAngle() : 0;
    return half - StepAngle * float((step - 1) % Places);
}

Globe::Globe() {
    middle_ = &add();
    middle_->add<Sprite>("campaign/air");
    ground_ = &middle_->add();
    sea_ = &ground_->add<Sprite>();
    for (int i = 0; i < Places; ++i) {
        places_[i].ground = &plant<Sprite>(addArm(*ground_, i), Horizon);
        places_[i].ground->anchor.y = 0.96f;
    }
    for (int i = 0; i < Places; ++i) {
        places_[i].landmark = &plant<Sprite>(addArm(*ground_, i), Horizon);
        places_[i].landmark->anchor.y = 0.16f;
    }
    middle_->add<Sprite>("campaign/shade");
    ring_ = &middle_->add();
    // One step behind the top. chase puts the player one step ahead of it, which leaves 30 degrees
    // between the two.
    pursuer_ = &addArm(*middle_, -1);
    pursuer_->visible = false;
    boss_ = &plant<qnHeroAvatar>(*pursuer_, Road);
    boss_->scale.x = -1;
    holder_ = &middle_->add();
    traveller_ = &plant<qnHeroAvatar>(*holder_, Road);
    sweat_ = &plant<qnUIAnimation>(*holder_, Road + 130);
    face(true);
    run(forever(sequence(delay(1), call([this] { idleSecond(); }))));
}

// Call it once and before standAt, which needs lookOf and seven entries in markers_; a further
// call would append seven more. Marker i lies i - 3 steps from the top, so the fourth is in the
// middle.
void Globe::setWorld(World world) {
    world_ = std::move(world);
    sea_->setPicture(world_.sea);
    for (int i = 0; i < Markers; ++i) {
        Node& marker = addArm(*ring_, i - Markers / 2).adopt(loadLayout(world_.markerLayout));
        marker.id = "marker" + std::to_string(i + 1);
        marker.anchor = {0.5f, 0.5f};
        marker.position = {0, Road};
        markers_.push_back(&marker);
    }
}

void Globe::arrange() { middle_->position = {size().width / 2, size().height / 2 - Sunk}; }

void Globe::face(bool forward) { traveller_->scale.x = forward ? -1 : 1; }

// There are more steps than places, so each place shows the nearest step that falls on it.
void Globe::showPlaces(Color tint) {
    // Covers 24 steps in a row, from 12 behind the stand to 11 ahead, so each place is set exactly
    // once. At step 30 these are 18 to 41, and place 0 shows step 25. At step 1 they begin at -11,
    // and those below 1 borrow the look of the step 24 later: -11 shows 13.
    sea_->color = tint;
    for (int step = stand_.step - Places / 2; step < stand_.step + Places / 2; ++step) {
        Place& place = places_[(step - 1 + Places) % Places];
        Look look = world_.lookOf(step < 1 ? step + Places : step);
        place.ground->setPicture(look.ground);
        place.landmark->setPicture(look.landmark);
        place.ground->color = place.landmark->color = tint;
    }
}

// Works from any state: it drops a walk without running its `arrived`, stops the turning and ends
// a chase. stand_ must be set before turnAll and showPlaces, which read it. For step 5 the markers
// get steps 2 to 8.
void Globe::standAt(Stand stand) {
    endWalk();
    stand_ = stand;
    turnAll(0, 0);
    showPlaces({});
    ring_->visible = true;
    pursuer_->visible = false;
    sweat_->free();
    for (int i = 0; i < Markers; ++i) world_.showMarker(Panel(*markers_[i]), stand.step + i - Markers / 2);
    traveller_->playIdleAnimation();
}

void Globe::turnAll(float by, float seconds) {
    const std::pair<Node*, float> rests[] = {
        {ground_, stand_.groundAngle()}, {ring_, stand_.ringAngle()}, {holder_, stand_.before ? 0 : BesideDoor}};
    for (auto [node, rest] : rests) {
        // An older rotation, such as a spring back or the endless one of a chase, would work
        // against the new angle.
        node->stop("turn");
        if (seconds > 0) node->run(rotateTo(seconds, rest + by), "turn");
        else node->rotation = rest + by;
    }
}

void Globe::walkTo(Stand goal, std::function<void()> arrived) {
    int steps = goal.step - stand_.step;
    // On the same step nothing happens and `arrived` isn't run, even if `before` differs.
    if (!steps) return;
    // A far walk turns the world by a single step, whatever the distance; the clouds hide the
    // jump.
    float turn = steps > 0 ? -StepAngle : StepAngle, seconds = FarWalkTime;
    if (std::abs(steps) <= NearSteps) {
        // From step 3 to 5 this is -30 degrees in two seconds; from 4 to half a step short of 5 it
        // is -15 + 7.5 = -7.5 degrees in half a second.
        turn = -StepAngle * float(steps) + goal.ringAngle() - stand_.ringAngle();
        seconds = float(std::abs(steps)) - (goal.before || stand_.before ? 0.5f : 0);
    } else {
        fire(world_.onFarWalk);
    }
    // Ends a drag or its spring back first, since the turns below are relative to the current
    // angle.
    turnAll(0, 0);
    face(steps > 0);
    traveller_->playMoveAnimation();
    for (Node* node : {ground_, ring_}) node->run(rotateBy(seconds, turn), "turn");
    isMoving_ = true;
    showModelWnd();
    auto arrive = [this, arrived = std::move(arrived)] {
        // Comes before `arrived`, so that the callback finds the walk over and may start another.
        endWalk();
        arrived();
    };
    run(sequence(delay(seconds), call(arrive)), "walk");
}

void Globe::endWalk() {
    stop("walk");
    // Pairs one hideModelWnd with the showModelWnd of the walk, so the calls from standAt and
    // onExit do nothing when no walk is on.
    if (std::exchange(isMoving_, false)) hideModelWnd();
}

void Globe::chase(int bossHero) {
    standAt(stand_);
    showPlaces(Gloom);
    ring_->visible = false;
    pursuer_->visible = true;
    holder_->rotation = StepAngle;
    face(true);
    traveller_->setAnimation(ANIMATION_SEQUENCE_RUNCRY, true);
    sweat_->refreshBone("hanzhu/hanzhu");
    sweat_->setAnimation("animation", true);
    boss_->refresh(bossHero);
    boss_->playMoveAnimation();
    ground_->run(forever(rotateBy(ChaseTurnTime, -360)), "turn");
}

void Globe::onTouchMoved(const Touch& touch) {
    // A walk can begin while a finger is already down, and turnAll would then stop its rotation
    // halfway.
    if (isMoving_) return;
    float dragged = ownPoint(touch.position).x - ownPoint(touch.start).x;
    turnAll(std::clamp(dragged, -LongestDrag, LongestDrag) / DragPerDegree, 0);
}

void Globe::onTouchEnded(const Touch&) {
    if (!isMoving_) turnAll(0, SpringTime);
}

// After a few idle seconds the figure plays one of its show animations.
void Globe::idleSecond() {
    // A walk or a chase starts the count over. The limit is drawn anew each second, so the pauses
    // differ in length.
    idleSeconds_ = isMoving_ || isChasing() ? 0 : idleSeconds_ + 1;
    if (idleSeconds_ < random(5, 7)) return;
    idleSeconds_ = 0;
    traveller_->playShowOrWinAnimation();
}

void blowClouds(const Panel& window, std::string_view animation) {
    auto& clouds = window.part<qnUIAnimation>("clouds");
    clouds.refreshBone(animation == "enterexit" ? "ui_guochang_yun/ui_guochang_yun"
                                                : "ui_guochang_yun3/ui_guochang_yun3");
    clouds.setAnimation(animation);
}

void clearClouds(const Panel& window) { window.part<qnUIAnimation>("clouds").free(); }
