// The client works with any server that keeps to the protocol. The local one shares its records and tells more than it has
// to, and so would hide a step that the client forgets. The tests' server leaves that out, and when something changes that it can't tell, it lets the client fetch its data anew.
#pragma once
#include "server/common/player.h"

void leaveOutSurplus(Player& player, Message& message);  // for g_otherServer
