#pragma once
#include "app/client.h"

// Reads --server URL and --lang KEY, and imitates the phone of --channel KEY from then on. Returns what is wrong with
// them; empty if all is well.
std::string readClientOptions(const std::vector<std::string>& words, ClientOptions& to);
