// Code that runs over many frames, written from top to bottom:
//
//     Script greet() {
//         co_await tip(1002);        // another script, to its end
//         while (!isReady()) co_await NextFrame{};
//     }
//
// A script starts when it is first advanced. If it is destroyed early, it stops, and its local objects are destroyed as
// usual. A lambda inside a co_await must capture only numbers and references: GCC 12 destroys anything else twice.
#pragma once
#include <coroutine>

#include "engine/std.h"

using NextFrame = std::suspend_always;

class [[nodiscard]] Script {
public:
    struct promise_type {
        Script get_return_object() { return Script(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { throw; }

        NextFrame await_transform(NextFrame wait) { return wait; }
        std::suspend_always await_transform(Script other) {
            awaited = std::make_unique<Script>(std::move(other));
            return {};
        }
        std::unique_ptr<Script> awaited;
    };

    Script(Script&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    ~Script() {
        if (handle_) handle_.destroy();
    }

    // Runs until it waits for the next frame. False: it has finished.
    bool advance() {
        auto& awaited = handle_.promise().awaited;
        while (!handle_.done()) {
            if (awaited && awaited->advance()) return true;
            awaited.reset();
            handle_.resume();
            if (!awaited && !handle_.done()) return true;
        }
        return false;
    }

private:
    using Handle = std::coroutine_handle<promise_type>;
    explicit Script(Handle handle) : handle_(handle) {}
    Handle handle_;
};
