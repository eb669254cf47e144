// What recurs on screens and takes a single line of code.
#include "engine/scene/layout/reader.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/child.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/tip_talk.h"
#include "protocol/enums.h"
#include "tests/expect.h"
#include "tests/game.h"

// A tab button and its page share a stem: "one" and "two" own "one_page" and "two_page", while
// "three" has no page. The template in "rows" is filled as a cell by the list tests.
constexpr auto Layout = R"(
<column width="fill" height="fill">
    <row><button id="one" text="One" style="blue"/><button id="two" text="Two" style="blue"/><button id="three" text="3" style="blue"/></row>
    <label id="one_page" text="first page"/><label id="two_page" text="second page"/>
    <label id="time"/>
    <claim id="award"/><buy id="buy"/>
    <list id="rows" height="300"><template><row><label id="name"/><label id="left"/><button id="get" text="Get" style="green"/></row></template></list>
</column>)";

namespace {
struct ToolsWnd : qnBaseWnd {
    ToolsWnd() : qnBaseWnd("") { root().adopt(makeLayout(parseLayout(Layout, "tools"))).anchor = {0, 0}; }
};

class PanelTest : public testing::Test {
protected:
    // The comma operator opens the window before findWnd looks it up, so there is something to
    // dereference. Members are built in the order of their declaration, so game has to stay above
    // wnd.
    PanelTest() : wnd(*(openWnd<ToolsWnd>(), findWnd<ToolsWnd>())) {
        g_Self::kTimeHandler->setServerTime(1000);
        game.run(1);
    }
    Game game{{.start = Start::Empty}};
    ToolsWnd& wnd;
};
}

// A text with no arguments after it is written as it stands, so the percent sign in "100%" needs
// no escaping. say takes the number of a text and fills in the rest, here 12 for the level.
TEST_F(PanelTest, WritesWhateverItIsGiven) {
    wnd.text("time", 1234567);
    EXPECT_EQ(game.text("time"), "1234567");
    wnd.text("time", "%d of %s", 3, std::string("ten"));
    EXPECT_EQ(game.text("time"), "3 of ten");
    wnd.text("time", "100%");
    EXPECT_EQ(game.text("time"), "100%");
    wnd.say("time", 10460, 12);
    EXPECT_EQ(game.text("time"), "Opens at Lv.12");
}

TEST_F(PanelTest, CountsDownAndCallsOnce) {
    int over = 0;
    // The end is a moment on the server's clock, not a duration.
    double end = g_Self::kTimeHandler->getServerTime() + 3;
    // The text numbered 13019 is wrapped around the time that SprintfMMSS writes, and .after takes
    // the place of both at the end.
    wnd.countdown("time", end, {.text = 13019, .form = SprintfMMSS, .after = "Now!", .over = [&] { ++over; }});
    EXPECT_EQ(game.text("time"), "Ends in 00:03");
    game.run(2);
    EXPECT_EQ(game.text("time"), "Ends in 00:01");
    // Four seconds have now passed of a countdown of three, so "Now!" is shown and over has been
    // called.
    game.run(2);
    EXPECT_EQ(game.text("time"), "Now!");
    wnd.countdown("time", end, {.over = [&] { ++over; }});  // already over, so the callback isn't called
    EXPECT_EQ(game.text("time"), "Ended");
    game.run(2);
    EXPECT_EQ(over, 1);
}

TEST_F(PanelTest, ShowsOneTabAtATime) {
    std::string chosen;
    // The second function hears the index of a chosen tab. The third is asked first and refuses
    // index 2, so a tap on "three" adds nothing to chosen.
    wnd.tabs(
        {"one", "two", "three"}, [&](int tab) { chosen += std::to_string(tab); }, [](int tab) { return tab != 2; });
    EXPECT_EQ(wnd.selectedTab(), -1);
    // No tab is selected yet, so this opens the first one and puts the leading 0 into chosen.
    wnd.selectTab("");
    game.run(0.1f);
    game.tap("two");
    game.tap("two");    // already selected
    game.tap("three");  // refuses
    EXPECT_EQ(chosen, "01");
    EXPECT_EQ(wnd.selectedTab(), 1);
    EXPECT_FALSE(game.shown("one_page"));
    EXPECT_TRUE(game.shown("two_page"));
    wnd.selectTab("");  // fills the page again
    EXPECT_EQ(chosen, "011");
}

TEST_F(PanelTest, LocksAndBadgesFollowTheGame) {
    int taps = 0;
    bool gift = true;
    wnd.onTap("one", [&] { ++taps; });
    // The tap handler given before stays in place under the lock. While Arena is locked a tap
    // opens tzLockTipWnd instead, and once it unlocks the same handler counts again.
    wnd.lock("one", EFuncType::Arena);
    // The badge takes a function, not a value, so it follows gift without being set a second time.
    wnd.badge("one", [&] { return gift; });
    // Marks are nodes named after their picture and their button. The result of find is
    // dereferenced, so a mark must exist here even while it is hidden.
    auto marked = [&](const char* picture) {
        return game.part("ToolsWnd.one").find(std::string(picture) + " on one")->visible;
    };
    game.run(1);
    EXPECT_TRUE(marked("icon/lock"));
    EXPECT_FALSE(marked("ui/dot"));  // locked features show no red point
    game.tap("one");
    EXPECT_EQ(game.top(), "tzLockTipWnd");
    EXPECT_EQ(taps, 0);
    // The tip lies on top and has to go before the button can be tapped again.
    Windows::top()->hide();
    g_Progress.isChapterPass = [](int) { return true; };
    // Nothing tells the lock or the badge that progress has changed. A little over a second is
    // enough for both to have looked again.
    game.run(1.1f);
    EXPECT_FALSE(marked("icon/lock"));
    EXPECT_TRUE(marked("ui/dot"));
    game.tap("one");
    EXPECT_EQ(taps, 1);
    gift = false;
    game.run(1.1f);
    EXPECT_FALSE(marked("ui/dot"));
    // Progress is global and would leave Arena unlocked for the tests that follow.
    g_Progress = {};
}

TEST_F(PanelTest, MarksAreInTheirCornerFromTheFirstFrame) {
    // The page starts hidden, so the mark is added and time passes before the button has been
    // seen.
    Node& page = wnd.root().adopt(makeLayout(parseLayout(
        "<stack width='300' height='80' visible='no'><button id='gift' width='fill' height='fill'/></stack>", "page")));
    wnd.badge("gift", [] { return true; });
    game.run(0.1);
    page.visible = true;
    // A run of zero still plays one frame, and the mark must be in place after that one.
    game.run(0);
    stage().draw(game.client.screen());
    // Screen y grows upwards, so width and height together give the top right corner of the
    // button. The dot's centre may be up to 10 away from it.
    const Node &gift = game.part("gift"), &dot = *gift.find("ui/dot on gift")->children().front();
    const Point corner = gift.screenPoint({gift.size().width, gift.size().height});
    EXPECT_LT((dot.screenRect().center() - corner).length(), 10);
}

TEST_F(PanelTest, AwardsAreClaimedOnce) {
    std::string did;
    auto show = [&](int state, bool canGo) {
        // An empty function stands for an award that leads nowhere. It is spelled out because both
        // branches of the condition need a common type.
        wnd.claim("award", state, [&] { did += "take "; }, canGo ? [&] { did += "go "; } : std::function<void()>());
        game.run(0.1f);
        game.tap("award");
    };
    show(ECommonState::NO, false);
    EXPECT_EQ(did, "");
    // With nothing to do the button gets no handler at all, rather than one that does nothing.
    EXPECT_FALSE(wnd.panel("award").part<Button>("button").onTap) << "it doesn't look or sound pressed either";
    show(ECommonState::NO, true);
    show(ECommonState::YES, true);
    show(ECommonState::END, true);
    // NO with a way to go adds "go ", YES adds "take ", and END adds nothing although it is tapped
    // as well.
    EXPECT_EQ(did, "go take ");
}

TEST_F(PanelTest, AButtonThatRefusesIsGreyAndSaysWhy) {
    int taps = 0;
    // The reason may be the number of a text or a text itself, hence auto. The number 0 means that
    // nothing stands in the way, and then the button isn't grey and its handler runs.
    auto tap = [&](auto whyNot) {
        wnd.onTap("one", whyNot, [&] { ++taps; });
        game.tap("one");
        return game.part("one").grey ? game.notice() : "";
    };
    EXPECT_EQ(tap(10696), "Choose something first.");
    EXPECT_EQ(tap(std::string("Only today")), "Only today");
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(tap(0), "");
    EXPECT_EQ(tap(""), "");
    EXPECT_EQ(taps, 2);
}

// The other thumb may take something back while one is on "Sell". Another row under the finger is not what it meant.
TEST_F(PanelTest, AFingerSellsWhatIsChosenWhenItLetsGo) {
    std::string sold;
    auto offer = [&](Panel place, std::string_view button, const std::string& chosen) {
        // chosen is copied into the handler, so it sells what was on offer when the handler was
        // set. With nothing chosen the reason 10696 makes the button refuse.
        place.onTap(button, chosen.empty() ? 10696 : 0, [&sold, chosen] { sold += chosen; });
    };
    auto fill = [&](const std::string& name) {
        wnd.list("rows").fill(std::vector{name}, [=](Panel row, auto& name) { offer(row, "get", name); });
        game.run(0.1);
    };
    auto change = [&](std::string_view button, const std::function<void()>& then) {
        // The place is noted before the change, so the finger lifts where it came down whatever
        // happens to the button meanwhile.
        const Point at = game.part(button).screenRect().center();
        forgetLastTap();
        stage().touchDown(0, at);
        then();
        stage().touchUp(0, at);
    };
    offer(wnd, "one", "sword and helmet");
    // On a button that stays, the handler set last wins: the finger came down on "sword and
    // helmet" and sells "sword".
    change("one", [&] { offer(wnd, "one", "sword"); });
    EXPECT_EQ(std::exchange(sold, ""), "sword");
    change("one", [&] { offer(wnd, "one", ""); });
    EXPECT_EQ(sold, "");
    fill("row 1");
    // The list shows another row under the same finger. Here the press keeps the handler it began
    // with, the opposite of the button above.
    change("get", [&] { fill("row 2"); });
    EXPECT_EQ(sold, "row 1");
}

// Exactly enough counts as enough: with 5 gold a price of 5 is paid and no window opens, while 6
// leads to tzGetWayWnd and bought stays at 1.
TEST_F(PanelTest, APriceIsPaidOrLeadsToMore) {
    int bought = 0;
    auto buyFor = [&](int gold) {
        wnd.cost("buy", EMoneyType::Gold, gold, [&] { ++bought; });
        game.tap("buy");
        return game.top();
    };
    g_GameData::MoneyList.edit() = {{EMoneyType::Gold, 5}};
    EXPECT_EQ(buyFor(5), "ToolsWnd");
    EXPECT_EQ(buyFor(6), "tzGetWayWnd");
    EXPECT_EQ(bought, 1);
}

// Cells are reused. What the previous content had asked for must not affect the next.
TEST_F(PanelTest, CellsForgetWhatTheyShowedBefore) {
    auto fill = [&](std::string name, bool special) {
        wnd.list("rows").fill(std::vector{name}, [=](Panel cell, const std::string& name) {
            cell.text("name", name);
            cell.text("left", "-");
            // A plain cell asks for no countdown, badge or lock, so whatever is left of them has
            // to be cleared by the refill itself.
            if (!special) return;
            cell.countdown("left", g_Self::kTimeHandler->getServerTime() + 100);
            cell.badge("get", [] { return true; });
            cell.lock("get", EFuncType::Arena);
        });
        game.run(1.1f);
    };
    fill("special", true);
    // After 1.1 of 100 seconds 98.9 are left, shown as 99, which is 1:39. Without a form of its
    // own the countdown writes hours too.
    EXPECT_EQ(game.text("left"), "00:01:39");
    EXPECT_TRUE(game.part("get").grey);
    fill("plain", false);
    EXPECT_EQ(game.text("left"), "-");
    EXPECT_FALSE(game.part("get").grey);
    // The mark must be gone, not just hidden, so find gives null.
    EXPECT_FALSE(game.part("get").find("ui/dot on get"));
}

TEST(TipTalk, StaysOnTheScreen) {
    Game game({.start = Start::Empty});
    auto& talk = Windows::layer()->add<tzTipTalk>();
    talk.refreshSlogan("Something long enough for a bubble that is wider than its figure");
    // The screen is 720 wide. Near the edges, at 40 and 680, the bubble has to move aside, while
    // its tail stays within 30 of the figure.
    for (float x : {40.f, 360.f, 680.f}) {
        talk.position = {x, 500};
        game.run(1);
        Rect bubble = talk.find("bubble")->screenRect(), tail = talk.find("tail")->screenRect();
        EXPECT_GE(bubble.x, -1);
        EXPECT_LE(bubble.right(), 721);
        EXPECT_NEAR(tail.center().x, x, 30);
    }
}

TEST(Panel, APartThatADamagedLayoutLacksIsMadeUp) {
    expectWarning("no such part: number 2");
    expectWarning("no such part: name");
    Node row;
    row.add<Label>();
    // The row has one child, so number 2 is made up, and "name" is then made up inside that new
    // part. The row therefore ends with two children, not three.
    childOf(Panel(row), 2).show("name");
    EXPECT_EQ(row.children().size(), 2u);
}
