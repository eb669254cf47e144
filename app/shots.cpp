/*
 * Saves a picture of each wanted window, or of all if none is named. One offscreen client enters
 * as a guest under a test clock, and every window then gets a fresh scene, a fixed number of
 * frames and one drawing.
 */
#include <iostream>

#include "app/client.h"
#include "app/commands.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"
#include "game/window/scene.h"
#include "protocol/section.h"

static void frame(Client& client, TestClock& clock) {
    clock.advance(1 / 30.);
    client.frame();
}

int shoot(const Options& options) {
    std::filesystem::create_directories(options.shots);
    setUserFolder(std::filesystem::temp_directory_path() / "client_shots");  // of a player who has everything
    std::filesystem::remove_all(userFolder());
    TestClock clock;  // pictures are taken at the same moment on every machine
    Client client({.screen = {.width = options.width, .height = options.height, .offscreen = true},
                   .language = options.language,
                   .rich = true});
    client.enterAsGuest();
    while (!g_GameData::present()) {
        frame(client, clock);
        // Sleeps by the real clock, not the test clock, so that loading gets real time to go on.
        client.waitForNextFrame();
    }
    auto wanted = options.windows;
    for (const WindowSample& sample : windowSamples()) {
        // erase answers how many names it removed: 0 skips the sample, and names still left at the
        // end match no window.
        if (!options.windows.empty() && !std::erase(wanted, sample.name)) continue;
        stage().replace(std::make_unique<GameScene>("shots"));  // the last window goes with its scene
        auto& world = Windows::layer()->add<Sprite>("backdrop/city_day");
        world.position = Windows::layer()->rect().center();
        sample.open();
        // At 1/30 s a frame, 36 frames make 1.2 s of game time.
        for (int i = 0; i < 36; ++i) frame(client, clock);  // it has sprung, filled and settled
        client.draw();
        client.screen().save(options.shots + "/" + sample.name + ".png");
    }
    for (auto& name : wanted) std::cerr << "There is no window " << name << "\n";
    return wanted.empty() ? 0 : 1;
}
