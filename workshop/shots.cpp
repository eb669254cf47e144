/*
 * Saves a picture of each wanted window from an offscreen client that plays a rich guest on a
 * local server. Time comes from a test clock that is moved by hand, one step for each frame. The
 * whole session uses a temporary user folder, which is removed at the end.
 */
#include <unistd.h>

#include <iostream>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/draw/pictures.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"
#include "game/common/window/news.h"
#include "game/common/window/scene.h"
#include "protocol/section.h"
#include "workshop/commands.h"
#include "workshop/local_client.h"

constexpr double Frame = 1 / 30.;

// Long enough for a window to pop up, fill and settle.
static void settle(Client& client, TestClock& clock) {
    // 36 frames of 1/30 second make 1.2 seconds on the test clock.
    for (int frame = 0; frame < 36; ++frame) {
        clock.advance(Frame);
        client.frame();
    }
}

static int shootWindows(const Options& options) {
    TestClock clock(os_timenow());
    LocalClient client({.screen = {.width = options.width, .height = options.height, .offscreen = true},
                        .language = options.language});
    client.server.gate.richRoles = true;
    client.enterAsGuest();
    // The windows need the player's data, so frames run until it has arrived.
    while (!g_GameData::present()) {
        clock.advance(Frame);
        client.frame();
        client.waitForNextFrame();
    }
    // Each name found is erased from this copy, so what remains at the end are names without a
    // window; they are reported and make the result 1.
    auto wanted = options.names;
    for (const WindowSample& sample : windowSamples()) {
        if (!options.names.empty() && !std::erase(wanted, sample.name)) continue;
        stage().replace(std::make_unique<GameScene>("shots"));  // closes the previous window along with its scene
        forgetNews();
        auto& back = Windows::layer()->add<Sprite>("backdrop/city_day");
        back.position = Windows::layer()->rect().center();
        // Enlarges the backdrop to the layer's height but never shrinks it: a layer 1500 high and
        // a picture 1000 high give 1.5, a picture 2000 high stays at 1.
        back.scale = Point{1, 1} * std::max(1.f, Windows::layer()->size().height / back.size().height);
        try {
            sample.open();
        } catch (const std::out_of_range&) {
            std::cerr << sample.name << " shows something that this player doesn't have\n";
            return 1;
        }
        settle(client, clock);
        // Draws at least once, then again for as long as the last pass still sharpened something.
        do client.draw();
        while (sharpenedPixels > 0);  // enlarged pictures take a few frames to sharpen
        client.screen().save(options.shots + "/" + sample.name + ".png");
    }
    for (auto& name : wanted) std::cerr << "There is no window " << name << "\n";
    return wanted.empty() ? 0 : 1;
}

int shoot(const Options& options) {
    std::error_code fault;
    std::filesystem::create_directories(options.shots, fault);
    if (fault) {
        std::cerr << "The folder " << options.shots << " can't be made: " << fault.message() << "\n";
        return 1;
    }
    // The process id keeps runs at the same time out of each other's folders.
    setUserFolder(std::filesystem::temp_directory_path() / format("client_shots_%d", getpid()));
    // The client lives inside this call, so it is gone before its folder is removed.
    const int result = shootWindows(options);
    qnGameCore::saveConfig(true);  // now, before the folder is removed
    std::filesystem::remove_all(userFolder(), fault);
    return result;
}
