/*
 * Rewrites a text piece by piece before it goes to setText: face tags become emoji, malformed
 * colours become black, and the rest is copied.
 */
#include "game/common/window/rich_label.h"

#include "engine/base/text.h"
#include "engine/scene/layout/tag.h"
#include "game/common/text/markup.h"

static LayoutTag<RichLabel> tag{"rich", {{"text", &RichLabel::setRichString}}, {.like = "label"}};

static std::string face(std::int64_t number) {
    static const auto faces =
        Split("😀 😂 😍 😎 😭 😡 😱 😴 🤔 😘 😅 🥳 😇 🤯 🥺 😏 👍 👎 👏 🙏 💪 👋 ❤️ 💔 🎉 🔥 ⭐ 💎 ⚔️ 🛡️ "
              "😉 😜 🤩 🤗 🙄 😳 😢 😤 🤢 🤐 🥶 🤑 😈 💀 👻 🤝 👌 ✌️ 👑 🏆 🎁 🍀 🌹 🍻",
              " ");
    // Numbers start at 1. Zero and below give the first face, and numbers past the last one start
    // over.
    return faces[std::size_t(std::max<std::int64_t>(0, number - 1)) % faces.size()];
}

void RichLabel::setRichString(std::string_view text) {
    constexpr std::string_view Face = "[face=", Color = "[color=0x";
    std::string shown;
    while (!text.empty()) {
        std::size_t end = text.find(']');
        bool isFace = text.starts_with(Face), isColor = text.starts_with(Color);
        if (!(isFace || isColor) || end == text.npos) {
            // The search starts at 1 to get past a bracket at the front. So "[/color]" or a lone
            // "[" is copied, and each round consumes something.
            std::size_t next = std::min(text.find('[', 1), text.size());
            shown += text.substr(0, next);
            text.remove_prefix(next);
            continue;
        }
        std::string_view value =
            text.substr(isFace ? Face.size() : Color.size(), end - (isFace ? Face.size() : Color.size()));
        std::int64_t number = 0;
        if (isColor) {
            bool known = value.size() == 6 && value.find_first_not_of("0123456789abcdefABCDEF") == value.npos;
            // "[color=0xZZ]" becomes "[color=0x000000]", so a matching "[/color]" still has its
            // partner.
            shown.append(Color).append(known ? value : "000000") += "]";
        } else if (readNumber(value, number)) {
            shown += face(number);
        } else {
            // A face without a readable number stays as typed.
            shown += text.substr(0, end + 1);
        }
        text.remove_prefix(end + 1);
    }
    setText(shown);
}
