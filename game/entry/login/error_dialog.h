// For developers: what has gone wrong inside the client, with the game still there behind it. Phones only write it down.
#pragma once
#include "engine/std.h"
void showScriptError(std::string_view text);
