/*
 * Plans steps along a cursor, `end_`, and later runs them by tick. The waiting methods move the
 * cursor, and the others record a step where it stands, so steps are stored in order of time.
 * `Timeline::run` takes over such a plan, and `advance` then starts each step that is due.
 */
#include "game/battle/rules/timeline.h"

#include "game/battle/rules/hero.h"

TimedSteps& TimedSteps::then(Do step) {
    steps_.push_back({end_, Step::Call, std::move(step)});
    return *this;
}

TimedSteps& TimedSteps::blow(Do step) {
    steps_.push_back({end_, Step::Blow, std::move(step)});
    return *this;
}

TimedSteps& TimedSteps::waitTicks(int ticks) {
    // The cursor never goes back; `runDueSteps` looks only at the next step and relies on that
    // order.
    end_ += std::max(ticks, 0);
    return *this;
}

TimedSteps& TimedSteps::mark() {
    mark_ = end_;
    return *this;
}

// With the mark at tick 10 and 5 ticks asked for, a cursor at 12 waits 3 more; one at 20 gets -5,
// which counts as no wait.
TimedSteps& TimedSteps::at(double seconds) { return waitTicks(mark_ + ticksOf(seconds) - end_); }

double TimedSteps::sinceMark() const { return double(end_ - mark_) / TicksPerSecond; }

TimedSteps& TimedSteps::moveTo(Point place, double seconds) { return move(Step::Move, place, seconds); }

TimedSteps& TimedSteps::moveHome(double seconds) { return move(Step::MoveHome, {}, seconds); }

TimedSteps& TimedSteps::move(Step::Kind kind, Point place, double seconds) {
    steps_.push_back({.tick = end_, .kind = kind, .place = place, .ticks = ticksOf(seconds)});
    return wait(seconds);
}

void Timeline::run(TimedSteps steps) {
    steps_ = std::move(steps.steps_);
    next_ = 0;
    // The first `advance` raises this to 0, so steps planned for tick 0 run then.
    now_ = -1;
}

std::vector<float> Timeline::blowsAhead() const {
    std::vector<float> blows;
    for (auto& step : std::span(steps_).subspan(next_))
        if (step.kind == TimedSteps::Step::Blow) blows.push_back(float(step.tick - now_) / TicksPerSecond);
    return blows;
}

// A step that replaces the timeline puts `now_` before the new one's start, which ends this loop.
void Timeline::runDueSteps() {
    using Step = TimedSteps::Step;
    while (isRunning() && steps_[next_].tick <= now_) {
        // Moved out, with `next_` already raised, before the call: the step may call `run`, which
        // replaces `steps_` and resets `next_`.
        Step step = std::move(steps_[next_++]);
        if (step.call) step.call();
        else if (mover_ && (step.kind == Step::Move || step.kind == Step::MoveHome))
            mover_->startMove(step.kind == Step::Move ? step.place : mover_->fixPosition, step.ticks);
    }
}
