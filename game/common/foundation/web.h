// Pages in the phone's browser. Our own community site is told who comes, other sites are not.
#pragma once
#include "engine/std.h"

inline std::string g_site = "";  // the site's host, a setting of the build; empty: there is none

std::string resourceVersion();  // of the pictures and texts that the phone has fetched
void LinkToURL(const std::string& address);
void openCommunity(const std::string& page);  // "/community/#/home"
