// The reading direction of a text.
#pragma once
#include <algorithm>
#include <string_view>

// Arabic letters, U+0600 to U+06FF, begin with one of four bytes in UTF-8.
inline bool hasRightToLeftLetters(std::string_view text) {
    return std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xD8 && byte <= 0xDB; });
}
