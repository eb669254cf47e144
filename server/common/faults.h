// What a test makes the server do wrong: once, with the next request of that name.
//
//     game.server().faults.next("GL_Game_Login", Fault::Late, 20);
#pragma once
#include "engine/base/clock.h"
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
        if (!found) return {};
        Fault fault = found.mapped();
        if (fault.kind == Fault::Late) heldUntil = getGlobalTime() + fault.seconds;
        if (fault.kind == Fault::Never || fault.kind == Fault::Wrong) heldUntil = INFINITY;
        return fault;
    }
    double heldUntil = 0;  // an answer is missing: whoever waits for it now waits for nothing

private:
    std::map<int, Fault> planned_;
};
