/*
 * Moves nodes along over time. A node calls start and then step with the time passed; step returns
 * a negative number while the action goes on, otherwise the time it didn't need. Sequence and
 * Repeat hand that rest to whatever comes next, which keeps chains exact at any frame rate. Nearly
 * all the functions at the end build an Interval, a Call or a container of other actions, and
 * since start resets an action's progress, it can run again.
 */
#include "engine/scene/node.h"

namespace {

// Runs from 0 to 1 over a time. `begin` reads the node's initial state and returns what to do at each point of the way.
class Interval : public Action {
public:
    using Way = std::function<void(Node&, float)>;
    // A negative time counts as 0: such an interval jumps to its end in the first step.
    Interval(float time, Ease ease, std::function<Way(Node&)> begin)
        : time_(std::max(0.f, time)), ease_(ease), begin_(std::move(begin)) {}

    void start(Node& node) override {
        passed_ = 0;
        // Read anew at each start, so a repeated moveBy continues from where the last round ended.
        way_ = begin_(node);
    }
    float step(Node& node, float dt) override {
        passed_ += dt;
        // The last step passes exactly 1, past the easing, so the end value is met without
        // rounding. It also avoids dividing by a time of 0.
        way_(node, passed_ >= time_ ? 1 : eased(ease_, passed_ / time_));
        // With a time of 0.3, a step of 0.5 leaves 0.2 for the next action.
        return passed_ >= time_ ? passed_ - time_ : -1;
    }

private:
    float time_, passed_ = 0;
    Ease ease_;
    std::function<Way(Node&)> begin_;
    Way way_;
};

template <class Begin>
Act interval(float time, Ease ease, Begin begin) {
    return std::make_unique<Interval>(time, ease, std::move(begin));
}

class Call : public Action {
public:
    explicit Call(std::function<void(Node&)> f) : f_(std::move(f)) {}
    float step(Node& node, float dt) override {
        f_(node);
        // Takes no time, so the whole step is left over.
        return dt;
    }

private:
    std::function<void(Node&)> f_;
};

class Sequence : public Action {
public:
    explicit Sequence(std::vector<Act> list) : list_(std::move(list)) {}
    void start(Node& node) override {
        at_ = 0;
        if (!list_.empty()) list_[0]->start(node);
    }
    float step(Node& node, float dt) override {
        while (at_ < list_.size()) {
            dt = list_[at_]->step(node, dt);
            if (dt < 0) return dt;
            // Started only now, so that it reads the node as the previous action left it.
            if (++at_ < list_.size()) list_[at_]->start(node);
        }
        return dt;
    }

private:
    std::vector<Act> list_;
    std::size_t at_ = 0;
};

class Together : public Action {
public:
    // Takes the size from list_, as `list` has been moved from by then; list_ must stay declared
    // before left_.
    explicit Together(std::vector<Act> list) : list_(std::move(list)), left_(list_.size()) {}
    void start(Node& node) override {
        for (std::size_t i = 0; i < list_.size(); ++i) {
            left_[i] = -1;
            list_[i]->start(node);
        }
    }
    float step(Node& node, float dt) override {
        float rest = dt;  // the longest action decides how much time is left over
        for (std::size_t i = 0; i < list_.size(); ++i) {
            // Below 0 an action still runs; from 0 on this is the time since it ended, and it
            // isn't stepped again. Actions of 0.2 and 0.5 seconds leave 0.4 and 0.1 after a step
            // of 0.6, so the rest is 0.1.
            left_[i] = left_[i] < 0 ? list_[i]->step(node, dt) : left_[i] + dt;
            rest = std::min(rest, left_[i]);
        }
        return rest;
    }

private:
    std::vector<Act> list_;
    std::vector<float> left_;
};

class Repeat : public Action {
public:
    Repeat(Act action, int times) : action_(std::move(action)), times_(times) {}
    void start(Node& node) override {
        done_ = 0;
        action_->start(node);
    }
    float step(Node& node, float dt) override {
        // done_ counts up from 0 and so never meets a negative times_, which makes the action
        // endless. With 0 times, nothing of it is stepped.
        while (done_ != times_) {
            float before = dt;
            dt = action_->step(node, dt);
            if (dt < 0) return dt;
            if (++done_ != times_) action_->start(node);
            if (times_ < 0 && dt >= before) return -1;  // an endless action that takes no time runs once a frame
        }
        return dt;
    }
    void finish(Node& node) override {
        // An endless action has no end to jump to; a step this long would only run it over and
        // over.
        if (times_ >= 0) step(node, 1e6f);
    }

private:
    Act action_;
    int times_, done_ = 0;
};

float mix(float a, float b, float p) { return a + (b - a) * p; }
Point mix(Point a, Point b, float p) { return a + (b - a) * p; }

template <class T>
Act changeTo(float time, T Node::* value, T end, Ease ease) {
    return interval(time, ease, [=](Node& node) {
        return [=, from = node.*value](Node& n, float p) { n.*value = mix(from, end, p); };
    });
}
template <class T>
Act changeBy(float time, T Node::* value, T way, Ease ease) {
    return interval(time, ease, [=](Node& node) {
        // Computed from the start value instead of adding to the current one, so rounding doesn't
        // build up over the frames.
        return [=, from = node.*value](Node& n, float p) { n.*value = from + way * p; };
    });
}

}

// Expects p from 0 to 1. The result may leave that range: BackIn gives about -0.09 at 0.5, BackOut
// about 1.09.
float eased(Ease ease, float p) {
    constexpr float pi = std::numbers::pi_v<float>, back = 1.70158f;
    switch (ease) {
        case Ease::Linear: return p;
        case Ease::In: return p * p;
        case Ease::Out: return 1 - (1 - p) * (1 - p);
        case Ease::InOut: return p < 0.5f ? 2 * p * p : 1 - 2 * (1 - p) * (1 - p);
        case Ease::Sine: return (1 - std::cos(pi * p)) / 2;
        case Ease::BackIn: return p * p * ((back + 1) * p - back);
        case Ease::BackOut: return 1 - eased(Ease::BackIn, 1 - p);
        case Ease::Elastic:
            // The ends are set by hand, as the formula would give about 1.0005 at 1.
            return p <= 0 || p >= 1 ? p : 1 + std::pow(2.f, -10 * p) * std::sin((p * 10 - 0.75f) * 2 * pi / 3);
        case Ease::Bounce:
            if (p < 1 / 2.75f) return 7.5625f * p * p;
            // Each parabola has its lowest point at middle / 2.75. For p = 0.5 the first one
            // applies: x is about -0.045, which gives 0.016 + 0.75 = 0.766.
            for (auto [end, middle, height] :
                 {std::array{2.f, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {4.f, 2.625f, 0.984375f}})
                if (float x = p - middle / 2.75f; p < end / 2.75f) return 7.5625f * x * x + height;
    }
    return p;
}

Act tween(float time, std::function<void(Node&, float)> f, Ease ease) {
    // Each start gets a copy of f, so the tween can be repeated.
    return interval(time, ease, [f = std::move(f)](Node&) { return f; });
}

Act moveTo(float time, Point end, Ease ease) { return changeTo(time, &Node::position, end, ease); }
Act moveBy(float time, Point way, Ease ease) { return changeBy(time, &Node::position, way, ease); }
Act scaleTo(float time, Point end, Ease ease) { return changeTo(time, &Node::scale, end, ease); }
Act scaleTo(float time, float end, Ease ease) { return scaleTo(time, Point{end, end}, ease); }
Act rotateTo(float time, float end, Ease ease) { return changeTo(time, &Node::rotation, end, ease); }
Act rotateBy(float time, float way, Ease ease) { return changeBy(time, &Node::rotation, way, ease); }
Act fadeTo(float time, float end, Ease ease) { return changeTo(time, &Node::opacity, end, ease); }

Act bezierTo(float time, Point c1, Point c2, Point end, Ease ease) {
    return interval(time, ease, [=](Node& node) {
        return [=, from = node.position](Node& n, float p) {
            float q = 1 - p;
            // The control points are positions like `end`, not offsets from the start. Halfway the
            // four weights are 1/8, 3/8, 3/8 and 1/8.
            n.position = from * (q * q * q) + c1 * (3 * q * q * p) + c2 * (3 * q * p * p) + end * (p * p * p);
        };
    });
}

Act jumpTo(float time, Point end, float height, int jumps) {
    return interval(time, Ease::Linear, [=](Node& node) {
        return [=, from = node.position](Node& n, float p) {
            // How far the current jump has come. With 2 jumps, p = 0.25 gives 0.5: the top of the
            // first arc, where 4 * 0.5 * 0.5 = 1 adds the full height.
            float part = p >= 1 ? 0 : std::fmod(p * jumps, 1.f);
            n.position = mix(from, end, p) + Point{0, height * 4 * part * (1 - part)};
        };
    });
}

Act delay(float time) {
    // An interval that changes nothing but still passes on its leftover time, which keeps a
    // sequence exact.
    return tween(time, [](Node&, float) {});
}
Act call(std::function<void()> f) {
    return std::make_unique<Call>([f = std::move(f)](Node&) { f(); });
}
Act show(bool visible) {
    return std::make_unique<Call>([=](Node& node) { node.visible = visible; });
}
Act removeSelf() {
    return std::make_unique<Call>([](Node& node) { node.remove(); });
}
Act repeat(Act action, int times) { return std::make_unique<Repeat>(std::move(action), times); }

Act all(std::vector<Act> list, bool inTurn) {
    if (inTurn) return std::make_unique<Sequence>(std::move(list));
    return std::make_unique<Together>(std::move(list));
}
