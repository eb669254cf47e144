// The client that ships: it plays on a server elsewhere, and brings neither one of its own nor any tool.
//
//     client --server URL [--channel KEY] [--lang KEY]
#include <iostream>

#include "app/heap.h"
#include "app/play.h"

int main(int count, char** words) {
    giveLargeBlocksBack();
    ClientOptions options{.paintsAside = true};
    const std::map<std::string_view, std::string*> known{
        {"--server", &options.server}, {"--channel", &options.channel}, {"--lang", &options.language}};
    for (int i = 1; i + 1 < count; i += 2)
        if (auto option = known.find(words[i]); option != known.end()) *option->second = words[i + 1];
    if (options.server.empty()) {
        std::cerr << "Which server? --server URL\n";
        return 2;
    }
    Client client(options);
    return playUntilClosed(client);
}
