/*
 * Makes between one and four random faults in a text, each at a random place and of a random kind:
 * cutting, deleting, inserting, copying, or exchanging characters, numbers and words. Later faults
 * work on the result of earlier ones. Words and numbers are found by their characters alone, so
 * the text needs no valid form.
 */
#include "tests/spoil.h"

#include "game/common/foundation/any_of.h"

static const std::vector<std::string> Odd{"",       "null",    "true",     "\"\"", "[]", "{}", "[[[[[[[[",
                                          "\"x\":", "\\u0000", "\xff\xfe", "%s%n", "\"", "<",  ">",
                                          "=",      "$",       "*",        ",",    ":",  "\n", "🗡️"};
// Values at the edges of number types: 2147483648 is one more than a signed 32-bit integer holds,
// the row of nines is too large for 64 bits, and 1e999 is too large for a double.
static const std::vector<std::string> Numbers{"0",          "-1",  "1e30", "1e-30", "1e999", "99999999999999999999",
                                              "2147483648", "0.5", "-0",   "nan",   "7"};

static bool isOfNumber(char c) { return (c >= '0' && c <= '9') || c == '.' || c == '-'; }
// The cast matters: isalpha is undefined for negative values, which bytes beyond ASCII can have as
// a plain char.
static bool isOfWord(char c) { return isOfNumber(c) || c == '_' || c == '/' || std::isalpha(std::uint8_t(c)); }

// FUZZ multiplies the usual number, so 20 rounds become 2000 with FUZZ=100. Text that isn't a
// number counts as 0 and is raised to 1, so the tests never run fewer rounds than usual.
int fuzzRounds(int usual) {
    const char* times = std::getenv("FUZZ");
    return usual * std::max(times ? std::atoi(times) : 1, 1);
}

std::string spoil(std::string text) {
    auto somewhere = [&] { return std::size_t(random(0, int(text.size()))); };
    // Goes forward to the next fitting character, then back to the start of its word. In "ab 12
    // c", starting at 1 or at 4 gives position 3 and length 2. If nothing fits up to the end, the
    // length is 0, and a replacement there just appends.
    auto word = [&](bool (*belongs)(char)) {  // position and length of a random word
        std::size_t from = somewhere();
        while (from < text.size() && !belongs(text[from])) ++from;
        while (from > 0 && from < text.size() && belongs(text[from - 1])) --from;
        std::size_t end = from;
        while (end < text.size() && belongs(text[end])) ++end;
        return std::pair(from, end - from);
    };
    for (int faults = random(1, 4); faults-- > 0;) {
        std::size_t at = somewhere();
        switch (random(0, 8)) {
            case 0: text.resize(at); break;
            case 1: text.erase(at, random(0, 30)); break;
            case 2: text.insert(at, anyOf(Odd)); break;
            case 3: text.replace(at, random(0, 8), anyOf(Odd)); break;
            case 4: text.insert(at, text.substr(somewhere(), random(0, 200))); break;
            // The comparison serves as the count: 1 exchanges a byte, while 0 at the very end adds
            // one.
            case 5: text.replace(at, at < text.size(), 1, char(random(0, 255))); break;
            case 6:
            case 7: {
                auto [from, length] = word(isOfNumber);
                text.replace(from, length, anyOf(Numbers));
                break;
            }
            default: {  // replaces a word by another one from the text
                auto [other, size] = word(isOfWord);
                // Copied before the text changes. Both words may be the same one, and then this
                // fault alters nothing.
                std::string by = text.substr(other, size);
                auto [from, length] = word(isOfWord);
                text.replace(from, length, by);
            }
        }
    }
    return text;
}
