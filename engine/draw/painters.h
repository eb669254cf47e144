// Keeps the making of pixels from holding up a frame: pictures are painted on other threads, and what must be done in the
// frame itself (handing pixels to the device, making letters) has an allowance of time in each.
#pragma once
#include <future>

#include "engine/draw/device.h"

using Painting = std::function<Pixels()>;  // owns all that it needs: it may outlive its picture

std::future<Pixels> paintAside(Painting);  // in the order of asking
void stopPainters();                       // drops what hasn't begun, and waits for the rest

// So many milliseconds in each frame. Work that has begun is finished, so the first piece always gets its turn.
class Allowance {
public:
    explicit Allowance(double milliseconds) : whole_(milliseconds), left_(milliseconds) {}
    void renew() { left_ = whole_; }
    void forgo() { left_ = 0; }
    double left() const { return left_; }

    template <class Work>
    void spend(Work work) {
        auto start = std::chrono::steady_clock::now();
        work();
        left_ -= std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }

private:
    double whole_, left_;
};
inline Allowance timeForPixels{4};
inline Allowance timeForWaiting{2};    // for the painters: an icon that scrolls into sight is there at once
inline std::size_t fetchedPixels = 0;  // from the painters, in this frame
