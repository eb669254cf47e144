// Texts: numbers in them, their pieces and letters, and what may stand in names.
#pragma once
#include "engine/std.h"

// The number that a text is, apart from white space around it, or 0: decimal, hexadecimal after "0x", or whole in
// another base.
double tonumber(std::string_view text, int base = 10);
// The same for those who must know: false, with `to` untouched, unless the whole text is a number.
bool readNumber(std::string_view text, std::int64_t& to);
bool readNumber(std::string_view text, double& to);
std::int64_t roundHalfUp(double number);  // 2.5 gives 3, -2.5 gives -2

// split("1||3", "|") gives "1", "" and "3"; without a delimiter nothing.
std::vector<std::string> split(std::string_view text, std::string_view delimiter);
std::string trim(std::string_view text);  // spaces, tabs and line breaks
std::string ltrim(std::string_view text);
std::string rtrim(std::string_view text);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view by);
std::string lowerCase(std::string_view text);                   // A to Z only
bool matches(std::string_view pattern, std::string_view text);  // '*' stands for any characters

std::string urlencode(std::string_view text);
std::string urldecode(std::string_view text);

// Takes the first letter off a UTF-8 text; a byte that belongs to none comes alone, as U+FFFD.
struct Letter {
    std::string_view bytes;
    char32_t code;
};
Letter takeLetter(std::string_view& text);
std::size_t letterCount(std::string_view text);

// What players may type: ASCII letters and digits, Chinese characters, and for the first also "_" and spaces.
struct Filtered {
    std::string text;
    bool removed;  // there was something else
};
Filtered filter_spec_chars(std::string_view text);
std::string filter_spec_chars_2(std::string_view text);
