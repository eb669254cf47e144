// The contest, season after season.
#pragma once
#include "game/foundation/handler.h"
#include "protocol/activity.h"

class qnBloodyHandler : public Handler {
public:
    bool isBloodyShow() const;  // it runs, and the player may take part
};
HANDLER(49, kBloodyHandler, qnBloodyHandler)
