#include "game/common/text/word_forms.h"

#include "engine/base/at_start.h"
#include "engine/base/text.h"
#include "engine/base/word_forms.h"
#include "game/common/text/markup.h"

// The last number in the text. None, one with a unit as in "1K", or one that is absurdly long counts as many.
static std::int64_t lastNumber(std::string_view text) {
    std::int64_t number = 1000;
    const auto end = text.find_last_of("0123456789") + 1;
    if (!end || (end < text.size() && std::isalpha(static_cast<unsigned char>(text[end])))) return number;
    const auto begin = text.substr(0, end).find_last_not_of("0123456789,.") + 1;
    readNumber(replaceAll(replaceAll(text.substr(begin, end - begin), ",", ""), ".", ""), number);
    return number;
}

// As it is read aloud: closing brackets and quotation marks are silent.
static bool endsWithConsonant(std::string_view text) {
    constexpr char32_t FirstSyllable = 0xAC00, LastSyllable = 0xD7A3, Endings = 28;
    bool consonant = false;
    while (!text.empty()) {
        const auto letter = takeLetter(text).code;
        if (letter >= FirstSyllable && letter <= LastSyllable) consonant = (letter - FirstSyllable) % Endings;
        else if (letter < 0x80 && std::isalnum(int(letter))) consonant = std::strchr("013678LMNlmn", int(letter));
    }
    return consonant;
}

static std::size_t formBehind(std::string_view before) {
    const auto text = removeColorString(before);
    if (g_eLanguage == ELanguageType::ko) return endsWithConsonant(text) ? 0 : 1;
    const auto number = lastNumber(text), ones = number % 10, tens = number % 100 - ones;
    switch (g_eLanguage) {
        case ELanguageType::ru: return tens == 10 || ones == 0 || ones > 4 ? 2 : ones > 1 ? 1 : 0;
        case ELanguageType::ara: return number % 100 >= 3 && number % 100 <= 10 ? 1 : 0;
        case ELanguageType::fr:
        case ELanguageType::pt: return number > 1 ? 1 : 0;
        default: return number != 1 ? 1 : 0;
    }
}

// Set at start-up, so that texts are right however the language was chosen.
static const AtStart rule([] { wordForm = formBehind; });

std::size_t wordFormCount(ELanguageType language) { return language == ELanguageType::ru ? 3 : 2; }
