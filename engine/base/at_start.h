// Runs something at the program's start, before main(). This is how a feature hooks itself into what it builds on:
//
//     static const AtStart linked([] { g_showAwards = showReceived; });
#pragma once

struct AtStart {
    explicit AtStart(auto run) { run(); }
};
