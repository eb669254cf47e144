// Whose home-land the player could visit: friends, his guild, those who came to his own, and anybody.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/friends.h"

void showHomeLandVisitListWnd();

// The guild tells of its members here. When those that were asked for have come, it sends the event.
struct GuildNeighbours {
    std::function<bool()> ask = [] { return false; };  // false: he is in no guild
    std::function<std::vector<FriendsDetail>()> members = [] { return std::vector<FriendsDetail>{}; };
};
inline GuildNeighbours guildNeighbours;
EVENT(Event_GuildNeighbours)
