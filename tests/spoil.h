// Texts as a broken or hostile peer would send them.
#pragma once
#include "engine/base/random.h"

inline int fuzzRounds(int usual) {  // FUZZ=100 ./test 'Fuzz*' goes on for a hundred times as long
    const char* times = std::getenv("FUZZ");
    return usual * std::max(times ? std::atoi(times) : 1, 1);
}

inline std::string spoil(std::string text) {
    static const std::vector<std::string> odd{"",   "null", "-1", "1e999", "99999999999999999999", "\"\"", "[]", "{}", "[[[[[[[[",
                                              "\\u0000", "\xff\xfe", "true", "\"", ",", ":", "\"x\":", "%s%n"};
    for (int changes = random(1, 4); changes-- > 0;) {
        int at = random(0, int(text.size())), length = random(0, random(0, 12) ? 8 : int(text.size()));
        text.replace(std::min<std::size_t>(at, text.size()), length, random(0, 1) ? odd[random(0, int(odd.size()) - 1)] : std::string(1, char(random(0, 255))));
    }
    return text;
}
