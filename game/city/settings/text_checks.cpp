/*
 * Runs one of five checks over the game's texts in the current language and logs what it finds.
 * runTextCheck makes a new Checker for each run, lets one of its methods collect texts from the
 * tables, and returns its result. The placeholder check fills texts with recognisable numbers and
 * searches them for misspelt patterns; the width checks shape them as they would be drawn. A check
 * that gets through ends with a closing line in the log. The placeholder check stops at the first
 * text that asks for more values than the game supplies, and leaves that text in the result.
 */
#include "game/city/settings/text_checks.h"

#include "engine/base/log.h"
#include "engine/scene/canvas.h"
#include "engine/scene/layout/check.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/text/language.h"
#include "game/common/text/markup.h"

// "% s" is a placeholder torn apart, but "50% stronger" is none.
static bool isTorn(const std::string& text, const std::string& pattern) {
    bool found = false;
    for (auto at = text.find(pattern); at != text.npos; at = text.find(pattern, at + 1)) {
        // One occurrence after a digit clears the whole text for this pattern. The cast is needed
        // because isdigit is undefined for negative values, which the bytes of non-English letters
        // have where char is signed.
        if (at > 0 && std::isdigit(static_cast<unsigned char>(text[at - 1]))) return false;
        found = true;
    }
    return found;
}

// A text can be returned several times, once for each rule that it breaks. The capital patterns
// are appended to their finding, so that the log tells them apart; the other findings are the bare
// text.
std::vector<std::string> findFormatError(const std::string& text) {
    auto has = [&](const std::string& part) { return text.find(part) != text.npos; };
    // Looks for a percent sign directly after a placeholder that is neither doubled nor the start
    // of the next one. "%d% off" is found, "%d%% off" and "%d%s" are not. The exceptions are
    // searched for in the whole text, not just at the place of the match.
    auto lonePercentAfter = [&](const std::string& value) {
        return has(value + "%") && !has(value + "%%") && !has(value + "%s") && !has(value + "%d");
    };
    std::vector<std::string> findings;
    if (lonePercentAfter("%s") || lonePercentAfter("%d")) findings.push_back(text);
    if (isTorn(text, "% s") || isTorn(text, "% d")) findings.push_back(text);
    for (std::string capital : {"%D", "%S", "% D", "% S"})
        if (has(capital)) findings.push_back(text + "%" + capital);
    return findings;
}

// Fills the text with numbers that no text contains, and then looks for them.
std::set<int> valuesIn(std::string_view text) {
    // Value number i + 1 is filled in as 7070700 + i, so a result that contains 7070700 and
    // 7070702 gives {1, 3}. The numbers all have seven digits, so none of them is a part of
    // another. Values after the twentieth aren't noticed.
    static constexpr int first = 7'070'700;
    std::vector<FormatValue> values;
    for (int i = 0; i < 20; ++i) values.emplace_back(first + i);
    const auto filled = formatValues(text, values);
    std::set<int> found;
    for (int i = 0; i < 20; ++i)
        if (filled.find(std::to_string(first + i)) != filled.npos) found.insert(i + 1);
    return found;
}

// A width of exactly 710 already counts as too wide.
bool isErrorTooWide(std::string_view text) { return shapeText(text, {.size = 24})->size.width >= 710; }

namespace {
class Checker {
public:
    CheckedTexts result;

    void placeholders() {
        constexpr int FirstText = 10001, LastText = 15000, Senders = 30;
        // These texts are only searched for wrong patterns. How many values they may use isn't
        // known here, so they don't go through family().
        for (int id = FirstText; id <= LastText; ++id) screen(getConfigTable(format("stringTable.%d", id)));
        family("formationSkill:", qnFormationSkillCsvTable.records(),
               [](auto& row) { return Text{row.id, row.getSkillLabel(1)}; });
        family("heroSkill:", qnHeroSkillTable.records(),
               [](auto& row) { return Text{row.id, row.shortDescription() + "\n" + row.description()}; });
        family("viptdesc:", qnViptequandescTable.records(), [](auto& row) { return Text{nameOf(row), row.text()}; });
        // The last argument of Text is the highest value that the text may use, here 2. The
        // families above leave it at 0, because their text comes ready from the row or its
        // getters.
        family("taskType:", qnTaskTypeTable.records(), [](auto& row) { return Text{row.type, row.desc, 2}; });
        family("chatTemp:", qnChatTempTable.records(), [](auto& row) { return Text{row.id, row.temp, 4}; });
        family("logTemp:", qnLogTempTable.records(), [](auto& row) { return Text{row.id, row.temp, 8}; });
        // The senders have no table of records, so the numbers 1 to 30 stand in for one, and
        // family() can walk them in the same way.
        std::vector<int> senders(Senders);
        std::iota(senders.begin(), senders.end(), 1);
        family("mailTemp:", senders,
               [](int id) { return Text{id, getConfigTable(format("language.mailTemp.sender_name.%d", id)), 8}; });
        family("scrollTemp:", qnScrollTempTable.records(), [](auto& row) { return Text{row.id, row.temp, 15}; });
        family("Flag:", qnFlagTable.records(), [](auto& row) {
            // The description is searched here on the side; the text that goes through tryOut() is
            // the skill's label.
            screen(row.desc);
            return Text{row.id, row.getSkillLabel(1, 2)};
        });
    }

    // Goes through the English keys and lists those whose text in the current language equals the
    // Chinese one or is "#N/A". Empty texts are passed over. A text that is rightly the same in
    // both languages is listed too. In Chinese itself the comparison would match everywhere, so
    // nothing is listed.
    void leftInChinese() {
        auto own = languageTexts(g_eLanguage), chinese = languageTexts(ELanguageType::zh_cn);
        for (auto [key, english] : languageTexts(ELanguageType::en)->entries()) {
            auto text = own->find(key);
            if (isLanguageZh() || !key.starts_with("language.") || text == "") continue;
            if (text == chinese->find(key) || text == "#N/A") log("key:", key);
        }
        close("key:");
    }

    void errorWidths() {
        constexpr int FirstCode = 29999, LastCode = 35205;
        for (int code = FirstCode; code <= LastCode; ++code)
            if (auto key = format("EErrorCode.%d", code);
                hasText(key) && isErrorTooWide(result.last = getConfigTable(key)))
                log("errorCode UI:", code);
        close("errorCode:");
    }

    void vipWidths() {
        constexpr float Frame = 690;
        for (auto& row : qnViptequandescTable.records()) {
            // Colour marks are taken out first, or their characters would add to the measured
            // width.
            result.last = removeColorString(row.text());
            if (shapeText(result.last, {.size = 20})->size.width >= Frame) log("viptdesc UI:", nameOf(row));
        }
        close("viptdesc:");
    }

    void buttonWidths() {
        for (auto& title : wideTitles()) logWithText("xml:key", title.written + "    " + title.shown);
        close("xml:");
    }

private:
    struct Text {
        // Numbers and strings both become text here, so that a family can be named by either.
        Text(const FormatValue& id, std::string text, int values = 0)
            : id(format("%s", id)), text(std::move(text)), values(values) {}
        std::string id, text;
        int values;  // most values the game fills in; 0: already filled in
    };

    // `rows` may be anything that can be iterated, and `textOf` makes a Text of one element. After
    // a failure the closing line is left out, and the families that follow return at once.
    template <class Rows, class TextOf>
    void family(const char* tag, const Rows& rows, TextOf textOf) {
        if (!result.finished) return;
        for (auto& row : rows) {
            Text text = textOf(row);
            // Logged before the attempt, so that after a failure the last line names the culprit.
            log(tag, text.id);
            if (!(result.finished = tryOut(text))) return;
        }
        close(tag);
    }
    bool tryOut(const Text& text) {
        result.last = text.text;
        if (text.values == 0) return true;
        // The set is sorted, so its last element is the highest value used. With a limit of 2, a
        // text that shows {1, 3} fails, while one that shows only {1} passes. This comes before
        // screen(), which could add lines after the one that names the text.
        if (auto wanted = valuesIn(text.text); !wanted.empty() && *wanted.rbegin() > text.values) return false;
        screen(text.text);
        std::vector<FormatValue> samples;
        // Fills in 1, 2, 3 and so on, which leaves a readable example in result.last.
        for (int i = 1; i <= text.values; ++i) samples.emplace_back(i);
        result.last = formatValues(text.text, samples);
        return true;
    }
    static void screen(const std::string& text) {
        for (auto& finding : findFormatError(text)) logWithText("formatError:", finding);
    }

    // Level 3 with id 2 becomes "3.2".
    static std::string nameOf(const VipDescRow& row) { return format("%d.%d", row.level, row.id); }
    static constexpr const char* Dashes = "-------------------";
    static void log(const char* tag, const FormatValue& item) {
        logLine(format("%d%s %s%s %s", g_eLanguage, Dashes, tag, item, Dashes));
    }
    static void logWithText(const char* tag, const std::string& text) {
        logLine(format("%d%s %s %s%s", g_eLanguage, Dashes, tag, Dashes, text));
    }
    static void close(const char* tag) { log(tag, " OKOKOKOKOK"); }
};
}

CheckedTexts runTextCheck(TextCheck check) {
    Checker checker;
    switch (check) {
        case TextCheck::Placeholders: checker.placeholders(); break;
        case TextCheck::LeftInChinese: checker.leftInChinese(); break;
        case TextCheck::ErrorWidths: checker.errorWidths(); break;
        case TextCheck::VipWidths: checker.vipWidths(); break;
        case TextCheck::ButtonWidths: checker.buttonWidths(); break;
    }
    return checker.result;
}
