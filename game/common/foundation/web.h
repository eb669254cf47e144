// Opens pages in the phone's browser. Our own community site learns who the player is; other sites don't.
#pragma once
#include "engine/std.h"

// "https://our.game": the setting "site", or else the current server. Empty if there is none.
inline std::string g_site;

std::string resourceVersion();  // version of the downloaded pictures and texts
void LinkToURL(const std::string& address);
void openCommunity(const std::string& page);  // "/community/#/home"
// The game's page on a service: for "discord", the setting "site_discord". False if there is none.
bool openPageOn(const std::string& service);
