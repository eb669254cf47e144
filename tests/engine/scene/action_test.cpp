/*
 * Checks that actions go on frame by frame, whether endless ones that take no time or ones beside
 * a failing action.
 */
#include "engine/scene/node.h"
#include "tests/expect.h"

TEST(Actions, AnEndlessOneThatTakesNoTimeRunsOnceAFrame) {
    Node node;
    int runs = 0;
    node.run(forever(sequence(call([&] { ++runs; }), call([] {}))));
    for (int frame = 0; frame < 3; ++frame) node.tick(0.1f);
    EXPECT_EQ(runs, 3);
}

TEST(Actions, OneThatFailsStopsNoOther) {
    Node world;
    world.add().run(sequence(call([] { throw std::runtime_error("no such hero"); }), delay(1)));
    Node& other = world.add();
    other.run(moveBy(1, {10, 0}));
    EXPECT_THROW(world.tick(0.5f), std::runtime_error);
    world.tick(0.5f);
    // Only one of the two half-second ticks has moved it: 10 * 0.5 = 5.
    EXPECT_EQ(other.position.x, 5);
}
