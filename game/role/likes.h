#pragma once
#include "game/window/openers.h"

inline Opener<> showLikeWnd{"showLikeWnd"};  // who likes the player
