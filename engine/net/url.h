// Web addresses and the form data in them.
#pragma once
#include "engine/std.h"

struct Url {
    std::string scheme, host, target;  // "https", "api.example.org", "/login?id=7"
    int port = 0;
    bool secure() const { return scheme == "https" || scheme == "wss"; }
    std::string authority() const;  // the host, with the port unless it is the usual one
};

// Nothing unless the text is an http, https, ws or wss address. Characters that aren't allowed in an address (spaces,
// quotes, braces, letters beyond ASCII) are percent-encoded, so a query can be passed as it is.
std::optional<Url> readUrl(std::string_view text);

// The address that a link found at `base` leads to.
std::string followLink(const Url& base, const std::string& link);

// The values in "a=1&b=x%20y" by name. A plus sign stays a plus sign.
std::map<std::string, std::string> readForm(std::string_view text);
