// Five checks of the texts of the present language, for translators. What they find goes to the log, a line for each.
#pragma once
#include "engine/std.h"

enum class TextCheck { Placeholders, LeftInChinese, ErrorWidths, VipWidths, ButtonWidths };

struct CheckedTexts {
    std::string last;      // the text that was tried last
    bool finished = true;  // false: that text can't be formatted, and the last line of the log names it
};
CheckedTexts runTextCheck(TextCheck check);

std::vector<std::string> findFormatError(const std::string& text);  // a finding for each slip in its placeholders
