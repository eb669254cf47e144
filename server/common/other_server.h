// What a test makes the local server leave out, as other servers may:
//
//     g_otherServer.numbersAnswers = false;
//
// Each Game begins with a server that sends no more than it must (tests/strict_server.h).
#pragma once
#include "server/common/player.h"

struct OtherServer {
    void (*trim)(Player&, Message&) = [](Player&, Message&) {};  // takes things out of what is sent to a player
    void (*hear)(Json& request) = [](Json&) {};                  // before any rule gets it
    bool numbersAnswers = true;                                  // answers repeat the number of their request
    bool keepsSessions = true;  // the answer to a login names the session, which can then be resumed
};
inline OtherServer g_otherServer;
