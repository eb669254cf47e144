/*
 * Checks how a button turns touches into taps, looks and events. The fixture puts one button on
 * the stage and records two things, the calls of onTap in taps and the stage's control events as
 * text; the tests move simulated fingers, let frames pass and compare. Time goes on only when a
 * helper runs frames, so holds and pauses are given in frames of 1/45 s.
 */
#include "engine/scene/button.h"

#include "engine/scene/scroll.h"
#include "tests/engine/scene/fingers.h"

namespace {
struct ButtonTest : Fingers {
    Button& button = place<Button>({100, 100, 200, 66}, "ui/button_green", "Claim");
    int taps = 0;
    std::string events;
    ButtonTest() {
        button.onTap = [this] { ++taps; };
        stage().onControl = [this](Node&, std::string_view event) { events += std::string(event) + " "; };
    }
};
}

TEST_F(ButtonTest, TapsOnlyWhenLetGoInside) {
    tap(button);
    EXPECT_EQ(events, "down tap ");
    // The button spans x from 100 to 300, so letting go at 600 is outside and taps stays 1.
    drag({200, 130}, {600, 130});
    EXPECT_EQ(taps, 1);
    down({200, 130});
    move({200, 130}, {600, 130});
    move({600, 130}, {200, 130});
    up({200, 130});
    EXPECT_EQ(taps, 2) << "the finger came back";
    button.setEnabled(false);
    tap(button);
    EXPECT_EQ(taps, 2);
    button.setEnabled(true);
    button.onTap = nullptr;
    events.clear();
    tap(button);
    EXPECT_EQ(events, "") << "it doesn't look pressed if that does nothing";
}

TEST_F(ButtonTest, MayRemoveItselfOrChangeItsCallbackInItsTap) {
    std::string word = "long enough to live on the heap, not inside of the function";
    button.onTap = [this, word] {
        // This drops the function that is just running; word can be read below only if the button
        // keeps that function alive until it returns.
        button.onTap = nullptr;
        button.remove();
        EXPECT_EQ(word.substr(0, 4), "long");
    };
    int nodes = Node::living;
    tap(button);
    frames(1);
    EXPECT_LT(Node::living, nodes);
}

TEST_F(ButtonTest, AnotherPictureBringsItsOwnLookWhilePressed) {
    button.setPicture("ui/button_green_pressed", Button::Pressed);
    // Comes after the pressed picture was set by hand and must replace that one too.
    button.setPicture("ui/button_orange");
    down({200, 130});
    auto& picture = dynamic_cast<Sprite&>(*button.inside().children().front());
    EXPECT_EQ(picture.texture(), findTexture("ui/button_orange_pressed"));
    up({200, 130});
    EXPECT_EQ(picture.texture(), findTexture("ui/button_orange"));
}

TEST_F(ButtonTest, WhatItOnlyLiesOverGivesWay) {
    Sprite& hero = root->add<Sprite>("ui/button_blue");
    hero.id = "hero";
    button.moves = {"hero", "who has left"};
    down({200, 130});
    frames(5);
    EXPECT_LT(hero.scale.x, 1);
    up({200, 130});
    frames(20);
    EXPECT_EQ(hero.scale, (Point{1, 1}));
}

TEST_F(ButtonTest, RepeatsInAboutEveryFrameOnceHeldForAMoment) {
    button.repeats = true;
    down({200, 130});
    // 13 frames are 0.29 s, too short a hold; of the 45 after them, one second, more than 40 must
    // tap.
    frames(13);
    EXPECT_EQ(taps, 0);
    frames(45);
    EXPECT_GT(taps, 40);
    int held = taps;
    up({200, 130});
    EXPECT_EQ(taps, held) << "letting go is no tap of its own";
    tap(button);
    EXPECT_EQ(taps, held + 1);
}

TEST_F(ButtonTest, LongPressAndDoubleTapReplaceTheTap) {
    int longs = 0, doubles = 0;
    button.onLongPress = [&] { ++longs; };
    button.onDoubleTap = [&] { ++doubles; };
    down({200, 130});
    frames(30);
    up({200, 130});
    EXPECT_EQ(std::tuple(taps, longs, doubles), std::tuple(0, 1, 0));
    tap(button);
    // The first of the pair still counts as a tap and the second becomes a double tap, which makes
    // 1, 1, 1.
    tap(button);
    EXPECT_EQ(std::tuple(taps, longs, doubles), std::tuple(1, 1, 1));
    // A second's pause keeps the next tap from pairing with the last one.
    frames(45);
    tap(button);
    EXPECT_EQ(taps, 2);
}

TEST_F(ButtonTest, LetsTouchesThroughWhenAsked) {
    Button& cover = place<Button>({0, 0, 720, 400});
    int covered = 0;
    cover.onTap = [&] { ++covered; };
    tap(button);
    EXPECT_EQ(std::pair(taps, covered), std::pair(0, 1));
    cover.swallows = false;
    forgetLastTap();
    tap(button);
    EXPECT_EQ(std::pair(taps, covered), std::pair(1, 2));
}

TEST_F(ButtonTest, GrowsWithItsTitleUnlessGivenASize) {
    EXPECT_EQ(button.size(), (Size{200, 66}));
    button.setTitle("A title that is far too long for it");
    EXPECT_EQ(button.size(), (Size{200, 66}));
    Button& free = root->add<Button>("", "Go");
    float narrow = free.size().width;
    free.setTitle("Go there now");
    EXPECT_GT(free.size().width, narrow);
}
