/*
 * Checks that a step which throws passes its error to the caller of tick and is then dropped, so
 * the next tick runs the step after it.
 */
#include "game/common/window/sequence.h"

#include "tests/expect.h"

TEST(Sequences, AStepThatFailsIsPassedOver) {
    Node screen;
    bool isLocked = true;
    Sequence steps(screen);
    steps.then([] { throw std::runtime_error("no such prize"); }).then([&] { isLocked = false; });
    EXPECT_THROW(steps.tick(0.1f), std::runtime_error);
    steps.tick(0.1f);
    EXPECT_FALSE(isLocked);
    EXPECT_FALSE(steps.running());
}
