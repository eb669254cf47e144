// A new player who does exactly what the tutorial says.
#pragma once
#include "game/common/foundation/message.h"
#include "game/common/window/main_screen.h"
#include "game/entry/tutorial/guide.h"
#include "protocol/login.h"
#include "server/entry/guide.h"
#include "tests/battle/line_up_game.h"

// For tests of the first levels alone: a new role on the main screen, without a tutorial.
inline void enterUntaught(Game& game) {
    g_rolesBeginPastTutorial = false;
    game.enter();
    send(RS_Role_Ready_Req{});
    ASSERT_TRUE(game.until([] { return g_Guide->guideId() == GUIDE_STEP_FRISTIN; }));
    g_Guide->stopCurGuideStep();
    game.closeWindows("");
    showMain();
}

struct Pupil : LineUpGame {
    explicit Pupil(GameOptions options = {}) : LineUpGame(options) { g_rolesBeginPastTutorial = false; }

    std::vector<std::string> read;    // each page of a tip or a dialogue
    std::optional<Point> hastyTouch;  // also touched in every frame

    bool seesFinger() { return top() == "tzGuideWnd" && shown("finger"); }
    bool seesFingerOn(std::string_view id) {
        return seesFinger() && Windows::find(id.substr(0, id.find('.'))) &&
               (middle("finger") - middle(id)).length() < 2;
    }
    bool hasRead(int talkId);

    // False if it doesn't happen within that time.
    bool followUntil(const std::function<bool()>& is, double seconds = 900) {
        for (double end = os_timenow() + seconds; !is(); pass(0.4)) {
            if (os_timenow() > end) return false;
            follow();
        }
        return true;
    }

private:
    void follow();
    void pass(double seconds);
    void touch(Point place);
    int shots_ = 0;
};
