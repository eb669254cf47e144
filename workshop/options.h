// The command line's options.
#pragma once
#include "engine/std.h"

struct Options {
    enum { Play, Shots, Check, Bench, Help } command = Play;
    std::string server;              // empty: the local one, in this process
    std::string channel;             // the phone shop to imitate
    std::string shots;               // folder for the pictures
    std::vector<std::string> names;  // windows or measurements; empty: all
    int width = 720, height = 1480;
    std::string language;
    bool rich = false;          // plays the account that has everything
    bool firstPicture = false;  // for --bench itself: ends with the first picture
    std::string fault;          // what couldn't be understood
};
Options readOptions(int count, char** words);
extern const char* const Usage;
