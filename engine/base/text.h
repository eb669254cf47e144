// Numbers in texts, their parts and letters, and what names may contain.
#pragma once
#include "engine/std.h"

// The number in a text, ignoring white space around it, or 0 if it isn't one: decimal, hexadecimal after "0x", or a
// whole number in another base.
double tonumber(std::string_view text, int base = 10);
int wholeNumber(std::string_view text);  // without its fraction; 0 if it is none or doesn't fit
// Returns false, with `to` unchanged, unless the whole text is a number.
bool readNumber(std::string_view text, std::int64_t& to);
bool readNumber(std::string_view text, double& to);
std::int64_t roundHalfUp(double number);  // 2.5 gives 3, -2.5 gives -2

// split("1||3", "|") gives "1", "" and "3"; an empty delimiter gives nothing.
std::vector<std::string> split(std::string_view text, std::string_view delimiter);
std::string trim(std::string_view text);  // removes spaces, tabs and line breaks
std::string ltrim(std::string_view text);
std::string rtrim(std::string_view text);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view by);
std::string lowerCase(std::string_view text);                   // A to Z only
bool matches(std::string_view pattern, std::string_view text);  // '*' matches any characters

std::string urlencode(std::string_view text);
std::string urldecode(std::string_view text);

// Takes the first letter off a UTF-8 text; an invalid byte comes alone, as U+FFFD.
struct Letter {
    std::string_view bytes;
    char32_t code;
};
Letter takeLetter(std::string_view& text);
std::size_t letterCount(std::string_view text);

// Keeps what players may type: ASCII letters and digits, Chinese characters, and in the first function also "_" and
// spaces.
struct Filtered {
    std::string text;
    bool removed;
};
Filtered filter_spec_chars(std::string_view text);
std::string filter_spec_chars_2(std::string_view text);
