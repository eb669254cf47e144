// Lets the player choose a game server.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Refresh_ServerList)  // g_Login has a new list
EVENT(Event_Select_Server)       // the player has chosen

void showServerList();

// A dot in the colour of a server's state: free, full or closed.
const char* serverStatePicture(int status);
