/*
 * Compares the text tables with each other and with the places that use them, and reports
 * differences as warnings without changing anything. The English table is the measure throughout.
 * Translations are compared with it folder by folder, then the game's sources are searched for
 * literal ids and keys, and finally the texts of layouts are looked up.
 */
#include "game/common/text/check_texts.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/scene/canvas.h"
#include "engine/scene/layout/check.h"
#include "game/common/text/language.h"

bool hasText(std::string_view key) { return languageTexts(ELanguageType::en)->find(key).has_value(); }

// They are filled with numbers that no text holds, and then looked for.
std::set<int> valuesIn(std::string_view text) {
    // Seven digits, so that the fillers 7070700 to 7070719 aren't mistaken for numbers of the
    // text. A text that shows its first and third value gives {1, 3}; the order and repeats don't
    // count.
    static constexpr int first = 7'070'700;
    std::vector<FormatValue> values;
    for (int i = 0; i < 20; ++i) values.emplace_back(first + i);
    const auto filled = formatValues(text, values);
    std::set<int> found;
    for (int i = 0; i < 20; ++i)
        if (filled.find(std::to_string(first + i)) != filled.npos) found.insert(i + 1);
    return found;
}

bool isErrorTooWide(std::string_view text) { return shapeText(text, {.size = 24})->size.width >= 710; }

static void checkTranslation(const Language& language) {
    for (auto [key, text] : languageTexts(language.type)->entries()) {
        const auto english = languageTexts(ELanguageType::en)->find(key);
        if (!english) warning("config/language/%s: %s is no English text", language.folder, key);
        else if (valuesIn(text) != valuesIn(*english))
            warning("config/language/%s: %s shows other values than the English text", language.folder, key);
        if (key.starts_with("EErrorCode.") && isErrorTooWide(text))
            warning("config/language/%s: %s doesn't fit into one line", language.folder, key);
    }
}

// Looks at whole ids, as in getStringTable(10442), and at whole keys, as in "language.hero.name.1001".
static void checkSource(const std::string& file) {
    const auto source = readFile(file).value_or("");
    auto check = [&](std::string_view before, std::string_view letters, std::string_view after,
                     std::string_view family) {
        for (std::size_t at = 0; (at = source.find(before, at)) != source.npos;) {
            at += before.size();
            // Where the letters run to the end of the file, this stops at the last character, so
            // that source[end] exists.
            const auto end = std::min(source.find_first_not_of(letters, at), source.size() - 1);
            const auto key = std::string(family) + source.substr(at, end - at);
            // Keys that are put together at run time are passed over: "language.hero.name."
            // doesn't end in a digit, and getStringTable(id) leaves just "stringTable.".
            if (!std::isdigit(key.back()) || after.find(source[end]) == after.npos || hasText(key)) continue;
            const auto line = 1 + std::count(source.begin(), source.begin() + at, '\n');
            warning("%s:%d: %s has no text in config/language/english", file, line, key);
        }
    };
    check("StringTable(", "0123456789", "),", "stringTable.");
    check("\"language.", "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.", "\"", "language.");
}

void checkTexts() {
    std::set<std::string_view> folders{""};
    for (auto& language : allLanguages()) {
        // The set starts with the empty folder, so a language without texts is skipped before its
        // null table is used. A folder shared by two languages, as english is, is checked once.
        if (!folders.insert(language.folder).second) continue;
        checkTranslation(language);
        for (auto& file : listFiles(format("config/language/%s", language.folder)))
            if (!TextTable::isModule(file)) warning("config/language/%s/%s is never read", language.folder, file);
    }
    for (auto& file : listFiles("game"))
        if (file.ends_with(".cpp") || file.ends_with(".h")) checkSource("game/" + file);
    for (auto& shown : layoutTexts())
        if (!hasText(shown.text))
            warning("%s: config/language/english/layoutTexts.txt lacks the line\n%s", shown.where, shown.text);
}
