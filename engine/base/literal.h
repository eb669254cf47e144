// Values written as literals: 12, "text", true, and tables such as {1, 2, {x = 3}, ["a b"] = 4}. They are parsed as
// data, never run. A table with the keys 1 to n becomes a list, any other a map whose number keys become texts.
#pragma once
#include "engine/base/json.h"

std::string jxSerialize(const Json& value);  // null gives an empty text
Json jxUnserialize(std::string_view text);   // "nil" gives null, anything that isn't a literal an empty list
Json parseStr2Table(std::string_view text);  // the same in square brackets: [101, 102, [3, 4]]
inline Json parseContains(std::string_view text) { return parseStr2Table(text); }
