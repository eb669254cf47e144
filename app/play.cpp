#include <iostream>

#include "app/client.h"
#include "app/commands.h"

int play(const Options& options) {
    Client client({.screen = {.width = options.width, .height = options.height}, .server = options.server,
                   .channel = options.channel, .language = options.language});
    if (client.screen().offscreen()) {
        std::cerr << "There is no display here. Pictures of the windows need none: ./run --shots shots\n";
        return 1;
    }
    while (client.frame()) {
        client.draw();
        client.waitForNextFrame();
    }
    return 0;
}
