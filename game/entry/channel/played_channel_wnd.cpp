// What the desktop's simulated channel asks the player, as a phone's store would.
#include "engine/base/at_start.h"
#include "engine/phone/desktop.h"
#include "game/common/window/base_wnd.h"

namespace {
// Shows one question at a time and passes the index of the tapped answer to its callback, or -1
// when the player goes back.
class tzPlayedChannelWnd : public qnBaseWnd {
public:
    tzPlayedChannelWnd() : qnBaseWnd("entry/played_channel", {.retain = Retain::Lv3}) {}
    void refresh(const ChannelQuestion& question, std::function<void(int)> answer) {
        answer_ = std::move(answer);
        picture("icon", question.icon);
        text("name", question.title);
        text("text", question.text);
        auto answers = part("answers").children();
        for (std::size_t i = 0; i < answers.size(); ++i) {
            Panel button(*answers[i]);
            // The layout has a fixed set of buttons; with the single answer "Buy", only the first
            // stays visible.
            button.show("", i < question.answers.size());
            if (i < question.answers.size()) button.text("", question.answers[i]);
            button.onTap("", [this, i] { close(int(i)); });
        }
    }
    void onBackspace() override { close(-1); }

private:
    void close(int answer) {
        hide();
        // The callback is taken out of answer_ before it runs, and the window is hidden already.
        // So it can ask the next question without that one being hidden or losing its callback.
        std::exchange(answer_, nullptr)(answer);
    }
    std::function<void(int)> answer_;
};
}

static const AtStart asks([] {
    g_askPlayer = [](const ChannelQuestion& question, std::function<void(int)> answer) {
        openWnd<tzPlayedChannelWnd>(question, std::move(answer));
    };
});
WINDOW(tzPlayedChannelWnd, [] { g_askPlayer({"glyph/🛍️", "Shop", "Sack of diamonds\n$4.99", {"Buy"}}, [](int) {}); })
