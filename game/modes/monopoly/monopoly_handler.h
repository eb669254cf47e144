// What the client alone knows of the board game.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/formation.h"

class tzMonopolyHandler : public Handler {
public:
    int formationId = FirstFormation;  // the legend of its team, until that is sent
};
HANDLER(51, kMonopolyHandler, tzMonopolyHandler)
