// How every machine of the idle battle changes its state: a request waits for the machine's next update, which then does
// nothing else.
//
//     if (state.change()) enter();
//     else step(dt);
#pragma once
#include "engine/std.h"

template <class State>
class PendingState {
public:
    // One for the current state is ignored, even while another waits. A later one replaces an earlier one.
    void request(State state) {
        if (state != current_) pending_ = state;
    }
    // Makes the requested state the current one, and gives the one that is left.
    std::optional<State> change() {
        if (pending_ == State::Invalid) return {};
        return std::exchange(current_, std::exchange(pending_, State::Invalid));
    }
    State current() const { return current_; }

private:
    State current_ = State::Invalid, pending_ = State::Invalid;
};
