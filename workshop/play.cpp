/*
 * Starts a playable client, either connected to the server given in the options or with a local
 * one beside it, and runs it until it is closed. A StoreError on the way, even from building the
 * client, becomes a message and exit code 1.
 */
#include "app/play.h"

#include <iostream>

#include "engine/base/files.h"
#include "engine/base/unknown_fields.h"
#include "engine/phone/desktop.h"
#include "workshop/commands.h"
#include "workshop/local_client.h"
#include "workshop/log_file.h"

static int playHere(Client& client) {
    if (client.screen().offscreen()) std::cerr << "Pictures of the windows need no display: ./run --shots shots\n";
    return playUntilClosed(client);
}

int play(const Options& options) try {
    // Comes first, because the log opened below goes into whichever user folder is set by then.
    if (options.rich) setUserFolder(userPath("rich"));
    if (!canStart()) return 1;
    keepLog();
    playChannel(options.channel);
    const ClientOptions player{.screen = {.title = "Heroes", .width = options.width, .height = options.height},
                               .server = options.server,
                               .language = options.language,
                               .paintsAside = true};
    if (!options.server.empty()) {
        tellsUnknownFields = true;
        Client client(player);
        return playHere(client);
    }
    LocalClient client(player);
    // Set before the first frame is played.
    client.server.gate.richRoles = options.rich;
    return playHere(client);
} catch (const StoreError& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
