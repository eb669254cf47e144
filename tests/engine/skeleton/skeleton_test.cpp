/*
 * Builds small skeletons from JSON text, plays their animations by hand with advance and checks
 * where the bones end up, which callbacks are heard and which faults in the text are warned of.
 * Most tests share Arm, whose hand is at (15, 0) at rest and at (5, 10) once the arm has turned by
 * -90 degrees. Time passes in advance alone, so poses can be reckoned exactly.
 */
#include "engine/scene/skeleton.h"
#include "engine/base/log.h"

#include "tests/expect.h"

namespace {

std::unique_ptr<Skeleton> skeletonOf(std::string_view json) {
    return std::make_unique<Skeleton>(
        std::make_shared<Figure>(Figure{.name = "", .data = readSkeleton(json, "test.json")}));
}

// An arm of length 10 that rotates on a body at (5, 0); `later` is a second arm that lags behind by a second.
constexpr const char* Arm = R"({
    "mix": 0.5,
    "bones": [{"name": "body", "x": 5}, {"name": "arm", "parent": "body"}, {"name": "hand", "parent": "arm", "x": 10}],
    "alike": [["swing*", "up"]],
    "animations": {
        "rest": {"duration": 1},
        "up": {"bones": {"arm": {"rotate": [[0, 0], [1, -90, "linear"]]}}, "events": [[0, "start"], [0.5, "half"], [1, "end"]]},
        "held": {"duration": 2, "bones": {"arm": {"rotate": [[0, -90]]}}}
    }})";

// Rounds to hundredths, so sines and cosines that are slightly off still compare equal.
Point hand(const Skeleton& s) {
    Point p = s.bone("hand")->position;
    return {std::round(p.x * 100) / 100, std::round(p.y * 100) / 100};
}

TEST(Skeleton, BonesFollowTheirParentsAndTheMirror) {
    auto s = skeletonOf(Arm);
    EXPECT_EQ(hand(*s), (Point{15, 0}));
    s->play("swing_3");  // an unknown name plays the most similar animation
    s->advance(1);
    EXPECT_EQ(hand(*s), (Point{5, 10}));
    EXPECT_NEAR(s->bone("hand")->rotation, -90, 0.01);
    s->mirrored = true;
    EXPECT_EQ(hand(*s), (Point{-5, 10}));
    EXPECT_FALSE(s->bone("tail"));
    EXPECT_FALSE(s->play("fly"));
}

TEST(Skeleton, OneAnimationPassesIntoTheNext) {
    auto s = skeletonOf(Arm);
    s->play("rest", true);
    s->advance(0.1f);
    // Arm's mix of 0.5 seconds blends the turn from 0 to -90: no change at once, -45 after 0.25
    // and the full turn after 0.5.
    s->play("held");
    EXPECT_EQ(hand(*s), (Point{15, 0}));
    s->advance(0.25f);  // half way
    EXPECT_NEAR(s->bone("hand")->rotation, -45, 0.01);
    s->advance(0.25f);
    EXPECT_EQ(hand(*s), (Point{5, 10}));
}

TEST(Skeleton, TimeNeverRunsBack) {  // a negative hero id once asked for it
    auto s = skeletonOf(Arm);
    s->play("held");
    // With no animation before it, held isn't blended in; its pose stands from the start and a
    // negative step leaves it so.
    s->advance(-2);
    EXPECT_EQ(hand(*s), (Point{5, 10}));
}

TEST(Skeleton, QueuedAnimationsLoseNoTimeAndTellWhatHappens) {
    auto s = skeletonOf(Arm);
    std::string heard;
    s->onEvent = [&](std::string_view name) { heard += std::string(name) + " "; };
    s->onComplete = [&](std::string_view name) { heard += "(" + std::string(name) + ") "; };
    s->play("up")->timeScale = 2;
    s->queue("up", true);
    s->advance(1.75f);  // half a second for the first one, then a full loop and a quarter
    // At double speed the first up takes 0.5 of the 1.75 seconds. The other 1.25 are one whole
    // loop, then a quarter of the next, in which start alone is due.
    EXPECT_EQ(heard, "start half end (up) start half end (up) start ");
    EXPECT_TRUE(s->current()->loop);
    EXPECT_FLOAT_EQ(s->current()->time, 0.25f);
    s->queue("rest");  // waits for the end of the loop
    s->advance(1);
    EXPECT_EQ(s->current()->animation->name, "rest");
    s->advance(5);
    EXPECT_TRUE(s->current()->ended());
}

TEST(Skeleton, CallbacksMayChangeWhatPlays) {
    auto s = skeletonOf(Arm);
    s->onComplete = [&](std::string_view) {
        // The callback clears itself while it runs and replaces what plays in the middle of
        // advance, which still has 2 of its 3 seconds left; advance must not count on what was
        // current before the call.
        s->onComplete = nullptr;
        s->rest();
        s->play("held", true);
    };
    s->play("up");
    s->advance(3);
    EXPECT_EQ(s->current()->animation->name, "held");
}

TEST(Skeleton, StepsLeadFromPoseToPose) {
    expectWarning("has no pose \"fly\"");
    auto s = skeletonOf(R"({
        "looksRight": true,
        "bones": [{"name": "arm"}, {"name": "hand", "parent": "arm", "x": 10}],
        "poses": {"up": {"arm": [-90]}, "long": {"arm": [0, 0, 0, 3], "hand": [0, 5]}},
        "animations": {"go": {"steps": [[0, ""], [1, "long up"], [2, "long"], [3, "fly"]]}}})");
    s->play("go");
    // First up gives the arm -90 and replaces its threefold stretch from long, while the hand
    // keeps long's 5 more: 10 + 5 = 15 upwards. Then long alone gives 15 * 3 = 45, and rest gives
    // 10. Both are negative, as "looksRight" turns the figure round.
    for (Point expected : {Point{0, 15}, {-45, 0}, {-10, 0}}) {  // the later pose wins; unnamed bones are at rest
        s->advance(1);
        EXPECT_EQ(hand(*s), expected);
    }
    EXPECT_TRUE(s->current()->ended());
}

TEST(Skeleton, CopiesTurnAndLag) {
    auto s = readSkeleton(R"({
        "bones": [{"name": "ray", "copies": 4, "turn": 90, "later": 0.1}, {"name": "spark", "parent": "ray", "x": 1}],
        "slots": [{"name": "dot", "bone": "spark", "picture": "dot", "colors": ["#FF0000", "#00FF00"]}],
        "animations": {"go": {"bones": {"spark": {"move": [[0, 0, 0], [1, 9, 0]]}}}}})",
                          "test.json");
    ASSERT_EQ(s->bones.size(), 8u);
    // The copies lie ray, spark, ray, spark, so index 6 is the fourth ray, turned by 3 * 90.
    EXPECT_FLOAT_EQ(s->bones[6].rest.rotation, 270);
    EXPECT_EQ(s->slots[3].color, "#00FF00");
    // The last copy starts 3 * 0.1 later than the first.
    EXPECT_FLOAT_EQ(s->animations[0].duration, 1.3f);  // until the last copy has finished
}

TEST(Skeleton, DamagedFilesWarnAndPlayWhatIsLeft) {
    expectWarning("test.json");
    EXPECT_FALSE(readSkeleton(R"({"bones": [{"name": "a"}, )", "test.json"));
    // One warning a fault: the ring of two bones is told once, as is legs with its two changes,
    // and hand is not blamed for its lost parent.
    const std::set<std::string> faults{"bone \"lost\"", "bone \"ring1\"", "slot \"hat\"", "can't change \"legs\"",
                                       "body fly"};
    for (auto& part : faults) expectWarning(part);
    std::size_t lines = 0;
    auto watch = g_onLog;
    g_onLog = [&](std::string_view line) {
        ++lines;
        watch(line);
    };
    auto s = skeletonOf(R"({
        "bones": [{"name": "body"}, {"name": "lost", "parent": "nobody"}, {"name": "ring1", "parent": "ring2"},
                  {"name": "ring2", "parent": "ring1"}, {"name": "hand", "parent": "lost"}],
        "slots": [{"name": "hat", "bone": "head"}],
        "animations": {"go": {"bones": {"legs": {"rotate": [[0, 1]], "scale": [[0, 1]]}, "hand": {"rotate": [[0, 1]]},
                                        "body": {"fly": [[0, 1]], "move": [[1, 5, 0], [], [0, 0, 0]]}}}}})");
    // Must come before the test ends, as the handler refers to its local variables.
    g_onLog = watch;
    EXPECT_EQ(lines, faults.size());  // none for the things attached to them
    ASSERT_TRUE(s->play("go"));
    s->advance(1);
    // The keys come in the wrong order with an empty one between; x still reaches 5 at time 1.
    EXPECT_FLOAT_EQ(s->bone("body")->position.x, 5);
}

}
