/*
 * Chooses the language and finds texts in it. A language comes from the settings, the phone or a
 * given word, and passes through use(), which sets the globals and tells the engine's layouts and
 * text shaping about it. Lookups then read g_eLanguage each time, try that language's table, then
 * the English one, and at last return the key itself. Tables are shared by folder, so languages
 * with the same folder use the same texts.
 */
#include "game/common/text/language.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/draw/line_ends.h"
#include "engine/scene/layout/layout.h"
#include "game/common/text/markup.h"

using enum ELanguageType;

// Holds until use() runs for the first time.
ELanguageType g_eLanguage = zh_tw;
int g_FontSizeAdd = 0;

// The order matters for searches by phone code, which take the first match: both Chinese rows have
// "zh", and zh_cn comes first.
static constexpr Language languages[] = {
    {zh_cn, "zh_cn", "zh", "chinese"}, {zh_tw, "zh_tw", "zh", "traditional"},
    {en, "en", "en", "english"},       {ms, "ms", "", "english"},
    {vi, "vi", "vi", "vietnam"},       {id, "id", "id", "indonesia"},
    {ja, "ja", "ja", "japan"},         {ko, "ko", "ko", "korea"},
    {th, "th", "th", "thai"},          {ru, "ru", "ru", "russian", -2},
    {de, "de", "de", "german"},        {fr, "fr", "fr", "french", -2},
    {spa, "spa", "es", "spanish"},     {pt, "pt", "pt", "portuguese"},
    {it, "it", "it", "italian"},       {tr, "tr", "tr", "turkish"},
    {ara, "ara", "ar", "arabic"},      {ph, "ph", "", ""},
};
std::span<const Language> allLanguages() { return languages; }

// Damage, critical, season, stamina, elite, rune
static const AtStart thai([] { thaiLoanwords = {"ดาเมจ", "คริติคอล", "ซีซัน", "สตามิน่า", "อีลิท", "รูน"}; });

// Null for a number that has no row, which a stored setting may hold.
static const Language* rowOf(ELanguageType type) {
    auto row = std::ranges::find(languages, type, &Language::type);
    return row == std::end(languages) ? nullptr : row;
}

static ELanguageType phoneLanguage(std::string_view phoneInfo) {
    // The locale keeps its bar, and is empty if there is no bar: "zh|zh_TW" splits into "zh" and
    // "|zh_TW".
    const auto line = std::min(phoneInfo.find('|'), phoneInfo.size());
    const auto code = phoneInfo.substr(0, line), locale = phoneInfo.substr(line);
    if (code.empty()) return zh_cn;
    // Chinese counts as traditional unless the locale names mainland China in one of these two
    // spellings.
    if (code == "zh") return locale.find("zh_CN") != locale.npos || locale == "|zh-Hans-CN" ? zh_cn : zh_tw;
    if (code == "in") return id;    // older phones say this
    if (code == "ara") return ara;  // some channels say this
    auto row = std::ranges::find(languages, code, &Language::phoneCode);
    return row == std::end(languages) ? en : row->type;
}

// Switches the running game without storing the choice. The language must have a row, as rowOf's
// result is used unchecked.
static void use(ELanguageType language) {
    g_eLanguage = language;
    g_FontSizeAdd = rowOf(language)->fontSizeAdd;
    layoutSizeAdd = float(g_FontSizeAdd);
    layoutText = getLayoutTable;
    const Language& row = *rowOf(language);
    // "zh" can't tell the two Chinese languages apart, so they pass their key, as does a language
    // without a phone code. isLanguageZh() reads g_eLanguage, which therefore has to be set first.
    setTextLanguage(std::string(isLanguageZh() || row.phoneCode.empty() ? row.key : row.phoneCode));
}

void initLanguageConfig(std::string_view phoneInfo) {
    const auto stored = ELanguageType(wholeNumber(qnGameCore::getConfigValue("gamelanguage")));
    // A stored language without a row or without texts is replaced by the phone's, and that one is
    // stored for the next start.
    if (auto row = rowOf(stored); row && !row->folder.empty()) use(stored);
    else setLanguageConfig(phoneLanguage(phoneInfo));
}

void setLanguageConfig(ELanguageType language) {
    use(language);
    qnGameCore::setConfigValue("gamelanguage", language);
}

bool useLanguage(std::string_view word) {
    auto row = std::ranges::find(languages, word, &Language::key);
    // Keys go first, then phone codes: "spa" is found by its key, "es" by its code, and "zh" gives
    // zh_cn.
    if (row == std::end(languages)) row = std::ranges::find(languages, word, &Language::phoneCode);
    if (row == std::end(languages) || row->folder.empty()) return false;
    use(row->type);
    return true;
}

const TextTable* languageTexts(ELanguageType language) {
    // A map keeps its entries in place when others are added, so the pointers handed out stay
    // valid.
    static std::map<std::string_view, TextTable> tables;
    auto row = rowOf(language);
    if (!row || row->folder.empty()) return nullptr;
    auto found = tables.find(row->folder);
    if (found == tables.end()) found = tables.emplace(row->folder, "config/language/" + std::string(row->folder)).first;
    return &found->second;
}

static std::string lookUp(std::string_view key) {
    auto texts = languageTexts(g_eLanguage);
    auto found = texts ? texts->find(key) : std::nullopt;
    // Only a language that has a table falls back to English; without one, the key comes back.
    // English has a folder, so its pointer isn't null.
    if (texts && !found) found = languageTexts(en)->find(key);  // not translated
    return std::string(found.value_or(key));
}

// The texts of layouts are keys, too, but a player or a mail may be called "Victory", and must not be translated.
std::string getConfigTable(std::string_view key) {
    const auto begins = [key](std::string_view family) { return key.starts_with(family); };
    const bool isKey = begins("language.") || begins("stringTable.") || begins("EErrorCode.");
    return isKey ? lookUp(key) : std::string(key);
}

bool hasText(std::string_view key) { return languageTexts(en)->find(key).has_value(); }

// The English texts are complete, so a number without one is a mistake.
static std::string numbered(std::string_view family, int number) {
    // The id becomes a key, 10434 in stringTable giving "stringTable.10434". Getting the same key
    // back is the sign that no text was found.
    const auto key = format("%s.%d", family, number);
    auto text = getConfigTable(key);
    if (text == key && g_eLanguage == en) warning("%s has no text in config/language/english", key);
    return text;
}
std::string getStringTable(int id) { return numbered("stringTable", id); }
std::string getErrorCodeMap(int code) { return numbered("EErrorCode", code); }
// Looks up any text, without getConfigTable's test for key families, because a layout's own
// wording serves as the key.
std::string getLayoutTable(std::string_view text) { return lookUp(text); }
std::string getSubjectStringTable(int id) { return GetTempStringTranslate(getStringTable(id), false); }

std::string getLanguageFontName() { return g_eLanguage == zh_tw ? "ui/font/qnft_fan.ttf" : "ui/font/qnft.ttf"; }
std::string getLanguageRandomName() {
    return g_eLanguage == zh_cn ? "config/language/random_name_chinese" : "config/language/random_name_english";
}
std::string getLanguageKey() { return std::string(rowOf(g_eLanguage)->key); }
bool isLanguageZh() { return g_eLanguage == zh_cn || g_eLanguage == zh_tw; }
bool isLanguageLong() { return !isLanguageZh() && g_eLanguage != ja && g_eLanguage != ko; }
