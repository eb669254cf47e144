// Faults that a test makes the server commit: once, with the next request of that name.
//
//     game.server().faults.next("GL_Game_Login", Fault::Late, 20);
#pragma once
#include "engine/base/clock.h"
#include "protocol/message.h"

struct Fault {
    enum Kind {
        None,
        Late,   // answers after `seconds`
        Wrong,  // sends an unreadable answer
        Twice,  // answers twice
        Never,  // ignores the request
        Drop,   // hangs up without serving the request
        Lose    // serves the request, but hangs up before answering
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
        if (fault.kind == Fault::Late) heldUntil = std::max(heldUntil, getGlobalTime() + fault.seconds);
        if (fault.kind == Fault::Never || fault.kind == Fault::Wrong) heldUntil = INFINITY;
        return fault;
    }
    double heldUntil = 0;  // until then an answer is held back, and there is no point in waiting for it

private:
    std::map<int, Fault> planned_;
};
