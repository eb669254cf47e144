// Whose home-land the player could visit: friends, his guild, those who came to his own, and anybody.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/friends.h"

void showHomeLandVisitListWnd();

// The other members of his guild. The event tells that those who were asked for have come.
bool askGuildNeighbours();  // false: he is in no guild
std::vector<FriendsDetail> guildNeighbours();
EVENT(Event_GuildNeighbours)
