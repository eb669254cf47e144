// What screens ask of the marquee, the line of news that runs along the top.
#pragma once

struct BroadcastHold {
    bool stopScrolling = false;  // no new line starts
    bool paused = false;         // nor does the one that runs go on: it would tell a draw before its cards do
    void pause() { paused = true; }
    void resume() { paused = false; }
};
inline BroadcastHold g_Broadcast;
