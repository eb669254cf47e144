// What windows must get right between two taps: nothing outdated, nothing in the way, nothing shown too early.
#include "engine/scene/layout/reader.h"
#include "engine/scene/skeleton.h"
#include "game/common/awards/awards.h"
#include "game/common/awards/held_change.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/getway.h"
#include "game/common/window/money.h"
#include "game/common/window/notices.h"
#include "game/common/window/set_handler.h"
#include "game/common/window/tip_talk.h"
#include "tests/game.h"

namespace {

// The button "under" is large enough to lie beneath the award strip. The label sits inside
// "inner", which is itself nested in a place, so a refill has to clear more than the place's own
// level.
constexpr auto Layout = R"(
<column width="fill" height="fill" justify="center">
    <button id="under" width="700" height="900"/>
    <row id="places"><row><row id="inner"><label id="left"/></row></row></row>
</column>)";

struct UpkeepWnd : qnBaseWnd {
    UpkeepWnd() : qnBaseWnd("", {.full = true}) {
        root().adopt(makeLayout(parseLayout(Layout, "upkeep"))).anchor = {0, 0};
    }
};

struct WindowUpkeep : testing::Test {
    // Half a second lets the window finish opening before a test begins.
    WindowUpkeep() : wnd(*(openWnd<UpkeepWnd>(), findWnd<UpkeepWnd>())) { game.run(0.5); }
    Game game{{.start = Start::Empty}};
    UpkeepWnd& wnd;
};

}

TEST_F(WindowUpkeep, TapsGoThroughTheAwardStrip) {
    bool tapped = false;
    wnd.onTap("under", [&] { tapped = true; });
    showAwardWnd({{EResourceType::Money, EMoneyType::Gold, 5}});
    game.run(0.6);
    // Tapping a point rather than a named part reaches whatever takes touches there.
    game.tap(game.part("awards").screenRect().center());
    EXPECT_TRUE(tapped);
}

TEST_F(WindowUpkeep, APlaceForgetsWhatItsInnerPartsDid) {
    double end = g_Self::kTimeHandler->getServerTime() + 100;
    // The countdown belongs to the inner panel, but the next fill writes the same label through
    // the outer one. If the refill stopped just the outer panel's work, the countdown would write
    // over "other" within the two seconds.
    wnd.slots("places").fill(std::vector{1}, [=](Panel place, int) { place.panel("inner").countdown("left", end); });
    wnd.slots("places").fill(std::vector{2}, [](Panel place, int) { place.text("left", "other"); });
    game.run(2);
    EXPECT_EQ(game.text("left"), "other");
}

TEST_F(WindowUpkeep, RulesBeginAtTheirTop) {
    std::string rules = "First" + std::string(80, '\n') + "last";
    showRuleStringWnd(rules);
    game.run(0.3);
    // The cast is to a reference, so it throws if the text no longer sits two levels below its
    // scroll view.
    auto& page = dynamic_cast<ScrollView&>(*game.part("text").parent()->parent());
    page.scrollTo(page.end(), 0);
    // Without this the last check would also hold for a page that can't scroll.
    ASSERT_GT(page.scrolled().y, 0);
    // The open window is filled again, not replaced, so page still refers to the view on the
    // screen.
    showRuleStringWnd(rules);
    EXPECT_EQ(page.scrolled().y, 0);
}

TEST_F(WindowUpkeep, TheElfsGiftCountsMinutesAndSeconds) {
    // 125 seconds are two minutes and five seconds.
    wnd.root().add<tzTipTalk>().refreshBubbleGift(g_Self::kTimeHandler->getServerTime() + 125);
    EXPECT_EQ(game.text("time"), "02:05");
}

TEST_F(WindowUpkeep, AWindowCanBeToldNotToFadeIn) {
    g_EnableWndInEffect = false;
    showRuleStringWnd("Rules");
    // No frame has run since the window opened, so one that fades in would not be at full opacity
    // yet.
    EXPECT_EQ(Windows::top()->root().parent()->opacity, 1);
}

TEST_F(WindowUpkeep, AHeldPrizeIsOwnedAtOnceAndShownLater) {
    constexpr int Gold = EMoneyType::Gold;
    g_GameData::MoneyList.edit() = {{Gold, 100}};
    auto& shown = Panel(wnd.money({Gold})).part<Amount>("num");
    auto spin = [&](std::int64_t goldAfter) {
        // The answer holds both the new total and the prize. The total already includes the prize.
        Changed answer{.DataChange = DataChange{}, .AwardList = AwardList{{EResourceType::Money, Gold, 50}}};
        answer.DataChange->Money.emplace().Update = {{Gold, goldAfter}};
        holdChange(answer, &wnd);
        game.run(1);
    };
    spin(140);  // the player has paid 10
    EXPECT_EQ(getResourceMoneyByType(Gold), 140);
    // The player owns 140 at once, but the 50 won are kept back: 140 - 50 = 90, which is the 100
    // from before less the 10 paid.
    EXPECT_EQ(shown.amount(), 90);
    EXPECT_FALSE(Windows::find("tzAwardWnd"));
    showHeldChange();
    EXPECT_EQ(shown.amount(), 140);
    game.run(0.1);
    EXPECT_EQ(game.top(), "tzAwardWnd");

    spin(180);
    // Hiding the window that holds the change also releases it. Otherwise the amount shown would
    // stay at 180 - 50 = 130.
    wnd.hide();
    game.run(0.1);
    EXPECT_EQ(getShownMoney(Gold), 180);
}

TEST_F(WindowUpkeep, RemindersAreKeptForEachPlayerAndDay) {
    auto& settings = g_Self::kSetHandler;
    settings->setJiZiTishiState("spring", 4, false);
    // This marks the red point as seen for the current day, which is why moving the clock by 86400
    // seconds brings it back.
    settings->setFusionRed();
    EXPECT_FALSE(settings->getJiZiTishiState("spring", 4));
    EXPECT_TRUE(settings->getJiZiTishiState("autumn", 4));
    EXPECT_FALSE(settings->getFusionRed());
    game.clock.advance(86400);
    EXPECT_TRUE(settings->getFusionRed());
    // Another role has set nothing, so "spring" is on again for it.
    g_GameData::RoleBaseInfo.edit().RoleId = 77;
    EXPECT_TRUE(settings->getJiZiTishiState("spring", 4));
}

TEST_F(WindowUpkeep, ALargeWindowFreesFiguresThatNothingShows) {
    // A weak pointer doesn't keep the figure alive. After this statement it lives just as long as
    // something else holds on to it.
    std::weak_ptr figure = findFigure("animation/hero/1001/1001");
    wnd.hide();
    game.run(0.5);
    // Opening a full window clears out unused figures. The old window has to be hidden first, so
    // that it no longer counts as showing one.
    openWnd<UpkeepWnd>();
    game.run(0.1);
    EXPECT_TRUE(figure.expired());
}

TEST(RunningClient, FindsDownloadedAssetsFirst) {
    Game game({.start = Start::Empty});
    std::string downloaded = userPath("demandasset/res/layout/styles.xml");
    writeFile(downloaded, "<styles/>");
    EXPECT_EQ(findAsset("layout/styles.xml"), downloaded);
    // The file would outlast the test, and later ones would then find an empty style sheet.
    removeFile(downloaded);
}

TEST(RunningClient, KnowsWhereThingsCanBeGot) {
    Game game({.start = Start::Empty});
    auto& ways = getWays(EResourceType::Money, EMoneyType::Voucher);
    EXPECT_TRUE(std::ranges::count(ways, EItemGetWayType::GetWay_Voucher, &GetWayEntry::wayType));
}
