// A desktop has no channel, so it plays one: `./run --channel googleplay`. Its login and its store ask the player with a
// small dialog, and behave like those of a phone otherwise. What the shop's own servers would know is kept in the user
// folder: a purchase that the game has not finished comes back after a crash. Without a played channel there is no login,
// and the store is that of Google Play.
#pragma once
#include "engine/std.h"

void playChannel(std::string_view key);  // as if the client had just been started on such a phone

struct ChannelQuestion {
    std::string icon, title, text;
    std::vector<std::string> answers;
};
// Shows it and tells the number of the answer, -1 when the player closes it. Without this he takes the first one.
inline std::function<void(const ChannelQuestion&, std::function<void(int)>)> g_askPlayer;
inline std::function<void(std::string_view, std::string_view)> g_onRoleData;  // hears what submitRoleData is told

// The shop's own servers, which the game server asks whether a login or a purchase is genuine. A purchase serves one
// order: the first one that asks where it names none, as on iOS. Without a token the order alone has to do.
bool isChannelLogin(std::string_view userId, std::string_view token);
bool hasStoreSold(std::string_view product, std::string_view order, std::string_view token = {});
void finishStorePurchase(std::string_view order);  // it is not reported again
