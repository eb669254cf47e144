/*
 * Checks that a handler's exception reaches the sender, and that the event keeps no entry once the
 * Listeners object is gone.
 */
#include "game/common/foundation/event.h"

#include "tests/expect.h"

namespace {
struct Knock : Event<> {
    Knock() : Event("knock") {}
    std::size_t heardBy() const { return entries_.size(); }
};
}

TEST(Events, AHandlerThatFailsLeavesNothingBehind) {
    Knock knock;
    {
        Listeners door;
        door.on(knock, [] { throw std::runtime_error("nobody is at home"); });
        EXPECT_THROW(knock.send(), std::runtime_error);
    }
    EXPECT_EQ(knock.heardBy(), 0u);
}
