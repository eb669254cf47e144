// Time in a battle: steps are planned in advance and then run tick by tick.
//
//     TimedSteps steps;
//     steps.then([this] { start(); }).moveTo(place, runFrame);
//     steps.at(hitFrame).blow([this] { strike(); });
//     steps.wait(0.1).moveHome();
//     hero.run(std::move(steps));       // replaces what the hero was doing; starts with the next tick
#pragma once
#include "game/battle/rules/defines.h"

class TimedSteps {
public:
    using Do = std::function<void()>;

    TimedSteps& then(Do step);
    TimedSteps& blow(Do step);  // a step that hits, heals or launches; the view times a swing of the figure to match
    TimedSteps& wait(double seconds) { return waitTicks(ticksOf(seconds)); }
    TimedSteps& waitTicks(int ticks);
    TimedSteps& mark();              // `at` counts from the last mark, or else from the beginning
    TimedSteps& at(double seconds);  // waits until this long after the mark, if that is still ahead
    double sinceMark() const;

    // Only for a unit's own steps: it moves in a straight line, and the next step follows on arrival.
    TimedSteps& moveTo(Point place, double seconds);
    TimedSteps& moveHome(double seconds = FIGHT_RETREAT_TIME);  // to wherever its home is by then

private:
    friend class Timeline;
    struct Step {
        enum Kind { Call, Blow, Move, MoveHome };
        int tick;
        Kind kind;
        Do call{};
        Point place{};
        int ticks = 0;  // how long a move takes
    };
    TimedSteps& move(Step::Kind, Point place, double seconds);
    std::vector<Step> steps_;
    int end_ = 0, mark_ = 0;
};

class Timeline {
public:
    explicit Timeline(qnHero* mover = nullptr) : mover_(mover) {}

    void run(TimedSteps steps);  // replaces the current steps, even from within one of them
    void stop() { run({}); }
    bool isRunning() const { return next_ < steps_.size(); }
    std::vector<float> blowsAhead() const;  // seconds from now

    void advance() {
        if (isRunning() && steps_[next_].tick <= ++now_) runDueSteps();
    }

private:
    void runDueSteps();
    qnHero* mover_;
    std::vector<TimedSteps::Step> steps_;
    std::size_t next_ = 0;
    int now_ = -1;
};
