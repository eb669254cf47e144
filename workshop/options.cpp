/*
 * Turns the command line into an Options in one pass from left to right. Nothing is printed or
 * thrown for bad input: a message goes into the fault field, which the caller has to check before
 * using the rest. Parsing goes on after a fault, so a later one replaces an earlier one, and of
 * several commands the last one wins.
 */
#include "workshop/options.h"

#include "protocol/channel.h"

const char* const Usage =
    "./run                          play on the local server\n"
    "./run --rich                   ... as someone who already has everything, saved separately\n"
    "./run --server URL             ... on another server: the address of its directory\n"
    "./run --channel KEY            ... as on a phone: googleplay, iOS, huawei, onestore, samsung or qooapp\n"
    "./run --shots DIR [WINDOW...]  save a PNG of each window, without a display\n"
    "./run --check                  check all content\n"
    "./run --bench [NAME...]        measure everything, or only start, enter, openings...\n"
    "\n"
    "      --size WIDTHxHEIGHT      screen size, 720x1480 by default\n"
    "      --lang KEY               language: en, ru, ar, zh...\n";

Options readOptions(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string_view word = words[i];
        // Takes the next word and moves i past it, so the loop doesn't read it again. A word
        // starting with a dash is not taken: "--lang --rich" sets a fault for --lang, and --rich
        // is then read as an option.
        auto value = [&]() -> std::string {
            if (i + 1 < count && words[i + 1][0] != '-') return words[++i];
            options.fault = std::string(word) + " needs a value";
            return "";
        };
        if (word == "--server") options.server = value();
        else if (word == "--channel") {
            options.channel = value();
            if (!isChannelKey(options.channel)) options.fault = "there is no channel " + options.channel;
        } else if (word == "--lang") options.language = value();
        else if (word == "--shots") {
            options.command = Options::Shots;
            options.shots = value();
        } else if (word == "--rich") options.rich = true;
        else if (word == "--check") options.command = Options::Check;
        else if (word == "--bench" || word == "--first-picture") {
            options.command = Options::Bench;
            options.firstPicture = word == "--first-picture";
        } else if (word == "--help" || word == "-h") options.command = Options::Help;
        else if (word == "--size") {
            std::string size = value();
            // Both numbers must be read and lie from 100 to 8192, limits included: 720x1480
            // passes, 720 alone or 90x1480 doesn't.
            if (std::sscanf(size.c_str(), "%dx%d", &options.width, &options.height) != 2 || options.width < 100 ||
                options.height < 100 || options.width > 8192 || options.height > 8192)
                options.fault = "--size wants something like 720x1480";
        } else if (!word.starts_with("-") && (options.command == Options::Shots || options.command == Options::Bench))
            options.names.emplace_back(word);
        else options.fault = "unknown option " + std::string(word);
    }
    // Checked after the loop, so that the order of --rich and --server makes no difference.
    if (options.rich && !options.server.empty()) options.fault = "only the local server has a rich account";
    return options;
}
