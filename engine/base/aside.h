// Background work that no frame waits for: painting pictures, making sounds and music. A few threads share one queue,
// with these priorities:
//
// 1. `AtOnce`: sound that may be due at any moment.
// 2. What the newest frame needs and can't show yet, the lowest layers first.
// 3. What earlier frames needed: the player has moved on.
// 4. What no frame has needed yet: it is only being prepared.
//
// Work that nobody holds any more is dropped.
#pragma once
#include <future>

#include "engine/std.h"

class Errand {
public:
    static constexpr long AtOnce = std::numeric_limits<long>::max();
    static inline std::atomic<long> frame = 1;  // number of the newest frame

    explicit Errand(std::function<void()> work) : work_(std::move(work)) {}
    void need(long when = frame) { needed_ = when; }
    bool isDone(double patience = 0) const;  // waits for up to `patience` milliseconds
    void wait() const { ended_.wait(); }

private:
    friend class Helpers;
    std::function<void()> work_;  // owns everything it needs, as it may outlive its caller
    std::atomic<long> needed_ = 0;
    std::promise<void> end_;
    std::future<void> ended_ = end_.get_future();
};
using ErrandRef = std::shared_ptr<Errand>;

ErrandRef doAside(std::function<void()> work);
void stopHelpers();  // marks what hasn't begun as done, and waits for the rest

double threadTime();  // milliseconds of processor time that this thread has used

// Simulates a slower processor for measurements. From the first call of helpFor on there are no helper threads: the
// caller does their work for that many milliseconds of threadTime. What takes longer is done in a later call.
inline double slowness = 1;  // factor by which threadTime runs faster
void helpFor(double milliseconds);
