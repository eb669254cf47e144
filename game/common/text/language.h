#pragma once
#include "engine/base/format.h"
#include "game/common/text/text_table.h"

// The player's language, and every text that the game shows.
//
//     label.setText(getStringTable(10434));                   // "My characters"
//     label.setText(getStringTable(10446, 100, 20, "Gold"));  // "Spend 100 diamonds for 20 Gold?"
//     label.setText(getConfigTable(row.name));                // "language.hero.name.1001" shows as "Caesar"
//
// config/language/README.md explains where the texts are. A key without a text is shown as it is.

// These numbers are stored on the device and sent to the account service.
enum class ELanguageType { zh_cn = 1, zh_tw, en, ms, vi, id, ja, ko, th, ru, de, fr, spa, pt, it, tr, ara, ph };

struct Language {
    ELanguageType type;
    std::string_view key;        // in web links
    std::string_view phoneCode;  // as reported by phones
    std::string_view folder;     // of its texts; ph has none
    int fontSizeAdd = 0;         // smaller letters for languages with long words
};
std::span<const Language> allLanguages();

extern ELanguageType g_eLanguage;
extern int g_FontSizeAdd;  // added to the size of every label

// Uses the stored language or, on the first start, the phone's. `phoneInfo`: its code and locale, "pt|pt_BR".
void initLanguageConfig(std::string_view phoneInfo);
void setLanguageConfig(ELanguageType language);
// Sets the language for this run only, by its key or a phone's code. False: no such language.
bool useLanguage(std::string_view word);

std::string getConfigTable(std::string_view key);
bool hasText(std::string_view key);  // otherwise getConfigTable returns the key
std::string getStringTable(int id);
std::string getErrorCodeMap(int code);
std::string getLayoutTable(std::string_view text);  // translates a text of a layout
std::string getSubjectStringTable(int id);          // with the keys in it replaced by their texts: see markup.h

template <class... T>
std::string getStringTable(int id, const T&... values) {
    return format(getStringTable(id), values...);
}

std::string getLanguageFontName();
std::string getLanguageRandomName();  // file with names to choose from
std::string getLanguageKey();
bool isLanguageZh();
bool isLanguageLong();  // needs more room than Chinese, Japanese and Korean

// All texts of a language, loaded on first use and then kept; null if there are none.
const TextTable* languageTexts(ELanguageType language);
