// The four shops, the buying dialog, the golden touch and the premium shop.
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/money.h"
#include "game/offers/shops/buy_confirm.h"
#include "game/offers/shops/shop_handler.h"
#include "game/offers/vip/voucher.h"
#include "protocol/sync.h"
#include "tests/offers/shop_journey.h"

namespace M = EMoneyType;
using R = EResourceType;
using g_Self::kShopHandler;

// Buys the whole daily limit of the first goods in each shop through the dialog, then tries once
// more. The sums hold only if nothing of these goods was bought before, which the text
// "limit/limit" confirms on the way.
TEST(Shops, EachSellsSeveralAtOnceUntilTheyAreSoldOut) {
    ShopJourney game;
    game.follow("shop");
    for (int shop : AllShops) {
        SCOPED_TRACE(shop);
        game.press(format("shop%d", shop));
        // The slot is a copy taken before the purchase, so price, count and limit in the sums
        // below can't move when the client's list is updated.
        ShopSlot slot = kShopHandler->getShopListByType(shop).at(0);
        auto money = game.owned(slot.MoneyType), goods = getResourceByType(slot.Goods.Type, slot.Goods.Id);
        game.press(game.cell("goods", 0), "buy");
        game.press("max");
        EXPECT_EQ(game.text("number"), format("%d/%d", slot.Limit, slot.Limit));
        game.press("buy");
        EXPECT_FALSE(Windows::find("tzShopBuyConfirmWnd")->isShow());
        game.backTo("tzShopWnd");
        EXPECT_EQ(game.owned(slot.MoneyType), money - slot.Price * slot.Limit);
        EXPECT_EQ(getResourceByType(slot.Goods.Type, slot.Goods.Id), goods + slot.Goods.Count * slot.Limit);
        EXPECT_EQ(game.textIn(game.cell("goods", 0), "limit"), format("Left today 0/%d", slot.Limit));
        game.press(game.cell("goods", 0), "buy");
        EXPECT_EQ(game.notice(), "Sold out");
        // The same purchase goes straight to the server, past the client's own check, so both
        // sides are seen to refuse it.
        EXPECT_EQ(refusal(game.player(), GS_Shop_Buy_Req{shop, slot.Index, 1}), EErrorCode::SoldOut);
    }
}

// A change of money from the server reaches the client while the dialog is open. The dialog has to
// stay on top and keep the count the player chose.
TEST(Shops, AReturningStaminaPointEndsNoPurchase) {
    ShopJourney game;
    game.follow("shop");
    game.press(game.cell("goods", 0), "buy");
    // A dialog starts at a count of 1, so choosing the most lets the last check notice a dialog
    // that was set up anew.
    game.press("max");
    std::string count = game.text("number");
    game.changeOnServer([](Player& player) { player.give({{R::Money, M::Tili, 1}}, false); });
    ASSERT_EQ(game.top(), "tzShopBuyConfirmWnd");
    EXPECT_EQ(game.text("number"), count);
}

// The line tells what is left to spend, not the target itself. With 200 left to the target of 500,
// the player had spent 300; the purchase makes it 500, and the next target of 2000 is then 2000 -
// 500 = 1500 away.
TEST(Shops, SpendingReachesTargetsThatAreClaimedOnce) {
    ShopJourney game;
    game.follow("shop");
    EXPECT_TRUE(hasRedPoint(ERedPointType::Shop));
    EXPECT_EQ(game.text("line"), "Spend 200");
    game.press(game.cell("goods", 10), "buy");  // costs 200 diamonds
    game.press("buy");
    game.backTo("tzShopWnd");
    EXPECT_EQ(game.text("line"), "Ready to claim");
    game.take(game.in("get"), "button");
    EXPECT_EQ(game.text("line"), "Spend 1500");
    // Asked directly, the server tells the two reasons apart: 500 was claimed a moment ago, 2000
    // is still out of reach.
    EXPECT_EQ(refusal(game.player(), GS_Shop_TargetAward_Req{1, 500}), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(game.player(), GS_Shop_TargetAward_Req{1, 2000}), EErrorCode::TargetNotReached);

    // Shop 3 keeps its targets in a list on a page of their own, where a claimed one stays and
    // gets a stamp. After this second claim nothing may light the red point any longer.
    game.press("shop3");
    game.press("targets");
    game.take(game.cell("targets", 0), "button");
    EXPECT_TRUE(game.cell("targets", 0).part("stamp").visible);
    EXPECT_FALSE(kShopHandler->hasRedPoint());
}

// The window is opened for goods whose shop the client has no data of yet. The wish has to outlast
// the wait for the server's answer, and only then can the list scroll to the goods and light them.
TEST(Shops, WantedGoodsAreLitOnceTheirShopHasCome) {
    ShopJourney game;
    ASSERT_FALSE(kShopHandler->getShopData(EShopType::Shop4));
    showShopWnd(EShopType::Shop4, {R::Money, M::Mochen});  // the last goods in this shop
    game.run(1);
    auto& view = game.in("goods").part<ListView>("");
    // A cell exists only while its row is in sight, so this also proves that the list has scrolled
    // to its end.
    ASSERT_TRUE(view.cell(view.count() - 1));
    EXPECT_TRUE(view.cell(view.count() - 1)->find("wanted")->visible);
    EXPECT_FALSE(view.cell(view.count() - 2)->find("wanted")->visible);

    // Fetching cell 0 scrolls the list back to the top and takes the wanted goods out of sight.
    // The check after the purchase thus needs the window to scroll to them again.
    game.press(game.cell("goods", 0), "buy");
    game.press("buy");
    game.backTo("tzShopWnd");
    EXPECT_TRUE(view.cell(view.count() - 1)) << "they are in sight again after each purchase";
}

// Sells out goods of each period, then passes the end of a day, a week and a month in turn to see
// which limits come back.
TEST(Shops, LimitsBeginAnewWithTheirOwnPeriod) {
    TestClock clock;
    clock.advance(double(thisMonth().end - serverTime()));
    // From here the day ends before the week and the week before the month, so each step of the
    // loop below crosses one new kind of boundary.
    clock.advance(double(thisWeek().end - serverTime()));  // the first Monday of a month
    TestPlayer player(Rich);
    // Finds the first goods of shop 3 with this refresh period; 0 marks a limit that never begins
    // anew.
    auto goods = [](int period) { return std::ranges::find(qnShop3Table, period, &ShopRow::refresh)->index; };
    const int Daily = goods(ERefreshType::Daily), Weekly = goods(ERefreshType::Weekly), Once = goods(0),
              Monthly = goods(ERefreshType::Monthly);
    // This is a purchase and not a mere question: it asks for the full limit at once, so an answer
    // of false means the goods have just been sold out again. Any refusal counts as sold out,
    // which is why the player gets plenty of money first.
    auto soldOut = [&](int index) {
        return refusal(player, GS_Shop_Buy_Req{3, index, getShopGoods(3, index)->limit}) != 0;
    };
    player.give(R::Money, M::Arena, 1'000'000);
    for (int index : {Daily, Weekly, Once, Monthly}) ASSERT_FALSE(soldOut(index));
    // All three ends are worked out before the loop moves the clock. The flags say whether weekly
    // and monthly goods are still sold out: both after the day, only the monthly after the week,
    // neither after the month. Each round buys out again whatever came back, ready for the next
    // one.
    for (auto [end, weekly, monthly] :
         {std::tuple{today().end, true, true}, {thisWeek().end, false, true}, {thisMonth().end, false, false}}) {
        clock.advance(double(end - serverTime()));
        refreshDay(player);
        EXPECT_EQ(std::tuple(soldOut(Daily), soldOut(Weekly), soldOut(Monthly)), std::tuple(false, weekly, monthly));
        EXPECT_TRUE(soldOut(Once));
    }
}

// Tries both sides of the level at which the function opens: at 56 the goods are missing from the
// client's list and refused by the server, at 57 they are listed and really bought.
TEST(Shops, GoodsForAFunctionAreSoldOnceItIsOpen) {
    const int RandomArtifact = std::ranges::find(qnShop1Table, EFuncType::Artifact, &ShopRow::function)->index;
    ShopJourney game;
    game.follow("shop");
    for (int level : {56, 57}) {
        // The level is set on the server's side only; the sync carries it to the client, whose
        // list is checked next.
        game.player().role().Level = level;
        game.player().sync<GS_Game_Data_Req>();
        game.run(1);
        bool isShown = std::ranges::count(kShopHandler->getShopListByType(1), RandomArtifact, &ShopSlot::Index);
        EXPECT_EQ(isShown, level == 57);
        EXPECT_EQ(refusal(game.player(), GS_Shop_Buy_Req{1, RandomArtifact, 1}),
                  isShown ? 0 : EErrorCode::FunctionLocked);
    }
}

// The text reads "chosen/most". The most is the smaller of what the money pays for and what the
// limit leaves.
TEST(BuyConfirm, TheCountIsBoundByMoneyAndLimit) {
    ShopJourney game;
    std::int64_t gold = game.owned(M::Gold);
    struct Case {
        std::int64_t price;
        int limit, bought;
        const char* shown;
    };
    // A limit of 0 means none. Half the gold pays for 2; a limit of 5 with 3 bought leaves 5 - 3 =
    // 2; free goods stop at 9999, or at their limit of 7; a price one above the gold leaves 0.
    for (auto [price, limit, bought, shown] : {Case{gold / 2, 0, 0, "1/2"},
                                               {1, 5, 3, "1/2"},
                                               {0, 0, 0, "1/9999"},
                                               {0, 7, 0, "1/7"},
                                               {gold + 1, 0, 0, "1/0"}}) {
        // The callback must not run: the only press on "buy" comes after the last case, when the
        // player is one gold short.
        showShopBuyConfirm({.goods = {R::Money, M::Tili, 1},
                            .moneyType = M::Gold,
                            .price = price,
                            .limit = limit,
                            .bought = bought,
                            .buy = [](int) { ADD_FAILURE() << "the player can't pay"; }});
        game.run(0.5);
        EXPECT_EQ(game.text("number"), shown);
    }
    // With nothing affordable, the button leads to the ways of getting gold instead of buying.
    game.press("buy");
    EXPECT_EQ(game.top(), "tzGetWayWnd");
    game.back();
    // One more gold meets the price of gold + 1 exactly, and the open dialog has to work out its
    // bounds anew.
    game.changeOnServer([](Player& player) { player.give({{R::Money, M::Gold, 1}}, false); });
    EXPECT_EQ(game.text("number"), "1/1");
    game.closeWindows();

    // Flags are counted from a list of their own rather than as money; this one comes from that
    // list, so the player owns it.
    const FlagInfo& flag = *g_GameData::FlagList->front();
    showShopBuyConfirm({.goods = {R::Flag, flag.TemplateId, 1}, .moneyType = M::Gold, .price = 1});
    game.run(0.5);
    EXPECT_NE(game.text("owned"), "Owned: 0");
    game.closeWindows();

    // Goods with an unknown id give a warning and open no dialog. The warning has to be announced
    // before the call that causes it.
    expectWarning("which the tables lack");
    showShopBuyConfirm({.goods = {R::HeroFrag, 7777, 1}, .moneyType = M::Gold, .price = 1});
    EXPECT_EQ(game.top(), "tzMainWnd");
}

// Shows the fragments' need one star below the highest of the hero's rarity, and no need at the
// highest.
TEST(BuyConfirm, FragmentsAreForTheNextStarUnlessTheHeroHasAll) {
    ShopJourney game;
    // A reference into the client's own data, so each new star is seen by the dialog opened after
    // it.
    HeroBaseInfo& hero = g_GameData::HeroList.edit().front()->HeroBaseInfo;
    const int last = qnHeroRarityTable[qnHeroTable[hero.TemplateId].rarity].starMax;
    for (int star : {last - 1, last}) {
        hero.Star = star;
        showShopBuyConfirm({.goods = {R::HeroFrag, hero.TemplateId, 5}, .moneyType = M::Gold, .price = 1});
        game.run(0.5);
        EXPECT_EQ(game.shown("need"), star < last);
    }
}

// Uses up all exchanges of the day, comparing the strike shown with the gold really gained.
TEST(GoldenTouch, AStrikeMultipliesTheGainAndTheCapRefuses) {
    ShopJourney game;
    game.follow("exchangeGold");
    EXPECT_EQ(game.text("use"), "Free");
    int cap = getExchangeMax(M::Gold).cap, strikes = 0;
    for (int exchange = 0; exchange < cap; ++exchange) {
        auto gold = game.owned(M::Gold);
        game.press("use");
        // The gain divided by the plain amount gives the strike's factor: three times the amount
        // is a factor of 3, and a factor of 1 is no strike.
        auto factor = (game.owned(M::Gold) - gold) / qnMoneyExchangeTable[M::Gold].count;
        ASSERT_EQ(game.shown("strike"), factor > 1);
        if (factor <= 1) continue;
        EXPECT_EQ(game.text("strike"), format("Lucky strike x%d!", factor));
        if (!strikes++) game.shot("golden_strike");
    }
    // Without a single strike the checks of its text would have passed untested.
    EXPECT_GT(strikes, 0);
    // The button is grey but still takes the tap, and answers with the reason.
    EXPECT_TRUE(game.part("use").grey);
    game.press("use");
    EXPECT_EQ(game.notice(), "No exchanges left today.");

    // A higher VIP level reaches only the client here, and the open window has to follow. If the
    // cap rose from 10 to 12, it would say 2/12, as the old 10 are used.
    RoleBaseInfo role = *g_GameData::RoleBaseInfo;  // the player has bought diamonds meanwhile
    ++role.VipLevel;
    g_Self::updateBaseInfo(role);
    const int now = getExchangeMax(M::Gold).cap;
    EXPECT_EQ(game.text("left"), format("Left today: %d/%d", now - cap, now));
}

TEST(PremiumShop, ACartOfTwoTabsIsPaidWithAnotherCouponThanTheRecommended) {
    ShopJourney game;
    // A reference to the client's live data: sizes and prices needed for comparison later are
    // copied before paying.
    auto& shop = *g_GameData::VoucherShopInfo;
    game.press("voucher");
    game.backTo("tzOlvanePointShopWnd");
    EXPECT_FALSE(game.shown("cartBar"));
    // The first goods can be had once, so the second tap only brings the notice. With two of the
    // hot goods the cart holds 1 + 2 = 3 units.
    for (int twice = 0; twice < 2; ++twice) game.press(game.cell("goods", 0), "plus");
    EXPECT_EQ(game.notice(), "That is as many as you can choose.");
    game.press("hot");
    for (int twice = 0; twice < 2; ++twice) game.press(game.cell("goods", 0), "plus");
    EXPECT_EQ(game.text("units"), "3");
    game.shot("premium_cart");
    std::int64_t price = shop.LimitTime[0].SalePrice + 2 * shop.HotSale[0].SalePrice, points = game.owned(M::Voucher);
    std::int64_t formerPrice = shop.LimitTime[0].ShowPrice + 2 * shop.HotSale[0].ShowPrice;
    std::size_t coupons = shop.CouponList.size();

    game.press("pay");
    ASSERT_EQ(game.top(), "tzOlvanePointPayWnd");
    // The checkout starts with the coupon that takes off the most; the test then picks another.
    auto best = std::ranges::max(shop.ShopCart.AvailableCouponList, {}, &CartCoupon::CouponOff).CouponOff;
    EXPECT_EQ(game.text("total"), std::to_string(price - best));
    game.shot("premium_checkout");
    game.press("choose");
    game.press(game.cell("coupons", 0), "select");  // takes 5 % off
    game.press("ok");
    // The discount is rounded down to whole points: 5 % of 210 is 10, which leaves 200.
    price -= price * 5 / 100;
    EXPECT_EQ(game.text("total"), std::to_string(price));
    // The total saving is measured from the prices shown as former ones, so it holds the sale's
    // reduction as well as the coupon's.
    EXPECT_EQ(shop.ShopCart.SelectedResult.TotalOff, formerPrice - price);
    game.press("pay");
    game.press("ok");
    game.backTo("tzOlvanePointShopWnd");
    EXPECT_EQ(game.owned(M::Voucher), points - price);
    EXPECT_EQ(shop.CouponList.size(), coupons - 1);
    EXPECT_FALSE(game.shown("cartBar"));
    game.press("recent");
    // Of the two goods just bought only the limited one is sold out. Comparing the notes leaves
    // their order in the list open.
    EXPECT_NE(game.cell("goods", 0).part("note").visible, game.cell("goods", 1).part("note").visible)
        << "one is sold out";

    game.press("hot");
    game.press(game.cell("goods", 1), "plus");
    game.press("cart");
    // Taking away the only unit empties the cart, and its window closes by itself.
    game.press(game.cell("entries", 0), "minus");
    EXPECT_EQ(game.top(), "tzOlvanePointShopWnd");
}

// The price agreed on before midnight rests on a coupon that expires then. Paying has to fail
// without cost, and a new checkout has to show the price without it.
TEST(PremiumShop, ACheckoutThatIsOpenAtMidnightTellsTheNewPrice) {
    ShopJourney game;
    for (auto& coupon : game.player()[g_GameData::VoucherShopInfo].CouponList) coupon.ExpireTm = today().end;
    game.follow("vouchershop");
    game.backTo("tzOlvanePointShopWnd");
    game.press("hot");
    game.press(game.cell("goods", 0), "plus");
    game.press("pay");
    const std::string withCoupon = game.text("total");
    game.press("pay");
    game.sleepUntilTomorrow();  // with the payment question still open
    // Read after midnight, so that the comparison covers the refused payment alone.
    const std::int64_t points = game.owned(M::Voucher);
    game.press("ok");
    EXPECT_EQ(game.notice(), getErrorCodeMap(EErrorCode::DataChanged));
    EXPECT_EQ(game.owned(M::Voucher), points);
    game.backTo("tzOlvanePointShopWnd");
    game.press("pay");
    EXPECT_NE(game.text("total"), withCoupon);
    const double price = tonumber(game.text("total"));
    game.press("pay");
    game.press("ok");
    EXPECT_EQ(game.owned(M::Voucher), points - price);
}

// One coupon expires while the list of coupons is open. It has to leave the list without
// disturbing the coupon already selected.
TEST(PremiumShop, AChoiceOfCouponsThatIsOpenAtMidnightLosesTheExpiredOnes) {
    ShopJourney game;
    game.player()[g_GameData::VoucherShopInfo].CouponList[0].ExpireTm = today().end;
    game.follow("vouchershop");
    game.backTo("tzOlvanePointShopWnd");
    game.press("hot");
    for (int goods : {0, 1, 2}) game.press(game.cell("goods", goods), "plus");
    game.press("pay");
    game.press("choose");
    game.press(game.cell("coupons", 1), "select");
    const std::string off = game.text("off");
    // Asks the window on top each time, so it gives the count of the moment.
    auto offered = [] { return Windows::top()->part<ListView>("coupons").count(); };
    const int before = offered();
    game.sleepUntilTomorrow();
    EXPECT_EQ(offered(), before - 1);
    EXPECT_EQ(game.text("off"), off) << "the player's choice stays";
}

// The heading counts entries, the bar counts units: goods 0, 0 and 1 make 2 entries and 3 units.
TEST(PremiumShop, TheCartIsEmptiedOnlyOnceThatIsConfirmed) {
    ShopJourney game;
    game.follow("vouchershop");
    game.backTo("tzOlvanePointShopWnd");
    game.press("hot");
    for (int goods : {0, 0, 1}) game.press(game.cell("goods", goods), "plus");
    game.press("cart");
    EXPECT_EQ(game.text("heading"), "Cart (2)");
    game.press("clear");
    // Going back from the question counts as a no, so the units must be unchanged.
    game.back();
    game.run(0.6);
    EXPECT_EQ(game.text("units"), "3");
    game.press("clear");
    game.press("confirm");
    EXPECT_EQ(game.top(), "tzOlvanePointShopWnd");
    EXPECT_FALSE(game.shown("cartBar"));
}

// Each request asks for the shop anew, so the hot goods must follow the level: none of these at
// 56, exactly one at 57.
TEST(PremiumShop, SellsGoodsForAFunctionOnceItIsOpen) {
    const int artifact = std::ranges::find(qnVoucherShopTable, EFuncType::Artifact, &VoucherShopRow::function)->id;
    TestPlayer player(Rich);
    for (int level : {56, 57}) {
        player.role().Level = level;
        auto shop = ask<GS_VoucherShop_Data_Ack>(player, GS_VoucherShop_Data_Req{}).VoucherShopInfo;
        EXPECT_EQ(std::ranges::count(shop.HotSale, artifact, &VoucherGoodsInfo::GoodsId), level == 57);
    }
}

TEST(PremiumShop, TheServerTakesNoCouponThatDoesNotFit) {
    TestClock clock;
    TestPlayer player(Rich), newcomer;
    // The two sixes are ids of different kinds, one of goods and one of a coupon.
    constexpr int For80Points = 6, From500Points = 6;
    EXPECT_EQ(refusal(newcomer, GS_VoucherShop_CartAdd_Req{For80Points}), EErrorCode::VipTooLow);
    EXPECT_EQ(refusal(player, GS_VoucherShop_CartPay_Req{}), EErrorCode::ParamError) << "an empty cart";
    auto shop = ask<GS_VoucherShop_CartAdd_Ack>(player, GS_VoucherShop_CartAdd_Req{For80Points}).VoucherShopInfo;
    std::string large = std::ranges::find(shop.CouponList, From500Points, &VoucherCouponInfo::CouponId)->UUID;
    // The best fitting coupon takes 10 off the price of 80. The large one belongs to the player
    // too but asks for 500, so it is not recommended.
    EXPECT_EQ(shop.ShopCart.RecommendResult.TotalPrice, 80 - 10);
    for (auto& coupon : {large, std::string("forged")})
        EXPECT_EQ(refusal(player, GS_VoucherShop_CartPay_Req{coupon}), EErrorCode::DataChanged);
    clock.advance(40 * Day);
    // Even the coupon the server itself recommended is refused 40 days later, so its validity is
    // checked again at payment.
    EXPECT_EQ(refusal(player, GS_VoucherShop_CartPay_Req{shop.ShopCart.RecommendResult.UUID}), EErrorCode::DataChanged);
}
