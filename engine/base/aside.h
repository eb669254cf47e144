// Work that no frame waits for: painting pictures, making sounds and music. It stands in one queue for a few threads, and
// this is the rule of who goes first:
//
// 1. `AtOnce`: what is to be heard at any moment.
// 2. What the newest frame needs and can't show yet, from the ground up.
// 3. What earlier frames needed: the player has left it behind.
// 4. What nobody has needed yet: it is only prepared.
//
// What nobody holds any more isn't done at all.
#pragma once
#include <future>

#include "engine/std.h"

class Errand {
public:
    static constexpr long AtOnce = std::numeric_limits<long>::max();
    static inline std::atomic<long> frame = 1;  // the newest

    explicit Errand(std::function<void()> work) : work_(std::move(work)) {}
    void need(long when = frame) { needed_ = when; }
    bool isDone(double patience = 0) const;  // for which it may wait, in milliseconds
    void wait() const { ended_.wait(); }

private:
    friend class Helpers;
    std::function<void()> work_;  // owns all that it needs: it may outlive who asked for it
    std::atomic<long> needed_ = 0;
    std::promise<void> end_;
    std::future<void> ended_ = end_.get_future();
};
using ErrandRef = std::shared_ptr<Errand>;

ErrandRef doAside(std::function<void()> work);
void stopHelpers();  // drops what hasn't begun, as if it were done, and waits for the rest

double threadTime();  // milliseconds that the processor has worked for this thread, whatever else it had to do

// To measure for a slower processor than this one. From the first call of helpFor no thread helps, but the caller does, and
// has so many milliseconds of threadTime for it. What takes longer is done in a later call.
inline double slowness = 1;  // threadTime runs so many times faster
void helpFor(double milliseconds);
