/*
 * Lays invisible covers over nodes, one kind to drag from and one to drop on. A source notes the
 * finger that touches it, and once that has moved far enough it puts a ghost on the scene, which
 * follows the finger. Every end of a touch passes through `putDown`, which resets the source for
 * the next one. Sources find targets through a list shared by all of them, which targets join and
 * leave as they are made and destroyed.
 */
#include "engine/scene/drag.h"

#include "engine/scene/cover.h"
#include "engine/scene/scroll.h"
#include "engine/scene/snapshot.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"

namespace {

constexpr float CarryDistance = 20;  // figures are tapped more often than carried
constexpr float GlowReach = 2.5f;    // times the target's size

struct Target : Cover {
    Target() {
        all.push_back(this);
        glow.color = {255, 240, 150};
        glow.visible = false;
    }
    ~Target() override { std::erase(all, this); }

    void arrange() override {
        Cover::arrange();
        glow.setSize(size() * GlowReach);
        glow.position = rect().center();
    }

    std::function<bool(const std::any&)> accepts;
    std::function<void(const std::any&)> dropped;
    Sprite& glow = add<Sprite>("effect/glow");  // shown while something that it accepts is held over it
    static inline std::vector<Target*> all;
};

class Source : public Cover {
public:
    Source() { swallows = false; }
    std::any what;
    Carried carried;

    bool onTouchBegan(const Touch& touch) override {
        // One finger at a time: others are refused until `putDown` sets this back to -1.
        if (finger_ >= 0) return false;
        finger_ = touch.id;
        return true;
    }
    bool takesOver(const Touch& touch) override {
        if (touch.id != finger_) return false;
        Point way = touch.position - touch.start;
        // Touches are in screen units: a figure 100 wide that shows 200 wide has scale 2 and must
        // be pulled more than 40.
        float scale = screenRect().width / std::max(1.f, size().width);
        bool out = way.length() > (carried ? CarryDistance : MOVE_TEST_DELTA) * scale;
        for (Node* above = parent(); above && out; above = above->parent())
            if (auto* view = dynamic_cast<ScrollView*>(above); view && view->movable) {
                // A way of (30, 10) counts as sideways, so only `end().x` matters. One scrollable
                // list among all ancestors is enough to refuse.
                bool upright = std::abs(way.y) > std::abs(way.x);
                if ((upright ? view->end().y : view->end().x) > 0) out = false;
            }
        return out && lift(scale);
    }
    void onTouchMoved(const Touch& touch) override {
        if (!ghost_ || touch.id != finger_) return;
        ghost_->position = ghost_->parent()->ownPoint(touch.position) + Point{0, 30};  // kept visible above the finger
        light(under(touch));
    }
    void onTouchEnded(const Touch& touch) override {
        if (touch.id != finger_) return;
        // Looked up before `putDown`, which lets go of the ghost that tells a drag from a mere
        // tap.
        Target* target = ghost_ ? under(touch) : nullptr;
        putDown(target);
        if (!target) return;
        std::any given = what;  // a copy, as the target may refill this source
        fire(target->dropped, given);
    }
    void onTouchCancelled(const Touch& touch) override {
        if (touch.id == finger_) putDown(nullptr);
    }
    void onExit() override { putDown(nullptr); }

private:
    // Where targets overlap, the one made first wins. A node that is both source and target can't
    // receive itself. `accepts` is asked again on every move, so it should be quick and change
    // nothing.
    Target* under(const Touch& touch) const {
        for (Target* target : Target::all)
            if (target->running() && target->shown() && target->contains(touch.position) &&
                target->parent() != parent() && target->accepts(what))
                return target;
        return nullptr;
    }
    bool lift(float scale) {
        scale_ = scale;
        std::unique_ptr<Node> ghost = carried ? carried() : std::make_unique<Snapshot>(*parent());
        if (!ghost) return false;
        ghost->realTime = true;
        ghost->touchable = false;
        ghost->scale = {scale_, scale_};
        ghost->run(scaleTo(0.15f, scale_ * 1.15f, Ease::BackOut));
        ghost_ = &stage().scene()->adopt(std::move(ghost), std::numeric_limits<int>::max());
        // The old opacity is kept for `putDown`. A node at 1 fades to 0.4 while its picture is
        // away.
        opacity_ = std::exchange(parent()->opacity, carried ? 0 : parent()->opacity * Faded);
        return true;
    }
    void putDown(Target* target) {
        finger_ = -1;
        light(nullptr);
        if (!ghost_) return;
        parent()->opacity = opacity_;
        Point home = ghost_->parent()->ownPoint((target ? static_cast<Cover&>(*target) : *this).screenRect().center());
        ghost_->run(sequence(together(moveTo(0.18f, home, Ease::Out), scaleTo(0.18f, scale_ * (target ? 0.6f : 1))),
                             removeSelf()));
        // Forgotten at once, so a new drag can begin while this ghost is still flying; it removes
        // itself on arrival.
        ghost_ = {};
    }
    void light(Target* target) {
        if (lit_) lit_->glow.visible = false;
        lit_ = target;
        if (target) target->glow.visible = true;
    }

    static constexpr float Faded = 0.4f;
    int finger_ = -1;
    float scale_ = 1, opacity_ = 1;
    Weak<Node> ghost_;
    // Weak, as the target may be destroyed while it is lit.
    Weak<Target> lit_;
};

}

void draggable(Node& node, std::any what, Carried carried) {
    Source& source = cover<Source>(node);
    source.what = std::move(what);
    source.carried = std::move(carried);
    // The cover stays when `what` is empty, and a later call fills and shows the same one again.
    source.visible = source.what.has_value();
}

void dropTargetAny(Node& node, std::function<bool(const std::any&)> accepts,
                   std::function<void(const std::any&)> dropped) {
    Target& target = cover<Target>(node);
    target.accepts = std::move(accepts);
    target.dropped = std::move(dropped);
}
