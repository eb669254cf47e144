// Finds windows that only their samples open. Follows the names in the game's code, from everything that registers
// itself (answers, links, handlers) to each openWnd<...>. Whether a player can really get there is tested by
// tests/whole/ways_test.cpp.
#include <iterator>
#include <regex>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/common/window/base_wnd.h"
#include "workshop/commands.h"

namespace {
using Names = std::set<std::string>;

// No code opens these, on purpose.
const Names Spare = {
    "tzGalleryWnd",       // shows the toolkit's controls to developers
    "tzAwardFoldWnd",     // no feature needs awards revealed one by one,
    "tzSkipWnd",          // ... a button that skips,
    "tzPreviewWnd",       // ... or pages about a coming feature
    "qnTalkWnd",          // the tutorial's own dialogues do the talking
    "tzGuideFirstWnd",    // guides begin inside their features
    "tzHeroAttrWnd",      // the hero's details already list the attributes
    "tzMowenChangeWnd",   // runes are changed on the hero's rune tab
    "tzTechTipWnd",       // a legend's skills are explained in its own window
    "tzShowTechStarWnd",  // ... which also shows their new level
    "tzMirageRuleWnd",    // the mirage uses the common rule window
    "tzMonopolyHeroWnd",  // the board shows its six heroes itself
};

// Splits a file into top-level statements: whatever begins in the first column.
std::vector<std::string> statementsOf(const std::string& file) {
    std::vector<std::string> statements(1);
    for (const std::string& line : split(readFile(file).value_or(""), "\n")) {
        const std::string code = rtrim(line.substr(0, line.find("//")));
        const bool begins = !code.empty() && (std::isalpha(code.front()) || code.starts_with("[["));
        if (begins && !code.ends_with(':')) statements.emplace_back();  // not at "public:"
        statements.back() += code + "\n";
    }
    return statements;
}

// The name by which other code uses a class, opener or function. Empty: it runs, or may run, by itself.
std::string nameOf(const std::string& statement, bool inHeader) {
    static const std::regex type(R"(^(?:class|struct) (\w+))"), function(R"(^[^(=]*[ :*&](\w+)\()");
    static const std::regex opener(R"(^inline Opener<.*> (\w+);)"),
        opens(R"(^(?:static )?const bool \w+ =\s+(\w+)\.by\()");
    const std::string head = statement.substr(0, 200);
    const bool mayBeVariable = !inHeader && head.find(") {") == head.npos;
    std::smatch found;
    if (std::regex_search(head, found, type) || std::regex_search(head, found, opener)) return found[1];
    if (statement.find(".by(") == statement.rfind(".by(") && std::regex_search(head, found, opens)) return found[1];
    return !mayBeVariable && std::regex_search(head, found, function) ? found[1].str() : "";
}

std::vector<std::string> wordsOf(std::string code) {
    std::ranges::replace_if(code, [](unsigned char letter) { return !std::isalnum(letter) && letter != '_'; }, ' ');
    std::istringstream words(code);
    return {std::istream_iterator<std::string>(words), {}};
}

Names findOpenedWindows() {
    std::map<std::string, std::string> code;  // by name; entries are taken out once followed
    for (auto& file : listFiles("game"))
        for (auto& statement : statementsOf("game/" + file))
            if (!statement.starts_with("WINDOW(")) code[nameOf(statement, file.ends_with(".h"))] += statement;
    for (auto& file : listFiles("app")) code[""] += readFile("app/" + file).value_or("");

    Names opened;
    for (std::vector<std::string> toFollow{code.extract("").mapped()}; !toFollow.empty();) {
        const auto words = wordsOf(toFollow.back());
        toFollow.pop_back();
        for (std::size_t i = 0; i < words.size(); ++i) {
            const bool isOpened = i && words[i - 1].starts_with("open");  // openWnd<tzMailWnd>, openEvent<...>
            if (isOpened) opened.insert(words[i]);
            if (i && (words[i - 1] == "findWnd" || words[i - 1] == "hideWnd")) continue;
            if (auto named = code.extract(words[i])) toFollow.push_back(std::move(named.mapped()));
        }
    }
    return opened;
}
}

void checkUnopenedWindows() {
    const Names opened = findOpenedWindows();
    for (auto& [name, open] : windowSamples()) {
        if (name.find("__") != name.npos) continue;  // another sample of the same window
        if (!opened.contains(name) && !Spare.contains(name)) warning("nothing but its sample opens %s", name);
        if (opened.contains(name) && Spare.contains(name)) warning("%s is no longer a spare window", name);
    }
}
