// Waiting for pictures that other threads paint.
#include <thread>

#include "engine/base/clock.h"
#include "engine/draw/allowance.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/scene/label.h"
#include "engine/scene/skeleton.h"
#include "engine/scene/sprite.h"
#include "tests/expect.h"

// Draws one whole frame and returns its pixels, so that two frames can be compared as values. They
// are read after the frame has ended.
static std::vector<std::uint32_t> frameOf(Screen& screen, Node& root) {
    screen.begin();
    root.draw(screen, {});
    screen.end();
    return screen.device().read().data;
}

// The first frames, drawn before paintsAside is set, give the two pictures to compare with: the
// whole window and an empty one.
TEST(Waiting, AVeiledNodeShowsNothingUntilItIsWhole) {
    Screen screen({.width = 300, .height = 300, .offscreen = true});
    Node window;
    for (auto picture : {"backdrop/city_day", "icon/gift", "icon/mail"})
        window.add<Sprite>(picture).position = {150, 150};
    window.add<Label>("Whole").position = {150, 50};
    auto whole = frameOf(screen, window);
    Node nothing;
    auto empty = frameOf(screen, nothing);

    forgetPages();
    paintsAside = true;
    window.veil = 1;
    // The veil is looked at before each frame, so even the frame in which it falls to 0 must still
    // be empty. The limit of 2000 frames, at least 10 seconds, turns endless waiting into a
    // failure of the last comparison.
    for (int frame = 0; window.veil > 0 && frame < 2000; ++frame) {
        EXPECT_TRUE(frameOf(screen, window) == empty) << frame;
        // Gives the painting threads time to get on between two frames.
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    EXPECT_TRUE(frameOf(screen, window) == whole);
    paintsAside = false;
}

TEST(Waiting, WhatIsAboutToFadeInGetsItsPicturesToo) {
    Screen screen({.width = 300, .height = 300, .offscreen = true});
    Node window;
    window.add<Skeleton>(findFigure("animation/hero/1001/1001")).position = {150, 50};
    window.opacity = 0;
    window.veil = 1;
    paintsAside = true;
    helpFor(0);  // no painting for now
    frameOf(screen, window);
    // Nothing can be painted, so the veil has to stay. If the node were passed over because of its
    // opacity of 0, there would be nothing to wait for and the veil would be gone.
    EXPECT_GT(window.veil, 0);
    paintsAside = false;
}

TEST(Waiting, WhatPopsUpHasItsPicturesFromTheFirstFrame) {
    Screen screen({.width = 300, .height = 300, .offscreen = true});
    Node window;
    auto& medal = window.add<Skeleton>(findFigure("animation/huodong/ui_shengji_dengji2/ui_shengji_dengji2"));
    medal.position = {150, 150};
    medal.play("enter");  // its bones make its parts grow and fade in
    window.veil = 1;
    paintsAside = true;
    for (int frame = 0; window.veil > 0 && frame < 2000; ++frame) {
        frameOf(screen, window);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    // A picture that was not fetched behind the veil can't arrive any more. The animation moves on
    // by 0.2 so that parts which were small or faint at first come into sight, and none of them
    // may be missing.
    helpFor(0);  // no painting from here on
    medal.advance(0.2f);
    // The counter runs on over all frames, so only its growth says something about the next one.
    int before = screen.missed;
    frameOf(screen, window);
    EXPECT_EQ(screen.missed, before);
    paintsAside = false;
    stopHelpers();
}

TEST(Waiting, ASlowDeviceGetsItsPicturesAllTheSame) {
    using std::chrono::milliseconds;
    Screen screen({.width = 300, .height = 300, .offscreen = true});
    Node window;
    for (auto picture : {"icon/star", "icon/gift", "icon/mail"}) window.add<Sprite>(picture).position = {150, 150};
    // Uses up ten milliseconds within timeForPixels before the window is drawn, and returns how
    // many pictures this frame had to do without.
    auto missedInASlowFrame = [&] {
        int before = screen.missed;
        screen.begin();
        timeForPixels.spend([] { std::this_thread::sleep_for(milliseconds(10)); });
        window.draw(screen, {});
        screen.end();
        return screen.missed - before;
    };
    paintsAside = true;
    // The loop ends with the first frame that misses nothing. If slow frames kept the pictures
    // from ever being painted, it would stop at 1000 and the check below would fail.
    int frames = 0;
    while (missedInASlowFrame() && frames < 1000) ++frames;
    EXPECT_LT(frames, 1000);
    paintsAside = false;
}

TEST(Waiting, AFrameThatTakesLongTakesNothingOutOfSight) {
    TestClock clock(1000);
    Screen screen({.width = 300, .height = 300, .offscreen = true});
    Node window;
    for (auto picture : {"backdrop/city_day", "backdrop/city_dusk", "backdrop/sea_day", "backdrop/sea_dusk"})
        window.add<Sprite>(picture);
    frameOf(screen, window);
    auto shown = pixelBytes();
    // The clock jumps without a frame in between, as if the last frame had taken that long. The
    // pictures in it are still the ones on show, so restPictures must keep all their bytes.
    clock.advance(5);
    restPictures();
    EXPECT_EQ(pixelBytes(), shown);
}
