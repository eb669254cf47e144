#pragma once
#include "engine/base/format.h"
#include "game/common/text/text_table.h"

// The player's language, and every text that the game shows.
//
//     label.setText(getStringTable(10434));                   // "My characters"
//     label.setText(getStringTable(10446, 100, 20, "Gold"));  // "Spend 100 diamonds for 20 Gold?"
//     label.setText(getConfigTable(row.name));                // "language.hero.name.1001" shows as "Caesar"
//
// config/language/README.md tells where the texts stand. A key without a text shows as the key itself.

// The numbers are kept on the device and sent to the account service.
enum class ELanguageType { zh_cn = 1, zh_tw, en, ms, vi, id, ja, ko, th, ru, de, fr, spa, pt, it, tr, ara, ph };

struct Language {
    ELanguageType type;
    std::string_view key;        // as web links name it
    std::string_view phoneCode;  // as phones name it
    std::string_view folder;     // of its texts; ph has none
    int fontSizeAdd = 0;         // languages with long words are set smaller
};
std::span<const Language> allLanguages();

extern ELanguageType g_eLanguage;
extern int g_FontSizeAdd;  // added to the size of every label

// The stored language or, at the first start, that of the phone: its code and locale, "pt|pt_BR".
void initLanguageConfig(std::string_view phoneInfo);
void setLanguageConfig(ELanguageType language);
// For this run only: by its key or a phone's code. False: there is no such language.
bool useLanguage(std::string_view word);

std::string getConfigTable(std::string_view key);
std::string getStringTable(int id);
std::string getErrorCodeMap(int code);
std::string getLayoutTable(std::string_view text);  // the translation of a text that stands in a layout
std::string getSubjectStringTable(int id);          // with the texts of the keys in it: see markup.h

template <class... T>
std::string getStringTable(int id, const T&... values) {
    return format(getStringTable(id), values...);
}

std::string getLanguageFontName();
std::string getLanguageRandomName();  // the file of names to choose from
std::string getLanguageKey();
bool isLanguageZh();
bool isLanguageLong();  // writes words where Chinese, Japanese and Korean need a few characters

// All texts of a language, read when first asked for and kept; null where there are none.
const TextTable* languageTexts(ELanguageType language);
