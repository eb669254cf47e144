// The client beside a server of its own, in one process: what ./run starts, and tests, pictures and measurements play.
//
//     LocalClient client({.screen = {.offscreen = true}});
//     client.server.gate.richRoles = true;
//     client.enterAsGuest();
#pragma once
#include "app/client.h"
#include "server/entry/local_server.h"

struct LocalWorld {  // opened before the client, as it may find its folder in use, and closed after it
    LocalServer server;
};

class LocalClient : public LocalWorld, public Client {
public:
    explicit LocalClient(ClientOptions options = {});
    void logInAsGuest();  // without the account windows: for tests and pictures
    void enterAsGuest();  // ... and past the first screen
};
