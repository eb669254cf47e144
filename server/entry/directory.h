// The directory of the local server: answers what comes before the game, in signed packets.
#pragma once
#include "engine/net/server.h"
#include "protocol/directory.h"
#include "server/common/faults.h"
#include "server/common/world.h"
#include "server/entry/account.h"

// Why nobody may enter that server, as an EErrorCode; 0: it is open.
int whyClosed(int serverId);

class Directory {
public:
    Directory(Accounts& accounts, Worlds& worlds, Faults& faults)
        : accounts(accounts), worlds(worlds), faults(faults) {}
    void answer(const HttpRequest& request, HttpReply reply);
    void update();  // sends delayed answers

    Accounts& accounts;
    Worlds& worlds;
    Faults& faults;
    GateAddress gate;

private:
    std::string serve(int id, const Json& message);
    std::vector<std::pair<double, std::function<void()>>> late_;
};
