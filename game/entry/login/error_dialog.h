// For developers: shows an error inside the client, over the running game. Phones only log it.
#pragma once
#include "engine/std.h"
void showScriptError(std::string_view text);
