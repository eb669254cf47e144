#pragma once
#include "app/client.h"

// Reads --server URL, --channel KEY and --lang KEY. Returns what is wrong with them; empty if all is well.
std::string readClientOptions(const std::vector<std::string>& words, ClientOptions& to);
