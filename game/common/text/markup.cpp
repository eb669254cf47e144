/*
 * Handles text that carries more than its letters: keys in brackets, colour tags, line breaks, and
 * what players type. One group fills in translations and adds or removes tags. The other group
 * judges or cleans typed text, against a word list that is loaded once, against sets of allowed
 * characters, or by defusing its brackets. Each function returns a new string or a verdict and
 * leaves its argument alone.
 */
#include "game/common/text/markup.h"

#include "engine/base/files.h"
#include "game/common/text/language.h"

// Replaces each key between brackets by its text: "[language.hero.name.1001]" becomes "Caesar", or
// "[Caesar]" if brackets are kept. Words that aren't keys stay as they are.
std::string GetTempStringTranslate(std::string_view text, bool keepBrackets) {
    std::string made(text);
    bool found = false;
    for (auto [open, close] : {std::pair("【", "】"), {"「", "」"}, {"[", "]"}}) {
        for (auto at = made.find(open); at != made.npos; at = made.find(open, at)) {
            at += std::strlen(open);
            const auto end = made.find(close, at);
            // An opening bracket without its partner ends the search for this pair; the next pair
            // is still tried.
            if (end == made.npos) break;
            const auto key = made.substr(at, end - at), by = getConfigTable(key);
            found |= by != key;
            made.replace(at, key.size(), by);
            // Continues behind the inserted text, so that this pass doesn't look for keys inside
            // it.
            at += by.size();
        }
    }
    // As soon as one key was replaced, all square brackets go, also those around other words. The
    // other two kinds stay. Without a replacement nothing is removed.
    if (found && !keepBrackets) std::erase_if(made, [](char letter) { return letter == '[' || letter == ']'; });
    return made;
}

// Invisible characters that turn the reading direction, also of what follows: U+202A to U+202E, U+2066 to U+2069.
static std::string withoutTurns(std::string_view text) {
    std::string kept;
    while (!text.empty()) {
        const auto letter = takeLetter(text);
        const bool turns =
            (letter.code >= 0x202A && letter.code <= 0x202E) || (letter.code >= 0x2066 && letter.code <= 0x2069);
        if (!turns) kept += letter.bytes;
    }
    return kept;
}

// Parameters may be keys or plain words. Direction marks are taken out of them before they are
// filled in, so that a parameter can't turn the text around it; the label keeps its own.
std::string getContentString(std::string_view label, const std::vector<std::string>& params) {
    std::vector<std::string> texts;
    for (auto& param : params) {
        const std::string text = getConfigTable(param);
        // A key whose text is empty is shown itself, so that the gap is noticed.
        texts.push_back(withoutTurns(text.empty() ? param : text));
    }
    return formatValues(getConfigTable(label), std::vector<FormatValue>(texts.begin(), texts.end()));
}

std::string getRichColorString(std::string_view text, std::string_view colour) {
    // Without a colour the result is empty, too, not the plain text.
    return text.empty() || colour.empty() ? "" : format("[color=%s]%s[/color]", colour, text);
}

// "[color=0xFF0000]Hi[/color]" becomes "Hi". An opening tag goes only if at least one letter or
// digit follows the 0x and then the bracket closes.
std::string removeColorString(std::string_view text) {
    static constexpr std::string_view open = "[color=0x";
    auto plain = replaceAll(text, "[/color]", "");
    for (std::size_t at = 0; (at = plain.find(open, at)) != plain.npos;) {
        auto end = at + open.size();
        while (end < plain.size() && std::isalnum(static_cast<unsigned char>(plain[end]))) ++end;
        // After a removal the search goes on at the same place, where another tag may now begin.
        // At the end of the string, plain[end] is the terminating zero and doesn't match.
        if (end > at + open.size() && plain[end] == ']') plain.erase(at, end + 1 - at);
        else at = end;
    }
    return plain;
}

std::vector<std::string> stringSplit(std::string_view text) {
    // Written-out escapes are turned into real characters first, so that an escaped \r\n pair also
    // shrinks to one line break.
    const auto plain = replaceAll(replaceAll(replaceAll(text, "\\r", "\r"), "\\n", "\n"), "\r\n", "\n");
    std::vector<std::string> lines;
    for (std::size_t from = 0; from < plain.size();) {
        // Each line keeps its line break: "a\nb" gives "a\n" and "b". The loop doesn't run for an
        // empty text, so size() - 1 can't wrap around.
        const auto end = std::min(plain.find('\n', from), plain.size() - 1) + 1;
        lines.push_back(plain.substr(from, end - from));
        from = end;
    }
    return lines;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, int limit) {
    auto pieces = split(text, separator);
    // Pieces beyond the limit are dropped, not joined to the last one; a limit of 0 or less means
    // no limit.
    if (limit > 0 && pieces.size() > std::size_t(limit)) pieces.resize(limit);
    return pieces;
}

static const std::vector<std::string>& sensitiveWords() {
    // Empty words must stay out: they would be found in every text, and repValidText would never
    // move on from one.
    static const auto words = [] {
        std::vector<std::string> list;
        for (auto& line : split(lowerCase(readAsset("config/tz_sensitive.txt").value_or("")), "\n"))
            if (auto word = trim(line); !word.empty() && word[0] != '#') list.push_back(word);
        return list;
    }();
    return words;
}

bool isValidText(std::string_view text) {
    if (text.find_first_of("'\"\\") != text.npos) return false;
    const auto lower = lowerCase(text);
    return std::ranges::none_of(sensitiveWords(), [&](auto& word) { return lower.find(word) != lower.npos; });
}

// Control characters, blanks, combining marks, and characters that only format others.
static bool isUnseen(char32_t code) {
    static constexpr std::pair<char32_t, char32_t> Ranges[] = {
        {0, 0x20},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x300, 0x36F},    {0x61C, 0x61C},
        {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},  {0x2028, 0x202F},
        {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},  {0xFE00, 0xFE0F},
        {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF9, 0xFFFB}, {0xE0000, 0xE0FFF}};
    return std::ranges::any_of(Ranges, [code](auto& range) { return code >= range.first && code <= range.second; });
}

// True for an empty text as well; a single visible character makes it false.
bool showsNothing(std::string_view text) {
    while (!text.empty())
        if (!isUnseen(takeLetter(text).code)) return false;
    return true;
}

std::string repValidText(std::string_view text) {
    std::string masked(text);
    // Places found in the lower-case copy are used in the original, so both must keep the same
    // length in bytes.
    auto lower = lowerCase(text);
    for (auto& word : sensitiveWords())
        for (std::size_t at = 0; (at = lower.find(word, at)) != lower.npos; at += word.size()) {
            // One star for each byte, so a letter of three bytes becomes three stars.
            masked.replace(at, word.size(), word.size(), '*');
            // Masked here as well, so that later words don't match letters already covered.
            lower.replace(at, word.size(), word.size(), '*');
        }
    return masked;
}

// Works byte by byte. Letters outside ASCII consist of bytes that neither test below allows, so
// they vanish whole.
static Filtered filter(std::string_view text, auto&& isAllowed) {
    std::string kept;
    std::ranges::copy_if(text, std::back_inserter(kept), isAllowed);
    return {kept, kept.size() < text.size()};
}
// The underscore counts as a digit, so both name filters keep it.
static bool isDigit(char letter) { return (letter >= '0' && letter <= '9') || letter == '_'; }
static bool isLetter(char letter) { return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z'); }

Filtered isValidNameWith_1to9And_AtoZ(std::string_view text) {
    return filter(text, [](char letter) { return isDigit(letter) || isLetter(letter); });
}
Filtered isValidNameWith_0to9(std::string_view text) { return filter(text, isDigit); }

std::string withoutMarkup(std::string_view typed) {
    // Placed behind each opening bracket, it breaks up a typed "[color=" so that it no longer
    // reads as a tag, while the text looks the same.
    constexpr std::string_view Unseen = "\u2060";  // the word joiner
    return replaceAll(withoutTurns(typed), "[", "[" + std::string(Unseen));
}
