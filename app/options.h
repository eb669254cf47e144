// What the command line asks for.
#pragma once
#include "engine/std.h"

struct Options {
    enum { Play, Shots, Check, Bench, Help } command = Play;
    std::string server;              // empty: the local one, in this process
    std::string channel;             // of the phone that is played
    std::string shots;               // the folder for the pictures
    std::vector<std::string> names;  // of the windows or measurements; empty: all
    int width = 720, height = 1480;
    std::string language;
    bool rich = false;          // plays the account that has everything
    bool firstPicture = false;  // what --bench measures itself by: ends with the first picture
    std::string fault;          // what could not be understood
};
Options readOptions(int count, char** words);
extern const char* const Usage;
