/*
 * Runs a list of steps one after another. act, play and waitFor append steps; tick advances the
 * current one, and skip finishes the rest. `at_` is the current step, and `begun_` tells whether
 * its action has been started, so it must be cleared with each move to the next.
 */
#include "game/common/window/sequence.h"

#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "game/common/foundation/animation.h"

constexpr float MissingAnimation = 0.5f;

Sequence& Sequence::act(std::string_view part, Act action) {
    Node* node = part.empty() ? place_ : place_->find(part);
    if (!node) warning("a sequence runs on %s, which %s lacks", part, place_->id);
    // If the part is missing, the step runs on the place itself, so the steps after it keep their
    // order and timing.
    steps_.push_back(std::make_unique<Step>(Step{node ? node : place_, std::move(action)}));
    return *this;
}

Sequence& Sequence::play(std::string_view part, std::string animation) {
    Node* node = part.empty() ? place_ : place_->find(part);
    auto* figure = dynamic_cast<qnUIAnimation*>(node);
    auto* skeleton = figure ? figure->skeleton : dynamic_cast<Skeleton*>(node);
    if (!skeleton) return act(part, playTimeline(std::move(animation)));
    // Read while the sequence is built, as the wait needs it now; the animation itself starts only
    // at its turn.
    float length = skeleton->duration(animation);
    auto start = [playing = Weak<Skeleton>(skeleton), animation] {
        if (playing) playing->play(animation);  // by now, the figure may show somebody else
    };
    act(part, call(std::move(start)));
    return wait(length > 0 ? length : MissingAnimation);
}

namespace {
struct WaitFor : Action {
    std::function<void(std::function<void()>)> begin;            // not called if skipped
    std::shared_ptr<bool> done = std::make_shared<bool>(false);  // outlives the window, as the answer may

    float step(Node&, float dt) override {
        // The exchange empties `begin`, so the request goes out at the first step only. Later
        // steps just look at `done`.
        fire(std::exchange(begin, nullptr), [done = done] { *done = true; });
        return *done ? dt : -1;
    }
    void finish(Node&) override {}
};
}

Sequence& Sequence::waitFor(std::function<void(std::function<void()>)> begin) {
    auto wait = std::make_unique<WaitFor>();
    wait->begin = std::move(begin);
    return act("", std::move(wait));
}

bool Sequence::begin(Step& step) {
    if (!step.node) return false;
    if (!std::exchange(begun_, true)) step.action->start(*step.node);
    return true;
}

void Sequence::tick(float dt) {
    auto goOn = [this] {
        ++at_;
        begun_ = false;
    };
    while (at_ < steps_.size()) {
        Step& step = *steps_[at_];  // stays valid, even if the step adds others
        try {
            // A negative result means that the action needs more frames. Otherwise it is the time
            // left over, which the next step gets within the same tick. A step whose node is gone
            // is passed over.
            if (begin(step) && (dt = step.action->step(*step.node, dt)) < 0) return;
        } catch (...) {
            goOn();  // a later step may unlock the screen or close the window
            throw;
        }
        goOn();
    }
}

void Sequence::skip() {
    while (at_ < steps_.size()) {
        Step& step = *steps_[at_++];
        // An action that is already under way is not started again, only finished.
        if (begin(step)) step.action->finish(*step.node);
        begun_ = false;
    }
}
