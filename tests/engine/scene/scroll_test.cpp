/*
 * Drives a ScrollView with simulated fingers, wheel turns and frames, and checks which node gets a
 * touch and where the content ends up. The shared fixture puts 3000 units of content into a view
 * 1000 high, so scrolling runs from 0 at the top to 2000, with y pointing upwards. The tests move
 * a finger or call scrollTo, let frames pass for glides and springs, then read scrolled() and
 * count taps.
 */
#include "engine/scene/scroll.h"

#include "engine/scene/button.h"
#include "tests/engine/scene/fingers.h"

namespace {
struct ScrollTest : Fingers {
    // Stands before button, whose initialiser adds to it: members are made in the order of their
    // declaration.
    ScrollView& view = place<ScrollView>({100, 100, 500, 1000});
    Button& button = view.add<Button>("ui/button_green", "Go");
    int taps = 0;
    ScrollTest() {
        view.content().setSize({500, 3000});
        // 100 below the top of the content, which lies at the view's upper edge, 100 + 1000 = 1100
        // on the screen; so the button's centre is at 1000.
        button.position = {250, 2900};
        button.onTap = [this] { ++taps; };
        frames(1);
    }
};
}

TEST_F(ScrollTest, TakesOverFromAButtonOnceDragged) {
    Point on = button.screenRect().center();
    EXPECT_FLOAT_EQ(on.y, 1000);
    drag(on, on + Point{0, MOVE_TEST_DELTA - 1}, 3);
    EXPECT_EQ(taps, 1) << "a small slip is still a tap";
    EXPECT_EQ(view.scrolled(), Point{});
    root->scale = {2, 2};
    drag(on * 2, on * 2 + Point{0, 2 * (MOVE_TEST_DELTA - 1)}, 3);
    EXPECT_EQ(taps, 2) << "on a sharp screen, the same slip passes more pixels";
    root->scale = {1, 1};
    down(on);
    move(on, on + Point{0, 20}, 2);
    move(on + Point{0, 20}, on, 2);
    up(on);
    EXPECT_EQ(taps, 2) << "a drag is no tap, even if it ends where it began";
}

TEST_F(ScrollTest, GlidesOnAndATouchStopsIt) {
    // Covers the whole content, so a touch anywhere in the view is on the button and would count
    // if taken for a tap.
    button.setSize({500, 3000});
    button.position = {250, 1500};
    down({300, 300});
    move({300, 300}, {300, 660}, 5);
    stage().touchMove(0, {300, 700});  // a phone reports more often than it draws
    up({300, 700});
    float let = view.scrolled().y;
    frames(10);
    EXPECT_GT(view.scrolled().y, let + 50);
    tap({300, 600});
    float held = view.scrolled().y;
    frames(10);
    EXPECT_EQ(view.scrolled().y, held);
    EXPECT_EQ(taps, 0);
}

TEST_F(ScrollTest, WhileOneFingerDragsAnotherPressesNothing) {
    button.setSize({500, 3000});
    button.position = {250, 1500};
    constexpr int Other = 1;
    down({300, 300}, Other);  // pressed before the drag began
    down({300, 300});
    move({300, 300}, {300, 400});
    stage().touchMove(Other, {301, 300});
    up({301, 300}, Other);
    down({200, 300}, Other);
    up({200, 300}, Other);
    EXPECT_EQ(taps, 0);
    move({300, 400}, {300, 500});
    EXPECT_NEAR(view.scrolled().y, 200, 20) << "it drags on";
}

TEST_F(ScrollTest, SpringsBackFromItsEnds) {
    down({300, 700});
    move({300, 700}, {300, 200});
    float past = view.scrolled().y;
    EXPECT_LT(past, -50);
    EXPECT_GT(past, -400) << "it pulls against the finger";
    up({300, 200});
    frames(60);
    EXPECT_EQ(view.scrolled().y, 0);
    for (int i = 0; i < 10; ++i) drag({300, 200}, {300, 1000}, 3);
    frames(200);
    EXPECT_EQ(view.scrolled().y, 2000);
}

TEST_F(ScrollTest, ALongFrameThrowsNothingFarPastTheEnd) {
    // 500 of the 600 are dragged back, which leaves about 100 before the end and a high speed for
    // the one long frame.
    view.scrollTo(Point{0, 600}, 0);
    drag({300, 700}, {300, 200}, 3);
    stage().tick(0.25f);
    EXPECT_GT(view.scrolled().y, -200);
}

TEST_F(ScrollTest, ShowsAPartOrAChild) {
    view.reveal(Rect{0, 0, 500, 100}, 0);
    EXPECT_EQ(view.scrolled().y, 2000);
    EXPECT_EQ(view.getContentOffset(), Point{});
    view.reveal(button);
    frames(30);
    EXPECT_EQ(view.scrolled().y, 0);
    // The part's middle is at 1050, which is 1950 below the top; less half the view, 500, this
    // gives 1450.
    view.reveal(Rect{0, 1000, 500, 100}, 0);
    EXPECT_EQ(view.scrolled().y, 1450) << "in the middle";
}

TEST_F(ScrollTest, WheelTurnsTheInnermostThatCanMove) {
    stage().wheel({300, 300}, -1);
    frames(10);
    EXPECT_GT(view.scrolled().y, 50);
    int outer = 0;
    struct Around : Node {
        int& count;
        explicit Around(int& count) : count(count) {}
        bool onWheel(Point, float) override { return ++count; }
    };
    Around& around = place<Around>({0, 0, 720, 1480}, outer);
    around.adopt(view.detach());
    stage().wheel({300, 300}, -1);
    EXPECT_EQ(outer, 0);
    // At its end the view has no room left for this turn, so the node around it gets the wheel.
    view.scrollTo(view.end(), 0);
    stage().wheel({300, 300}, -1);
    EXPECT_EQ(outer, 1);
}

TEST_F(ScrollTest, NestsAcross) {
    ScrollView& row = view.add<ScrollView>(ScrollView::Horizontal);
    row.position = {250, 2500};
    row.setSize({500, 200});
    row.content().setSize({2000, 200});
    Button& inner = row.add<Button>("ui/button_green");
    inner.position = {250, 100};
    int inside = 0;
    inner.onTap = [&] { ++inside; };
    frames(1);
    Point on = inner.screenRect().center();
    drag(on, on + Point{-200, 30});
    EXPECT_GT(row.scrolled().x, 100);
    EXPECT_EQ(view.scrolled().y, 0);
    // Brings the inner button back under the point, so the second drag starts on it too.
    row.scrollTo(Point{}, 0);
    frames(1);
    drag(on, on + Point{10, 200});
    EXPECT_GT(view.scrolled().y, 100);
    EXPECT_EQ(row.scrolled().x, 0);
    EXPECT_EQ(inside, 0);
}
