/*
 * Splits text into words and turns them into numbers and edges. insetsOf() builds on numbers(),
 * which builds on splitWords() and numberOf(); bad input ends in a fallback value or an empty
 * list.
 */
#include "engine/draw/values.h"

#include "engine/base/take_number.h"

// The words are views into `text`, which must outlive them.
std::vector<std::string_view> splitWords(std::string_view text, char separator) {
    std::vector<std::string_view> words;
    while (true) {
        std::size_t end = text.find(separator);
        std::string_view word = text.substr(0, end);
        if (!word.empty()) words.push_back(word);
        if (end == std::string_view::npos) return words;
        text.remove_prefix(end + 1);
    }
}

std::vector<std::string> splitQuoted(std::string_view line) {
    std::vector<std::string> words;
    // `open` means that the last word still grows. Quotes don't end it, so a"b c"d is the one word
    // ab cd, and "" alone makes no word.
    bool quoted = false, open = false;
    for (std::size_t i = 0; i < line.size(); ++i) {
        char c = line[i];
        bool blank = c == ' ' || c == '\t' || c == '\r';
        // Only a lone # starts a note, so #fff stays a word.
        if (c == '#' && !open && (i + 1 == line.size() || line[i + 1] == ' ')) break;
        if (c == '"') {
            quoted = !quoted;
        } else if (blank && !quoted) {
            open = false;
        } else {
            if (!open) words.emplace_back();
            open = true;
            words.back() += c;
        }
    }
    return words;
}

float numberOf(std::string_view text, float otherwise) {
    double value;
    if (takeNumber(text, value) && text.empty()) toMeasure(value, otherwise);
    return otherwise;
}

std::vector<float> numbers(std::string_view text, char separator) {
    std::vector<float> list;
    for (std::string_view word : splitWords(text, separator)) {
        float value = numberOf(word, NAN);
        // NAN marks a failed word, as any real number could be meant.
        if (std::isnan(value)) return {};
        list.push_back(value);
    }
    return list;
}

Insets insetsOf(std::string_view text) {
    std::vector<float> n = numbers(text);
    if (n.size() == 4) return {n[0], n[1], n[2], n[3]};
    // "8,4" gives 8 left and right, 4 top and bottom.
    if (n.size() == 2) return {n[0], n[1], n[0], n[1]};
    return n.empty() ? Insets{} : Insets{n[0], n[0], n[0], n[0]};
}
