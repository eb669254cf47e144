// What a test makes the local server leave out, as any other server may:
//
//     g_otherServer.numbersAnswers = false;
//
// Each Game begins with a server that tells no more than it must (tests/strict_server.h).
#pragma once
#include "server/common/player.h"

struct OtherServer {
    void (*trim)(Player&, Message&) = [](Player&, Message&) {};  // what goes out to a player
    bool numbersAnswers = true;                                  // an answer repeats its request's number
    bool keepsSessions = true;  // a login's answer names the session, to be taken up again
};
inline OtherServer g_otherServer;
