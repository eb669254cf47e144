/*
 * Turns good input into faulty input in two ways: the call operator damages a finished text, and
 * jsonFor makes up a JSON value that mostly fits a codec. Both take their choices from the one
 * random stream in chance_, by way of upTo and oneOf. What comes out therefore depends on the seed
 * and on all calls made before, and an added or removed draw changes everything after it.
 */
#include "tests/damage/damage.h"

static const char* const Numbers[] = {"0", "-1", "1e30", "1e-30", "99999999999999999999", "2147483648", "0.5", "-0", "nan", "7"};
static const char* const Signs[] = {"\"", "<", ">", "{", "}", "[", "]", ",", ":", "=", "$", "%", "*", "\n", " ", "\\", "\xff", "🗡️"};
static const char* const Values[] = {"null", "[]", "{}", "\"\"", "\"x\"", "-1", "0", "1e300", "true", "[null]", "[[1,2,3]]",
                                     "{\"a\":1}", "99999999999999999999", "\"\\u0000\"", "\"%s%n\""};

static bool isOfNumber(char c) { return (c >= '0' && c <= '9') || c == '.' || c == '-'; }
// The cast is needed because isalpha is undefined for negative values, which a char above 127 may
// have.
static bool isOfWord(char c) { return isOfNumber(c) || c == '_' || c == '/' || std::isalpha(std::uint8_t(c)); }

// A word somewhere in the text: where it begins and how long it is.
std::pair<std::size_t, std::size_t> Damage::word(const std::string& text, bool (*belongs)(char)) {
    // Walks forward from a random place to a fitting character, then back to the start of its
    // word. In "id=123;" a start at index 4 gives {3, 3}. If nothing fits from there on, the
    // result is the end of the text with length 0, and replacing it appends.
    std::size_t from = upTo(text.size());
    while (from < text.size() && !belongs(text[from])) ++from;
    while (from > 0 && from < text.size() && belongs(text[from - 1])) --from;
    std::size_t end = from;
    while (end < text.size() && belongs(text[end])) ++end;
    return {from, end - from};
}

std::string Damage::operator()(std::string text) {
    for (std::size_t faults = 1 + upTo(3); faults-- > 0;) {
        // May equal the size, which resize, erase and insert accept as the end of the text.
        // Writing to a single character does not, hence the check in case 4.
        std::size_t at = upTo(text.size());
        switch (upTo(8)) {
            case 0: text.resize(at); break;
            case 1: text.erase(at, upTo(30)); break;
            case 2: text.insert(at, oneOf(Signs)); break;
            case 3: text.insert(at, text.substr(upTo(text.size()), upTo(200))); break;
            case 4:
                if (at < text.size()) text[at] = char(upTo(255));
                break;
            // Two of the nine draws lead here and two to the default, so numbers and words are hit
            // more often than the rest.
            case 5:
            case 6: {
                auto [from, length] = word(text, isOfNumber);
                text.replace(from, length, oneOf(Numbers));
                break;
            }
            default: {  // a word that means something elsewhere
                auto [other, size] = word(text, isOfWord);
                // Copied before the text changes. In {"hp":5,"mp":7} this can turn "hp" into "mp",
                // which is well formed but has a name twice.
                std::string by = text.substr(other, size);
                auto [from, length] = word(text, isOfWord);
                text.replace(from, length, by);
            }
        }
    }
    return text;
}

std::string Damage::jsonFor(const Codec& codec, int depth) {
    // One value in 21 ignores its codec, at each level of nesting.
    if (upTo(20) == 0) return oneOf(Values);
    // An empty item is left out together with its comma: "", "1" and "2" give [1,2]. A size above
    // 1 means that something already follows the opening bracket.
    auto list = [&](char open, char close, std::size_t count, auto item) {
        std::string made(1, open);
        for (std::size_t i = 0; i < count; ++i) {
            std::string next = item(i);
            if (!next.empty() && made.size() > 1) made += ',';
            made += next;
        }
        return made + close;
    };
    switch (codec.kind) {
        case Codec::Bool: return upTo(1) ? "true" : "false";
        case Codec::Signed:
        case Codec::Unsigned: {
            static const char* const usual[] = {"0", "1", "2", "3", "5", "12", "1001", "1002", "1750000000", "-1"};
            return oneOf(usual);
        }
        case Codec::Real: return "0.25";
        case Codec::Text: {
            static const char* const usual[] = {"\"\"", "\"1001\"", "\"Ann\"", "\"language.hero.name.1001\"", "\"[1,2]\""};
            return oneOf(usual);
        }
        case Codec::Free: return oneOf(Values);
        case Codec::Optional: return jsonFor(*codec.item, depth);
        case Codec::List:
            // Below the sixth level lists and maps stay empty, so codecs that contain themselves
            // through them come to an end.
            return list('[', ']', depth > 6 ? 0 : upTo(3), [&](std::size_t) { return jsonFor(*codec.item, depth + 1); });
        case Codec::Map:
            return list('{', '}', depth > 6 ? 0 : upTo(3), [&](std::size_t i) {
                return "\"" + std::to_string(i + 1) + "\":" + jsonFor(*codec.item, depth + 1);
            });
        case Codec::Record: {
            auto& fields = codec.record().fields;
            return list('{', '}', fields.size(), [&](std::size_t i) {
                // Leaves out one field in five, as list skips what is empty.
                return upTo(4) == 0 ? "" : "\"" + fields[i].name + "\":" + jsonFor(*fields[i].codec, depth + 1);
            });
        }
    }
    return "null";
}
