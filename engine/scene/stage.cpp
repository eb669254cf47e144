/*
 * Owns the current scene and the one it replaces, and passes time, drawing, touches and typing on
 * to them. A touch is offered to the nodes under it once, when it goes down; those that accept are
 * held weakly in a Finger and get its later events, until one of them or of their parents keeps it
 * alone. Handlers may change scenes and fingers at any point, so the code works on copies and
 * looks fingers up again after calling them. Removed scenes wait in gone_ until sweep.
 */
#include "engine/scene/stage.h"

#include "engine/scene/last_tap.h"
#include "engine/scene/modal.h"

Stage& stage() {
    static Stage instance;
    return instance;
}

Stage::~Stage() {
    // Moves both scenes into gone_, so that they are destroyed while the stage's members still
    // exist.
    replace(nullptr);
    sweep();
}

void Stage::replace(std::unique_ptr<Node> scene, float fade) {
    cancelTouches();
    auto old = std::exchange(scene_, std::move(scene));
    if (old) old->exit();
    // If the outgoing scene is still veiled and an older one is there, the older one stays as
    // last_ and the outgoing one is dropped. Otherwise the swap leaves the older one in `old`, to
    // be dropped instead.
    if (!last_ || (old && old->veil <= 0)) std::swap(old, last_);  // keeps the one that was in sight
    if (old) gone_.push_back(std::move(old));
    if (!scene_) return gone_.push_back(std::move(last_));
    scene_->veil = paintsAside ? LongestWait : 0;
    if (fade > 0) {
        scene_->opacity = 0;
        scene_->run(fadeTo(fade, 1));
    }
    scene_->enter();
}

void Stage::tick(float dt) {
    frameTime_ = dt;
    if (!touchEnabled) noteWaiting();
    letGo();
    if (scene_) scene_->tick(dt * timeScale);
    // Checked after the scene's own tick, so that the old scene goes in the same frame in which
    // the veil and the fade end.
    if (last_ && (!scene_ || (scene_->veil <= 0 && scene_->opacity >= 1))) gone_.push_back(std::move(last_));
    sweep();
}

void Stage::sweep() {
    while (!gone_.empty()) {  // a destructor may remove more
        // The batch is moved out first, so a destructor that adds to gone_ doesn't touch the
        // vector being destroyed. The loop then takes what was added.
        auto now = std::move(gone_);
        gone_.clear();
    }
}

void Stage::draw(Canvas& canvas) {
    for (auto& scene : {last_.get(), scene_.get()})
        if (scene) scene->draw(canvas, {});
}

// The topmost node that takes the touch: children above their parent, later ones above earlier ones.
static Node* findTaker(Node& node, const Touch& touch, const std::function<bool(Node&)>& takes) {
    if (!node.visible || node.skipped || !node.touchable) return nullptr;
    if (node.clips && !node.contains(touch.position)) return nullptr;
    auto children = node.veil > 0 ? std::vector<Node*>() : node.children();  // players can't touch what they can't see
    // Relies on children being sorted by order: it runs from the top down and stops at the first
    // negative one. Those lie behind the parent and are asked after it.
    for (std::size_t i = children.size(); i-- > 0 && children[i]->order() >= 0;)
        if (Node* taker = findTaker(*children[i], touch, takes)) return taker;
    // If `takes` returns false the search goes on further down, which is how touchDown collects
    // several takers.
    if (node.contains(touch.position) && takes(node)) return &node;
    for (std::size_t i = children.size(); i-- > 0;)
        if (children[i]->order() < 0)
            if (Node* taker = findTaker(*children[i], touch, takes)) return taker;
    return nullptr;
}

Stage::Finger* Stage::finger(int id) {
    auto place = std::ranges::find(fingers_, id, [](Finger& f) { return f.touch.id; });
    return place == fingers_.end() ? nullptr : &*place;
}

// Works on a copy: handlers may change the list of fingers. A taker that has left the scene is skipped.
void Stage::tell(const Finger& finger, void (Node::*what)(const Touch&)) {
    for (Finger now = finger; auto& taker : now.takers)
        if (taker && taker->running()) (*taker.*what)(now.touch);
}

bool isReached(const Node& node) {
    if (!node.running()) return false;
    auto takesTouches = [](const Node& one) { return one.visible && one.touchable; };
    for (const Node* part = &node; part; part = part->parent()) {
        if (!takesTouches(*part) || part->skipped) return false;
        if (!part->parent()) break;
        auto siblings = part->parent()->children();
        // Counts down from the topmost sibling to the part itself, so just the modal layers above
        // it matter. The part must be in its parent's list, or the loop would run past the
        // beginning.
        for (std::size_t i = siblings.size(); siblings[--i] != part;)
            if (dynamic_cast<ModalLayer*>(siblings[i]) && takesTouches(*siblings[i])) return false;
    }
    return true;
}

bool isCovered(const Node& node) { return node.skipped || (node.parent() && isCovered(*node.parent())); }

// A touch ends when its node is out of reach: its window has closed, is covered or waits for an answer.
void Stage::letGo() {
    auto goesOn = [this](auto& taker) { return touchEnabled && taker && isReached(*taker); };
    for (std::size_t i = 0; i < fingers_.size(); ++i) {  // handlers may change the list
        Finger lost = fingers_[i];
        // The copy keeps the takers to be cancelled and the list keeps the others. Trimming the
        // list before any handler runs means that nobody is cancelled twice.
        std::erase_if(lost.takers, goesOn);
        std::erase_if(fingers_[i].takers, std::not_fn(goesOn));
        tell(lost, &Node::onTouchCancelled);
    }
}

void Stage::offer(int id) {
    // The id must be in the list; both callers make sure of that.
    Finger now = *finger(id);
    if (now.kept) return;
    // Parents are asked too, so a scrolling list can take the touch from a button inside it
    // without having accepted it at the start. The first that wants it wins.
    for (auto& taker : now.takers)
        for (Node* node = taker.get(); node; node = node->parent())
            if (node->takesOver(now.touch)) return keepTouch(id, *node);
}

void Stage::keepTouch(int id, Node& keeper) {
    Finger* held = finger(id);
    if (!held) return;
    Finger others = *held;
    // The list is changed before the others are told, and `held` isn't used after that, since
    // their handlers may move or remove the entry.
    held->takers = {&keeper};
    held->kept = true;
    std::erase_if(others.takers, [&](auto& taker) { return taker.get() == &keeper; });
    tell(others, &Node::onTouchCancelled);
}

void Stage::touchDown(int id, Point at) {
    if (!touchEnabled || !scene_) return;
    std::erase_if(fingers_, [id](Finger& finger) { return finger.touch.id == id; });
    Finger now{{id, at, at, at}};
    findTaker(*scene_, now.touch, [&](Node& node) {
        if (!node.onTouchBegan(now.touch)) return false;
        now.takers.push_back(&node);
        return node.swallows;
    });
    if (focus_ && !std::ranges::count(now.takers, focus_.get(), &Weak<Node>::get)) focus(nullptr);
    // taker() is the last one in the list, so the lowest of those that accepted.
    if (Node* taker = now.taker()) now.meant = judgeTouch(*taker, at);
    fingers_.push_back(std::move(now));
    // Needs the finger in the list, so it follows push_back.
    offer(id);
}

void Stage::touchMove(int id, Point at) {
    letGo();
    Finger* now = finger(id);
    if (!now) return;
    now->touch.previous = now->touch.position;
    now->touch.position = at;
    offer(id);
    // Looked up again because offer may have called handlers that changed the list.
    if ((now = finger(id))) tell(*now, &Node::onTouchMoved);
}

void Stage::touchUp(int id, Point at) {
    letGo();
    Finger* held = finger(id);
    if (!held) return;
    Finger last = *held;
    // The finger leaves the list before any handler runs, so one that replaces the scene doesn't
    // get it cancelled as well.
    fingers_.erase(fingers_.begin() + (held - fingers_.data()));
    last.touch.previous = last.touch.position;
    last.touch.position = at;
    // What is tapped is settled before the handlers run, since they may move or remove it. A touch
    // that was kept, by a scrolling list for instance, doesn't tap.
    const bool tries = last.meant && !last.kept && last.taker();
    const Weak<Node> thing = tries ? tappedThing(*last.taker(), last.touch.start) : nullptr;
    const Point tapped = thing && thing->contains(at) ? at : last.touch.start;  // a finger may end just beside it
    const bool taps = thing && thing->contains(tapped);                         // unless it has moved away
    tell(last, last.meant || last.kept ? &Node::onTouchEnded : &Node::onTouchCancelled);
    if (taps) noteTap(thing, tapped);
    if (onAnyTouch) onAnyTouch(last.touch);
}

void Stage::cancelTouches() {
    // The list is emptied first, so handlers that come back here find nothing left to cancel.
    for (Finger& finger : std::exchange(fingers_, {})) tell(finger, &Node::onTouchCancelled);
}

void Stage::wheel(Point at, float lines) {
    if (touchEnabled && scene_)
        findTaker(*scene_, {-1, at, at, at}, [&](Node& node) { return node.onWheel(at, lines); });
}

void Stage::focus(TextTarget* target) {
    if (target == focus_.get()) return;
    // focus_ already holds the new target when the last one hears that it lost the focus.
    if (TextTarget* last = std::exchange(focus_, target).get()) last->onFocus(false);
    if (!target) return;
    ++focusCount_;
    target->onFocus(true);
}

// A node that isn't running gets no text, even while focus_ still refers to it.
TextTarget* Stage::focused() const { return focus_ && focus_->running() ? focus_.get() : nullptr; }

void Stage::textInput(std::string_view text) {
    if (auto* target = focused()) target->onText(text);
}

void Stage::textEditing(std::string_view text) {
    if (auto* target = focused()) target->onEditing(text);
}

bool Stage::key(std::string_view name) {
    auto* target = focused();
    return target && target->onKey(name);
}
