// The network's share of a frame. HTTP requests, WebSockets and the local server all run in here, on the caller's
// thread: their callbacks come inside netPoll() and nowhere else.
#pragma once

enum class NetError { None, BadUrl, Unreachable, TimeOut, BadCertificate, TooLarge, BadAnswer, Lost };

// Runs what is ready and returns at once, after a few milliseconds at most however much arrives; the rest waits for
// the next frame. With `wait` (seconds) it first waits that long for something to do: for tests and tools.
void netPoll(double wait = 0);
