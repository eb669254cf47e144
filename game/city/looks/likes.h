#pragma once
#include "game/common/window/openers.h"

inline Opener<> showLikeWnd{"showLikeWnd"};  // who likes the player
