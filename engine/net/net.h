// The network's share of a frame. HTTP requests, WebSockets and the local server all run inside netPoll(), on the
// caller's thread, and only call back from there.
#pragma once

enum class NetError {
    None,
    BadUrl,       // not an address, or one that isn't allowed
    Unreachable,  // unknown name, no answer, no network
    TimeOut,
    BadCertificate,
    TooLarge,
    BadAnswer,  // breaks the protocol
    Lost,       // closed too early
};

// Runs whatever is ready and returns after a few milliseconds at most, however much arrives; the rest waits for the
// next frame. For tests and tools, `wait` is how many seconds to wait for something to do.
void netPoll(double wait = 0);
