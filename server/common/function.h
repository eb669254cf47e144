// The locks of the game's functions (EFuncType), as the server sees them.
#pragma once
#include "server/common/player.h"

bool hasFunction(const Player& player, int function);
void needFunction(const Player& player, int function);  // refuses while it is locked for the player
