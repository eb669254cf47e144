// The players whose homeland can be visited: friends, guild members, the player's own visitors, and random players.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/friends.h"

void showHomeLandVisitListWnd();

// The other members of the player's guild. The event is sent when the requested list has arrived.
bool askGuildNeighbours();  // false if the player isn't in a guild
std::vector<FriendsDetail> guildNeighbours();
EVENT(Event_GuildNeighbours)
