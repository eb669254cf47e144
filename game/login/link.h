// Pages in the phone's browser. The maker's own site (the setting "site") is told who comes; nobody else is.
#pragma once
#include "engine/std.h"

void LinkToURL(std::string address);
std::string ownSite(const std::string& page);  // its address there; empty where this build has no site
