#pragma once
#include "game/common/window/openers.h"

void showLikeWnd();                    // who likes the player
void likePlayer(std::int64_t roleId);  // or tells the player why that isn't possible
