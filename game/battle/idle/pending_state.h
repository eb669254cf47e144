// How the state machines of the idle battle change state: a request waits for the machine's next update, which then
// does nothing else.
//
//     if (state.change()) enter();
//     else step(dt);
#pragma once
#include "engine/std.h"

template <class State>
class PendingState {
public:
    // A request for the current state is ignored, even while another waits. A later request replaces an earlier one.
    void request(State state) {
        if (state != current_) pending_ = state;
    }
    // Switches to the requested state, if any, and returns the previous one.
    std::optional<State> change() {
        if (pending_ == State::Invalid) return {};
        return std::exchange(current_, std::exchange(pending_, State::Invalid));
    }
    State current() const { return current_; }

private:
    State current_ = State::Invalid, pending_ = State::Invalid;
};
