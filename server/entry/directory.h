// The directory of the local server: answers what comes before the game, in signed packets.
#pragma once
#include "engine/net/server.h"
#include "protocol/directory.h"
#include "server/common/faults.h"
#include "server/common/players.h"
#include "server/entry/account.h"

class Directory {
public:
    Directory(Accounts& accounts, Players& players, Faults& faults)
        : accounts(accounts), players(players), faults(faults) {}
    void answer(const HttpRequest& request, HttpReply reply);
    void update();  // sends what is late

    Accounts& accounts;
    Players& players;
    Faults& faults;
    GateAddress gate;

private:
    std::string serve(int id, const Json& message);
    std::vector<std::pair<double, std::function<void()>>> late_;
};
