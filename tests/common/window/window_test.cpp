// The life cycle of windows, and the notices and questions that all screens use.
#include "game/common/window/base_wnd.h"

#include "engine/base/aside.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/language.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/common/window/scene.h"
#include "server/social/neighbours.h"
#include "tests/expect.h"
#include "tests/game.h"
#include "tests/nodes.h"

#include <malloc.h>

// Windows and event handlers append entries that end in a space, so the expected strings end in
// one too. Windows still alive at the end of a test can log while its game is torn down, which is
// why the fixture clears this before the next test.
static std::string g_calls;  // what was called, in order

namespace {
// Windows that log their calls.
class LoggedWnd : public qnBaseWnd {
public:
    LoggedWnd(std::string name, WndOptions options = {}) : qnBaseWnd("common/messagebox", options), name(name) {
        log("make");
    }
    // The body runs before the member name is destroyed, so the entry can still carry it.
    ~LoggedWnd() override { log("free"); }
    // openWnd hands its arguments to this after onShow, so the number in the log tells which
    // opening a filling belongs to.
    void refresh(int value) { log("refresh" + std::to_string(value)); }
    void onShow() override { log("show"); }
    void onHide() override { log("hide"); }
    void onRestoreRender() override { log("restore"); }

private:
    void log(std::string what) { g_calls += name + ":" + what + " "; }
    std::string name;
};
struct AWnd : LoggedWnd {
    AWnd() : LoggedWnd("a") {}
};
struct BWnd : LoggedWnd {
    BWnd() : LoggedWnd("b") {}
};
// Covers what lies beneath it, is freed within 0.2 seconds of hiding where AWnd stays for about
// thirty, and refuses the back key. Tests pair it with AWnd to tell these behaviours apart.
struct FullWnd : LoggedWnd {
    FullWnd() : LoggedWnd("full", {.full = true, .retain = Retain::Lv1, .back = false}) {}
};

class WindowTest : public testing::Test {
protected:
    WindowTest() { g_calls.clear(); }
    // Returns the log and empties it, so an expectation sees just what happened since the last
    // call. A bare calls() throws away what the preparation logged.
    static std::string calls() { return std::exchange(g_calls, ""); }
    // Each round advances the game by a thirtieth of a second and then draws, so frames(10) is a
    // third of a second.
    void frames(int count) {
        for (; count > 0; --count) {
            game.run(1 / 30.);
            game.client.draw();
        }
    }
    // As a member it is built before the constructor's body, so entries logged while it starts are
    // cleared too.
    Game game{{.start = Start::Empty}};
};
}

// The last expectation also shows that reopening doesn't register the handlers a second time: each
// of them adds a single word for the third knock.
TEST_F(WindowTest, HearsEventsWhileItIsOpen) {
    // Static, because the member functions of a local class can't use the automatic variables of
    // the function around it.
    static Event<int> knocked{"knocked"};
    struct ListeningWnd : qnBaseWnd {
        ListeningWnd() : qnBaseWnd("") {
            onEvent(knocked, [](int times) { g_calls += "open" + std::to_string(times) + " "; });
            // The qualified name picks the panel's own registration, which goes on hearing after
            // the window is hidden. The unqualified call above goes through the window and falls
            // silent at once.
            Panel::onEvent(knocked, [] { g_calls += "always "; });
        }
    };
    openWnd<ListeningWnd>();
    knocked.send(1);
    EXPECT_EQ(calls(), "open1 always ");
    hideWnd<ListeningWnd>();  // still fading out
    knocked.send(2);
    EXPECT_EQ(calls(), "always ");
    openWnd<ListeningWnd>();
    knocked.send(3);
    EXPECT_EQ(calls(), "open3 always ");
}

// Opening a window that is already open makes no second one: the log shows another show and
// refresh for it, but no make.
TEST_F(WindowTest, LivesFromOpeningToItsLevelOfKeeping) {
    openWnd<AWnd>(1);
    EXPECT_EQ(calls(), "a:make a:show a:refresh1 ");
    openWnd<FullWnd>(2);
    openWnd<AWnd>(3);  // comes back to the top
    EXPECT_EQ(game.top(), "AWnd");
    EXPECT_EQ(calls(), "full:make full:show full:refresh2 a:show a:refresh3 ");
    hideWnd<AWnd>();
    hideWnd<FullWnd>();
    EXPECT_EQ(game.top(), "");
    game.run(0.2f);
    EXPECT_EQ(calls(), "a:hide full:hide full:free ");
    // AWnd has now been hidden for 0.2 + 29.7 = 29.9 seconds and must still exist. The next 0.3
    // bring it to 30.2, past the thirty it is kept.
    game.run(29.7f);
    EXPECT_EQ(calls(), "");
    game.run(0.3f);
    EXPECT_EQ(calls(), "a:free ");
}

namespace {
// The selected tab tells where it stands: opening with 0 selects the first, and a tap on "two"
// makes it 1.
struct TabbedWnd : qnBaseWnd {
    TabbedWnd() : qnBaseWnd("") {
        for (auto* id : {"one", "two"}) root().add<Button>("").id = id;
        tabs({"one", "two"}, [](int) {});
    }
    void refresh(int tab) { selectTab(tab); }
};
}

// New data repeats the refresh of open windows with the arguments they were opened with, hence
// "a:refresh1". The hidden FullWnd gets none, and the tab the player tapped is kept although the
// window was opened with 0. Opening it again does go back to the requested tab.
TEST_F(WindowTest, NewDataFillsTheOpenOnesAgainWhereThePlayerStands) {
    openWnd<AWnd>(1);
    openWnd<FullWnd>(2);
    openWnd<TabbedWnd>(0);
    hideWnd<FullWnd>();
    auto& tabbed = *findWnd<TabbedWnd>();
    tabbed.part<Button>("two").tap();
    game.run(0.05);
    calls();
    Event_Game_Data.send();
    game.run(0.05);
    EXPECT_EQ(calls(), "a:refresh1 ");
    EXPECT_EQ(tabbed.selectedTab(), 1);
    openWnd<TabbedWnd>(0);
    EXPECT_EQ(tabbed.selectedTab(), 0);
}

// The mark sits on the parent of the window's root, not on the root itself. Hiding the full window
// must lift it within 0.05 seconds and call onRestoreRender, so that AWnd is drawn again as the
// cover goes.
TEST_F(WindowTest, WhatAFullWindowCoversIsNotDrawn) {
    openWnd<AWnd>(1);
    openWnd<FullWnd>(2);
    game.run(0.2f);
    EXPECT_TRUE(findWnd<AWnd>()->root().parent()->skipped);
    calls();
    hideWnd<FullWnd>();
    game.run(0.05f);
    EXPECT_FALSE(findWnd<AWnd>()->root().parent()->skipped);
    EXPECT_EQ(calls(), "full:hide a:restore ");
}

namespace {
// Two that look the same, so nobody can see how one follows the other.
struct ViewWnd : qnBaseWnd {
    ViewWnd() : qnBaseWnd("", {.full = true}) { root().add<Sprite>("backdrop/sea_dusk").anchor = {0, 0}; }
};
struct TwinWnd : ViewWnd {};
}

TEST_F(WindowTest, NothingBeneathFlashesUpAsOneFullWindowFollowsAnother) {
    // The shift binds more tightly than the mask, so this takes bits 8 to 15 of one pixel:
    // 0xff336699 gives 0x66.
    auto green = [&] { return int(game.client.screen().device().read().row(300)[300] >> 8 & 0xff); };
    openWnd<ViewWnd>();
    frames(10);
    const int seen = green();
    // Were the picture dark at this spot, an empty screen would look the same and the comparisons
    // below would prove nothing.
    EXPECT_GT(seen, 30);
    // Each step starts from what the one before left open. The last brings ViewWnd back to the
    // top, so the second pass, with painting aside, begins like the first.
    const std::pair<const char*, std::function<void()>> steps[] = {
        {"opens over it", openWnd<TwinWnd>},
        {"uncovers it", hideWnd<TwinWnd>},
        {"closes and opens", [] { hideWnd<ViewWnd>(), openWnd<ViewWnd>(); }},
        {"closes for another", [] { hideWnd<ViewWnd>(), openWnd<TwinWnd>(); }},
        {"opens once more", openWnd<ViewWnd>},
    };
    for (bool aside : {false, true})
        for (auto& [name, step] : steps) {
            paintsAside = aside;
            step();
            // Looks at each single frame of the change, as a flash may last no longer than one.
            for (int frame = 0; frame < 10; ++frame) {
                frames(1);
                EXPECT_NEAR(green(), seen, 2) << name << ", frame " << frame << (aside ? ", painting aside" : "");
            }
        }
    // This is a global switch that outlives the fixture, so each test that sets it must put it
    // back for the next.
    paintsAside = false;
}

// Looks at the node that holds the window's root: it must run, have no veil left and not be fully
// transparent. The window must exist, as the pointer is followed without a check; callers rely on
// hidden windows being kept for a while.
static bool isInSight(const qnBaseWnd* wnd) {
    const Node& ground = *wnd->root().parent();
    return ground.running() && ground.veil <= 0 && ground.opacity > 0;
}

// AWnd is hidden and BWnd can't be painted yet, so AWnd has to remain on the screen as a stopgap.
// The question above BWnd must wait along with it, or it would appear over a window that is about
// to go.
TEST_F(WindowTest, WhatThePlayerLeavesStaysInSightUntilTheNextIsWhole) {
    showMessageNewBoxWnd("And this?");
    // The question is shown and hidden once beforehand so that its pictures are painted. It is
    // kept after hiding, so the pointer still fits when it is asked again below.
    auto* question = Windows::top();
    frames(10);
    question->hide();
    openWnd<AWnd>(1);
    frames(10);
    helpFor(0);  // no painting for now
    paintsAside = true;
    hideWnd<AWnd>();
    openWnd<BWnd>(2);
    // Added after opening, so BWnd now depends on a picture that can't be painted while helpers
    // get no time.
    findWnd<BWnd>()->root().add<Sprite>("backdrop/mountain_dusk");
    showMessageNewBoxWnd("And this?");  // its pictures are ready, but it would lie on nothing
    // Twenty frames are two thirds of a second, which is still within the time a window waits for
    // its pictures.
    frames(20);
    EXPECT_TRUE(isInSight(findWnd<AWnd>()));
    EXPECT_FALSE(isInSight(findWnd<BWnd>()) || isInSight(question));
    helpFor(10'000);
    frames(20);
    EXPECT_FALSE(isInSight(findWnd<AWnd>()));
    EXPECT_TRUE(isInSight(findWnd<BWnd>()) && isInSight(question));
    paintsAside = false;
    stopHelpers();
}

TEST_F(WindowTest, WhatCoversAnotherStaysInSightUntilThatIsWhole) {
    openWnd<AWnd>(1);
    openWnd<FullWnd>(2);
    frames(10);
    findWnd<AWnd>()->root().add<Sprite>("backdrop/mountain_dusk");
    helpFor(0);  // no painting for now
    paintsAside = true;
    hideWnd<FullWnd>();
    frames(20);
    EXPECT_TRUE(findWnd<FullWnd>());
    EXPECT_FALSE(isInSight(findWnd<AWnd>()));
    paintsAside = false;
    stopHelpers();
}

// A hidden window may stand in for the next one only if the player has seen it. AWnd is closed
// while FullWnd still waits for its picture, so it must not show up in the gap, nor once the
// waiting is over.
TEST_F(WindowTest, WhatClosesBeforeItWasSeenNeverComesIntoSight) {
    helpFor(0);  // no painting for now
    paintsAside = true;
    openWnd<AWnd>(1);
    openWnd<FullWnd>(2);
    findWnd<FullWnd>()->root().add<Sprite>("backdrop/mountain_dusk");
    hideWnd<AWnd>();
    for (int frame = 0; frame < 60; ++frame) {  // longer than a window waits
        frames(1);
        EXPECT_FALSE(isInSight(findWnd<AWnd>())) << frame;
    }
    paintsAside = false;
    stopHelpers();
}

// Opening and hiding happen without a frame between them. With a veil of 1 the first frame passes
// while the scene is covered, and lifting the veil afterwards must not reveal the window either.
TEST_F(WindowTest, WhatClosesAsItOpensNeverComesIntoSight) {
    for (float veil : {1, 0}) {  // also while its scene is still being prepared
        stage().scene()->veil = veil;
        openWnd<AWnd>(1);
        hideWnd<AWnd>();
        frames(1);
        stage().scene()->veil = 0;
        frames(1);
        EXPECT_FALSE(isInSight(findWnd<AWnd>())) << veil;
    }
}

// AWnd is closed while it is covered and therefore not drawn. Reopened, alone or under FullWnd
// again, it must count as newly opened: the top window has finished fading after a third of a
// second, and no restore is logged, since nothing was uncovered.
TEST_F(WindowTest, WhatClosedUnderAFullWindowOpensLikeAnyOther) {
    for (bool alone : {true, false}) {
        openWnd<AWnd>(1);
        openWnd<FullWnd>(2);
        frames(10);
        Windows::hideAll();
        frames(10);
        calls();
        paintsAside = true;
        openWnd<AWnd>(3);
        if (!alone) openWnd<FullWnd>(4);
        frames(10);
        paintsAside = false;
        EXPECT_FALSE(Windows::top()->isFading()) << "it waited for one that isn't drawn";
        EXPECT_EQ(calls().find("restore"), std::string::npos);
    }
}

// Freeing the scene destroys its windows, yet the next draw must give exactly the same pixels, so
// the last picture has to outlive the nodes it was made from.
TEST_F(WindowTest, WhatASceneShowedStaysInSightWithoutItsWindows) {
    openWnd<AWnd>(1);
    frames(10);
    auto& screen = game.client.screen().device();
    auto seen = screen.read().data;
    paintsAside = true;
    // A cast to a reference throws if the scene is of another type, so the test can't go on with a
    // wrong one.
    dynamic_cast<GameScene&>(*stage().scene()).free();
    EXPECT_FALSE(findWnd<AWnd>());
    game.client.draw();
    EXPECT_TRUE(screen.read().data == seen);
    paintsAside = false;
}

// Heights grow upwards, so the top edge with the island is subtracted from the one without it, and
// a control that moved down gives a positive depth.
TEST_F(WindowTest, TheUpperEdgesControlsMoveDownForACameraInTheScreen) {
    auto topOf = [](bool island, const char* layout, const char* part) {
        // Set before loading and arranging, so that both steps see it. Each pair of calls below
        // ends with false, which leaves the flag off for later tests.
        g_Island = island;
        auto root = loadLayout(layout);
        arrangeNow(*root);
        return root->find(part)->screenRect().top();
    };
    // The first entry names std::tuple and so fixes the type to which the other braces are
    // converted.
    for (auto [layout, part, depth] : {std::tuple("city/main", "head", 28),
                                       {"city/main", "activities", 28},
                                       {"city/main", "features", 28},
                                       {"battle/combat", "rounds", 28},
                                       {"homeland/homeland", "moneys", 28},
                                       {"offers/fusion", "title", 23},
                                       {"offers/events/targets", "title", 23}}) {
        const float lowered = topOf(true, layout, part);
        EXPECT_EQ(topOf(false, layout, part) - lowered, depth) << layout << ": " << part;
    }
}

// The key is tried in four situations: on a window that is still opening, on one that refuses it,
// during guidance, and on one that is free to close. Only the last may close anything.
TEST_F(WindowTest, TheBackKeyReachesTheTopWindowAlone) {
    openWnd<AWnd>(1);
    Windows::clickBack();
    EXPECT_EQ(game.top(), "AWnd") << "it is still opening";
    openWnd<FullWnd>(2);
    game.run(0.2f);
    Windows::clickBack();
    EXPECT_EQ(game.top(), "FullWnd");  // it refuses, and AWnd below isn't asked
    hideWnd<FullWnd>();
    Windows::isGuiding = [] { return true; };
    Windows::clickBack();
    EXPECT_EQ(game.top(), "AWnd");
    // The hook is global, so this also puts it back for the tests that follow.
    Windows::isGuiding = [] { return false; };
    Windows::clickBack();
    EXPECT_EQ(game.top(), "");
}

// The position of the button is noted while the question is on top, because AWnd later covers it
// and the same point must then have no effect. A tap beside AWnd's panel closes AWnd but is not
// passed on to the question.
TEST_F(WindowTest, AModalWindowKeepsTouchesFromWhatLiesBeneath) {
    int answers = 0;
    showMessageNewBoxWnd("Sure?", "", [&] { ++answers; });
    game.run(0.2f);
    Point yes = game.part("yellow").screenRect().center();
    openWnd<AWnd>(1);
    game.run(0.2f);
    game.tap(yes);
    EXPECT_EQ(answers, 0);
    game.tap({5, 5});  // next to its panel
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");
    game.run(0.2f);
    game.tap(yes);
    game.tap(yes);  // already fading out
    EXPECT_EQ(answers, 1);
}

// Closing by a tap beside the panel needs a press and a release there. A finger that comes from
// the panel doesn't count, and neither does a press that the system cancels.
TEST_F(WindowTest, ASwipeDoesntCloseIt) {
    openWnd<AWnd>(1);
    game.run(1);
    stage().touchDown(0, game.part("panel").screenRect().center());
    stage().touchMove(0, {5, 5});
    stage().touchUp(0, {5, 5});
    stage().touchDown(0, {5, 5});
    stage().cancelTouches();  // Android's swipe back, whose key follows: it would close the window beneath as well
    EXPECT_EQ(game.top(), "AWnd");
}

// The window given to setPrevWnd becomes invisible at once and visible again as soon as the other
// is hidden, without waiting for a frame.
TEST_F(WindowTest, HidesAnotherWhileItIsShown) {
    openWnd<AWnd>(1);
    openWnd<FullWnd>(2);
    findWnd<FullWnd>()->setPrevWnd(findWnd<AWnd>());
    EXPECT_FALSE(findWnd<AWnd>()->root().visible);
    hideWnd<FullWnd>();
    EXPECT_TRUE(findWnd<AWnd>()->root().visible);
}

// The first touch follows the hiding with no time in between and must be ignored. Half a second
// later the same touch counts, so the loop expects 0 and then 1.
TEST_F(WindowTest, WhatItUncoversIsntTappedAtOnce) {
    int answers = 0;
    showMessageNewBoxWnd("Sure?", "", [&] { ++answers; });
    game.run(0.2f);
    const Point yes = game.part("yellow").screenRect().center();
    openWnd<AWnd>(1);
    game.run(1);
    hideWnd<AWnd>();  // by itself, while a finger is on its way to it
    for (int expected : {0, 1}) {
        stage().touchDown(0, yes);
        stage().touchUp(0, yes);
        EXPECT_EQ(answers, expected);
        game.run(0.5f);
    }
}

// The second question is asked from within the first one's answer. Closing the first must not take
// the second with it, and its text must be in place as soon as the tap returns.
TEST_F(WindowTest, AnAnswerMayAskTheNextQuestion) {
    showMessageNewBoxWnd("One?", "", [] { showMessageNewBoxWnd("Two?"); });
    game.run(0.2f);
    game.tap("yellow");
    EXPECT_EQ(game.text("text"), "Two?");
    game.tap("yellow");
    EXPECT_EQ(game.top(), "");
}

// The first answer raises tries to 1 and asks again, the second raises it to 2 and stops. An equal
// question is dropped while the first is still open, so the first must count as settled before its
// handler runs.
TEST_F(WindowTest, AnAnswerMayAskTheSameQuestionAgain) {
    int tries = 0;
    std::function<void()> ask = [&] { showMessageNewBoxWnd("Try?", "", [&] { ++tries < 2 ? ask() : void(); }); };
    ask();
    for (int expected : {1, 2}) {
        game.run(0.5f);
        game.tap("yellow");
        EXPECT_EQ(tries, expected);
    }
    EXPECT_EQ(game.top(), "");
}

// Questions asked while another is open line up behind it. The back key dismisses "Two?" without
// calling its handler, yet the line moves on to "Three?".
TEST_F(WindowTest, EachOfSeveralQuestionsIsAsked) {
    std::string answers;
    for (std::string question : {"One?", "Two?", "Three?"})
        showMessageNewBoxWnd(question, "", [&answers, question] { answers += question; });
    game.run(0.2f);
    game.tap("yellow");
    game.run(0.2f);
    EXPECT_EQ(game.text("text"), "Two?");
    Windows::clickBack();
    game.run(0.2f);
    game.tap("yellow");
    EXPECT_EQ(answers, "One?Three?");
    EXPECT_EQ(game.top(), "");
}

// Equal questions are merged instead of lined up: one tap answers, and no copy comes up after it.
TEST_F(WindowTest, AQuestionAskedAgainNeedsOneAnswer) {
    int answers = 0;
    for (int times = 0; times < 3; ++times) showMessageNewBoxWnd("Still there?", "", [&] { ++answers; });
    game.run(0.2f);
    game.tap("yellow");
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(game.top(), "");
}

// The exception to lining up: "One?" is still open but covered by a full window, so the player
// couldn't answer it. "Two?" must therefore appear on top at once.
TEST_F(WindowTest, NoQuestionWaitsForOneThatIsOutOfSight) {
    showMessageNewBoxWnd("One?");
    openWnd<FullWnd>(1);
    game.run(0.5f);
    showMessageNewBoxWnd("Two?");
    game.run(0.2f);
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");
    EXPECT_EQ(game.text("text"), "Two?");
}

// The question's handler holds a plain pointer to AWnd. Forty seconds are more than the thirty a
// hidden window is kept, so it is the open question that keeps AWnd alive; once answered, it lets
// go within 0.2 seconds.
TEST_F(WindowTest, LivesOnWhileItsQuestionIsOpen) {
    openWnd<AWnd>(1);
    showMessageNewBoxWnd("Sure?", "", [asking = findWnd<AWnd>()] { asking->refresh(2); });
    hideWnd<AWnd>();
    game.run(40);
    // Stops the test here if the window is gone, since the tap below would call through its
    // pointer.
    ASSERT_TRUE(findWnd<AWnd>());
    game.tap("yellow");
    game.run(0.2f);
    EXPECT_FALSE(findWnd<AWnd>());
}

// Each way of hiding must keep both promises, the one from the first opening and the one from the
// second, which makes 2. The second hide() finds nothing left to keep.
TEST_F(WindowTest, KeepsEachPromiseOnceHoweverItIsHidden) {
    for (auto& hide : {std::function<void()>(Windows::clickBack), std::function<void()>([] { hideWnd<AWnd>(); }),
                       std::function<void()>([] { Windows::hideAll(); })}) {
        int kept = 0;
        for (int times = 0; times < 2; ++times) {  // reopened, it must also keep the first promise
            openWnd<AWnd>(1);
            findWnd<AWnd>()->onceHidden([&] { ++kept; });
        }
        // The back key is ignored while a window is still opening, so the opening has to finish
        // first.
        game.run(0.2f);
        EXPECT_EQ(kept, 0);
        hide();
        hide();
        EXPECT_EQ(kept, 2);
    }
}

TEST_F(WindowTest, NoneComesOrGoesForAnAnswerThatIsTooLate) {
    openWnd<AWnd>(1);
    {
        // Works for as long as it lives: until the end of the block neither opening nor hiding has
        // an effect, so AWnd stays on top.
        Taking late({.opensNothing = true});
        openWnd<FullWnd>(2);
        Windows::hideAll();
    }
    EXPECT_EQ(game.top(), "AWnd");
}

TEST_F(WindowTest, TheBackKeyRestsWhileAnAnswerIsAwaited) {
    openWnd<AWnd>(1);
    // Lets the opening finish, so that the disabled touches are the one reason left for the key to
    // do nothing.
    game.run(0.2f);
    stage().touchEnabled = false;
    Windows::clickBack();
    stage().touchEnabled = true;
    EXPECT_EQ(game.top(), "AWnd");
}

// Given a point, the box moves there as it closes: it is still on top after 0.1 seconds and gone
// after 0.6. Neither handler is called on this way out. The second box, sent nowhere, must stand
// at 360 again, so the flight leaves no offset behind.
TEST_F(WindowTest, TheMessageBoxFliesWhereItIsSent) {
    std::string answers;
    showMessageBoxWnd("Look there", [&] { answers += "yes "; }, "", [&] { answers += "closed "; }, Point{700, 1400});
    game.run(0.2f);
    EXPECT_EQ(game.text("confirm"), "OK");
    Windows::clickBack();
    game.run(0.1f);
    EXPECT_EQ(game.top(), "tzModelWnd");  // ignores touches while moving
    game.run(0.5f);
    EXPECT_EQ(game.top(), "");
    EXPECT_EQ(answers, "");
    showMessageBoxWnd("Again", [&] { answers += "yes "; }, "Go");
    game.run(0.2f);
    EXPECT_EQ(game.part("panel").screenRect().center().x, 360);
    game.tap("confirm");
    EXPECT_EQ(answers, "yes ");
}

TEST_F(WindowTest, ANoticeReplacesTheLast) {
    // Joins the texts of all notices on the layer and skips children without such a label. A
    // leftover of the first notice in front of the second would make starts_with fail.
    auto notices = [] {
        std::string all;
        for (Node* node : Windows::layer()->children())
            if (auto* text = node->findAs<Label>("text")) all += text->text() + ";";
        return all;
    };
    g_Bubble.bubbleErrorCode("Wrong password", 1003);
    game.run(0.5f);
    game.shot("toast_code");
    g_Bubble.bubbleInfo(
        "The market has closed for today. Come back tomorrow, when the merchants from the south arrive.");
    game.run(0.5f);
    game.shot("toast");
    EXPECT_TRUE(notices().starts_with("The market")) << notices();
    game.run(2);
    EXPECT_EQ(notices(), "");
}

// Leaves the window hidden but not yet freed, so nodesOf can still count its nodes.
static void openAndClose(Game& game, const WindowSample& sample) {
    sample.open();
    game.run(0.1f);
    game.closeWindows();
}

static int nodesOf(const WindowSample& sample) {
    qnBaseWnd* wnd = Windows::find(sample.name);
    return wnd ? nodesUnder(wnd->root()) : 0;
}

// After the windows that are only kept for a while have been released.
static std::map<std::string, int> nodesThatStay(Game& game) {
    // One second more than the thirty for which such windows are kept.
    game.run(31);
    // The total is stored beside the single windows, so nodes that leak outside of them show up as
    // well. Windows that are gone have no entry, and a comparison of two maps names the one that
    // differs.
    std::map<std::string, int> nodes{{"all", Node::living}};
    for (auto& sample : windowSamples())
        if (int count = nodesOf(sample)) nodes[sample.name] = count;
    return nodes;
}

// Checks three things: reopening a window adds no nodes to it, whole rounds through all samples
// end with the same counts, and the end of the game brings the total back to the start. The inner
// block makes the game end before the last check.
TEST(Windows, LeaveNothingBehind) {
    int before = Node::living;
    {
        Game game({.start = Start::InGame});
        game.player()[neighboursNextDeed] = INT64_MAX;  // stops new chat lines, some of which take more nodes
        for (auto& sample : windowSamples()) {
            openAndClose(game, sample);  // may close before the server's answer is shown
            openAndClose(game, sample);
            // Counted after the second opening, as the first may have closed before its data came.
            int nodes = nodesOf(sample);
            openAndClose(game, sample);
            EXPECT_EQ(nodesOf(sample), nodes) << sample.name;
        }
        int open = Node::living;
        const auto kept = nodesThatStay(game);
        EXPECT_LT(Node::living, open);
        for (int round = 0; round < 2; ++round) {
            for (auto& sample : windowSamples()) openAndClose(game, sample);
            EXPECT_THAT(nodesThatStay(game), testing::ContainerEq(kept));
        }
        openWnd<AWnd>(1);  // leaves one open when the scene ends
    }
    EXPECT_EQ(Node::living, before);
}

namespace {
// Each number makes a type of its own, and so a window of its own. The remainders mix the
// features: 7 gives "common/gallery", Retain::Lv1 and a badge that is off.
template <int N>
struct NumberedWnd : qnBaseWnd {
    // Static, because it is called for the base class before the window itself exists.
    static std::string layout() {
        std::vector<std::string> all = {"common/messagebox", "common/itembatch", "common/gallery", "social/changename",
                                        "common/locktip"};
        return all[N % all.size()];
    }
    NumberedWnd() : qnBaseWnd(layout(), {.retain = N % 2 ? Retain::Lv1 : Retain::Lv2}) {
        money({EMoneyType::Diamond});
        badge("close", [] { return N % 3 == 0; });
        onEvent(Event_Update_BaseInfo, [this] { text("title", N); });
        // Still waiting when the window is hidden after 0.1 seconds, so an unfinished action that
        // captures the window is part of what must be released.
        run("panel").wait(60).then([this] { hide(); });
    }
};
}

TEST(Windows, AHundredInARowLeaveMemoryAsItWas) {
    Game game({.start = Start::Empty});
    // Opens and hides the hundred types one after another, lets the kept ones expire, and returns
    // the bytes in use: those in the allocator's arenas plus those mapped separately.
    auto round = [&]<int... N>(std::integer_sequence<int, N...>) {
        ((openWnd<NumberedWnd<N>>(), game.run(0.1), hideWnd<NumberedWnd<N>>()), ...);
        game.run(31);
        testUnusedMem();  // drops caches of pictures and letters, which aren't tested here
        game.run(0.1);
        waitForSounds();  // an earlier test's music may still be in the making, which takes 45 MB
        auto memory = mallinfo2();
        return std::int64_t(memory.uordblks + memory.hblkhd);
    };
    constexpr auto Hundred = std::make_integer_sequence<int, 100>();
    // The first round fills whatever is made once and kept, so its result isn't used.
    round(Hundred);
    // The allocator's own reserve counts as used and grows now and then, but a leak grows in every round.
    auto least = std::numeric_limits<std::int64_t>::max();
    auto bytes = round(Hundred);
    for (int i = 0; i < 6; ++i) {
        auto before = std::exchange(bytes, round(Hundred));
        // Growths of 0, 4096 and 0 bytes give 0 and pass. A leak of 16 bytes in each of the
        // hundred windows adds 1600 to every round and fails.
        least = std::min(least, bytes - before);
    }
    EXPECT_LT(least, 1000) << "bytes in every round";
}

namespace {
struct SeaWnd : qnBaseWnd {
    SeaWnd() : qnBaseWnd("", {.retain = Retain::Lv3}) { root().add<Sprite>("backdrop/sea_dusk"); }
};
}

// Gives 0 for a picture that isn't held at all, so callers needn't tell the two cases apart.
static std::size_t bytesOf(std::string_view picture) {
    auto all = heldPictures();
    auto use = std::ranges::find(all, picture, &PictureUse::name);
    return use == all.end() ? 0 : use->bytes;
}

// The time that passes is frames times seconds: 25 frames of 0.1 are 2.5 seconds.
static void drawFor(Game& game, int frames, double seconds) {
    while (frames-- > 0) {
        game.run(seconds);
        game.client.draw();
    }
}
// Too many unseen ones would make others rest sooner.
static void restPicturesOfEarlierTests(Game& game) {
    game.clock.advance(3600);
    drawFor(game, 2, 1);
    while (restOldSmallPictures()) continue;
}

// The picture is still held after 29 seconds of hiding and gone after 29 + 3 = 32. Reopening must
// bring it back within a second.
TEST(Windows, HiddenOnesGiveTheirLargePicturesBack) {
    Game game({.start = Start::Empty});
    auto bytesAfter = [&](int seconds) {
        drawFor(game, seconds, 1);
        return bytesOf("backdrop/sea_dusk");
    };
    restPicturesOfEarlierTests(game);
    openWnd<SeaWnd>();
    EXPECT_GT(bytesAfter(1), 1'000'000u);
    hideWnd<SeaWnd>();
    EXPECT_GT(bytesAfter(29), 1'000'000u);
    EXPECT_EQ(bytesAfter(3), 0u);
    openWnd<SeaWnd>();
    EXPECT_GT(bytesAfter(1), 1'000'000u);
}

namespace {
// Each opening adds a sprite to the same window, so the pictures pile up in it.
struct BackdropWnd : qnBaseWnd {
    BackdropWnd() : qnBaseWnd("", {.full = true}) {}
    void refresh(const std::string& picture) { root().add<Sprite>(picture); }
};
}

// The second picture is out of sight for 4 × 0.3 + 2.5 = 3.7 seconds and is given up, far sooner
// than the thirty seconds above. The last one, hidden for 2.5, is still held. The sea lies under a
// full window that may close at any moment, so it must stay.
TEST(Windows, ManyPicturesOutOfSightRestSoonButNotThoseOfACoveredWindow) {
    Game game({.start = Start::Empty});
    restPicturesOfEarlierTests(game);
    const std::vector<std::string> passing{"backdrop/city_day",    "backdrop/city_night", "backdrop/city_dusk",
                                           "backdrop/arena_night", "backdrop/arena_dusk", "backdrop/sea_day"};
    openWnd<SeaWnd>();
    drawFor(game, 3, 0.1);
    for (auto& picture : passing) {
        openWnd<BackdropWnd>(picture);
        drawFor(game, 3, 0.1);
        // Hides the sprites but not the window, so the pictures are out of sight while their owner
        // stays open.
        for (Node* sprite : Windows::top()->root().children()) sprite->visible = false;
    }
    drawFor(game, 25, 0.1);
    EXPECT_GT(bytesOf("backdrop/sea_dusk"), 0u);
    EXPECT_EQ(bytesOf(passing[1]), 0u);
    EXPECT_GT(bytesOf(passing.back()), 0u);
}
