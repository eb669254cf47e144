// What players on a phone with its own shop go through, from the first start to a purchase during which the phone died.
#include "engine/base/settings.h"
#include "engine/base/write_aside.h"
#include "engine/phone/channel.h"
#include "engine/phone/desktop.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/openers.h"
#include "game/entry/account/account_award_wnd.h"
#include "game/entry/channel/channel_util.h"
#include "game/entry/channel/login_bridge.h"
#include "game/entry/channel/pay.h"
#include "game/entry/login/login.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/channel.h"
#include "protocol/directory.h"
#include "protocol/error_code.h"
#include "protocol/login.h"
#include "server/common/other_server.h"
#include "tests/game.h"
#include "tests/sent.h"

// Plays whole sessions on a phone whose shop has its own logins and payments, and disturbs single
// answers of the server on the way. A purchase runs from onPay through an order and the shop's
// dialog to the server's confirmation and the delivery of the goods. Faults hit one of these
// steps, and the tests then check that the goods come exactly once, that no second order is made
// meanwhile and that buying is possible again afterwards. The later tests do the same with guests,
// bindings and changes of account. Progress is read from the role's VIP experience, which grows by
// a fixed amount with each purchase.
constexpr int Goods = 210005, Others = 210007, NotOnOffer = 310001;

namespace {

// A game with a shop's channel, and the taps that each test needs. Its helpers use ASSERT_TRUE,
// which on failure leaves only the helper, so the test goes on and fails again further down.
struct Phone : Game {
    Phone(std::string channel, bool known = false) : Game({.channel = std::move(channel), .sameDevice = known}) {}

    // The number is the place of the button in the dialog: 0 confirms a purchase or picks the
    // first account, 1 picks the second.
    void answer(int number = 0) {  // answers the shop's own dialog
        ASSERT_TRUE(until([&] { return top() == "tzPlayedChannelWnd"; }));
        run(0.5);
        tap(part("answers").children()[number]->screenRect().center());
    }
    void logIn(const char* account) {  // for the first time: as "guest", or with the shop's account
        ASSERT_TRUE(until([&] { return top() == "qnLimmitPopWnd"; }));
        run(0.5);
        tap("req");
        answer();
        // This channel has no choice between guest and account, so the account is passed as "" and
        // the shop's dialog follows directly.
        if (g_Login->channel != EChannelType::qooapp) {
            ASSERT_TRUE(until([&] { return top() == "qnAccountSdkPop"; }));
            run(0.5);
            tap(account);
        }
        if (account != std::string("guest")) answer();
    }
    void waitInVainAsAGuest() {  // until the choice is open again; the answer comes two and a half seconds later
        server().faults.next("US_User_VisitorInit", Fault::Late, 19);
        logIn("guest");
        // By now the client has given up waiting, so "enter" opens the choice again instead of
        // leading in.
        run(15.6);
        tap("enter");
        run(1);
    }
    void start(const char* account) {
        logIn(account);
        play();
    }
    // Goes from the login screen into the game. The channel's login and the directory's guid
    // arrive separately, and entering needs both.
    void play() {
        ASSERT_TRUE(until([] { return getLoginState() && !g_Login->guid.empty(); }));
        run(1);
        tap("qnLoginWnd.enter");
        ASSERT_TRUE(until([] { return Windows::find("tzMainWnd"); }));  // a new VIP level may be shown over it
        closeWindows();
        run(1);
    }
    // Waits until the experience is exactly that of so many purchases. It returns at the first
    // match, so a second delivery shows only if the test runs on and asks again.
    bool bought(int times) {
        return until([&] { return g_GameData::VipExpInfo->VipExp == times * qnVipShopTable[Goods].vipExp; });
    }
};

}

TEST(ShopRoad, WhatWasPaidArrivesOnEveryPhone) {
    for (auto [channel, account] : {std::pair{"googleplay", "google"},
                                    {"huawei", "huawei"},
                                    {"onestore", "google"},
                                    {"samsung", "google"},
                                    {"qooapp", ""},
                                    {"iOS", "apple"}}) {
        SCOPED_TRACE(channel);
        std::string guid;
        {
            Phone phone(channel);
            phone.start(account);
            guid = g_Login->guid;
            for (int times : {1, 2}) {
                qnChannelUtil_Pay::onPay(Goods);
                phone.answer();
                EXPECT_TRUE(phone.bought(times));
                phone.run(1);
                phone.shot(std::string("bought_") + channel);
            }
            // The third purchase is paid, but its confirmation never gets an answer, so the count
            // stays at 2 until the restart.
            phone.server().faults.next("PS_Pay_VerifyOrder", Fault::Never);
            qnChannelUtil_Pay::onPay(Goods);
            phone.answer();
            phone.run(1);
            EXPECT_TRUE(phone.bought(2));
        }  // the phone dies
        // The first phone is gone by now, so the purchase can come only from what the device, the
        // store or the server has kept.
        Phone phone(channel, true);
        phone.play();
        EXPECT_EQ(g_Login->guid, guid);
        EXPECT_TRUE(phone.bought(3));
    }
}

TEST(ShopRoad, WhatArrivedAfterTheStartKeepsNothingFromBeingBoughtAgain) {
    {
        Phone phone("googleplay");
        phone.start("google");
        // The answer would take 18 seconds, and the phone dies after one.
        phone.server().faults.next("PS_Pay_VerifyOrder", Fault::Late, 18);
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        phone.run(1);
    }  // the phone dies before it hears that the purchase is confirmed, so the store tells of it again
    Phone phone("googleplay", true);
    phone.play();
    EXPECT_TRUE(phone.bought(1));
    // Lets everything that the store repeats after the start arrive before the next purchase
    // begins.
    phone.run(2);
    phone.closeWindows();
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    EXPECT_TRUE(phone.bought(2));
}

TEST(ShopRoad, WhatWasConfirmedButNotFetchedArrivesAtTheNextEntry) {
    {
        Phone phone("iOS");
        phone.start("apple");
        // The confirmation gets through this time; it is the delivery that never arrives.
        phone.server().faults.next("GS_Pay_SuccessOrder", Fault::Never);
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        phone.run(1);
        // Zero purchases' worth of experience: paid, but nothing given.
        EXPECT_TRUE(phone.bought(0));
    }
    Phone phone("iOS", true);
    phone.play();
    EXPECT_TRUE(phone.bought(1));
}

// Not even another server's word is needed: the client itself asks for no second order.
TEST(ShopRoad, WhatIsOnItsWayIsNotSoldAgain) {
    struct Cut {
        const char* what;
        std::function<void(LocalServer&)> make;
    };
    // Six runs: each kind of trouble on each of the two channels.
    for (auto channel : {"googleplay", "iOS"})
        for (auto& cut : {Cut{"a tunnel", [](LocalServer& server) { server.away(20); }},
                          Cut{"a slow confirmation",
                              [](LocalServer& server) { server.faults.next("PS_Pay_VerifyOrder", Fault::Late, 18); }},
                          Cut{"goods that don't come", [](LocalServer& server) {
                                  server.faults.next("GS_Pay_SuccessOrder", Fault::Late, 18);
                              }}}) {
            SCOPED_TRACE(format("%s, %s", channel, cut.what));
            Phone phone(channel);
            phone.start("guest");
            // Records each order request that the client sends from here on.
            Sent<PS_Pay_CreateOrder_Req> orders;
            qnChannelUtil_Pay::onPay(Goods);
            // The order exists once the dialog is open. Cutting only now makes the trouble hit
            // what comes after the payment.
            ASSERT_TRUE(phone.until([&] { return phone.top() == "tzPlayedChannelWnd"; }));
            cut.make(phone.server());
            phone.answer();
            // The limit of 17 seconds is shorter than each of the delays, so the notice has to
            // come while the answer is still missing.
            EXPECT_TRUE(phone.until([&] { return phone.notice() == "Your purchase is on its way."; }, 17));
            qnChannelUtil_Pay::onPay(Goods);
            EXPECT_EQ(phone.notice(), "Your purchase is on its way.");
            EXPECT_TRUE(phone.bought(1));
            phone.run(2);
            // Asked again after two seconds, because a second delivery could follow the first.
            EXPECT_TRUE(phone.bought(1));
            EXPECT_EQ(orders.size(), 1u);

            phone.closeWindows();
            // The pending state must end with the delivery, or this purchase would be held back
            // too.
            qnChannelUtil_Pay::onPay(Goods);
            phone.answer();
            EXPECT_TRUE(phone.bought(2));
        }
}

TEST(ShopRoad, APurchaseThatTheStoreOnlyNumbersIsNotSoldAgainEither) {
    Phone phone("googleplay");
    phone.start("google");
    // Replaces the dialog: the payment is accepted at once, and the store then reports the
    // purchase in its other way, by number only. The old handler is kept, as it is global and has
    // to be put back at the end.
    auto asks = std::exchange(g_askPlayer, [](auto&, auto answer) {
        answer(0);
        setPayOrderState(EPayState::BoughtById);
    });
    Sent<PS_Pay_CreateOrder_Req> orders;
    // Purchases reported this way are confirmed by another message, so the delay has to be set on
    // that one.
    phone.server().faults.next("PS_Pay_VerifyOrderV2", Fault::Late, 18);
    qnChannelUtil_Pay::onPay(Goods);
    EXPECT_TRUE(phone.until([&] { return phone.notice() == "Your purchase is on its way."; }, 17));
    qnChannelUtil_Pay::onPay(Goods);
    EXPECT_TRUE(phone.bought(1));
    EXPECT_EQ(orders.size(), 1u);
    g_askPlayer = asks;
}

// Some stores forget a purchase once the server has confirmed it, so nobody can tell the client any more.
TEST(ShopRoad, AConfirmationLostWithoutASessionKeepsNothingFromBeingBoughtAgain) {
    for (auto channel : {"googleplay", "onestore", "iOS"}) {
        SCOPED_TRACE(channel);
        Phone phone(channel);
        // Without sessions the server can't repeat the lost answer after a reconnect.
        g_otherServer.keepsSessions = false;
        phone.start("guest");
        // The goods still arrive below, so the client must get out of its waiting without ever
        // seeing this answer.
        phone.server().faults.next("PS_Pay_VerifyOrder", Fault::Lose);
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        EXPECT_TRUE(phone.bought(1));
        phone.run(5);
        phone.closeWindows();
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        EXPECT_TRUE(phone.bought(2));
    }
}

// Only some stores tell that the player has left without buying.
TEST(ShopRoad, TheNewcomersOfferCanBeBoughtAfterACancelledPaymentAtEachStore) {
    for (auto channel : {"googleplay", "onestore"}) {
        SCOPED_TRACE(channel);
        Phone phone(channel);
        phone.start("google");
        showNoviceRechargeWnd();
        // The second try shows that leaving the first payment has freed the button again.
        for (int tries = 0; tries < 2; ++tries) {
            phone.run(1);
            phone.tap("tzNoviceRechargeWnd.recharge");
            // Three seconds at most: the player must not have to sit out a long wait for the
            // cancelled payment.
            ASSERT_TRUE(phone.until([&] { return phone.top() == "tzPlayedChannelWnd"; }, 3));
            phone.run(0.5);
            phone.back();
        }
    }
}

TEST(ShopRoad, WhatTheStoreReportsOnceMoreKeepsNothingFromBeingBoughtAgain) {
    for (auto channel : {"googleplay", "onestore"}) {
        SCOPED_TRACE(channel);
        Phone phone(channel);
        phone.start("google");
        int counted = 0;  // by the channel
        // Each match adds one, since the bool counts as 1.
        g_onRoleData = [&](auto, std::string_view step) { counted += step.ends_with("purchase_new"); };
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        EXPECT_TRUE(phone.bought(1));
        phone.run(1);
        // The store repeats its report after the purchase has been completed, when no order is
        // waiting.
        setPayOrderState(EPayState::Bought);
        phone.run(2);
        phone.closeWindows();
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        EXPECT_TRUE(phone.bought(2));
        // One for each real purchase; the repeated report must not be counted.
        EXPECT_EQ(counted, 2);
        // The callback refers to counted, which ends with this round.
        g_onRoleData = {};
    }
}

TEST(ShopRoad, WhatTheStoreReportsOnceMoreDoesntLetTheNextBePaidTwice) {
    Phone phone("googleplay");
    phone.start("google");
    Sent<PS_Pay_CreateOrder_Req> orders;
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    EXPECT_TRUE(phone.bought(1));
    phone.run(1);
    phone.closeWindows();
    // Kept as a copy, because the next purchase replaces the current order.
    const GivenId first = qnChannelUtil_Pay::order.OrderId;

    phone.server().faults.next("PS_Pay_VerifyOrder", Fault::Never);
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    phone.run(1);
    // Asks about the first order again while the second is unconfirmed. Its answer must not end
    // the waiting for the second.
    qnChannelUtil_Pay::verifyOrder(
        {.ChannelId = EChannelType::googleplay, .OrderId = first, .GoodsId = Goods, .Data = "product;token;number"});
    phone.run(1);
    qnChannelUtil_Pay::onPay(Goods);
    // The two real purchases only: the last onPay makes no third order while the second is open.
    EXPECT_EQ(orders.size(), 2u);
}

TEST(ShopRoad, ARefusedPurchaseDoesntLetAnotherOfTheSameGoodsBePaidTwice) {
    Phone phone("googleplay");
    phone.start("google");
    Sent<PS_Pay_CreateOrder_Req> orders;
    phone.server().faults.next("PS_Pay_VerifyOrder", Fault::Never);
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    phone.run(1);
    // The order is not this role's, so the server refuses it. The refusal concerns the same goods,
    // but must not release the role's own pending purchase.
    qnChannelUtil_Pay::verifyOrder({.ChannelId = EChannelType::googleplay,
                                    .OrderId = GivenId("theirs"),
                                    .GoodsId = Goods,
                                    .Data = "product;token;number"});
    phone.run(1);
    EXPECT_TRUE(phone.notice().starts_with("A purchase waits for another"));
    qnChannelUtil_Pay::onPay(Goods);
    // The last onPay must not have ordered anew.
    EXPECT_EQ(orders.size(), 1u);
}

TEST(ShopRoad, WhatWasPaidOnADyingLineArrivesOnTheNextOne) {
    for (auto channel : {"googleplay", "iOS"}) {
        SCOPED_TRACE(channel);
        Phone phone(channel);
        // The new connection can't take up the old session, so the client has to ask for its
        // purchase again by itself.
        g_otherServer.keepsSessions = false;
        phone.start("guest");
        phone.server().faults.next("PS_Pay_VerifyOrder", Fault::Drop);
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        phone.run(0.2);
        // The line broke on the confirmation, and for five seconds there is no server to reconnect
        // to.
        phone.server().away(5);
        EXPECT_TRUE(phone.bought(1));
    }
}

TEST(ShopRoad, TheShopAsksAgainForWhatAServerHasHeldBack) {
    Phone phone("googleplay");
    phone.start("google");
    phone.server().faults.next("GS_Pay_SuccessOrder", Fault::Never);
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    // Long enough for the client's own waiting to be over, and still nothing has come.
    phone.run(35);
    EXPECT_TRUE(phone.bought(0));
    // Opening the recharge page makes the client ask once more for goods that are paid for.
    showVipWnd("recharge");
    EXPECT_TRUE(phone.bought(1));
}

// iOS reports a purchase only once, and doesn't name its order.
TEST(ShopRoad, APurchaseWithoutItsOrderGetsANewOneUnlessAnotherRoleWaitsForIt) {
    Phone phone("iOS");
    phone.start("apple");
    const std::string others = userPath("77_iospayorders.txt");
    const std::int64_t now = std::int64_t(os_timenow());
    // While the other role's order is fresh, the purchase is left to it. At nine days it is past
    // the eight after which unpaid orders are dropped, so this role gets a new order and the
    // goods.
    for (bool waits : {true, false}) {
        writeFile(others, toJson(std::vector{PendingPurchase{"theirs", Goods, 4.99, waits ? now : now - 9 * 86400}}));
        // The report names only the goods; the order's place stays empty.
        payOrderInfoSend(getIapIdBygoodsId(EChannelType::iOS, Goods), "");
        phone.answer();
        phone.run(0.5);
        if (waits) {
            EXPECT_EQ(phone.notice(), "A purchase waits for another of your characters.");
        }
        EXPECT_TRUE(phone.bought(waits ? 0 : 1));
    }
}

TEST(ShopRoad, WhatTheStoreCompletesAtTheLoginScreenArrivesWithTheNextEntry) {
    Phone phone("iOS");
    phone.start("apple");
    setLoginState(false);
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
    // Nobody is in the game at this moment, so the purchase has to be kept until the role enters.
    payOrderInfoSend(getIapIdBygoodsId(EChannelType::iOS, Goods), "");
    phone.answer();
    phone.play();
    EXPECT_TRUE(phone.bought(1));
}

TEST(ShopRoad, APurchaseForARoleOnAnotherServerIsMentioned) {
    Phone phone("googleplay");
    phone.start("google");
    // The report carries an order that this role never made, so the client can only mention it.
    payOrderInfoSend("1", format("theirs;4.99;%s;", getIapIdBygoodsId(EChannelType::googleplay, Goods)));
    phone.answer();
    EXPECT_TRUE(phone.until([&] { return phone.notice().starts_with("A purchase waits for another"); }, 3));
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    EXPECT_TRUE(phone.bought(1)) << "it doesn't stand in the way of this role's own";
}

TEST(ShopRoad, WhoeverDoesntBuyMayBuyLater) {
    for (auto channel : {"googleplay", "iOS"}) {
        Phone phone(channel);
        phone.start("guest");
        std::vector<int> failed;
        Listeners listeners;
        listeners.on(Event_Pay_Failed, [&](int goods) { failed.push_back(goods); });
        qnChannelUtil_Pay::onPay(NotOnOffer);
        phone.run(1);
        // exchange empties the list as well, so each check sees only the failures since the last
        // one.
        EXPECT_EQ(std::exchange(failed, {}), std::vector{NotOnOffer}) << channel;
        // A refusal may open a window on one channel and none on the other, so it is closed only
        // if there is one.
        if (phone.top() != "tzMainWnd") phone.back();  // closes the reason for the refusal

        // The order's answer comes after the client has given up and reported the failure. It must
        // not open the shop's dialog then, since the player may already be trying again.
        phone.server().faults.next("PS_Pay_CreateOrder", Fault::Late, 18);
        qnChannelUtil_Pay::onPay(Goods);
        phone.run(20);
        EXPECT_FALSE(std::exchange(failed, {}).empty()) << channel;
        EXPECT_NE(phone.top(), "tzPlayedChannelWnd") << channel << " opens for nobody who was told to try again";

        qnChannelUtil_Pay::onPay(Goods);
        ASSERT_TRUE(phone.until([&] { return phone.top() == "tzPlayedChannelWnd"; }));
        // The dialog for the first goods is still open, so these fail at once and leave the first
        // purchase as it is.
        qnChannelUtil_Pay::onPay(Others);
        phone.run(0.5);
        EXPECT_EQ(std::exchange(failed, {}), std::vector{Others}) << channel << " sells one thing at a time";
        phone.back();
        phone.run(1);
        EXPECT_EQ(phone.top(), "tzMainWnd") << "nothing to wait for";
        // Going back in the dialog ends the purchase and frees the button for these goods.
        EXPECT_EQ(std::exchange(failed, {}), std::vector{Goods}) << channel;

        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        EXPECT_TRUE(phone.bought(1));
        phone.run(1);
        // A completed purchase must not be announced as a failed one.
        EXPECT_TRUE(failed.empty()) << channel;
    }
}

TEST(ShopRoad, AChangeOfAccountNeverLeadsIntoTheLastOnesGame) {
    Phone phone("googleplay");
    phone.start("google");  // as Ann
    std::string ann = g_Login->guid;
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
    phone.run(1);
    // Ben's login will get no answer, and that is when Ann's old guid could still be in use.
    phone.server().faults.next("US_User_Login", Fault::Lose);
    phone.tap("change");
    phone.run(0.5);
    phone.tap("google");
    phone.run(0.5);
    EXPECT_FALSE(phone.part("qnLoginWnd.account").visible) << "nobody is logged in";
    phone.answer(1);
    phone.run(3);
    // Tries again after the lost answer; it must lead to Ben's player or nowhere.
    phone.tap("enter");
    ASSERT_TRUE(phone.until([] { return Windows::find("tzMainWnd"); }));
    EXPECT_NE(g_Login->guid, ann);
}

TEST(ShopRoad, WhoeverHasWaitedInVainAsAGuestMayChooseAnAccount) {
    Phone phone("googleplay");
    phone.waitInVainAsAGuest();
    phone.tap("google");
    // The late guest must not replace the choice that the player is making now.
    phone.run(5);  // the guest's login is answered while the shop's dialog is open
    phone.answer();
    phone.play();
    EXPECT_FALSE(qnChannelUtil::isVisitorAccount());
}

TEST(ShopRoad, WhoeverHasAskedTwiceToBeAGuestIsOneOfTheTwo) {
    Phone phone("googleplay");
    phone.waitInVainAsAGuest();
    // The answers overlap: the first guest's comes while the second's login is held up for four
    // seconds. Either may win, so the test asks only that play gets into the game.
    phone.server().faults.next("US_User_Login", Fault::Late, 4);  // the first guest arrives before that of the second
    phone.tap("guest");
    phone.play();
}

TEST(ShopRoad, AGuestStaysOneWhereTheDirectoryDoesntRepeatIt) {
    Phone phone("googleplay");
    // Puts itself in front of the old road, of which the lambda keeps a copy. Only the login is
    // answered here; everything else goes on as before.
    g_directoryRoad = [road = g_directoryRoad](Request request) {
        if (request.id != msgId<US_User_Login_Req>()) return road(std::move(request));
        // The answer has a guid and a ticket but doesn't say that this is a guest, so the client
        // must remember it from its own request.
        handleAnswer(msgId<US_User_Login_Ack>(), fromJson<Json>(R"({"Guid": "g1", "Ticket": "t1"})"), &request);
    };
    phone.logIn("guest");
    ASSERT_TRUE(phone.until([] { return g_Login->guid == "g1"; }));
    EXPECT_TRUE(qnChannelUtil::isVisitorAccount());
}

TEST(ShopRoad, AGuestWhoseTicketIsRefusedComesBackByTheirToken) {
    std::string guid;
    // The first round starts as a new guest, the second on the same device, where guid and token
    // come from the settings.
    for (bool restarts : {false, true}) {
        Phone phone("googleplay", restarts);
        restarts ? phone.play() : phone.start("guest");
        if (!restarts) guid = g_Login->guid;
        EXPECT_EQ(g_Login->guid, guid);
        send(GL_Game_LoginOut_Req{});
        ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
        phone.run(1);
        // The server will refuse this ticket, and the token has to bring the same guest back.
        g_Login->ticket = "expired";
        phone.tap("enter");
        phone.run(1);
        // Only the second round enters the game again. The first ends right after the recovery, so
        // the second starts from what was saved by then.
        if (restarts) phone.play();
        EXPECT_EQ(g_Login->guid, guid);
    }
}

TEST(ShopRoad, AGuestIsToldWhenTheDeviceIsTooFullToRememberThem) {
    Phone phone("googleplay");
    const std::string obstacle = userPath("settings.json.new");
    // Writes still on their way could need the name that the directory is about to take.
    finishWrites();
    // Settings are written to this name first, so a directory in its place makes each attempt
    // fail, much as a full device would.
    std::filesystem::create_directory(obstacle);
    expectWarning("settings.json cannot be written");
    phone.logIn("guest");
    ASSERT_TRUE(phone.until([&] { return phone.top() == "tzMessageBoxWnd"; }));
    phone.run(2);
    phone.shot("full_device");
    // Fails too, as the obstacle is still there; the later save must not be skipped because of it.
    qnGameCore::saveConfig(true);  // as when the player leaves the game to free some space
    std::filesystem::remove(obstacle);
    phone.tap("confirm");
    phone.play();
    // The guest's guid has reached the file after all.
    EXPECT_THAT(readFile(userPath("settings.json")).value_or(""), testing::HasSubstr(g_Login->guid));
}

TEST(ShopRoad, AGuestWhomNobodyKnowsAnyMoreMayBeginAnew) {
    Phone phone("googleplay");
    phone.start("guest");
    std::string guid = g_Login->guid;
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
    phone.run(1);
    g_Login->ticket = "expired";
    // With ticket and token both unusable, there is no way back to the old player.
    qnGameCore::setConfigValue(CONFIG_KEY_TOKEN, "forgotten");
    phone.tap("enter");
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnAccountChange"; }));
    phone.run(0.5);
    // Closing the window must not lead into a loop: the next "enter" offers the choice of logins
    // again.
    phone.back();
    phone.run(1);
    phone.tap("enter");
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnAccountSdkPop"; }));
    phone.run(0.5);
    phone.tap("guest");
    ASSERT_TRUE(phone.until([] { return Windows::find("tzMainWnd"); }));
    EXPECT_NE(g_Login->guid, guid);
}

TEST(ShopRoad, AGuestBindsAnAccountAndKeepsTheirPlayer) {
    Phone phone("googleplay");
    phone.start("guest");
    std::string guid = g_Login->guid;
    showAccountAwardWnd();
    phone.run(1);
    phone.tap("get");
    // The award needs a bound account, so asking as a guest must leave the state as it is.
    EXPECT_NE(g_GameData::AccountAwardInfo->BindState, 1) << "not for guests";
    // The line drops during the first attempt, so the binding has to be repeated below without
    // harm.
    phone.server().faults.next("US_User_VisitorBind", Fault::Drop);
    phone.tap("google");
    phone.answer();
    phone.run(2);
    phone.tap("google");
    phone.answer();
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
    phone.run(1);
    EXPECT_EQ(phone.notice(), "Your account is linked.");
    phone.play();
    // Still the guest's player, though the login is now the shop's account.
    EXPECT_EQ(g_Login->guid, guid);
    EXPECT_FALSE(qnChannelUtil::isVisitorAccount());
    // With the entry gone, the window must also open and work before the server has sent any.
    g_GameData::own.erase(g_GameData::AccountAwardInfo);  // a server may first send it once the award is taken
    showAccountAwardWnd();
    phone.run(1);
    phone.tap("get");
    EXPECT_TRUE(phone.until([] { return g_GameData::AccountAwardInfo->BindState == 1; }));
}

TEST(ShopRoad, ALateBindingDoesntTakeTheLoginOfWhoeverPlaysByThen) {
    Phone phone("googleplay");
    phone.start("guest");
    showAccountAwardWnd();
    phone.run(1);
    // The answer takes 30 seconds, by which time Ann is playing.
    phone.server().faults.next("US_User_VisitorBind", Fault::Late, 30);
    phone.tap("google");
    phone.answer(1);  // Ben
    phone.run(16);    // until the player is told to try again
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
    phone.run(1);
    phone.tap("change");
    phone.run(0.5);
    phone.tap("confirm");
    phone.run(0.5);
    phone.tap("google");
    phone.answer();  // Ann
    phone.play();
    const std::string ann = g_Login->guid;
    // Carries the time past those 30 seconds, so that Ben's binding is answered during Ann's game.
    phone.run(20);
    EXPECT_EQ(g_Login->guid, ann);
    // The saved login counts as well, or the next start would lead into the wrong game.
    EXPECT_EQ(qnGameCore::getConfigValue(CONFIG_KEY_GUID), ann);
}

TEST(ShopRoad, TheShopsLogoutEndsTheGameAndItsPurchase) {
    Phone phone("googleplay");
    phone.start("google");
    qnChannelUtil_Pay::onPay(Goods);
    ASSERT_TRUE(phone.until([&] { return phone.top() == "tzPlayedChannelWnd"; }));
    // Logs out with the payment dialog still open, which must neither hold up the return nor leave
    // the purchase pending.
    setLoginState(false);
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }, 2));
    phone.play();
    qnChannelUtil_Pay::onPay(Goods);
    phone.answer();
    EXPECT_TRUE(phone.bought(1));
}

TEST(ShopRoad, TooOldClientsAreLedToTheShop) {
    Game game({.start = Start::Empty});
    // "154.9" and "1.1" are too old and "155.0" is not. A version without a dot, such as "154" or
    // an empty one, is not judged, so it opens nothing.
    for (auto [version, old] :
         {std::pair{"154.9", true}, {"155.0", false}, {"1.1", true}, {"154", false}, {"", false}}) {
        g_Login->resVersion = version;
        qnChannelUtil_Login::bNeedUpdateApp();
        EXPECT_EQ(!game.top().empty(), old) << version;
        // Closed again, since the next round takes any open window for a request to update.
        if (Windows::top()) Windows::top()->hide();
    }
}

TEST(ShopRoad, AServerThatIsBusyLetsNobodyPayTwice) {
    for (auto channel : {"googleplay", "iOS"}) {
        SCOPED_TRACE(channel);
        Phone phone(channel);
        phone.start("guest");
        Sent<PS_Pay_CreateOrder_Req> orders;
        // A copy of the server's hooks, from which they are put back once the busy time is over.
        const auto usual = g_otherServer;
        // Takes the receipt out of each request that has one, so the server can't confirm the
        // purchase behind the client's back.
        g_otherServer.hear = [](Json& request) {
            if (!request["Data"].isNull()) request.set("Data", "");
        };
        // The client hears that the server is busy instead of the answer to its verification.
        g_otherServer.trim = [](Player&, Message& answer) {
            if (answer.name == msgName<PS_Pay_VerifyOrder_Ack>())
                answer = Message::of(ErrorCode_Ack{.RetCode = EErrorCode::Busy});
        };
        int released = 0;
        Listeners buttons;
        buttons.on(Event_Pay_Failed, [&](int goods) { released = goods; });
        qnChannelUtil_Pay::onPay(Goods);
        phone.answer();
        phone.run(1);
        g_otherServer = usual;
        EXPECT_EQ(phone.notice(), "Your purchase is on its way.");
        // The button is free again although the purchase is still pending, so the player can cause
        // another try.
        EXPECT_EQ(released, Goods) << "the next tap on the price asks again";
        qnChannelUtil_Pay::onPay(Goods);
        EXPECT_TRUE(phone.bought(1));
        // That tap has sent the old receipt again and made no new order.
        EXPECT_EQ(orders.size(), 1u);
    }
}

TEST(ShopRoad, ALateRefusalDoesntThrowOutWhoeverPlaysByThen) {
    Phone phone("googleplay");
    phone.start("google");  // as Ann
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(phone.until([&] { return phone.top() == "qnLoginWnd"; }));
    phone.run(1);
    g_Login->ticket = "expired";
    // The refusal of Ann's ticket is held back for 30 seconds, while the player moves on to Ben.
    phone.server().faults.next("US_User_Ready", Fault::Late, 30);
    phone.tap("enter");
    phone.run(16);
    phone.tap("change");
    phone.run(0.5);
    phone.tap("google");
    phone.answer(1);  // Ben
    phone.play();
    // Waits beyond those 30 seconds; the notice must not appear in that time.
    EXPECT_FALSE(phone.until([&] { return phone.notice() == getErrorCodeMap(EErrorCode::UserTicketError); }, 20));
    EXPECT_TRUE(Windows::find("tzMainWnd"));
    // A late refusal that was taken for Ben's would have cleared his saved ticket.
    EXPECT_FALSE(qnGameCore::getConfigValue(CONFIG_KEY_TICKET).empty());
}
