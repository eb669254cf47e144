// Asks for the permissions that the game needs before anything else, then runs `agreed`.
#pragma once
#include "engine/std.h"

void showPermissionWnd(std::function<void()> agreed);
