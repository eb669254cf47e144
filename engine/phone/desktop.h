// A desktop has no channel, so it imitates one: `./run --channel googleplay`. Login and store ask the player in a small
// dialog, and otherwise behave as on a phone. What the shop's own servers would know is kept in the user folder, so a
// purchase that the game hasn't finished comes back after a crash. Without an imitated channel there is no login, and
// the store is Google Play's.
#pragma once
#include "engine/std.h"

void playChannel(std::string_view key);  // as if the client had just started on such a phone

struct ChannelQuestion {
    std::string icon, title, text;
    std::vector<std::string> answers;
};
// Shows the question and passes on the number of the answer, or -1 if the player closes it. While unset, the first
// answer is taken.
inline std::function<void(const ChannelQuestion&, std::function<void(int)>)> g_askPlayer;
inline std::function<void(std::string_view, std::string_view)> g_onRoleData;  // receives what submitRoleData is given

// The shop's own servers, which the game server asks whether a login or a purchase is genuine. A purchase pays for one
// order; if it names none, as on iOS, for the first one that asks. Without a token, only the order is checked.
bool isChannelLogin(std::string_view userId, std::string_view token);
bool hasStoreSold(std::string_view product, std::string_view order, std::string_view token);
void finishStorePurchase(std::string_view order);  // the shop no longer reports it
