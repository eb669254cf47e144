// Short notices and refusals above everything else: g_Bubble.bubbleInfo(13039, level). Only one shows at a time; a new
// one replaces it.
#pragma once
#include "engine/scene/node.h"
#include "game/common/text/language.h"

class tzBubble {
public:
    // `delay` and `duration` are in seconds.
    void bubbleInfo(std::string_view text, float delay = 0, float duration = Stays) {
        bubbleMsg(text, "", delay, duration);
    }
    template <class... Values>
    void bubbleInfo(int text, const Values&... values) {
        bubbleInfo(getStringTable(text, values...));
    }
    // Shows the error code, too, so that the player can quote it to support.
    void bubbleErrorCode(std::string_view text, int code, float delay = 0, float duration = Stays) {
        bubbleMsg(text, std::to_string(code), delay, duration);
    }

private:
    static constexpr float Stays = 1.5f;
    void bubbleMsg(std::string_view text, std::string_view code, float delay, float duration);
    Weak<Node> node_;
};
inline tzBubble g_Bubble;

// The same, done later: ON_ACK(GS_Flag_StarUpgrade, change, toast(10676))
inline auto toast(int text) {
    return [text] { g_Bubble.bubbleInfo(text); };
}
