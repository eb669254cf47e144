#include "game/common/text/comment.h"

#include "game/common/text/language.h"
#include "game/common/text/markup.h"

std::string getCommentFault(std::string_view trimmed) {
    if (trimmed.empty()) return getStringTable(11160);                             // "Write something first."
    if (filter_spec_chars(trimmed).removed) return getStringTable(10764);          // characters that aren't allowed
    if (!isValidText(filter_spec_chars_2(trimmed))) return getStringTable(10758);  // a banned word
    if (trimmed.size() <= MAX_CHAT_LEN) return "";
    const auto fitting = letterCount(trimmed) * MAX_CHAT_LEN / trimmed.size();  // a Chinese letter takes three bytes
    return getStringTable(11693, int(fitting));                                 // "At most %d letters"
}
