#pragma once
#include "engine/base/text.h"

// Keys and colours in texts, and the rules for what players may write.

// Replaces every key in 【】, 「」 or [] by its text. The brackets stay; with `keepBrackets` off, [ and ] are removed
// around keys that had a text.
std::string GetTempStringTranslate(std::string_view text, bool keepBrackets = true);

// Fills in a text template from the server. The values can be keys themselves.
std::string getContentString(std::string_view label, const std::vector<std::string>& params);

// "[color=0xFF4A4A]Hi[/color]", which labels draw in that colour
std::string getRichColorString(std::string_view text, std::string_view colour);
std::string removeColorString(std::string_view text);
std::string withoutMarkup(std::string_view typed);  // for a name inside a text: neither colours nor turns the rest

std::vector<std::string> stringSplit(std::string_view text);  // lines, each with its line feed
// Returns at most `limit` pieces and drops the rest; 0: no limit.
std::vector<std::string> Split(std::string_view text, std::string_view separator, int limit = 0);

bool isValidText(std::string_view text);          // no quotes, backslashes or words from config/tz_sensitive.txt
bool showsNothing(std::string_view text);         // only blanks and invisible characters
std::string repValidText(std::string_view text);  // with banned words masked by *
Filtered isValidNameWith_1to9And_AtoZ(std::string_view text);
Filtered isValidNameWith_0to9(std::string_view text);
