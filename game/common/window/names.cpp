/*
 * Checks names that players type. The window passes its input to checkedName, which trims it, asks
 * nameFault for the first rule it breaks and shows that as a bubble; only a valid name closes the
 * window and reaches `changeText`.
 */
#include "game/common/window/names.h"

#include "engine/base/text.h"
#include "engine/scene/edit_box.h"
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"

constexpr std::size_t MinBytes = 4;  // two Chinese characters, or four others

// The order decides which message a name with several faults gets: an empty one is also too short,
// but is told to enter something.
int nameFault(std::string_view name) {
    if (name.empty()) return 10762;                     // "Enter a name first."
    // Counts bytes after checkedName has trimmed the name, so " ab " has 2 and is too short.
    if (name.size() < MinBytes) return 11586;           // "This name is too short."
    if (filter_spec_chars(name).removed) return 10764;  // "Only the letters A to Z, digits, spaces and _, please."
    return isValidText(filter_spec_chars_2(name)) ? 0 : NameHasBadWords;
}

std::optional<std::string> checkedName(std::string_view typed) {
    std::string name = trim(typed);
    int wrong = nameFault(name);
    if (!wrong) return name;
    g_Bubble.bubbleInfo(wrong);
    return {};
}

namespace {
class tzChangeTextWnd : public qnBaseWnd {
public:
    tzChangeTextWnd() : qnBaseWnd("common/change_text", {.begins = true}) {
        part<EditBox>("input").limit = MAX_ROLENAME_LEN;
    }
    void refresh(std::string_view text, std::function<void(const std::string&)> changeText) {
        part<EditBox>("input").setText(text);
        onTap("confirm", [this, changeText] {
            if (auto name = checkedName(part<EditBox>("input").text())) closeAfter([&] { changeText(*name); });
        });
    }
};
}
void showChangeTextWnd(std::string_view text, std::function<void(const std::string&)> changeText) {
    openWnd<tzChangeTextWnd>(text, std::move(changeText));
}
WINDOW(tzChangeTextWnd, [] { showChangeTextWnd("Vanguard", [](auto&) {}); })
