/*
 * Writes numbers with the signs of the current language, which is looked up on each call.
 * `percent` builds on `decimal`, and `thousandsSign` follows the same list of languages, so a
 * comma never serves both purposes in one language.
 */
#include "game/common/text/percent.h"

#include "engine/base/text.h"
#include "game/common/text/language.h"

using enum ELanguageType;

static bool isOneOf(std::initializer_list<ELanguageType> languages) {
    return std::ranges::count(languages, g_eLanguage);
}

static bool hasDecimalComma() { return isOneOf({vi, id, ru, de, fr, spa, pt, it, tr}); }

std::string decimal(double number, int places) {
    // Fourteen digits hide floating-point noise.
    const auto digits = places < 0 ? format("%.14g", number) : format(format("%%.%df", places), number);
    return hasDecimalComma() ? replaceAll(digits, ".", ",") : digits;
}

std::string percent(double number, int places) {
    // Taken off first, so that the minus also precedes a leading percent sign: "-%5" in Turkish.
    if (number < 0) return "-" + percent(-number, places);
    const auto digits = decimal(number, places);
    if (g_eLanguage == tr) return "%" + digits;
    return digits + (isOneOf({ru, de, fr}) ? "\u00A0%" : "%");
}

std::string_view thousandsSign() { return isOneOf({ru, fr}) ? "\u00A0" : hasDecimalComma() ? "." : ","; }
