#include "app/play.h"

#include <iostream>

#include "engine/base/files.h"

// Losing the display (a logout, a broken connection) ends the process in the middle of a frame, when nothing can be
// torn down safely.
static bool playing = false;
static void endAtOnce() {
    if (playing) std::_Exit(1);
}

bool canStart() {
    if (!file_exists("layout/styles.xml"))
        std::cerr << "The folders `assets` and `config` aren't here: start the game from where they are.\n";
    else if (!holdUserFolder()) std::cerr << folderInUse() << "\n";
    else return true;
    return false;
}

int playUntilClosed(Client& client) {
    if (client.screen().offscreen()) {
        std::cerr << "There is no display here.\n";
        return 1;
    }
    playing = std::atexit(endAtOnce) == 0;
    while (client.frame()) {
        if (!client.screen().isHidden()) client.draw();
        client.waitForNextFrame();
    }
    playing = false;
    return 0;
}
