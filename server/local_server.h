// The local game server: the account and directory service and the game gate, on one port of this machine. It runs
// inside the client's frame loop.
#pragma once
#include "engine/net/server.h"
#include "server/gate.h"

class LocalServer {
public:
    explicit LocalServer(int port = 0);
    std::string gateUrl() const { return "ws://127.0.0.1:" + std::to_string(net_.port()) + "/gate"; }
    void update() { gate.update(); }

    Gate gate;

private:
    NetServer net_;
};
