// The world map, where heroes gain while the player is away.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/world.h"

class qnWorldHandler : public Handler {
public:
    bool canGain() const;                   // there is something to collect
    bool hasDungeonFastGainNotify() const;  // today's free gain waits
};
HANDLER(55, kWorldHandler, qnWorldHandler)
