// The client that ships: it plays on a server elsewhere, and brings neither one of its own nor any tool.
#include <iostream>

#include "app/heap.h"
#include "app/options.h"
#include "app/play.h"

int main(int count, char** words) {
    giveLargeBlocksBack();
    ClientOptions options{.paintsAside = true};
    if (std::string fault = readClientOptions({words + 1, words + count}, options); !fault.empty()) {
        std::cerr << fault << "\n\nclient --server URL [--channel KEY] [--lang KEY]\n";
        return 2;
    }
    if (!canStart()) return 1;
    Client client(options);
    return playUntilClosed(client);
}
