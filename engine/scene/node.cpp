/*
 * Keeps the tree and passes running state, time and drawing down through it. While a node's
 * children are being walked, their vector may grow but not close up: a child that leaves or moves
 * to the front leaves an empty slot and sets `untidy_`, and `tidy` drops the gaps and sorts once
 * no walk is left. A tick steps the actions, calls onTick, ticks the children and arranges them
 * last; drawing combines place, opacity and grey on the way down.
 */
#include "engine/scene/node.h"

#include "engine/scene/stage.h"

Node::~Node() {
    if (self_) *self_ = nullptr;
    --living;
}

Size Node::size() const {
    if (stale) {
        // Cleared before measuring, so a `measure` that reads `size()` gets the old value instead
        // of calling itself without end.
        stale = false;
        size_ = measure();
    }
    return size_;
}

void Node::setSize(Size s) {
    size_ = s;
    stale = false;
}

void Node::insert(std::unique_ptr<Node> child, int order) {
    Node& node = *child;
    node.parent_ = this;
    node.order_ = order;
    if (!children_.empty() && (!children_.back() || children_.back()->order_ > order)) untidy_ = true;
    children_.push_back(std::move(child));
    if (running_) node.enter();
}

std::unique_ptr<Node> Node::detach() {
    if (!parent_) return nullptr;
    // Exits while still attached, so onExit can reach the parent. The slot is looked up
    // afterwards, because the hooks may change the siblings.
    if (running_) exit();
    auto& siblings = parent_->children_;
    auto place = std::ranges::find(siblings, this, &std::unique_ptr<Node>::get);
    std::unique_ptr<Node> self = std::move(*place);
    if (parent_->walking_) parent_->untidy_ = true;
    else siblings.erase(place);
    parent_ = nullptr;
    return self;
}

void Node::remove() {
    if (auto self = detach()) stage().gone_.push_back(std::move(self));
}

void Node::clear() {
    for (Node* child : inside().children()) child->remove();
}

void Node::toFront() {
    if (!parent_) return;
    auto& siblings = parent_->children_;
    auto place = std::ranges::find(siblings, this, &std::unique_ptr<Node>::get);
    std::unique_ptr<Node> self = std::move(*place);
    // Becomes the last among equal orders after the stable sort; a sibling with a higher order
    // stays on top of it.
    siblings.push_back(std::move(self));
    parent_->untidy_ = true;
}

void Node::setOrder(int order) {
    order_ = order;
    if (parent_) parent_->untidy_ = true;
}

void Node::tidy() {
    if (!untidy_ || walking_) return;
    // Empty slots must go first, since the sort reads the order of each child.
    std::erase(children_, nullptr);
    std::ranges::stable_sort(children_, {}, &Node::order_);
    untidy_ = false;
}

std::vector<Node*> Node::children() const {
    const_cast<Node*>(this)->tidy();
    std::vector<Node*> list;
    list.reserve(children_.size());
    for (auto& child : children_)
        if (child) list.push_back(child.get());
    return list;
}

Node* Node::find(std::string_view name) const {
    std::vector<const Node*> level{this}, next;
    while (!level.empty()) {
        for (const Node* node : level)
            for (auto& child : node->children_)
                if (child) {
                    if (child->id == name) return child.get();
                    next.push_back(child.get());
                }
        level.swap(next);
        next.clear();
    }
    return nullptr;
}

bool Node::shown() const {
    for (const Node* node = this; node; node = node->parent_)
        if (!node->visible) return false;
    return true;
}

namespace {
// Keeps the count right even when a child throws.
struct Walk {
    explicit Walk(int& walking) : walking(walking) { ++walking; }
    ~Walk() { --walking; }
    int& walking;
};
}

void Node::enter() {
    running_ = true;
    onEnter();
    Walk walk(walking_);
    // Children added in onEnter were already entered by `insert`, as `running_` was set before. An
    // index stays usable when the vector grows.
    for (std::size_t i = 0; i < children_.size(); ++i)
        if (children_[i] && !children_[i]->running_) children_[i]->enter();
}

void Node::exit() {
    {
        Walk walk(walking_);
        for (std::size_t i = 0; i < children_.size(); ++i)
            if (children_[i] && children_[i]->running_) children_[i]->exit();
    }
    running_ = false;
    onExit();
}

Transform Node::toParent() const {
    Size s = size();
    float ax = anchor.x * s.width, ay = anchor.y * s.height;
    Transform t = placed({}, rotation, scale);
    // Brings the scaled and turned anchor onto `position`: with size 100 by 40, a centred anchor,
    // scale 2, no rotation and position (200, 100), the origin lands at (100, 60).
    t.tx = position.x - t.a * ax - t.c * ay;
    t.ty = position.y - t.b * ax - t.d * ay;
    return t;
}

Transform Node::toScreen() const { return parent_ ? parent_->toScreen() * toParent() : toParent(); }

void Node::run(Act action, std::string name) {
    if (!name.empty()) stop(name);
    action->start(*this);
    actions_.push_back(std::make_unique<Running>(Running{std::move(name), std::move(action)}));
}

void Node::stop(std::string_view name) {
    // Only marked, since an action may stop itself from within its own step; `tick` erases it
    // later.
    for (auto& running : actions_)
        if (running->name == name) running->over = true;
}

void Node::stopActions() {
    for (auto& running : actions_) running->over = true;
}

bool Node::acting() const {
    return std::ranges::any_of(actions_, [](auto& running) { return !running->over; });
}

void Node::tick(float dt) {
    if (realTime && dt > 0 && stage().timeScale != 1) dt = stage().frameTime();
    dt *= speed;
    // The veil uses up the time: with 0.5 left and a `dt` of 0.1 it falls to 0.4, and the subtree
    // gets 0.
    if (veil > 0) veil -= std::exchange(dt, 0);
    if (!actions_.empty()) {
        // The count is fixed beforehand, so actions started by a step wait for the next frame.
        // `running` stays valid meanwhile, because each entry has its own allocation.
        for (std::size_t i = 0, count = actions_.size(); i < count; ++i) {
            Running& running = *actions_[i];
            if (running.over) continue;
            try {
                if (running.action->step(*this, dt) >= 0) running.over = true;
            } catch (...) {
                running.over = true;  // otherwise it would fail in every frame, and nothing after it would ever move
                throw;
            }
        }
        std::erase_if(actions_, [](auto& running) { return running->over; });
    }
    onTick(dt);
    if (!children_.empty()) {
        {
            Walk walk(walking_);
            for (std::size_t i = 0, count = children_.size(); i < count; ++i)
                if (children_[i]) children_[i]->tick(dt);
        }
        tidy();
    }
    arrange();
}

void Node::rehearse(Canvas& canvas, const Paint& above) {
    int missed = canvas.missed;
    canvas.rehearsing = true;
    draw(canvas, above);
    canvas.rehearsing = false;
    // Nothing was missed in this pass, so the next draw is a real one.
    if (canvas.missed == missed) veil = 0;
}

void Node::draw(Canvas& canvas, const Paint& above) {
    if (!visible || skipped) return;
    if (veil > 0 && !canvas.rehearsing) return rehearse(canvas, above);
    if (opacity <= 0 && !canvas.rehearsing) return;  // what is about to fade in is rehearsed, too
    // The loops below don't test for empty slots, and they rely on ascending orders.
    tidy();
    const float seen = std::clamp(opacity, 0.f, 1.f);  // an ease may overshoot
    Paint own{above.place * toParent(), above.opacity * seen, above.grey || grey};
    std::size_t i = 0;
    for (; i < children_.size() && children_[i]->order_ < 0; ++i) children_[i]->draw(canvas, own);
    paint(canvas, own.place, color.withAlpha(own.opacity), own.grey);
    if (i == children_.size()) return;
    // Comes after the node's own picture and the children behind it, so these are not clipped.
    if (clips) canvas.pushClip(own.place.box(clipped()));
    for (; i < children_.size(); ++i) children_[i]->draw(canvas, own);
    if (clips) canvas.popClip();
}
