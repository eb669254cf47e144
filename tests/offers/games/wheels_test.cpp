// The roulette, the VIP wheel and the lanterns: how their lights move, and what the server draws.
#include "engine/base/settings.h"
#include "game/common/window/money.h"
#include "game/offers/games/wheel_wnd.h"
#include "server/common/tasks.h"
#include "tests/offers/games/playing.h"
#include "tests/server/ask.h"

namespace {
// Adds to the shared playing fixture what the wheels need: a look at a single light, and enough
// draws to light the whole lantern board.
struct Wheels : Playing {
    // Slots are named from 1. The window is given by name, so a light can be read while another
    // window lies on top. 0 means dark, 1 fully lit.
    float lightOf(const std::string& wnd, int slot) {
        return game.in(format("%s.slot%d", wnd, slot)).part("light").opacity;
    }
    // Draws by tens until twelve lanterns are unlocked. Each ten has to settle before the next
    // tap. The limit of 20 ends the loop if draws stop unlocking anything.
    void lightAllLanterns() {
        for (int draws = 0; draws < 20 && events().PrayLanternList[0].UnlockList.size() < 12; ++draws) {
            game.tap("ten");
            settleAt("tzOperateWnd_PrayLantern");
        }
    }
};
}

// The arguments are the number of slots, the start and the stop. From 5 to 3 on twelve slots the
// light passes 8 slots to the end of its turn, 12 in a full turn and 3 more, which makes 23.
TEST(Wheel, ASpinEndsItsTurnAndMakesAnother) {
    EXPECT_EQ(spinOf(12, 1, 12).size(), 36u);
    EXPECT_EQ(spinOf(12, 5, 3).size(), 23u);
    EXPECT_EQ(spinOf(14, 1, 14).size(), 42u);
}

TEST_F(Wheels, TheRouletteTellsNothingBeforeItStops) {
    // With 29 draws made, the next one is the thirtieth and has to bring the guaranteed prize, so
    // the outcome doesn't depend on chance.
    onServer().LimitTimeRouletteList[0].BaseData.Count = 29;
    open(EOperateType::LimitTimeRoulette);
    EXPECT_EQ(game.text("luck"), "Guaranteed prize in 1 draw");
    auto jade = getResourceMoneyByType(EMoneyType::SeasonHeroJade);
    game.tap("once");
    ASSERT_TRUE(comes("tzModelWnd"));
    // The price is gone as soon as the spin runs, so the answer is already known to the client
    // while the window still shows the old count of 29.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::SeasonHeroJade), jade - 1);
    Event_Update_Operate.send();  // must not stop it
    EXPECT_FALSE(game.shown("tzTimeRouletteWnd.draws"));
    EXPECT_EQ(game.text("tzTimeRouletteWnd.count"), "Draws made: 29");
    ASSERT_TRUE(comes("tzBarGetHeroCardWnd"));
    game.run(1);
    // The hero's card has to be closed before the list of awards comes.
    game.back();
    ASSERT_TRUE(comes("tzTimeRouletteAwardWnd"));
    // The guaranteed prize lies in slot 1, and its light stays on behind the awards.
    EXPECT_EQ(lightOf("tzTimeRouletteWnd", 1), 1);
    EXPECT_EQ(game.text("tzTimeRouletteWnd.luck"), "Guaranteed prize in 30 draws");

    game.run(1);
    game.tap("ten");
    settleAt("tzTimeRouletteWnd");
    // 29 draws before, one single and these ten make 40.
    EXPECT_EQ(game.text("count"), "Draws made: 40");
    game.press("target1", "claim");
    EXPECT_EQ(events().LimitTimeRouletteList[0].TargetList[0].State, ECommonState::END);
}

TEST_F(Wheels, TheRouletteDrawsOnceForTwoQuickTapsWithoutItsAnimation) {
    open(EOperateType::LimitTimeRoulette);
    auto draws = [] { return events().LimitTimeRouletteList[0].BaseData.Count; };
    game.tap("skip");
    // The place is taken before the first tap. The second tap goes to this point of the screen,
    // whatever lies there by then.
    const Point ten = game.part("ten").screenRect().center();
    // Without the spin the answer comes quickly, so the second tap is tried at several moments
    // around it.
    for (double pause : {0.1, 0.2, 0.3}) {
        const int before = draws();
        game.tap("ten");
        game.run(pause);
        game.tap(ten);
        settleAt("tzTimeRouletteWnd");
        // Exactly ten more: a second request would have made it twenty.
        EXPECT_EQ(draws(), before + 10) << pause;
    }
    // Switches the setting back. The skip test expects a single press to leave it at 1.
    game.tap("skip");
}

TEST_F(Wheels, TenDrawsOfTheRouletteFlashFiveTimes) {
    const std::string wnd = "tzTimeRouletteWnd";
    open(EOperateType::LimitTimeRoulette);
    game.tap("ten");
    std::string flashes;
    ASSERT_TRUE(game.until([&] {
        char lit = lightOf(wnd, 11) > 0 ? 'o' : lightOf(wnd, 12) > 0 ? 'e' : 0;  // odd slots, even slots
        // A letter is added when the lit half changes. Many frames of one flash give one letter,
        // and dark frames give none.
        if (lit && !flashes.ends_with(lit)) flashes += lit;
        // The model window lies over the roulette during the draw, so it doesn't count as the end
        // of the flashing.
        return game.top() != wnd && game.top() != "tzModelWnd";
    }));
    EXPECT_EQ(flashes, "oeoeo");
    settleAt(wnd);
    EXPECT_EQ(lightOf(wnd, 11) + lightOf(wnd, 12), 0);
}

TEST_F(Wheels, TheRouletteCanBeSkippedAndOffersWhatIsMissing) {
    open(EOperateType::LimitTimeRoulette);
    game.press("skip");
    EXPECT_EQ(qnGameCore::getConfigValue("roulette_skip"), "1");
    game.tap("once");
    // The new count has to appear within 0.4 seconds, which leaves no time for a spin.
    EXPECT_TRUE(game.until([&] { return game.text("tzTimeRouletteWnd.count") == "Draws made: 1"; }, 0.4));
    settleAt("tzTimeRouletteWnd");
    // With nothing left to pay with, the draw button leads to the purchase window instead.
    spendAll(EMoneyType::SeasonHeroJade);
    game.press("ten");
    EXPECT_EQ(game.top(), "tzItemBatchWnd");
}

TEST_F(Wheels, TheVipWheelStopsTenTimesAndFillsItsStrip) {
    open(EOperateType::LimitVipHero);
    game.tap("ten");
    auto cells = game.part("tzVipHeroWnd.strip").children();
    ASSERT_TRUE(game.until([&] { return game.shown("tzVipHeroWnd.strip"); }));
    // When the strip appears, the first of the ten prizes is in it and the other cells are still
    // faint.
    EXPECT_EQ(std::ranges::count(cells, 1.f, &Node::opacity), 1);
    // The last cell is filled by the tenth stop, so the picture is taken with a full strip.
    ASSERT_TRUE(game.until([&] { return cells.back()->opacity == 1; }));
    game.shot("vip_strip");
    settleAt("tzVipHeroWnd");
    EXPECT_FALSE(game.shown("strip"));
    game.press("box1", "claim");
    EXPECT_EQ(events().LimitVipHeroList[0].TargetList[0].State, ECommonState::END);

    // The level is raised on the server and passed on to the client, so the refusal is the
    // window's own answer to the tap.
    onServer().LimitVipHeroList[0].BaseData.LimitVip = 99;
    tellClient();
    settleAt("tzVipHeroWnd");
    game.tap("once");
    EXPECT_EQ(game.notice(), "Opens at VIP 99");
}

TEST_F(Wheels, AWheelThatIsClosedInItsSpinLosesNothing) {
    open(EOperateType::LimitVipHero);
    game.tap("ten");
    ASSERT_TRUE(comes("tzModelWnd"));
    // Hides the wheel itself, underneath the model window, so the spin never reaches its end.
    Windows::find("tzVipHeroWnd")->hide();
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzOperateWnd");
    // The purse may lag behind during a spin. After the wheel is closed it has to agree with what
    // the server holds.
    EXPECT_EQ(getShownMoney(EMoneyType::Gold), game.player().count(EResourceType::Money, EMoneyType::Gold));
    open(EOperateType::LimitVipHero);
    // The ten draws were made on the server before the lights moved, so they count although nobody
    // saw them stop.
    EXPECT_EQ(game.text("count"), "Draws made: 10");
    EXPECT_TRUE(game.shown("once"));
}

TEST_F(Wheels, WhatIsDrawnInTheLastMomentIsShown) {
    open(EOperateType::LimitVipHero);
    // Sent directly, without the button, so that the event can be ended on the client while the
    // answer is on its way.
    send(GS_Operate_LimitVipHeroDraw_Req{events().LimitVipHeroList[0].BaseInfo.UUID, 1});
    g_GameData::OperateInfo.edit().LimitVipHeroList[0].BaseInfo.EndTm = 1;  // ends before the answer
    // Which window comes depends on the prize: a hero has his own card.
    EXPECT_TRUE(comes("tzAwardWnd") || comes("tzBarGetHeroCardWnd")) << game.top();
}

TEST_F(Wheels, AllLanternsGrantTheWish) {
    constexpr int LanternFrame = 20015, Coin = EMoneyType::PrayLanternCoin;
    openInHoliday(EOperateType::PrayLantern);
    game.press("once");
    ASSERT_EQ(game.top(), "tzPrayLanternWnd") << "a wish comes first";
    game.press("wish1", "award");
    game.press("confirm");
    // Both are counted after the wish is chosen and before the first draw, as the start for the
    // sums below.
    auto frames = props(LanternFrame), coins = getResourceMoneyByType(Coin);
    game.press("once");
    settleAt("tzOperateWnd_PrayLantern");
    EXPECT_EQ(getResourceMoneyByType(Coin), coins) << "the first of a day is free";

    auto& purse = game.in("money").part<Amount>("num");
    const std::string before = purse.text();
    game.tap("ten");
    ASSERT_TRUE(comes("tzModelWnd"));
    // The purse has to keep its old text through these frames. It may not tell of the ten draws
    // while they are being shown.
    for (int frame = 0; frame < 15; ++frame) {
        game.run(0);
        ASSERT_EQ(purse.text(), before) << frame;
    }
    EXPECT_EQ(game.in("tzOperateWnd_PrayLantern.floor1").part<Label>("progress").text(), "(1/4)");
    settleAt("tzOperateWnd_PrayLantern");
    // Ten coins for the ten draws and none for the free one.
    EXPECT_EQ(getShownMoney(Coin), coins - 10);
    game.shot("lanterns_drawn");

    lightAllLanterns();
    // Lanterns 1 to 4 give 0, 5 to 8 give 1 and 9 to 12 give 2. A floor is filled before the next
    // begins, but the order within a floor is free.
    EXPECT_TRUE(
        std::ranges::is_sorted(events().PrayLanternList[0].UnlockList, {}, [](int id) { return (id - 1) / 4; }));
    game.press("floor3", "claim");
    settleAt("tzOperateWnd_PrayLantern");
    EXPECT_EQ(events().PrayLanternList[0].TargetList[2].State, ECommonState::END);
    game.press("wish", "claim");
    EXPECT_EQ(props(LanternFrame), frames + 1);
    // Once the wish is granted, it can't be exchanged for another.
    EXPECT_FALSE(game.shown("tzOperateWnd_PrayLantern.change"));
}

TEST(Wheel, DrawsFollowTheRatesThatAreShown) {
    constexpr int Draws = 3000;
    TestClock clock;
    TestPlayer player(Rich);
    const LuckyDrawEvent wheel = player.read(g_GameData::OperateInfo).LimitVipHeroList.at(0);
    std::map<int, int> hits;
    for (int n = 0; n < Draws / 10; ++n) {
        auto ack =
            ask<GS_Operate_LimitVipHeroDraw_Ack>(player, GS_Operate_LimitVipHeroDraw_Req{wheel.BaseInfo.UUID, 10});
        // Awards come back without their slot, so each is looked up in the wheel. Slots count from
        // 1, as in the loop over the table.
        for (auto& award : ack.AwardList.value()) ++hits[getIndexByAward(wheel, award)];
    }
    int slot = 0;
    // Rates are in percent. The tolerance of 2.5 points is 75 of the 3000 draws.
    for (auto& row : qnLimitVipHeroTable) EXPECT_NEAR(100. * hits[++slot] / Draws, row.rate, 2.5) << slot;
    // Each draw adds OnceLucky, and every full MaxLucky has to bring slot 1, so this is the least
    // number of hits without any chance.
    EXPECT_GE(hits[1], Draws * wheel.BaseData.OnceLucky / wheel.BaseData.MaxLucky) << "luck makes the hero sure";
    EXPECT_EQ(counted(player, ETaskType::LimitVipHero, 0), hits[1]);
    // Single draws and tens are accepted elsewhere in these tests. Three at once is no valid
    // count.
    EXPECT_EQ(refusal(player, GS_Operate_LimitVipHeroDraw_Req{wheel.BaseInfo.UUID, 3}), EErrorCode::ParamError);
}
