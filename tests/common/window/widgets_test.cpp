// Widgets worked by finger: steppers, carousels, banners and swipes; also strolling figures.
#include "engine/scene/layout/reader.h"
#include "engine/scene/progress.h"
#include "engine/scene/stage.h"
#include "engine/scene/swipe.h"
#include "game/common/text/attributes.h"
#include "game/common/window/carousel.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/pager.h"
#include "game/common/window/stepper.h"
#include "game/common/window/stroll.h"
#include "game/common/window/task_row.h"
#include "tests/game.h"

namespace {

// The grid has two templates, told apart by their ids. The sizes here matter to the tests, which
// drag, scroll and measure in the same units.
constexpr auto Layout = R"(
<column width="fill" height="fill">
    <stepper id="count"/>
    <carousel id="carousel" width="600" height="120"><template><stack width="100" height="100"/></template></carousel>
    <pager id="pager" width="600" height="160">
        <template><button width="600" height="160"><label id="name"/></button></template>
    </pager>
    <button id="portrait" width="600" height="120"/>
    <stroll id="stroll" width="400" height="200"/>
    <list id="grid" height="400" columns="3">
        <template id="card"><stack width="100" height="100"/></template>
        <template id="heading"><stack width="fill" height="40"/></template>
    </list>
    <label id="typed"/>
    <progress id="bar" width="400" height="24"/>
</column>)";

struct WidgetsWnd : qnBaseWnd {
    WidgetsWnd() : qnBaseWnd("", {.full = true}) {
        root().adopt(makeLayout(parseLayout(Layout, "widgets"))).anchor = {0, 0};
    }
};

struct WindowWidgets : testing::Test {
    WindowWidgets() : wnd(*(openWnd<WidgetsWnd>(), findWnd<WidgetsWnd>())) { game.run(0.5); }
    // The stage's speed isn't part of the fixture, so a test that changes it would speed up the
    // next ones.
    ~WindowWidgets() override { stage().timeScale = 1; }

    // Drags from the middle of a part. One frame passes before each move, so the number of frames
    // sets the speed: 60 over 6 frames is 10 a frame, over 2 frames 30. The wait at the end lets
    // the part come to rest.
    void drag(std::string_view id, float aside, int frames) {
        Point from = game.part(id).screenRect().center();
        stage().touchDown(0, from);
        for (int frame = 1; frame <= frames; ++frame) {
            game.run(0);
            stage().touchMove(0, from + Point{aside * float(frame) / float(frames), 0});
        }
        stage().touchUp(0, from + Point{aside, 0});
        game.run(0.6);
    }

    Game game{{.start = Start::Empty}};
    WidgetsWnd& wnd;
};

}

TEST_F(WindowWidgets, StepperStaysWithinItsEnds) {
    int count = 0, refused = 0;
    bool room = true;
    auto mayAdd = [&] {
        // Adds 1 when there is no room, so it counts the refusals.
        refused += !room;
        return room;
    };
    showStepper(wnd.panel("count"), {.most = 25, .changed = [&](int now) { count = now; }, .mayAdd = mayAdd});
    // The presses follow on from one another: dec can't go below 1, add gives 2, max 25, the next
    // add can't pass 25, and min returns to 1.
    for (auto [button, expected] : {std::pair{"dec", 1}, {"add", 2}, {"max", 25}, {"add", 25}, {"min", 1}}) {
        game.tap(button);
        EXPECT_EQ(count, expected) << button;
    }
    room = false;
    game.tap("add");
    EXPECT_EQ(game.text("number"), "1/25");
    EXPECT_EQ(refused, 1);
    // Keeps "add" pressed long enough for it to repeat.
    auto hold = [&] {
        stage().touchDown(0, game.part("add").screenRect().center());
        game.run(0.8);
        stage().touchUp(0, game.part("add").screenRect().center());
        game.run(0.5);
    };
    hold();
    EXPECT_EQ(refused, 2) << "the player is told once, however long they hold";
    room = true;
    hold();
    // A single press would give 2, so this shows that holding repeats and that an earlier refusal
    // doesn't stop a later hold.
    EXPECT_GT(count, 10);
}

TEST_F(WindowWidgets, CarouselSnapsToWhatWasDraggedOrTapped) {
    auto& carousel = wnd.part<Carousel>("carousel");
    int heard = -1;
    carousel.onChange = [&](int index) { heard = index; };
    carousel.fill(5, [](Panel, int) {});
    // Dragging to the left moves on. 190 is about two items, so from item 0 it settles on 2.
    drag("carousel", -190, 19);
    EXPECT_EQ(heard, 2);
    // A tap one item left of the middle selects that neighbour, from 2 to 1.
    game.tap(carousel.screenRect().center() + Point{-95, 0});
    game.run(0.5);
    EXPECT_EQ(heard, 1);
    // However far the drag goes, the last of five items, index 4, is the end.
    drag("carousel", -900, 10);
    EXPECT_EQ(heard, 4);
    carousel.fill(2, [](Panel, int) {});
    // Item 4 no longer exists among two, so the selection falls back to the last one and is
    // reported during fill, without waiting for a frame.
    EXPECT_EQ(heard, 1);
}

TEST_F(WindowWidgets, CarouselResistsAtItsEndsAndGlidesUndisturbed) {
    auto& carousel = wnd.part<Carousel>("carousel");
    Node* first = nullptr;
    // Keeps the root of item 0 and passes over the others, whatever order they are filled in.
    carousel.fill(5, [&](Panel item, int index) { first = index ? first : &item.root(); });
    game.run(0.1);
    Point middle = carousel.screenRect().center();
    float rest = first->position.x;
    stage().touchDown(0, middle);
    for (int move = 1; move <= 6; ++move) {
        stage().touchMove(0, middle + Point{40.f * float(move), 0});
        game.run(0.05);
        // Beyond the first item the row follows with an eighth of the finger's way, at most 25: 40
        // gives 5, 200 gives 25, and 240 still gives 25.
        EXPECT_NEAR(first->position.x - rest, std::min(5 * move, 25), 0.1) << move;
    }
    stage().touchUp(0, middle + Point{240, 0});
    game.run(0.5);

    carousel.select(2);
    game.run(0.15);
    // Going from item 0 to 2 covers two spacings, so about one is done by now.
    EXPECT_NEAR(rest - first->position.x, carousel.spacing, 20);  // half-way
    // A tap on a neighbour while the row is still gliding must not change where it is going.
    stage().touchDown(0, middle + Point{-95, 0});
    stage().touchUp(0, middle + Point{-95, 0});
    game.run(0.5);
    EXPECT_EQ(carousel.selected(), 2);
}

TEST_F(WindowWidgets, BannersTurnInACircle) {
    auto& pager = wnd.part<Pager>("pager");
    int opened = -1;
    // page is copied because the handler runs after fill has returned, while opened is shared by
    // reference.
    pager.fill(3, [&](Panel banner, int page) { banner.onTap("", [&, page] { opened = page; }); });
    // Long enough for the banner to turn by itself once, from 0 to 1, but not twice.
    game.run(5.8);
    EXPECT_EQ(pager.page(), 1);
    drag("pager", 60, 6);  // too short
    EXPECT_EQ(pager.page(), 1);
    // The same 60 units in a third of the frames do turn the page. Dragging to the right goes
    // back, from 1 to 0.
    drag("pager", 60, 2);  // but quick
    EXPECT_EQ(pager.page(), 0);
    // Going back from page 0 leads to the last one, 2.
    drag("pager", 350, 6);
    EXPECT_EQ(pager.page(), 2);
    // The drags began and ended on a banner, yet none of them counted as a tap.
    EXPECT_EQ(opened, -1);
    game.tap("pager");
    EXPECT_EQ(opened, 2);
}

TEST_F(WindowWidgets, OnlyAQuickStrokeIsASwipe) {
    std::string did;
    wnd.onTap("portrait", [&] { did += "tap "; });
    onSwipe(wnd.part("portrait"), [&](int step) { did += std::to_string(step) + " "; });
    game.run(0.1);
    drag("portrait", -200, 4);
    drag("portrait", 200, 4);
    // 100 units over 30 frames are too slow for a swipe, and the finger is still on the button
    // when it lifts, so this is a tap. The two quick strokes also end on the button but give a
    // step and no tap: 1 to the left, -1 to the right.
    drag("portrait", 100, 30);
    EXPECT_EQ(did, "1 -1 tap ");
}

TEST_F(WindowWidgets, ALongPressTakesRealTimeAtAnySpeed) {
    bool held = false;
    auto& button = wnd.part<Button>("portrait");
    button.onLongPress = [&] { held = true; };
    button.longPressTime = 1;
    stage().timeScale = 5;
    stage().touchDown(0, button.screenRect().center());
    // If the press were timed by the stage's clock at five times the speed, 0.9 seconds would
    // count as 4.5 and pass the limit of 1.
    game.run(0.9);
    EXPECT_FALSE(held);
    game.run(0.2);
    EXPECT_TRUE(held);
}

TEST_F(WindowWidgets, StrollersStayNearTheirPlace) {
    auto& stroll = wnd.part<Stroll>("stroll");
    stroll.refresh(std::vector{1001, 1003});
    game.run(0.1);
    Node& first = *stroll.children().front();
    Point start = first.position;
    game.run(15);
    EXPECT_NE(first.position, start);
    // The area of 400 by 200 with a margin of 50 on each side. The extra parentheses keep the
    // commas inside the braces from splitting the macro's argument.
    EXPECT_TRUE((Rect{-50, -50, 500, 300}.contains(first.position)));
    stroll.refresh(std::vector{1001});
    EXPECT_EQ(stroll.children().size(), 1);
}

TEST_F(WindowWidgets, StrollersKeepApartWithoutJumpingOrShaking) {
    auto& stroll = wnd.part<Stroll>("stroll");
    // Four figures share 400 units of width, so they have to make way for one another.
    stroll.apart = 110;
    stroll.refresh(std::vector{1001, 1003, 1010, 1201});
    game.run(0.1);
    const auto walkers = stroll.children();
    std::vector<Point> places, steps(walkers.size());
    for (Node* walker : walkers) places.push_back(walker->position);
    float longest = 0, nearest = INFINITY;
    int turnsOnTheWay = 0;
    // Runs for two minutes by the game's clock. The body plays one frame at a time, so a jump
    // between frames can't go unnoticed.
    for (double end = os_timenow() + 120; os_timenow() < end;) {
        game.run(0);
        for (std::size_t i = 0; i < walkers.size(); ++i) {
            // exchange stores the new place and returns the old one, which leaves the way covered
            // in this frame.
            const Point step = walkers[i]->position - std::exchange(places[i], walkers[i]->position);
            longest = std::max(longest, step.length());
            // A negative dot product means a turn of more than 90 degrees between two frames,
            // which looks like shaking. A figure that stands still has a step of zero, so it may
            // stop and then walk back.
            turnsOnTheWay += step.x * steps[i].x + step.y * steps[i].y < 0;
            steps[i] = step;
            // Compares each pair once. The places with a lower index already hold this frame's
            // positions.
            for (std::size_t other = 0; other < i; ++other)
                nearest = std::min(nearest, (places[i] - places[other]).length());
        }
    }
    EXPECT_GT(longest, 0);
    EXPECT_LT(longest, 10);
    EXPECT_EQ(turnsOnTheWay, 0);
    // apart is the distance aimed at, not a strict limit, so they may come nearer than 110 but not
    // within 50.
    EXPECT_GT(nearest, 50);
}

TEST_F(WindowWidgets, NamesOfStrollersNeverCross) {
    auto& stroll = wnd.part<Stroll>("stroll");
    stroll.pinned = true;  // all in one place
    stroll.refreshNamed({1001, 1003, 1010, 1011});
    game.run(2);
    std::vector<Rect> names;
    for (Node* walker : stroll.children()) names.push_back(walker->find("name")->screenRect());
    // Once sorted from the bottom up, comparing neighbours is enough: a name must begin at or
    // above the top of the one below it.
    std::ranges::sort(names, {}, &Rect::y);
    ASSERT_EQ(names.size(), 4u);
    for (std::size_t i = 1; i < names.size(); ++i) EXPECT_GE(names[i].y, names[i - 1].top());
}

TEST_F(WindowWidgets, HeadingsSpanAGrid) {
    // The function names the template for an index. Of eight entries, 0 and 5 are headings, 1 to 3
    // fill a row, 4 stands alone in the next, and 6 starts a new row in the first column.
    auto grid = wnd.list("grid").kinds([](int index) { return index == 0 || index == 5 ? "heading" : "card"; });
    grid.fill(std::vector<int>(8), [](Panel, int) {});
    game.run(0.1);
    auto place = [&](int index) { return grid.view.cell(index)->position; };
    EXPECT_NEAR(grid.view.cell(5)->size().width, grid.view.size().width, 1);
    EXPECT_EQ(place(1).y, place(3).y);
    EXPECT_GT(place(4).y, place(5).y);  // the row before it stays incomplete
    EXPECT_EQ(place(6).x, place(1).x);
}

TEST_F(WindowWidgets, RowsInFrontLeaveTheViewWhereItIs) {
    auto grid = wnd.list("grid").kinds([](int) { return "card"; });
    grid.fill(std::vector<int>(30), [](Panel, int) {});
    game.run(0.1);
    // The qualified name picks the base class's scrolling by position, here at once because the
    // time is 0.
    grid.view.ScrollView::scrollTo(Point{0, 150}, 0);
    game.run(0.1);
    float before = grid.view.cell(6)->screenRect().y;
    // The list is told of the new entries before it is filled. Nine make three full rows of three,
    // so cell 6 becomes cell 15, keeps its column and must stay where it was on the screen.
    grid.addedInFront(9).fill(std::vector<int>(39), [](Panel, int) {});
    game.run(0.5);
    // A cell may be missing, so this is checked before the next line dereferences it.
    ASSERT_TRUE(grid.view.cell(15));
    EXPECT_NEAR(grid.view.cell(15)->screenRect().y, before, 0.5);
}

TEST_F(WindowWidgets, WhatAPlayerTypedIsShownWhole) {
    constexpr auto Typed = "[color=0xFF0000]Ann[/color]";
    wnd.text("typed", Typed);
    // Here the tags colour the text and take no room, so this is the width of "Ann". As plain text
    // all 27 characters are shown instead of 3.
    float coloured = wnd.part<Label>("typed").wanted().width;
    wnd.plainText("typed", Typed);
    EXPECT_GT(wnd.part<Label>("typed").wanted().width, 3 * coloured);
}

TEST_F(WindowWidgets, AccentsPiledOnOneLetterLeaveOtherLinesAlone) {
    // Of five accents on one letter three remain, for Latin and Thai letters alike.
    wnd.plainText("typed", "e\u0301\u0301\u0301\u0301\u0301 ก็็็็็");
    EXPECT_EQ(wnd.part<Label>("typed").text(), "e\u0301\u0301\u0301 ก็็็");
}

TEST_F(WindowWidgets, ABarLooksFullOnlyWhenItIs) {
    auto filled = [&](double now, double full) {
        wnd.bar("bar", now, full);
        // The bar moves to its new value, so it is measured after it has had time to arrive.
        game.run(1);
        return game.part("bar").children().back()->size().width;
    };
    // One percent of a bar 400 wide is about 4 units, so 99 of 100 drawn to scale would look full.
    // The gap has to be wider than the true share.
    constexpr float SeenGap = 8;
    constexpr double Huge = 1e12;  // as a float, one less is still a full bar
    float whole = filled(100, 100);
    EXPECT_LT(filled(99, 100), whole - SeenGap);
    EXPECT_EQ(filled(101, 100), whole);
    // Leaves the bar at a third first, so the next value is reached by moving and not from a full
    // bar.
    filled(Huge / 3, Huge);
    EXPECT_LT(filled(Huge - 1, Huge), whole - SeenGap);
    for (int from = 1; from < 20; ++from) {  // must end full wherever it starts
        filled(from, 21);
        EXPECT_EQ(filled(21, 21), whole) << from;
        filled(from, 21);
        EXPECT_LT(filled(Huge - 1, Huge), whole - SeenGap) << from;
    }
}

TEST_F(WindowWidgets, ACappedBarComesToItsCapOnlyWhenItIsReached) {
    auto value = [&](double now) {
        showCappedBar(wnd, "bar", now, 1000, 99.9);
        return wnd.part<Gauge>("bar").value();
    };
    // 999 of 1000 is almost the capped share of 0.999, so the bar is held visibly lower until the
    // goal is met. Beyond it, at 5000, it stays at the cap.
    EXPECT_LT(value(999), 0.97f);
    EXPECT_FLOAT_EQ(value(1000), 0.999f);
    EXPECT_FLOAT_EQ(value(5000), 0.999f);
}

TEST(Attributes, AreWrittenAsNumbersOrPercentages) {
    // The share 0.07 is written as a percentage, with a plus sign because it is positive. A
    // negative number brings its own sign.
    EXPECT_EQ(getAttrValueStr({EAttrType::HP, EAttrAdditionType::Percent, 0.07}), "+7%");
    EXPECT_EQ(getAttrValueStr({EAttrType::HP, EAttrAdditionType::Fixed, -120}), "-120");
}

static float placeOverHead(int hero) {
    auto root = makeLayout(parseLayout(format(R"(<stack width="400" height="900">
        <hero id="hero" hero="%d" scale="2" x="200" y="50"/><label id="name" text="a" follow="hero.overHead"/>
    </stack>)",
                                              hero),
                                       "heads"));
    // The label takes its place over the head during a tick, so it can't be read straight after
    // the layout is made.
    root->tick(0.1f);
    return root->find("name")->position.y;
}

TEST(HeroesInWindows, BearNamesOverTheirHeadsHoweverTallTheyAre) {
    constexpr int Stout = 1012, Giant = 1211, Titan = 90001;
    // The hero stands at y 50 and is drawn at twice its size, so a height h of the figure puts the
    // name at 50 + 2 * h. For this one h must be over 100.
    EXPECT_GT(placeOverHead(Stout), 50 + 2 * 100);
    EXPECT_GT(placeOverHead(Giant), placeOverHead(Stout) + 2 * 20);
    EXPECT_LT(placeOverHead(Giant), 50 + 2 * 180) << "windows have no more room";
    // The limit of 180 doesn't hold for this one. Together the checks ask for more than 250 + 40 +
    // 200 = 490, well above 410.
    EXPECT_GT(placeOverHead(Titan), placeOverHead(Giant) + 2 * 100);
}

TEST(HeroesInWindows, CastShadowsThatShrinkWhileTheyJump) {
    qnHeroAvatar hero;
    // Taken before the first refresh, so the shadow has to remain the same node, and the first
    // child, while heroes are loaded.
    const Node& shadow = *hero.children().front();
    hero.refresh(1001);
    hero.tick(0.3f);
    const float standing = shadow.scale.x;
    hero.playAnimationOnce(ANIMATION_SEQUENCE_WIN);
    hero.tick(0.3f);
    EXPECT_LT(shadow.scale.x, 0.9f * standing);
    // Loading the same hero again also ends the jump, so the shadow returns to its size on the
    // ground.
    hero.refresh(1001);
    hero.tick(0.3f);
    EXPECT_NEAR(shadow.scale.x, standing, 0.02f * standing);
}
