#pragma once
#include "game/common/window/panel.h"

void showLikeWnd();                               // who likes the player
void bindLike(Panel place, std::int64_t roleId);  // the button "like"
