#pragma once
#include "engine/base/text.h"

// What texts hold beside their words, and what players may write.

// Replaces every key that stands in 【】, 「」 or [] by its text. The brackets stay; on request [ and ] go once a key
// in them had a text.
std::string GetTempStringTranslate(std::string_view text, bool keepBrackets = true);

// A text that the server sends as the key of a template and the values for it, which can be keys themselves.
std::string getContentString(std::string_view label, const std::vector<std::string>& params);

// "[color=0xFF4A4A]Hi[/color]", which rich labels draw in that colour
std::string getRichColorString(std::string_view text, std::string_view colour);
std::string removeColorString(std::string_view text);
std::string withoutMarkup(std::string_view typed);  // looks the same, but does nothing inside a text that has colours

std::vector<std::string> stringSplit(std::string_view text);  // lines, each with its line feed
// At most `limit` pieces; what follows them is dropped. 0 takes all.
std::vector<std::string> Split(std::string_view text, std::string_view separator, int limit = 0);

bool isValidText(std::string_view text);          // no quotes, no backslash, no word of config/tz_sensitive.txt
bool showsNothing(std::string_view text);         // blanks and invisible letters alone
std::string repValidText(std::string_view text);  // such words masked with *
Filtered isValidNameWith_1to9And_AtoZ(std::string_view text);
Filtered isValidNameWith_0to9(std::string_view text);
