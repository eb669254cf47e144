// The last level that the player has won. The server may have newer levels than this client's table, for example after
// a change that hasn't reached this device yet. Whoever has won those has won all that the table knows.
#pragma once
#include "game/common/tables/table.h"

template <class Level>
int lastKnown(const Table<Level>& levels, int won) {
    return levels.size() ? std::min(won, levels.records().back().id) : 0;
}
