/*
 * Checks the order in which errands are done and when they count as done, with helpFor deciding
 * when any work may happen.
 */
#include "engine/base/aside.h"

#include "tests/expect.h"

TEST(Aside, WhatTheNewestFrameNeedsGoesFirstAndWhatNobodyHoldsIsNotDone) {
    helpFor(0);  // nothing may start before everything has been asked for
    std::string done;
    auto ask = [&](char name) { return doAside([&done, name] { done += name; }); };
    auto prepared = ask('p'), left = ask('l'), dropped = ask('d'), ground = ask('g'), heard = ask('h'), top = ask('t');
    left->need();
    heard->need(Errand::AtOnce);
    ++Errand::frame;
    for (auto& errand : {dropped, top, ground}) errand->need();
    dropped.reset();
    EXPECT_FALSE(top->isDone());
    helpFor(1000);
    // The one needed at once goes first, then those of the newest frame in the order they were
    // made, then the older need, then the one nobody needed. The dropped one is missing.
    EXPECT_EQ(done, "hgtlp");
    EXPECT_TRUE(prepared->isDone());
    stopHelpers();
}

TEST(Aside, AnErrandThatTookAllTheTimeIsReportedAtTheEnd) {
    helpFor(0);  // this thread does the work
    bool done = false;
    auto errand = doAside([&done] {
        for (double end = threadTime() + 2; threadTime() < end;) continue;
        done = true;
    });
    while (!done) helpFor(1);
    EXPECT_FALSE(errand->isDone());
    stopHelpers();
    EXPECT_TRUE(errand->isDone());
}
