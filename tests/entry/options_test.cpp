/*
 * Feeds command lines to readClientOptions and compares the fault it returns, where an empty text
 * means that the options can be used.
 */
#include <gtest/gtest.h>

#include "app/options.h"

TEST(ClientOptions, NameWhatTheClientCannotUse) {
    // A following option is not taken as a value, and a misspelt option is named before the
    // missing server.
    const std::vector<std::pair<std::vector<std::string>, std::string>> cases{
        {{"--server", "https://play.example", "--channel", "iOS", "--lang", "ru"}, ""},
        {{}, "--server is missing"},
        {{"--sever", "https://play.example"}, "unknown option --sever"},
        {{"--server"}, "--server needs a value"},
        {{"--server", "--lang", "ru"}, "--server needs a value"},
        {{"--server", "https://play.example", "--channel", "amazon"}, "there is no channel amazon"},
    };
    for (auto& [words, fault] : cases) {
        ClientOptions options;
        EXPECT_EQ(readClientOptions(words, options), fault);
    }
}
