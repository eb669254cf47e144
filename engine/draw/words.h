// Korean and katakana, which spells names in Japanese, may break between any two letters, but read better in whole words.
#pragma once
#include "engine/std.h"

// The bytes of the Korean or katakana word that `text` begins with. What is longer than any word may break.
inline std::size_t wordLength(std::string_view text) {
    constexpr std::size_t Letter = 3, Longest = 20 * Letter;
    std::size_t length = 0;
    for (; length + Letter <= text.size(); length += Letter) {
        auto letter = text.substr(length, Letter);
        const bool katakana = letter >= "ァ" && letter <= "ー" && letter != "・";
        if (!katakana && (letter < "가" || letter > "힣")) break;
        if (length == Longest) return 0;
    }
    return length;
}
