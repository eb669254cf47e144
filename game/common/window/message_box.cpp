/*
 * Asks the player a question and runs the action of the tapped button. The show functions copy
 * their texts and pass them to openInTurn, which opens the box at once or postpones the call until
 * an earlier box of the same class is hidden. The box's refresh then sets its texts and taps anew
 * for each question.
 */
#include "game/common/window/message_box.h"

#include "engine/scene/stage.h"
#include "game/common/foundation/self_role.h"
#include "game/common/text/language.h"
#include "game/common/window/model_wnd.h"

namespace {
class tzMessageBoxWnd : public qnBaseWnd {
public:
    tzMessageBoxWnd() : qnBaseWnd("common/messagebox", {.retain = Retain::Lv3, .outside = "", .holdsNews = true}) {}

    void refresh(std::string_view message, std::string_view title, Do confirmed, Do closed,
                 std::optional<Point> dstPos) {
        text("text", message);
        text("confirm", title.empty() ? getStringTable(10442) : title);  // "OK"
        onTap("confirm", [this, confirmed] { closeAfter(confirmed); });
        onTap("close", [this, closed] { closeAfter(closed); });
        // The closing flight leaves the box shrunk and moved, with its dim layer off, so each
        // question starts by undoing that.
        root().position = {};
        root().scale = {1, 1};
        show("dim");
        flyTo = dstPos;
    }
    void onBackspace() override {
        if (!flyTo) return hide();
        show("dim", false);
        // Blocks touches for the 0.35 seconds of the flight, so that no button answers a box that
        // is already closing; `end` must lift the block again.
        showModelWnd();
        Point there = root().parent()->ownPoint(*flyTo);
        auto end = [this] {
            hideModelWnd();
            hide();
        };
        root().run(sequence(together(scaleTo(0.35f, 0.05f, Ease::In), moveTo(0.35f, there, Ease::In)), call(end)),
                   "fly");
    }

private:
    std::optional<Point> flyTo;
};

class tzMessageNewBoxWnd : public qnBaseWnd {
public:
    tzMessageNewBoxWnd()
        : qnBaseWnd("common/messagenewbox", {.retain = Retain::Lv3, .outside = "", .holdsNews = true}) {}

    void refresh(std::string_view message, std::string_view hint, Do yellow, std::string_view yellowTitle, Do red,
                 std::string_view redTitle) {
        text("text", message);
        text("hint", hint);
        show("hint", !hint.empty());
        answer("yellow", yellow, yellowTitle.empty() ? getStringTable(10442) : yellowTitle);  // "OK"
        answer("red", red, redTitle.empty() ? getStringTable(10443) : redTitle);              // "Cancel"
    }

private:
    void answer(std::string_view id, Do action, std::string_view title) {
        text(id, title);
        // Set in both cases, so that a button that merely cancelled one question doesn't keep that
        // sound in the next.
        part<Button>(id).sound = action ? "" : "cancel";
        onTap(id, [this, action] { closeAfter(action); });
    }
};
}

// A second question waits until the first is answered, unless it is the same one, or something covers the first.
template <class Wnd, class... Values>
static void openInTurn(std::string message, Values... values) {
    // Looks for a box of the same class only, so a one-button box doesn't wait for a two-button
    // one.
    auto* asked = shownWnd<Wnd>();
    bool waits = asked && !isCovered(asked->root()) && asked->template part<Label>("text").text() != message;
    // The lambda keeps copies and runs the whole test again. If B and C both wait for A, the first
    // to run opens its box, and the other finds that one and waits once more.
    if (waits) asked->onceHidden([=] { openInTurn<Wnd>(message, values...); });
    else openWnd<Wnd>(message, values...);
}

void showMessageBoxWnd(std::string_view text, Do confirmed, std::string_view confirmTitle, Do closed,
                       std::optional<Point> dstPos) {
    // Turned into std::string because a waiting question can outlive the caller's text, which a
    // string_view only points to.
    openInTurn<tzMessageBoxWnd>(std::string(text), std::string(confirmTitle), confirmed, closed, dstPos);
}
void showMessageNewBoxWnd(std::string_view text, std::string_view hint, Do yellow, std::string_view yellowTitle, Do red,
                          std::string_view redTitle) {
    openInTurn<tzMessageNewBoxWnd>(std::string(text), std::string(hint), yellow, std::string(yellowTitle), red,
                                   std::string(redTitle));
}
void showUnDiamondBoxWnd(Do yellow, Do red) {
    auto& vip = *g_GameData::VipExpInfo;
    int level = g_Self::getVipLevel();
    // From level 15 on, thanks replace the offer of a next level. Below it, the text supplies the
    // last zero itself: with NextExp 1000 and VipExp 250, 75 is passed and "750" is shown.
    showMessageNewBoxWnd(
        getStringTable(10444),  // "Not enough diamonds. Get some more?"
        // "Thank you for your support, my lord!", "%d0 more VIP experience and you'll be VIP %d!"
        level >= 15 ? getStringTable(10456) : getStringTable(10459, (vip.NextExp - vip.VipExp) / 10, level + 1),
        std::move(yellow), getStringTable(10457), std::move(red), getStringTable(10458));  // "Get more", "Give up"
}
void showUnOlvanePointBoxWnd(Do yellow, Do red) {
    // "Not enough premium points. Get some more?", "Get more"
    showMessageNewBoxWnd(getStringTable(13053), "", std::move(yellow), getStringTable(10457), std::move(red),
                         getStringTable(10458));  // "Give up"
}

WINDOW(tzMessageBoxWnd, [] { showMessageBoxWnd(getStringTable(11517)); })  // "Finish this step first."
WINDOW(tzMessageNewBoxWnd, [] { showUnDiamondBoxWnd({}); })
