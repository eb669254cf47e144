// Timings of the local server. All of them include waiting for the disk.
#include "engine/base/files.h"
#include "game/common/tables/player_tables.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "protocol/looks.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/entry/local_server.h"
#include "workshop/bench/measure.h"

// Times a server's first start and the answers to saved requests. benchNewWorld works in a user
// folder of its own; the inner block destroys the server before the old folder is set again.
// benchSavedRequests uses the connection that is already open and sends one activation at a time,
// each timed until the handler waits for nothing more.
void benchNewWorld() {
    const std::string home = userFolder();
    setUserFolder(home + "new_world");
    {
        auto start = Clock::now();
        LocalServer server;
        World& world = server.worlds[1];
        world.transact([&] { makeRole(world.ofAccount("first"), "First"); });
        report("the local server's first start, with a world and a role in it", since(start), "ms");
        start = Clock::now();
        bestPlayers(world, 100, &Player::level);
        report("... its first list of the best players", since(start), "ms");
    }
    setUserFolder(home);
}

static double timeOf(const GS_Bag_HeadFrameActive_Req& request) {
    auto start = Clock::now();
    send(request, Quiet{});
    while (g_WsMsgHandler->waiting()) netPoll(0.01);
    return since(start);
}

// The first copy of a frame strengthens every hero; further copies only leave the bag.
void benchSavedRequests() {
    std::vector<double> small, large;
    for (auto& frame : qnHeadFrameTable) {
        if (frame.propsId < 0) continue;
        double first = timeOf({frame.propsId});
        // Only a first copy with a positive rate counts as large; other first copies go into
        // neither list.
        if (frame.rate > 0) large.push_back(first);
        for (int copy = 0; copy < 10; ++copy) small.push_back(timeOf({frame.propsId}));
    }
    // Pointers, so that the sorting below works on the lists themselves and not on copies.
    for (auto [times, what] : {std::pair{&small, "a request that changes data, from sending to its applied answer"},
                               {&large, "... one that changes every hero of the rich account"}}) {
        std::ranges::sort(*times);
        // The median: of ten times, the sixth shortest. at() throws if a list stayed empty.
        report(what, times->at(times->size() / 2), "ms");
    }
}
