// The local game server: account service, directory and game gate on one local port. Runs in the client's frame loop.
#pragma once
#include "server/entry/directory.h"
#include "server/entry/gate.h"

class LocalServer {
public:
    explicit LocalServer(int port = 0);  // throws a StoreError if its folder is in use
    std::string address() const { return "http://127.0.0.1:" + std::to_string(port_); }
    void update();  // each frame

    void away(double seconds);                                                         // unreachable for that long
    bool holdsBack() const { return backAt_ || getGlobalTime() <= faults.heldUntil; }  // a client waits in vain for now

    Faults faults;
    Store store;
    Accounts accounts{store};
    Worlds worlds{store};
    Gate gate{accounts, worlds, faults};
    Directory directory{accounts, worlds, faults};

private:
    void open();
    std::optional<NetServer> net_;
    int port_;
    double backAt_ = 0;
};
