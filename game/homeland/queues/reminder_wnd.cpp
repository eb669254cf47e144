// The homeland's two questions, which the player can switch off.
#include "game/common/window/base_wnd.h"
#include "game/common/window/set_handler.h"
#include "game/homeland/queues/work_panel.h"

namespace {
// Ties a question to the setting that switches it off. The member pointers let one window and one
// remind() serve both questions.
struct Reminder {
    int question = 0;
    bool (qnSetHandler::*isOn)() const;
    void (qnSetHandler::*turn)(bool);
};
constexpr Reminder Diamonds{13169, &qnSetHandler::getHomeLandNotifyState, &qnSetHandler::setHomeLandNotifyState};
constexpr Reminder Homeless{13188, &qnSetHandler::getHomeLandHeroRateState, &qnSetHandler::setHomeLandHeroRateState};

qnSetHandler& settings() { return *g_Self::kSetHandler.operator->(); }

class tzHomeLandMessageBoxWnd : public qnBaseWnd {
public:
    tzHomeLandMessageBoxWnd() : qnBaseWnd("homeland/homeland_messagebox", {.retain = Retain::Lv3, .outside = ""}) {
        onTap("never", [this] { tick(!isOk); });
    }
    void refresh(Reminder kind, std::function<void()> confirmed) {
        reminder = kind;
        say("text", kind.question);
        // The action is handed to closeAfter() together with the closing, so confirming also
        // passes through onHide().
        onTap("confirm", [this, confirmed] { closeAfter(confirmed); });
        // Clears a tick left from an earlier question, which would otherwise switch off this one
        // when the window closes.
        tick(false);
    }
    // The setting is written however the window closes, even if the player did not confirm. Ticked
    // means false: the next remind() of that kind then asks nothing.
    void onHide() override { (settings().*reminder.turn)(!isOk); }

private:
    void tick(bool on) {
        isOk = on;
        picture("check", on ? "ui/check_on" : "ui/check");
    }
    Reminder reminder = Diamonds;
    bool isOk = false;
};
}

static void remind(Reminder reminder, std::function<void()> action) {
    // With the question switched off, the action runs at once, before remind() returns.
    if ((settings().*reminder.isOn)()) openWnd<tzHomeLandMessageBoxWnd>(reminder, std::move(action));
    else action();
}
void spendDiamonds(std::function<void()> spend) { remind(Diamonds, std::move(spend)); }
void employHomeless(std::function<void()> employ) { remind(Homeless, std::move(employ)); }

WINDOW(tzHomeLandMessageBoxWnd, [] { openWnd<tzHomeLandMessageBoxWnd>(Homeless, [] {}); })
