#include <iostream>

#include "app/client.h"
#include "app/commands.h"
#include "engine/base/files.h"

constexpr auto GameName = "Heroes";

// Losing the display (a logout, a broken connection) ends the process in the middle of a frame, when nothing can be
// torn down safely.
static bool playing = false;
static void endAtOnce() {
    if (playing) std::_Exit(1);
}

int play(const Options& options) try {
    if (options.rich) setUserFolder(userPath("rich"));
    Client client({.screen = {.title = GameName, .width = options.width, .height = options.height},
                   .server = options.server,
                   .channel = options.channel,
                   .language = options.language,
                   .rich = options.rich,
                   .paintsAside = true});
    if (client.screen().offscreen()) {
        std::cerr << "There is no display here. Pictures of the windows need none: ./run --shots shots\n";
        return 1;
    }
    playing = std::atexit(endAtOnce) == 0;
    while (client.frame()) {
        client.draw();
        client.waitForNextFrame();
    }
    playing = false;
    return 0;
} catch (const StoreError& error) {
    playing = false;
    std::cerr << error.what() << "\n";
    return 1;
}
