// The chat of a world: its own channel, one for each guild, and private lines.
#pragma once
#include "protocol/chat.h"
#include "server/common/world.h"

inline const Kept<std::vector<ChatInfo>> worldChat{"WorldChat"};  // the latest lines, the oldest first

ChatInfo lineBy(const Player& sender, std::string text);  // of this moment, for the world's channel
void needToWrite(const Player& player, int channel);      // refuses while it is locked, cooling or not his

// Keeps a line and brings it to its readers. Its sender gets his shares back, but not what he has typed. A private one
// waits until its time has come and its reader is there.
void post(Player& sender, const ChatInfo& line);
