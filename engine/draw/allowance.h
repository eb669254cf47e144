// Limits the time that each frame spends on work it must do itself, such as uploading pixels and making letters.
#pragma once
#include "engine/base/aside.h"

// In milliseconds. Work that has begun is finished, so the first piece always gets its turn.
class Allowance {
public:
    explicit Allowance(double milliseconds) : whole_(milliseconds), left_(milliseconds) {}
    void renew() { left_ = whole_; }
    void forgo() { left_ = 0; }
    double left() const { return left_; }

    template <class Work>
    void spend(Work work) {
        const double start = now();
        work();
        left_ -= now() - start;
    }

private:
    // Wall time, since a device may hold up the frame without any work. A simulated slower processor only has
    // threadTime.
    static double now() {
        using Milliseconds = std::chrono::duration<double, std::milli>;
        return slowness == 1 ? Milliseconds(std::chrono::steady_clock::now().time_since_epoch()).count() : threadTime();
    }

    double whole_, left_;
};
inline Allowance timeForPixels{4};
inline Allowance timeForWaiting{2};    // for background painting: icons that scroll into view are there at once
inline std::size_t fetchedPixels = 0;  // taken over from background painting in this frame
