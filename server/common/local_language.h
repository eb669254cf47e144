// The language in which invented players write texts that are kept: the last one that the player's client has named.
#pragma once
#include "game/common/text/language.h"

inline ELanguageType localLanguage = ELanguageType::en;

// Empty if there is no such text.
inline std::string inLocalLanguage(std::string_view key) {
    for (ELanguageType language : {localLanguage, ELanguageType::en})
        if (auto* texts = languageTexts(language))
            if (auto text = texts->find(key)) return std::string(*text);
    return "";
}
