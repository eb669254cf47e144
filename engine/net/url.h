// Web addresses and the form texts that travel in them.
#pragma once
#include "engine/std.h"

struct Url {
    std::string scheme, host, target;  // "https", "api.example.org", "/login?id=7"
    int port = 0;
    bool secure() const { return scheme == "https" || scheme == "wss"; }
    std::string authority() const;  // the host, with the port where it is not the usual one
};

// Nothing for a text that is no http, https, ws or wss address. Characters that may not stand in an address
// (blanks, quotes, braces, letters beyond ASCII) are percent-encoded, so a query can be handed over as it is.
std::optional<Url> readUrl(std::string_view text);

// Where a link found at `base` leads.
std::string followLink(const Url& base, const std::string& link);

// "a=1&b=x%20y" by name; a plus sign stays one.
std::map<std::string, std::string> readForm(std::string_view text);
