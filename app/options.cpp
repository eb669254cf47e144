/*
 * Reads the words as pairs of option and value and returns at the first fault. The channel takes
 * effect only after all pairs were read, but before a missing server is reported.
 */
#include "app/options.h"

#include "engine/phone/desktop.h"
#include "protocol/channel.h"

std::string readClientOptions(const std::vector<std::string>& words, ClientOptions& to) {
    std::string channel;
    const std::map<std::string_view, std::string*> known{
        {"--server", &to.server}, {"--channel", &channel}, {"--lang", &to.language}};
    for (std::size_t i = 0; i < words.size(); i += 2) {
        auto option = known.find(words[i]);
        if (option == known.end()) return "unknown option " + words[i];
        // Catches "--server --lang en", where the next option would otherwise become the address.
        if (i + 1 == words.size() || words[i + 1].starts_with('-')) return words[i] + " needs a value";
        *option->second = words[i + 1];
    }
    if (!channel.empty() && !isChannelKey(channel)) return "there is no channel " + channel;
    playChannel(channel);
    return to.server.empty() ? "--server is missing" : "";
}
