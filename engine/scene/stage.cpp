#include "engine/scene/stage.h"

Stage& stage() {
    static Stage instance;
    return instance;
}

Stage::~Stage() {
    replace(nullptr);
    sweep();
}

void Stage::replace(std::unique_ptr<Node> scene, float fade, Color through) {
    if (fade > 0 && scene_) {  // the old scene fades out first, then the new one in
        next_ = std::move(scene);
        fade_ = fadeTime_ = fade;
        fadeColor_ = through;
        return;
    }
    cancelTouches();
    if (scene_) {
        scene_->exit();
        gone_.push_back(std::move(scene_));
    }
    scene_ = std::move(scene);
    next_.reset();
    if (scene_) scene_->enter();
}

void Stage::tick(float dt) {
    if (fade_ > 0) {
        fade_ = std::max(0.f, fade_ - dt);
        if (next_ && fade_ <= fadeTime_ / 2) replace(std::move(next_));
    }
    if (scene_) scene_->tick(dt * timeScale);
    sweep();
}

void Stage::sweep() {
    while (!gone_.empty()) {  // a destructor may remove more
        auto now = std::move(gone_);
        gone_.clear();
    }
}

void Stage::draw(Canvas& canvas, Size screen) {
    if (scene_) scene_->draw(canvas, {});
    if (fade_ > 0) {
        Color veil = fadeColor_.withAlpha(1 - std::abs(fade_ / fadeTime_ * 2 - 1));
        canvas.fill({}, {0, 0, screen.width, screen.height}, veil, veil);
    }
}

// The topmost node that takes the touch: children above their parent, later ones above earlier ones.
static Node* findTaker(Node& node, const Touch& touch, const std::function<bool(Node&)>& takes) {
    if (!node.visible || node.skipped) return nullptr;
    if (node.clips && !node.contains(touch.position)) return nullptr;
    auto children = node.children();
    for (std::size_t i = children.size(); i-- > 0 && children[i]->order() >= 0;)
        if (Node* taker = findTaker(*children[i], touch, takes)) return taker;
    if (node.contains(touch.position) && takes(node)) return &node;
    for (std::size_t i = children.size(); i-- > 0;)
        if (children[i]->order() < 0)
            if (Node* taker = findTaker(*children[i], touch, takes)) return taker;
    return nullptr;
}

void Stage::touchDown(int id, Point at) {
    if (!touchEnabled || !scene_) return;
    std::erase_if(fingers_, [id](Finger& finger) { return finger.touch.id == id; });
    Touch touch{id, at, at, at};
    Node* taker = findTaker(*scene_, touch, [&](Node& node) { return node.onTouchBegan(touch); });
    fingers_.push_back({touch, taker});
}

void Stage::touchMove(int id, Point at) {
    auto finger = std::ranges::find(fingers_, id, [](Finger& f) { return f.touch.id; });
    if (finger == fingers_.end()) return;
    Touch& touch = finger->touch;
    touch.previous = touch.position;
    touch.position = at;
    if (!finger->taker) return;
    for (Node* above = finger->taker->parent(); above; above = above->parent())
        if (above->takesOver(touch)) {
            finger->taker->onTouchCancelled(touch);
            finger->taker = above;
            break;
        }
    Touch now = touch;  // a callback may change the list of fingers
    finger->taker->onTouchMoved(now);
}

void Stage::touchUp(int id, Point at) {
    auto finger = std::ranges::find(fingers_, id, [](Finger& f) { return f.touch.id; });
    if (finger == fingers_.end()) return;
    Finger last = *finger;
    fingers_.erase(finger);
    last.touch.previous = last.touch.position;
    last.touch.position = at;
    if (last.taker) last.taker->onTouchEnded(last.touch);
    if (onAnyTouch) onAnyTouch(last.touch);
}

void Stage::cancelTouches() {
    auto fingers = std::move(fingers_);
    fingers_.clear();
    for (Finger& finger : fingers)
        if (finger.taker) finger.taker->onTouchCancelled(finger.touch);
}

void Stage::wheel(Point at, float lines) {
    if (touchEnabled && scene_) findTaker(*scene_, {-1, at, at, at}, [&](Node& node) { return node.onWheel(at, lines); });
}
