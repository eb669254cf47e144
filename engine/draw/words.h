// Korean and Japanese lines may end between any two letters, but are read faster if words stay whole.
#pragma once
#include "engine/std.h"

// The bytes of the word that `text` begins with: Korean, or Japanese with its endings, which are in hiragana. Nothing for
// other languages, and for what is longer than any word.
inline std::size_t wordLength(std::string_view text) {
    enum Kind { Other, Korean, Katakana, Kanji, Hiragana };
    constexpr std::size_t Letter = 3, Longest = 20 * Letter;
    auto kindAt = [text](std::size_t at) {
        const std::string_view letter = text.substr(at, Letter);
        auto isFrom = [letter](std::string_view first, std::string_view last) {
            return letter.size() == Letter && letter >= first && letter <= last;  // a broken text may end within one
        };
        return isFrom("가", "힣")                     ? Korean
               : isFrom("ァ", "ー") && letter != "・" ? Katakana
               : isFrom("一", "龯") || letter == "々" ? Kanji
               : isFrom("ぁ", "ゖ")                   ? Hiragana
                                                      : Other;
    };
    std::size_t end = 0;
    auto pass = [&](Kind kind) {
        while (end <= Longest && kindAt(end) == kind) end += Letter;
    };
    const Kind first = kindAt(0);
    if (first == Other) return 0;
    pass(first);
    const bool isPolite = end == Letter && (text.starts_with("お") || text.starts_with("ご"));  // as in "お約束"
    if (isPolite) pass(Kanji);
    const std::size_t stem = end;
    if (first != Korean) pass(Hiragana);
    return end > Longest || (first == Kanji && end == stem) ? 0 : end;
}
