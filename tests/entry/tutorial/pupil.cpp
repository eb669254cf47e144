/*
 * Plays by looking at the top window and doing the one thing it asks for. followUntil alternates
 * such a step with a pause. With hastyTouch set, touches last a single frame and the pause, too,
 * is filled with touches at that place.
 */
#include "tests/entry/tutorial/pupil.h"

#include "engine/scene/stage.h"
#include "game/common/tables/player_tables.h"

// Only the first page is looked for, so a dialogue counts as read once it has opened.
bool Pupil::hasRead(int talkId) { return std::ranges::count(read, guideTalks[talkId].front()->desc()); }

void Pupil::follow() {
    std::string wnd = top();
    bool talks = wnd == "tzGuideTalkWnd" || (wnd == "tzGuideTipWnd" && shown("words"));
    bool drags = wnd == "tzEmbattleWnd" && g_Guide->guideId() == GUIDE_STEP_Force003 && heroOn("slot1");
    bool isNews = wnd == "tzMessageBoxWnd" || wnd.starts_with("tzShow") || wnd.starts_with("tzAward") ||
                  wnd == "tzBarGetHeroCardWnd";
    if (!talks && !drags && !isNews && !seesFinger()) return;
    shot(format("tutorial_%03d_%d", ++shots_, g_Guide->guideId()));
    // The words are noted before the touch, which may turn the page.
    if (talks) read.push_back(text("words"));
    forgetLastTap();
    if (seesFinger()) touch(middle("finger"));
    else if (drags) drag("slot1", "slot5");
    else if (wnd == "tzMessageBoxWnd") tap("confirm");
    else touch({360, 200});
}

void Pupil::touch(Point place) {
    if (!hastyTouch) return tap(place);
    forgetLastTap();
    stage().touchDown(0, place);
    stage().touchUp(0, place);
    run(0);  // one frame
}

void Pupil::pass(double seconds) {
    if (!hastyTouch) return run(seconds);
    for (double end = os_timenow() + seconds; os_timenow() < end;) touch(*hastyTouch);
}
