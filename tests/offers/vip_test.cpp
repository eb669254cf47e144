// What the VIP shop sells for real money and for premium points, and the offers around it.
#include "engine/net/http.h"
#include "engine/phone/device.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/data_config.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/message_box.h"
#include "game/common/window/pager.h"
#include "game/entry/login/login.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/channel.h"
#include "protocol/gift_code.h"
#include "protocol/pay.h"
#include "server/offers/vip/vip_shop.h"
#include "tests/offers/shop_journey.h"

namespace M = EMoneyType;
using g_Self::kVipHandler;

// Only an order is asked for and no payment made, so a check on sold-out goods costs the player
// nothing. 0 means that the order was accepted.
static int orderRefusal(Player& player, int goods) { return refusal(player, PS_Pay_CreateOrder_Req{.GoodsId = goods}); }

TEST(VipShop, PointsMoveTheBarAndBuyDiamondsWithABonusOnce) {
    ShopJourney game;
    game.follow("voucher");
    auto points = game.owned(M::Voucher), exp = g_GameData::VipExpInfo->VipExp;
    // With -1 the payment does not go through, and the points must stay as they were. The same
    // purchase then brings 50 points and 300 experience, and the bar must show the latter without
    // reopening the page.
    game.pay(game.cell("goods", 4), "buy", -1);
    EXPECT_EQ(game.owned(M::Voucher), points);
    game.pay(game.cell("goods", 4), "buy");  // $4.99
    EXPECT_EQ(game.owned(M::Voucher), points + 50);
    EXPECT_EQ(game.textIn(game.in("recharge_page"), "vipExp"), format("%d/%d", exp + 300, qnVipTable[9].exp));

    constexpr int FirstDiamonds = 14;
    // The first purchase gives 100 diamonds and 100 more as a bonus, the second only 100. The
    // badge must be visible before the first and gone before the second.
    for (int gain : {200, 100}) {
        auto diamonds = game.owned(M::Diamond);
        EXPECT_EQ(game.cell("goods", FirstDiamonds).part("first").visible, gain == 200);
        game.take(game.cell("goods", FirstDiamonds), "buy");
        EXPECT_EQ(game.owned(M::Diamond), diamonds + gain);
    }
    game.press("toPoints");
    game.run(1.5);
    EXPECT_TRUE(game.in("toPoints").part<Button>("").selected());
    // The returned cell is not needed: asking for it scrolls the list there, and the selected tab
    // has to follow the list's position.
    game.cell("goods", FirstDiamonds + 4);
    game.run(1.5);
    EXPECT_TRUE(game.in("toDiamonds").part<Button>("").selected());
    game.shot("vip_diamonds");
}

TEST(VipShop, WhoLacksPointsIsLedToThem) {
    ShopJourney game;
    game.player().pay(M::Voucher, game.owned(M::Voucher));
    game.run(1);
    game.follow("voucher");
    game.press("toDiamonds");
    game.press(game.cell("goods", 14), "buy");
    ASSERT_EQ(game.top(), "tzMessageNewBoxWnd");
    game.press("yellow");
    EXPECT_EQ(game.top(), "tzVipShopWnd");
    EXPECT_TRUE(game.in("toPoints").part<Button>("").selected());
    EXPECT_TRUE(Windows::top()->part<ListView>("goods").cell(0)) << "points are in sight";
}

TEST(VipShop, WhoLacksDiamondsHearsHowFarTheNextLevelIs) {
    ShopJourney game;
    showUnDiamondBoxWnd({});
    game.run(0.6);
    auto& vip = *g_GameData::VipExpInfo;
    // The difference comes from the live data, but VIP 9 is fixed, so the journey's player has to
    // be at VIP 8.
    EXPECT_EQ(game.text("hint"), format("%d more VIP experience and you'll be VIP 9!", vip.NextExp - vip.VipExp));
}

TEST(VipShop, LevelsGiveAGiftEveryDayAndAPackOnce) {
    ShopJourney game;
    showVipWnd("");
    game.run(0.6);
    game.take(game.cell("gifts", 1, "freeGift_page"), "get");
    EXPECT_EQ(game.textIn(game.cell("gifts", 1, "freeGift_page"), "times"), "Left today: 0/1");
    EXPECT_EQ(refusal(game.player(), GS_Vip_DailyAward_Req{1}), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(game.player(), GS_Vip_DailyAward_Req{9}), EErrorCode::VipTooLow);

    game.press("vip");
    auto diamonds = game.owned(M::Diamond);
    for (auto level : {"VIP 1", "VIP 2"}) {
        EXPECT_EQ(game.text("shownLevel"), level);
        game.take(game.in("pack"), "buy");
        game.press("higher");
    }
    // Two packs are taken but only the second one's price is missing, so the pack of VIP 1 must
    // cost no diamonds.
    EXPECT_EQ(game.owned(M::Diamond), diamonds - qnVipLevelPackTable[2].salePrice);
    EXPECT_FALSE(kVipHandler->hasLevelPackNotify());

    showVipLevelWnd(9, &VipRow::arenaBuy);
    game.run(0.5);
    // The window is opened with one member of VipRow, and only the line of that member may be
    // acting, so every line is compared.
    for (int index = 0; auto* line : vipDescs[9])
        EXPECT_EQ(game.cell("lines", index++).part("text").acting(), line->descsub == "arenaBuy") << line->descsub;

    // The night separates the two kinds: the daily gift of level 1 can be claimed again, while the
    // pack of level 2 stays taken.
    game.sleepUntilTomorrow();
    EXPECT_FALSE(kVipHandler->vipLevelDailyAwardGet(1));
    EXPECT_EQ(refusal(game.player(), GS_Vip_LevelPack_Req{2}), EErrorCode::AwardTaken);
}

TEST(VipShop, CardsAndPacksGiveTodayAndAgainTomorrow) {
    ShopJourney game;
    game.follow("vip");
    game.press("twoCard");
    EXPECT_TRUE(game.part("getBoth").grey);
    game.press("getBoth");
    EXPECT_EQ(game.notice(), getStringTable(11711));  // "Own the week card and the month card to claim this."
    for (auto card : {"month", "week"}) game.pay(game.in(card), "get");
    EXPECT_EQ(game.textIn(game.in("month"), "days"), "30\ndays");
    game.shot("vip_cards_held");
    game.press("dailyGift");
    game.take(game.cell("packs", 2), "buy");
    EXPECT_FALSE(game.shown("all"));

    // The amounts are read anew in each round, because each has to bring the same gain: 100 + 50
    // diamonds and 5000 hero experience. The second round shows that the change of day allows
    // every claim again without another purchase.
    for (int day = 0; day < 2; ++day) {
        auto diamonds = game.owned(M::Diamond), experience = game.owned(M::HeroExp);
        game.press("twoCard");
        for (auto card : {"month", "week"}) game.take(game.in(card), "get");
        game.take(game.in("both"), "getBoth");
        game.press("dailyGift");
        game.take(game.cell("packs", 2), "get");
        EXPECT_EQ(game.owned(M::Diamond), diamonds + 100 + 50);
        EXPECT_EQ(game.owned(M::HeroExp), experience + 5000);
        EXPECT_FALSE(kVipHandler->hasTwoCardNotify() || kVipHandler->hasDailyPackInfoNotify());
        EXPECT_EQ(refusal(game.player(), GS_VipShop_TwoCardDailyAward_Req{}), EErrorCode::AwardTaken);
        game.sleepUntilTomorrow();
    }

    game.press("twoCard");
    game.in("twoCard_page").part<Button>("subscribe").tap();
    game.run(0.6);
    game.press("buy");
    EXPECT_EQ(game.notice(), getStringTable(11495));  // "Please read the terms and agree to them first."
    game.press("agree");
    game.pay(game.in("buy"), "");
    game.backTo("tzVipShopWnd");
    EXPECT_FALSE(game.shown("subscribe"));
}

TEST(VipShop, AllPacksTogetherCostLess) {
    ShopJourney game;
    game.follow("vip");
    game.press("dailyGift");
    auto points = game.owned(M::Voucher);
    EXPECT_EQ(game.text("listPrice"), "400");
    game.take(game.in("all"), "buyAll");
    // The packs are listed at 400 points together, so 280 saves 120. Buying does not hand out
    // their contents: each of the five still has to be claimed, and the notification must last
    // until the fifth.
    EXPECT_EQ(game.owned(M::Voucher), points - 280);
    EXPECT_FALSE(game.shown("all"));
    for (int pack = 0; pack < 5; ++pack) {
        EXPECT_TRUE(kVipHandler->hasDailyPackInfoNotify());
        game.take(game.cell("packs", pack), "get");
    }
    EXPECT_FALSE(kVipHandler->hasDailyPackInfoNotify());
    EXPECT_EQ(refusal(game.player(), GS_VipShop_DailyPackBuyAll_Req{}), EErrorCode::SoldOut);
}

TEST(VipShop, TheSubscriptionsLinksLeadToPagesThatAreThere) {
    ShopJourney game;
    showSubscribeSubWnd();
    game.run(0.5);
    EXPECT_LT(Windows::top()->part<ScrollView>("page").end().y, 1) << "the terms end with when the store charges";
    for (auto [link, title] : {std::pair("privacy", "<h1>Privacy policy"), {"terms", "<h1>Terms of service"}}) {
        std::optional<std::string> page;
        // Instead of opening a browser the address is fetched, so the test sees whether the right
        // page answers. The function refers to this round's own variables, so it is replaced in
        // each round and removed after the last.
        g_openUrl = [&](const std::string& address) { httpGet(address, [&](HttpResult got) { page = got.body; }); };
        game.press(link);
        EXPECT_TRUE(game.until([&] { return page.has_value(); }));
        EXPECT_THAT(page.value_or(""), testing::HasSubstr(title));
    }
    g_openUrl = nullptr;
}

TEST(VipShop, ACardGivesOnExactlyItsDaysAndAPackIsSoldAgain) {
    // The clock comes before the player, so that the role is made in its time.
    TestClock clock;
    TestPlayer player(Rich);
    const VipCard& week = kVipBaseTable->vipCard.week;
    deliver(player, qnVipShopTable[week.goodsId]);
    ask<GS_VipShop_DailyPackBuyAll_Ack>(player, GS_VipShop_DailyPackBuyAll_Req{});
    int cardDays = 0, packDays = 0;
    for (int day = 0; day < 10; ++day) {
        // Each day both claims are tried twice, and a try adds 1 only when it was not refused. Of
        // 20 tries in 10 days exactly 7 may succeed: one a day, for the seven days of the card and
        // of the packs.
        for (int twice = 0; twice < 2; ++twice) {
            cardDays += !refusal(player, GS_VipShop_CardDailyAward_Req{week.goodsId});
            packDays += !refusal(player, GS_VipShop_DailyPackGetAll_Req{});
        }
        clock.advance(Day);
        refreshDay(player);
    }
    EXPECT_EQ(std::pair(cardDays, packDays), std::pair(7, 7));
    EXPECT_TRUE(stockVipShop(player).DailyPackInfo.BatchInfo);
    for (int weeks = 0; weeks < 5; ++weeks) deliver(player, qnVipShopTable[week.goodsId]);
    EXPECT_EQ(orderRefusal(player, week.goodsId), EErrorCode::SoldOut);
}

TEST(VipShop, ManyStepsOfTheFundAreShownAsOneReward) {
    TestPlayer player(Rich);
    // The request names the player's own level, so the steps up to it are claimed at once. Their
    // rewards must be added up to one entry of 1000 instead of a long list.
    auto answer = ask<GS_Zhanling_PassAward_Ack>(player, GS_Zhanling_PassAward_Req{player.level()});
    ASSERT_EQ(answer.AwardList.value().size(), 1);
    EXPECT_EQ(answer.AwardList->front().Count, 1000);
}

TEST(VipShop, TheFundOpensItsSecondTrackAndGiftsAreLimited) {
    ShopJourney game;
    game.follow("upgrade");
    constexpr int Level80 = 30;
    auto fund = [] { return *g_Self::kActivityHandler->getZhanlingData(); };
    game.take(game.cell("steps", Level80), "get");
    EXPECT_EQ(std::pair(fund().LowAward, fund().HighAward), std::pair(80, 0));
    // The same button first sells the second track and then, once that is paid, gives its award,
    // which is why it is used with pay and then with take.
    game.pay(game.cell("steps", Level80).panel("high"), "award");
    EXPECT_FALSE(game.shown("activate"));
    game.take(game.cell("steps", Level80).panel("high"), "award");
    EXPECT_EQ(fund().HighAward, 80);
    EXPECT_EQ(orderRefusal(game.player(), fund().GoodsId), EErrorCode::SoldOut);

    game.press("rechargeGift");
    Pager& carousel = game.in("growth").part<Pager>("");
    EXPECT_TRUE(game.until([&] { return carousel.page() == 1; }, 7));
    auto gift = [&](int index) { return game.cell("gifts", index, "rechargeGift_page"); };
    game.pay(gift(0), "buy");
    EXPECT_TRUE(gift(0).part("buy").grey);
    game.press(gift(0), "buy");
    EXPECT_EQ(game.notice(), "You have bought all of these.");
    EXPECT_EQ(orderRefusal(game.player(), 230001), EErrorCode::SoldOut);
    game.press(gift(3), "buy");
    EXPECT_EQ(game.text("text"), "Spend 10 premium points?");
    game.press("ok");
    game.backTo("tzVipShopWnd");
    EXPECT_EQ(game.textIn(gift(3), "limit"), "Left: 3/4");
    game.take(gift(9), "buy");
    EXPECT_EQ(game.textIn(gift(9), "price"), "Claimed");
}

TEST(Offers, AStepUpBringsAGiftThatIsSoldOnce) {
    ShopJourney game;
    constexpr int Armoury = 310002;
    game.press("growthGift");
    game.press("previous");
    EXPECT_EQ(game.text("name"), "Diamond hoard");
    game.shot("gift_diamonds");
    game.pay(game.in("buy"), "");
    EXPECT_EQ(game.text("name"), "First steps");
    EXPECT_EQ(orderRefusal(game.player(), 506001), EErrorCode::SoldOut);
    game.press("next");
    game.shot("gift_materials");
    game.tap(Point{10, 10});
    game.run(0.1);
    // The window is looked up while it is still closing, so the run before may last only a moment;
    // half a second later it is gone.
    EXPECT_LT(Windows::find("tzGrowthGiftWnd")->root().scale.x, 1) << "it flies to its button";
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzMainWnd");

    TestPlayer newcomer;
    // The same refusal stands for an offer that has not begun and for one that has run out. In
    // between, level 30 and passTime open it, and 13 hours later it is over. The newcomer has
    // another world but goes by the game's clock.
    EXPECT_EQ(orderRefusal(newcomer, Armoury), EErrorCode::SoldOut);
    newcomer.role().Level = 30;
    passTime(newcomer);
    EXPECT_EQ(ask<GS_VipShop_GrowthGiftActive_Ack>(newcomer, GS_VipShop_GrowthGiftActive_Req{}).GoodsId, Armoury);
    EXPECT_EQ(orderRefusal(newcomer, Armoury), 0);
    game.clock.advance(13 * Hour);
    passTime(newcomer);
    EXPECT_EQ(orderRefusal(newcomer, Armoury), EErrorCode::SoldOut);
}

TEST(Offers, TheNewcomersOfferGivesDayByDay) {
    ShopJourney game;
    game.press("vip");
    ASSERT_EQ(game.top(), "tzNoviceRechargeWnd");
    EXPECT_EQ(game.text("recharge"), "$4.99");
    game.pay(game.in("recharge"), "", -1);
    game.pay(game.in("recharge"), "");
    EXPECT_EQ(orderRefusal(game.player(), kVipBaseTable->noviceGoods.goodsId), EErrorCode::SoldOut);
    for (int day = 1; day <= 3; ++day) {
        // Day 1 can be taken right after paying. For days 2 and 3 the button first shows a
        // countdown, and the award is taken after the night, with the window opened again.
        if (day > 1) {
            game.press(format("days%d", day));
            EXPECT_THAT(game.text("recharge"), testing::MatchesRegex("[0-9]+:[0-9]+:[0-9]+"));
            game.sleepUntilTomorrow();
            showNoviceRechargeWnd();
            game.run(0.5);
        }
        EXPECT_TRUE(kVipHandler->hasNoviceRechargeGift());
        game.take(game.in("recharge"), "");
        EXPECT_EQ(game.text("recharge"), "Claimed");
        EXPECT_EQ(kVipHandler->getNoviceRechargeData()->Count, day);
    }
    EXPECT_TRUE(kVipHandler->isNoviceRechargeOver());
}

TEST(Offers, AChargebackIsShownUntilItIsRepaid) {
    ShopJourney game;
    EXPECT_EQ(orderRefusal(game.player(), RepaymentGoods[0]), EErrorCode::SoldOut);
    auto exp = g_GameData::VipExpInfo->VipExp;
    send(GS_Game_ActCode_Req{"CHARGEBACK"});
    game.run(2);
    game.press("refund");
    // Of the 19.98 owed the first payment leaves 4.99, so it covers 14.99, and the second clears
    // the rest. After that the VIP experience must be what it was before the chargeback.
    game.pay(game.child(game.in("goods"), "", 2), "");
    EXPECT_EQ(game.text("amount"), "Still to repay: $4.99 of $19.98");
    game.shot("chargeback_warning");
    game.pay(game.child(game.in("goods"), "", 1), "");
    EXPECT_EQ(game.top(), "tzMainWnd");
    EXPECT_FALSE(game.shown("refund"));
    EXPECT_EQ(g_GameData::VipExpInfo->VipExp, exp);
}

TEST(Offers, AWarningBecomesTheLastNoticeAndThenTheDoorCloses) {
    ShopJourney game;
    // The extra minute makes sure that the week is over, and the game must run for the client to
    // hear of it. Windows are closed so that the main screen's refund button can be pressed.
    auto waitAWeek = [&] {
        game.clock.advance(Week + Minute);
        game.run(5);
        game.closeWindows();
        game.run(1.5);
    };
    game.changeOnServer([](Player& player) { chargeBack(player, 4.99); });
    game.press("refund");
    EXPECT_FALSE(game.shown("time"));

    waitAWeek();
    game.press("refund");
    EXPECT_THAT(game.text("text"), testing::StartsWith(getStringTable(11102)));  // "Last notice"
    EXPECT_TRUE(game.shown("time"));
    // The last notice starts a week of its own; only the seconds run since then are missing from
    // it.
    EXPECT_THAT(game.text("time"), testing::HasSubstr("6d 23:59"));
    game.back();

    game.follow("force");
    game.clock.advance(Week + Minute);
    game.run(5);
    showMain();
    EXPECT_TRUE(game.until([&] { return !Windows::find("tzMainWnd"); })) << game.top();
}

TEST(Offers, EveryStoreKnowsAllGoods) {  // otherwise their button would do nothing
    // No game is started here, so the test has to build the tables itself.
    createDataConfig();
    for (int store : {EChannelType::googleplay, EChannelType::iOS, EChannelType::onestore, EChannelType::huawei,
                      EChannelType::samsung, EChannelType::qooapp})
        for (auto& goods : qnVipShopTable) {
            if (!goods.referId) continue;  // only a price level, not for sale
            // The way there and back must end at the same goods. It fails if a store lacks an id,
            // and also if two goods share one, since the way back can lead to only one of them.
            EXPECT_EQ(getGoodsIdByiapId(store, getIapIdBygoodsId(store, goods.goodsId)), goods.goodsId) << store;
        }
}

TEST(Offers, AMissingPriceIsNeverShownAsAFigure) {
    Game game({.start = Start::InGame});
    constexpr int MonthCard = 220005, Unknown = 1;
    EXPECT_EQ(storePriceText(MonthCard, 3.5), "$3.5");
    // A price of 0 counts as missing: it causes a warning, and $4.99 is shown instead of a zero.
    expectWarning("without a price");
    EXPECT_EQ(storePriceText(MonthCard, 0), "$4.99");
    g_Login->channel = EChannelType::onestore;
    // This store has its own price, so the 3.5 passed in is not used. For unknown goods there is
    // no figure to fall back on, and the text becomes Buy.
    EXPECT_EQ(storePriceText(MonthCard, 3.5), "KRW:6000");
    EXPECT_EQ(storePriceText(MonthCard, 3.5, Won::Bare), "6000");
    expectWarning("without a price");
    EXPECT_EQ(storePriceText(Unknown, 3.5), "Buy");
}
