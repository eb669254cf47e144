#pragma once
#include "engine/std.h"

// For `run --check`: warns of lines in text modules that can't be read or that repeat a key, of translations that lack
// a value or have no English text, and of texts that sources or layouts use but the English folder lacks.
void checkTexts();

// Whether the English folder has a text; used by the checks of tables and layouts.
bool hasText(std::string_view key);

std::set<int> valuesIn(std::string_view text);  // which values a text shows, counted from 1
bool isErrorTooWide(std::string_view text);     // for the single line of a toast
