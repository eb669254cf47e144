// The two clocks that game code may ask; it never asks the system, so that a test can run ten minutes in a moment.
//
//     TestClock clock;  game.start();  clock.advance(600);
#pragma once

double getGlobalTime();   // seconds since some moment, as they were when this frame began
void updateGlobalTime();  // once a frame
double os_timenow();      // calendar time: seconds since 1970

// While one lives, both clocks stand still but for advance.
struct TestClock {
    explicit TestClock(double calendar = 1'750'000'000);
    ~TestClock();
    TestClock(const TestClock&) = delete;
    void advance(double seconds);
};
