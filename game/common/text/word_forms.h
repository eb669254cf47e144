#pragma once
#include "game/common/text/language.h"

// The number of word forms that texts of a language choose from: see engine/base/word_forms.h.
//
//     %d {round|rounds}              most languages: after a one, and otherwise
//     %d {раунд|раунда|раундов}      Russian: as after 1, 2 and 5
//     %d {جولة|جولات}                Arabic: usually, and after 3 to 10
//     %s{을|를}                      Korean: after a consonant, and after a vowel
std::size_t wordFormCount(ELanguageType language);
