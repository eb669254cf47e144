/*
 * Turns Json values into table literals and back. Writing recurses through jxSerialize, with
 * textLiteral for texts and named keys. Reading goes through one LiteralReader, whose methods cut
 * what they have read off the front of a shared view: value() looks at the first character and
 * hands over to table(), quote() or number(), and table() calls value() again for its keys and
 * items. A failure empties that view, so the calls further up run out of input and stop.
 */
#include "engine/base/literal.h"

#include "engine/base/format.h"
#include "engine/base/text.h"

static std::string textLiteral(std::string_view text) {
    std::string made = "\"";
    for (char c : text) {
        // A line break becomes a backslash before a real line break, which escape() takes back.
        // Byte 0 gets three digits so that a digit after it stays text: byte 0 and "1" give \0001.
        if (c == '"' || c == '\\' || c == '\n') (made += '\\') += c;
        else if (c == '\r') made += "\\r";
        else if (c == '\0') made += "\\000";
        else made += c;
    }
    return made + '"';
}

std::string jxSerialize(const Json& value) {
    if (value.isNull()) return "";
    if (value.isBool()) return value.truth() ? "true" : "false";
    if (value.isNumber()) return format("%.14g", value.number());
    if (value.isText()) return textLiteral(value.text());
    std::string made = "{\n";
    // Null items are left out while the others keep their numbers: a list of 1, null, 3 gives
    // [1]=1 and [3]=3.
    auto add = [&](const std::string& key, const Json& item) {
        if (!item.isNull()) made += "[" + key + "]=" + jxSerialize(item) + ",\n";
    };
    for (std::size_t i = 0; value.isList() && i < value.size(); ++i) add(std::to_string(i + 1), value[i]);
    for (auto& key : value.keys()) add(textLiteral(key), value[key]);
    return made + "}";
}

namespace {

const int DeepestNesting = 64;

struct LiteralReader {
    std::string_view text;
    bool failed = false;
    int depth = 0;

    // The result is null, just as for "nil"; `failed` tells the two apart.
    Json fail() {
        failed = true;
        text = {};
        return {};
    }
    void skipBlanks() { text.remove_prefix(std::min(text.find_first_not_of(" \t\n\r\v\f"), text.size())); }
    bool take(char symbol) {
        skipBlanks();
        if (!text.starts_with(symbol)) return false;
        text.remove_prefix(1);
        return true;
    }
    std::string_view takeWhile(auto belongs) {
        auto end = std::find_if_not(text.begin(), text.end(), belongs);
        auto taken = text.substr(0, end - text.begin());
        text.remove_prefix(taken.size());
        return taken;
    }
    static bool isDigit(char c) { return c >= '0' && c <= '9'; }
    static bool isWord(char c) { return isDigit(c) || c == '_' || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

    Json value() {
        skipBlanks();
        if (text.empty()) return fail();
        char first = text[0];
        if (first == '{') return table();
        if (first == '"' || first == '\'') return quote();
        if (first == '-' || first == '.' || isDigit(first)) return number();
        auto word = takeWhile(isWord);
        if (word == "true" || word == "false") return word == "true";
        return word == "nil" ? Json() : fail();
    }

    Json number() {
        double sign = take('-') ? -1 : 1;
        skipBlanks();
        char last = 0;  // a sign is only part of the number after its "e"
        // Takes the whole word, so that readNumber judges 12abc as one piece instead of leaving
        // "abc" behind.
        auto digits = takeWhile([&](char c) {
            bool belongs = isWord(c) || c == '.' || ((c == '-' || c == '+') && (last == 'e' || last == 'E'));
            last = c;
            return belongs;
        });
        double number;
        if (digits.empty() || !readNumber(digits, number)) return fail();
        number *= sign;
        // Below 1e15 a double holds whole numbers exactly and they fit 64 bits, so 3.0 becomes the
        // integer 3.
        if (std::abs(number) < 1e15 && number == std::floor(number)) return std::int64_t(number);
        return number;
    }

    Json quote() {
        char mark = text[0];
        std::string made;
        // A bare line break or the end of the input before the closing mark makes the text fail.
        for (text.remove_prefix(1); !text.empty() && text[0] != '\n'; text.remove_prefix(1)) {
            char c = text[0];
            if (c == mark) {
                text.remove_prefix(1);
                return Json(made);
            }
            if (c == '\\') {
                text.remove_prefix(1);
                if (!escape(made)) break;
            } else {
                made += c;
            }
        }
        return fail();
    }

    // Leaves the last character of the escape for the loop above to skip.
    bool escape(std::string& made) {
        if (text.empty()) return false;
        // Up to three decimal digits name a byte: \0651 gives 65, "A", and the 1 stays text. \300
        // fails, being above 255.
        if (isDigit(text[0])) {
            int byte = 0, digits = 0;
            for (; digits < 3 && digits < int(text.size()) && isDigit(text[digits]); ++digits)
                byte = byte * 10 + text[digits] - '0';
            text.remove_prefix(digits - 1);
            made += char(byte);
            return byte < 256;
        }
        // Both strings are in the same order, so the place of the letter in one finds its
        // character in the other.
        auto known = std::string_view("nrtabfv\\\"'\n").find(text[0]);
        if (known == std::string_view::npos) return false;
        made += "\n\r\t\a\b\f\v\\\"'\n"[known];
        return true;
    }

    // A word before "=" is a key; "true = 1" is not.
    bool name(std::string& key) {
        // Needs a non-empty view, which table() has checked. If no key is found, the view goes
        // back here so that value() can read the word.
        auto start = text;
        if (isDigit(text[0])) return false;
        key = takeWhile(isWord);
        skipBlanks();
        if (!key.empty() && key != "true" && key != "false" && key != "nil" && take('=')) return true;
        text = start;
        return false;
    }

    Json table() {
        // Bounds the recursion between value() and table().
        if (++depth > DeepestNesting) return fail();
        std::map<std::int64_t, Json> numbered;
        std::int64_t count = 0;  // values without a key
        Json named = Json::map();
        bool more = true;
        take('{');
        while (!take('}')) {
            // `more` is false if the last item had no separator after it: {1 2} fails, {1, 2,}
            // doesn't.
            if (!more || text.empty()) return fail();
            std::string word;
            Json key;
            if (take('[')) {
                key = value();
                if (key.isNull() || key.isList() || key.isMap() || !take(']') || !take('=')) return fail();
            } else if (name(word)) {
                key = word;
            } else {
                // Counts before the value is known, so a nil takes up a number: in {1, nil, 3} the
                // last item has key 3.
                key = ++count;
            }
            auto item = value();
            if (!item.isNull()) {
                // Key 2.0 counts as number 2, while 1.5 is stored under its text.
                if (key.isNumber() && key.number() == double(key.whole())) numbered[key.whole()] = item;
                else named.set(key.text(), item);
            }
            more = take(',') || take(';');
        }
        --depth;
        if (numbered.empty()) return named.size() ? named : Json::list();
        auto last = numbered.rbegin()->first;
        // {1, nil, 3} has last 3 and count 3, so it is a list with null in the middle. {[1]=5,
        // [3]=6} has last 3 but only two items and count 0, so it becomes a map.
        bool isList =
            !named.size() && numbered.begin()->first > 0 && last <= std::max<std::int64_t>(count, numbered.size());
        if (!isList) {
            for (auto& [number, item] : numbered) named.set(std::to_string(number), item);
            return named;
        }
        Json list = Json::list();
        for (std::int64_t i = 1; i <= last; ++i) list.push(numbered[i]);
        return list;
    }
};

}

Json jxUnserialize(std::string_view text) {
    LiteralReader reader{text};
    // Values after a comma are read only to check them: "1, 2" gives 1, but "1 2" leaves a rest
    // and gives an empty list.
    auto first = reader.value();
    while (!reader.failed && reader.take(',')) reader.value();
    reader.skipBlanks();
    return reader.failed || !reader.text.empty() ? Json::list() : first;
}

// [1, [2]] is read as {1, {2}}.
Json parseStr2Table(std::string_view text) { return jxUnserialize(replaceAll(replaceAll(text, "[", "{"), "]", "}")); }
