// What client and game server say to each other, for a log.
#pragma once
#include "engine/base/json.h"

// Without secrets, names of accounts, phone numbers and e-mail addresses.
Json withoutSecrets(const Json& message);

std::string messageName(int id);  // "message 12345" if nothing handles it

// Receives the content of each request and answer, just after the log has named it. Empty: nobody listens.
extern std::function<void(std::string_view content)> g_onMessage;
