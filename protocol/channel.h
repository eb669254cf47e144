// The channels, and the names under which the platform knows them
#pragma once
#include "engine/std.h"
#include "protocol/enums.h"

// Where the client was installed from, or who vouches for the player
struct EChannelType {
    static constexpr int qn = 1, visitor = 2, iOS = 3, googleplay = 4, onestore = 5, huawei = 6, qooapp = 7,
                         samsung = 8;
};

// Lookups in both directions scan this table from the top, so a new channel needs a row here as
// well as its number; if a key or number occurred twice, the first row would win.
inline constexpr std::pair<std::string_view, int> ChannelKeys[] = {{"qn", EChannelType::qn},
                                                                   {"visitor", EChannelType::visitor},
                                                                   {"iOS", EChannelType::iOS},
                                                                   {"googleplay", EChannelType::googleplay},
                                                                   {"onestore", EChannelType::onestore},
                                                                   {"huawei", EChannelType::huawei},
                                                                   {"qooapp", EChannelType::qooapp},
                                                                   {"samsung", EChannelType::samsung}};

// The match is exact and case-sensitive: "iOS" is a key, "ios" is not. Only this tells an unknown
// key from "qn", as channelOfKey returns 1 for both.
constexpr bool isChannelKey(std::string_view key) {
    return std::ranges::find(ChannelKeys, key, &std::pair<std::string_view, int>::first) != std::end(ChannelKeys);
}
// The view points at a string literal, so it stays valid for the whole run.
constexpr std::string_view getChannelKeyById(int id) {
    for (auto& [name, channel] : ChannelKeys)
        if (channel == id) return name;
    // An id without a row, such as 0 or 9, still yields a usable key.
    return "qn";
}
constexpr int channelOfKey(std::string_view key) {  // EChannelType::qn for an unknown key
    for (auto& [name, channel] : ChannelKeys)
        if (name == key) return channel;
    return EChannelType::qn;
}
