// Invented players as company: while somebody plays, they talk, show what they have, make news and look for friends.
#pragma once
#include "protocol/chat.h"
#include "server/common/population.h"

inline const Kept<std::int64_t> neighboursNextDeed{"NeighboursNext"};  // per player: they are silent until then

ChatInfo replyTo(const ChatInfo& line, const Player& neighbour);  // a private one, a few seconds later
// What was said on the reader's channel in the hours before that time, oldest first.
std::vector<ChatInfo> pastTalk(Player& reader, int channel, std::int64_t before);
