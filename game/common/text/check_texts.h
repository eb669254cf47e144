#pragma once
#include "engine/std.h"

// For `run --check`: warns of every line of a text module that can't be read or repeats a key, of translations that lost a value or have
// no English text beside them, and of texts that sources or layouts use and the English folder lacks.
void checkTexts();

// Whether the English folder has a text: for the checks of tables and layouts.
bool hasText(std::string_view key);

std::set<int> valuesIn(std::string_view text);  // which values a text shows, counted from 1
bool isErrorTooWide(std::string_view text);     // for the one line of a toast
