// The chat of a world: its own channel, one per guild, and private lines.
#pragma once
#include "protocol/chat.h"
#include "server/common/world.h"

inline const Kept<std::vector<ChatInfo>> worldChat{"WorldChat"};  // the latest lines, oldest first

ChatInfo lineBy(const Player& sender, std::string text);  // sent now, on the world's channel
void needToWrite(const Player& player, int channel);      // refuses if it is locked, cooling down or not the player's

// Keeps a line and sends it to its readers. Senders also get their own shares, but not their typed text. A private line
// waits until its time has come and its reader is online.
void post(Player& sender, const ChatInfo& line);
