// Asks for what the phone has to allow before anything else. Once it does, `agreed` runs.
#pragma once
#include "engine/std.h"

void showPermissionWnd(std::function<void()> agreed);
