// The two clocks for game code, which never asks the system: so a test can run ten minutes in a moment.
//
//     TestClock clock;  game.start();  clock.advance(600);
#pragma once

double getGlobalTime();   // seconds since an arbitrary moment, fixed for the whole frame
void updateGlobalTime();  // call once a frame
double os_timenow();      // calendar time: seconds since 1970

// While one exists, only advance() moves both clocks.
struct TestClock {
    explicit TestClock(double calendar = 1'750'000'000);
    ~TestClock();
    TestClock(const TestClock&) = delete;
    void advance(double seconds);
};
