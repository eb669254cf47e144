// Five text checks for translators, in the current language. Each finding is a line in the log.
#pragma once
#include "engine/std.h"

enum class TextCheck { Placeholders, LeftInChinese, ErrorWidths, VipWidths, ButtonWidths };

struct CheckedTexts {
    std::string last;      // the text checked last
    bool finished = true;  // false: that text can't be formatted; the log's last line names it
};
CheckedTexts runTextCheck(TextCheck check);

std::vector<std::string> findFormatError(const std::string& text);  // one finding per wrong placeholder
std::set<int> valuesIn(std::string_view text);                      // which values a text shows, counted from 1
bool isErrorTooWide(std::string_view text);                         // for the single line of a toast
