// The claw machine, steered and dropped by touch.
#include "engine/scene/stage.h"
#include "server/entry/local_server.h"
#include "tests/offers/games/playing.h"

namespace {
// Plays the claw machine by touch and checks where the claw is, what it holds and what the catch
// brings. A typical test inserts coins, lets dropWith() wait for the right moment to tap start,
// and runs time until the claw is back. Where coins or heroes are set through onServer(),
// tellClient() follows if the client should know of it, and is left out where the two sides should
// disagree.
struct Claw : Playing {
    void SetUp() override { open(EOperateType::LimitTimeCatcher); }
    static const CatcherEvent& machine() { return events().LimitTimeCatcherList[0]; }
    float xOf(const std::string& id) { return game.part("tzTimeCatcherWnd." + id).position.x; }
    bool holdsHero() { return game.shown("tzTimeCatcherWnd.caught"); }
    // The popup may not exist yet, or may exist but be hidden; both count as not shown.
    static bool showsDrops() {
        qnBaseWnd* popup = Windows::find("tzTimeCatcherAwardWnd");
        return popup && popup->isShow();
    }
    void insert(int coins) {
        for (int n = 0; n < coins; ++n) game.press("coin");
    }
    // Drops the claw when the first hero is that far to the right of it.
    void dropWith(float ahead) {
        // With a lead of 170 and the claw at 360, the tap comes when the hero is between 522 and
        // 538.
        ASSERT_TRUE(game.until([&] { return std::abs(xOf("prize1") - xOf("claw") - ahead) < 8; }, 30));
        game.tap("start");
    }
    void hold(float drag, double seconds) {
        Point at = game.part("joystick").screenRect().center();
        stage().touchDown(0, at);
        stage().touchMove(0, at + Point{drag, 0});
        game.run(seconds);
        stage().touchUp(0, at + Point{drag, 0});
    }
    static std::int64_t fragments() { return getResourceByType(EResourceType::HeroFrag, machine().HeroList[0]); }
    // The heroes travel on while the claw goes down: with a lead of 170 they meet, with 50 the
    // hero has already passed.
    static constexpr float Hit = 170, Miss = 50;
};
}

TEST_F(Claw, TheStickMovesItWhileItIsHeld) {
    // A drag of 15 is too small to count, so the claw rests at its start, 360.
    hold(15, 0.5);
    EXPECT_EQ(xOf("claw"), 360);
    // Half a second at 60 moves it by about 180. Three seconds the other way would take it far
    // past the edge, so it stops at 24.
    hold(60, 0.5);
    EXPECT_NEAR(xOf("claw"), 540, 16);
    hold(-60, 3);
    EXPECT_EQ(xOf("claw"), 24);
}

TEST_F(Claw, AMissCostsNothingAndACatchBringsFragments) {
    game.tap("start");
    EXPECT_EQ(game.notice(), "Insert a coin first.");
    insert(2);
    auto before = fragments();
    dropWith(Miss);
    settleAt("tzTimeCatcherWnd");
    EXPECT_EQ(game.text("coins"), "Coins in the machine x2");

    dropWith(Hit);
    ASSERT_TRUE(game.until([&] { return holdsHero(); }));
    const Node &belt = game.part("tzTimeCatcherWnd.belt"), &caught = game.part("tzTimeCatcherWnd.caught");
    EXPECT_EQ(caught.toScreen().d, belt.find("prize2")->find("hero")->toScreen().d) << "a catch keeps its size";
    game.run(1.6);
    game.shot("claw_holds");
    // Both coins go into the one catch, so it brings twice FragPerCoin.
    EXPECT_EQ(fragments(), before + 2 * machine().FragPerCoin);
    EXPECT_EQ(game.text("tzTimeCatcherWnd.coins"), "Coins in the machine x2") << "until the claw is back";
    ASSERT_TRUE(game.until([&] { return game.text("tzTimeCatcherWnd.coins") == "Insert a coin first."; }));
    EXPECT_TRUE(game.shown("tzTimeCatcherWnd.prize1"));
}

TEST_F(Claw, ItTakesCoinsAsFastAsTheyAreTapped) {
    const Point slot = game.middle("coin");
    for (int n = 0; n < 5; ++n) {
        game.tap(slot);
        game.run(0.1);
    }
    EXPECT_EQ(game.text("coins"), "Coins in the machine x5");
}

TEST_F(Claw, ItReachesTheSmallestHero) {
    constexpr int Catapulter = 1192;
    std::ranges::fill(onServer().LimitTimeCatcherList[0].HeroList, Catapulter);
    tellClient();
    insert(1);
    dropWith(Hit);
    EXPECT_TRUE(game.until([&] { return holdsHero(); }));
}

TEST_F(Claw, ItWaitsForALateAnswerAndLetsGoAfterARefusal) {
    insert(1);
    dropWith(Hit);
    // Set after the tap but before time runs on, so that it meets the request of this drop.
    game.server().faults.next("GS_Operate_LimitTimeCatcherGrab", Fault::Late, 4);
    game.run(4.5);
    EXPECT_TRUE(holdsHero());
    EXPECT_EQ(xOf("claw"), 360);
    ASSERT_TRUE(game.until([&] { return xOf("claw") > 700; }));
    ASSERT_TRUE(game.until([&] { return game.text("tzTimeCatcherWnd.coins") == "Insert a coin first."; }));
    settleAt("tzTimeCatcherWnd");

    insert(1);
    // The client still counts one coin and lets the claw drop, while the server has none and
    // refuses.
    onServer().LimitTimeCatcherList[0].CoinCount = 0;
    dropWith(Hit);
    game.run(3);
    EXPECT_FALSE(holdsHero());
    EXPECT_EQ(game.top(), "tzTimeCatcherWnd");
    EXPECT_TRUE(game.shown("prize1"));
}

TEST_F(Claw, ItLetsGoWhenNoAnswerComes) {
    insert(1);
    auto before = fragments();
    dropWith(Hit);
    game.server().faults.next("GS_Operate_LimitTimeCatcherGrab", Fault::Never);
    game.run(5);
    ASSERT_TRUE(holdsHero());
    ASSERT_TRUE(game.until([&] { return !holdsHero() && game.top() == "tzTimeCatcherWnd"; }, 30));
    EXPECT_TRUE(game.shown("prize1"));
    EXPECT_EQ(game.text("coins"), "Coins in the machine x1");
    game.run(20);  // until then, an identical drop would wait for the first one's answer
    dropWith(Hit);
    EXPECT_TRUE(game.until([&] { return fragments() > before; }));
}

TEST_F(Claw, ThePiecesFloatUpBeforeTheyAreInTheSet) {
    insert(1);
    onServer().LimitTimeCatcherList[0].CoinCount = 200;  // with so many, at least one must bring a piece
    dropWith(Hit);
    ASSERT_TRUE(game.until([&] { return showsDrops(); }));
    game.run(0.5);
    game.shot("claw_drops");
    // The catch is already decided, but the piece stays grey until it has floated to its place.
    EXPECT_TRUE(game.in("tzTimeCatcherWnd.piece1").part("picture").grey);
    game.run(3);
    EXPECT_FALSE(game.in("tzTimeCatcherWnd.piece1").part("picture").grey);
    EXPECT_FALSE(showsDrops());
}

TEST_F(Claw, TheWholeSetBringsItsFrame) {
    constexpr int ClawFrame = 20016;
    game.tap("exchange");
    EXPECT_EQ(game.notice(), "Something is still missing.");
    // Grabs go on while some piece still has a count of 0, and end after 20 so that bad luck can't
    // keep the loop going.
    for (int grabs = 0; grabs < 20 && std::ranges::count(machine().TargetList, 0, &CatcherPiece::Count); ++grabs) {
        onServer().LimitTimeCatcherList[0].CoinCount = 10;
        tellClient();
        // The machine was just filled to ten on the server, so one more coin must be refused.
        game.tap("coin");
        EXPECT_EQ(game.notice(), "The machine takes ten coins at most.");
        dropWith(Hit);
        game.run(12);
        settleAt("tzTimeCatcherWnd");
    }
    auto frames = props(ClawFrame);
    game.press("exchange");
    EXPECT_EQ(props(ClawFrame), frames + 1);
    settleAt("tzTimeCatcherWnd");
    game.tap("exchange");
    EXPECT_EQ(game.notice(), "You have taken all of these.");
}
