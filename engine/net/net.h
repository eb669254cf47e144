// The network's share of a frame. HTTP requests, WebSockets and the local server all run in here, on the caller's
// thread: their callbacks come inside netPoll() and nowhere else.
#pragma once

enum class NetError {
    None,
    BadUrl,       // no address, or none that may be gone to
    Unreachable,  // unknown name, nobody there, no network
    TimeOut,
    BadCertificate,
    TooLarge,
    BadAnswer,  // not what the protocol asks for
    Lost,       // ended before its end
};

// Runs what is ready and returns at once, after a few milliseconds at most however much arrives; the rest waits for
// the next frame. With `wait` (seconds) it waits that long for something to do: for tests and tools.
void netPoll(double wait = 0);
