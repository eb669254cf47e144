#pragma once
#include "game/common/text/language.h"

// How many forms of a word the texts of a language choose from: see engine/base/word_forms.h.
//
//     %d {round|rounds}              most languages: behind a one, and else
//     %d {раунд|раунда|раундов}      Russian: as behind 1, 2 and 5
//     %d {جولة|جولات}                Arabic: usually, and behind 3 to 10
//     %s{을|를}                      Korean: behind a consonant, and behind a vowel
std::size_t wordFormCount(ELanguageType language);
