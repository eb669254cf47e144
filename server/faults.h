// What a test makes the server do wrong: once, with the next request of that name.
//
//     game.server().faults.next("GL_Game_Login", Fault::Late, 20);
#pragma once
#include "protocol/message.h"

struct Fault {
    enum Kind {
        None,
        Late,   // answers after so many seconds
        Wrong,  // answers something unreadable
        Twice,  // sends its answer twice
        Never,  // doesn't hear the request
        Drop,   // hangs up before it has heard the request
        Lose    // serves the request and hangs up before the answer is out
    } kind = None;
    double seconds = 0;
};

class Faults {
public:
    void next(const std::string& message, Fault::Kind kind, double seconds = 0) {
        planned_[MSG_ID(message + "_Req")] = {kind, seconds};
    }
    Fault take(int requestId) {
        auto found = planned_.extract(requestId);
        if (found && found.mapped().kind != Fault::Twice) held = true;
        return found ? found.mapped() : Fault{};
    }
    bool held = false;  // an answer is missing: whoever waits for it may wait for nothing

private:
    std::map<int, Fault> planned_;
};
