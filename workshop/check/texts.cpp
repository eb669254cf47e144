// Warns of lines in text modules that can't be read or that repeat a key, of translations that lack a value or have no
// English text, and of texts that sources or layouts use but the English folder lacks.
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/scene/layout/check.h"
#include "game/city/settings/text_checks.h"
#include "game/common/text/language.h"
#include "game/common/text/word_forms.h"
#include "workshop/commands.h"

// "{round|rounds}" must have as many forms as the language needs.
static bool hasAllForms(std::string_view text, std::size_t wanted) {
    for (std::size_t at = 0; (at = text.find('{', at)) != text.npos; ++at) {
        const auto end = text.find('}', at);
        if (end == text.npos || split(text.substr(at, end - at), "|").size() != wanted) return false;
    }
    return true;
}

// Colours and the keys of other texts: "color=0xFF0000", "/color", "language.homeBuild.name.1"
static std::multiset<std::string> marksIn(std::string_view text) {
    std::multiset<std::string> found;
    for (auto& piece : split(text, "[")) {
        const auto mark = piece.substr(0, piece.find(']'));
        if (mark == "/color" || mark.starts_with("color=") || mark.starts_with("language.")) found.insert(mark);
    }
    return found;
}

static void checkTranslation(const Language& language) {
    for (auto [key, text] : languageTexts(language.type)->entries()) {
        if (!hasAllForms(text, wordFormCount(language.type)))
            warning("config/language/%s: %s needs %d forms of a word", language.folder, key,
                    wordFormCount(language.type));
        const auto english = languageTexts(ELanguageType::en)->find(key);
        if (!english) warning("config/language/%s: %s is no English text", language.folder, key);
        else if (valuesIn(text) != valuesIn(*english))
            warning("config/language/%s: %s shows other values than the English text", language.folder, key);
        else if (marksIn(text) != marksIn(*english))
            warning("config/language/%s: %s has other colours or keys in [] than the English text", language.folder,
                    key);
        if (key.starts_with("EErrorCode.") && isErrorTooWide(text))
            warning("config/language/%s: %s doesn't fit into one line", language.folder, key);
    }
}

// All texts whose ids are in a piece of code. A constant also covers the texts that follow.
static std::string textsOf(std::string_view code) {
    constexpr std::string_view Digits = "0123456789";
    const int following = code.find("constexpr") == code.npos ? 0 : 2;
    std::string texts;
    for (std::size_t at = 0, end; (at = code.find_first_of(Digits, at)) != code.npos; at = end) {
        end = std::min(code.find_first_not_of(Digits, at), code.size());
        const int number = wholeNumber(code.substr(at, end - at));
        for (int id = number; id <= number + following; ++id)
            if (auto text = languageTexts(ELanguageType::en)->find(format("stringTable.%d", id)))
                texts += format(*text) + "\n";
    }
    return texts;
}

// A comment quotes the texts of the ids beside it or, on a line of its own, below it. "..." marks an omission.
static void checkComments(const std::string& file, std::string_view source) {
    const auto lines = split(source, "\n");
    auto codeOf = [](std::string_view line) { return line.substr(0, line.find("//")); };
    for (std::size_t i = 0; i < lines.size(); ++i) {
        std::string code(codeOf(lines[i]));
        const auto quotes = split(std::string_view(lines[i]).substr(code.size()), "\"");
        if (quotes.size() < 3) continue;
        if (trim(code).empty())
            for (std::size_t next = i + 1; next < std::min(i + 4, lines.size()); ++next) code += codeOf(lines[next]);
        const auto texts = textsOf(code);
        for (std::size_t quote = 1; quote < quotes.size() && !texts.empty(); quote += 2)
            if (!matches("*" + replaceAll(format(quotes[quote]), "...", "*") + "*", texts))
                warning("%s:%d: \"%s\" is another text", file, i + 1, quotes[quote]);
    }
}

// Checks whole ids, as in getStringTable(10442), and whole keys, as in "language.hero.name.1001".
static void checkSource(const std::string& file) {
    const auto source = readFile(file).value_or("");
    auto check = [&](std::string_view before, std::string_view letters, std::string_view after,
                     std::string_view family) {
        for (std::size_t at = 0; (at = source.find(before, at)) != source.npos;) {
            at += before.size();
            const auto end = std::min(source.find_first_not_of(letters, at), source.size() - 1);
            const auto key = std::string(family) + source.substr(at, end - at);
            if (!std::isdigit(key.back()) || after.find(source[end]) == after.npos || hasText(key)) continue;
            const auto line = 1 + std::count(source.begin(), source.begin() + at, '\n');
            warning("%s:%d: %s has no text in config/language/english", file, line, key);
        }
    };
    checkComments(file, source);
    check("StringTable(", "0123456789", "),", "stringTable.");
    check("\"language.", "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.", "\"", "language.");
}

void checkTexts() {
    std::set<std::string> folders{""};
    for (auto& language : allLanguages())
        if (folders.emplace(language.folder).second) checkTranslation(language);
    for (auto& path : listFiles("config/language")) {
        const auto parts = split(path, "/");
        if (parts.size() == 1) continue;
        if (folders.insert(parts[0]).second)
            warning("config/language/%s belongs to no language; README.md next to it says what is missing", parts[0]);
        if (!TextTable::isModule(parts[1]))
            warning("config/language/%s is never read: the list in game/common/text/text_table.cpp lacks it", path);
    }
    for (auto& file : listFiles("game"))
        if (file.ends_with(".cpp") || file.ends_with(".h")) checkSource("game/" + file);
    for (auto& shown : layoutTexts())
        if (!hasText(shown.text))
            warning("%s: config/language/english/layoutTexts.txt lacks the line\n%s", shown.where, shown.text);
}
