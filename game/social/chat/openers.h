// What the windows of shared things ask of the chat.
#pragma once
#include "game/common/window/openers.h"

inline Opener<> showFormationShare{"showFormationShare"};  // posts the player's line-up in the world's chat
