// The player is on his way into the game.
#pragma once
#include "game/foundation/state_machine.h"

class qnLoginState : public GameState {
public:
    void onEnter() override;
};
