// Pages in the phone's browser. Our own community site is told who comes, other sites are not.
#pragma once
#include "engine/std.h"

// "https://our.game": the setting "site", or else the server that is played on. Empty: there is none.
inline std::string g_site;

std::string resourceVersion();  // of the pictures and texts that the phone has fetched
void LinkToURL(const std::string& address);
void openCommunity(const std::string& page);  // "/community/#/home"
void openPageOn(const std::string& service);  // the game's page on "discord": the setting "site_discord"
