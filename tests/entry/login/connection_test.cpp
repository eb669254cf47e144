// The connection to the game server under bad conditions.
#include "engine/base/log.h"
#include "engine/scene/stage.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/test_battle.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/text/language.h"
#include "game/common/window/news.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "game/entry/login/notice_wnd.h"
#include "protocol/exchange.h"
#include "protocol/hero_wear.h"
#include "protocol/login.h"
#include "protocol/sync.h"
#include "protocol/tower.h"
#include "server/common/calendar.h"
#include "server/common/other_server.h"
#include "server/common/serve.h"
#include "server/entry/guide.h"
#include "server/social/world_chat.h"
#include "tests/engine/net/peer.h"
#include "tests/game.h"

namespace {
// The flag opens is not among the FIELDS, so two requests that differ only in it are the same
// message to the server. The client's handler below still finds it in the request that an answer
// belongs to.
struct GS_Test_Earn_Req {
    int Count = 0, Price = 0;
    FIELDS(GS_Test_Earn_Req, Count, Price)
    bool opens = false;
};
struct GS_Test_Earn_Ack : Changed {
    FIELDS_OF(Changed, GS_Test_Earn_Ack)
};
}
SERVE(GS_Test_Earn) {
    // The price is taken before the gold is given, so a Count of 2 at a Price of 1 leaves the
    // player with one more.
    player.pay(EMoneyType::Gold, req.Price);
    player.give(EResourceType::Money, EMoneyType::Gold, req.Count);
}

namespace {
struct GS_Test_Choose_Req {
    FIELDS(GS_Test_Choose_Req)
};
}
// Answers under the name of another request, for the test in which a name can't tell whose answer
// it is.
SERVE_CHOOSING(GS_Test_Choose) { return answer(player, GS_Test_Earn_Ack{}); }

namespace {
// Two bare windows, told apart by their type. This one is opened by an answer, while the next
// stands for a place the player has gone to on their own.
struct tzEarnedWnd : qnBaseWnd {
    tzEarnedWnd() : qnBaseWnd("") {}
};
struct tzElsewhereWnd : qnBaseWnd {
    tzElsewhereWnd() : qnBaseWnd("") {}
};
}
// The first counts the answers handled, the second those that opened a window. They stand outside
// the fixture because the handler below belongs to no test, and the fixture's constructor sets
// them back to 0.
static int answers = 0, opened = 0;
ON_ACK(GS_Test_Earn, change, [](auto&, auto& req) {
    ++answers;
    if (!req.opens) return;
    ++opened;
    openWnd<tzEarnedWnd>();
})

static std::int64_t gold() {
    // This is the client's own copy, which changes only when data from the server has come. A list
    // without gold counts as 0.
    for (auto& money : *g_GameData::MoneyList)
        if (money.Id == EMoneyType::Gold) return money.Count;
    return 0;
}
static bool atLogin() { return g_GameStateMachine->getCurrStateId() == GameState_Login; }
static bool inGame() { return Windows::find("tzMainWnd"); }

namespace {
struct Connection : testing::Test {
    Game game{{.start = Start::InGame}};
    // Must stay below game: members are initialised in the order of their declaration, and there
    // is no gold to read before the player is in the game.
    std::int64_t before = gold();
    Connection() { answers = opened = 0; }
    void tap() { send(GS_Test_Earn_Req{.Count = 7, .opens = true}); }
    // Waits for the message instead of looking once, since the client gives a request up only
    // after some time. The result is false if it hasn't come after 16 seconds.
    bool isToldToTryAgain() {
        return game.until([&] { return game.notice() == getStringTable(10663); }, 16);
    }
};
}

TEST_F(Connection, EveryFaultOfTheLineEndsInOneAnswer) {
    expectWarning("");
    struct Case {
        Fault::Kind fault;
        double seconds = 0;
    };
    for (auto [fault, seconds] : {Case{Fault::None},
                                  {Fault::Late, 3},
                                  {Fault::Wrong},
                                  {Fault::Twice},
                                  {Fault::Drop},
                                  {Fault::Lose},
                                  {Fault::Late, 25},
                                  {Fault::Never}}) {
        SCOPED_TRACE(format("fault %d, %g s", int(fault), seconds));
        before = gold();
        answers = 0;
        game.server().faults.next("GS_Test_Earn", fault, seconds);
        // Plays a patient person: tap, wait until the screen takes touches again, and tap once
        // more if nothing has come, three times at most. However many taps it takes, the server
        // may pay out only once.
        for (int taps = 0; !answers && taps < 3; ++taps) {
            tap();
            game.until([] { return stage().touchEnabled; }, NET_TIMEOUT + 0.1);
            EXPECT_TRUE(answers || game.notice() == getStringTable(10663)) << "the player is told to try again";
        }
        // Leaves time for a second answer or a repeated request to arrive, which would spoil the
        // two counts below.
        game.run(3);
        EXPECT_EQ(gold(), before + 7);
        EXPECT_EQ(answers, 1);
    }
}

TEST_F(Connection, ComesBackAfterACut) {
    // A short cut, a middling one and one of a minute. In each, the first request brings 2 - 1 and
    // the next 100, so 101 in all, with two answers for three sends because the repeated tap is
    // merged with the one that waits.
    for (double cut : {1, 10, 60}) {
        SCOPED_TRACE(cut);
        before = gold();
        answers = 0;
        send(GS_Test_Earn_Req{.Count = 2, .Price = 1});  // under way when the connection breaks
        game.server().away(cut);
        game.run(cut / 2);
        send(GS_Test_Earn_Req{.Count = 100});
        send(GS_Test_Earn_Req{.Count = 100});  // a second tap, before any answer
        EXPECT_EQ(answers, 0);
        // The other half of the cut, and 6 seconds more for the client to connect again and send
        // what has waited.
        game.run(cut / 2 + 6);
        EXPECT_EQ(gold(), before + 101);
        EXPECT_EQ(answers, 2);
        EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Main);
    }
}

TEST_F(Connection, WhoseSessionHasExpiredGoesOnWhereTheyWere) {
    // Opened before the cut, to show afterwards that a new login has left the screen as it was.
    openWnd<tzElsewhereWnd>();
    game.server().away(1);
    game.run(0.5);
    // Moves the clock by an hour in one go, without running the frames between, so that the
    // session is too old to be resumed.
    game.clock.advance(3600);
    tap();  // nobody has heard this one yet
    EXPECT_TRUE(game.until([] { return answers == 1; }, 10));
    EXPECT_EQ(gold(), before + 7);
    EXPECT_TRUE(shownWnd<tzElsewhereWnd>() && shownWnd<tzEarnedWnd>()) << game.top();
}

TEST_F(Connection, WhatFailedBeforeALongBreakIsNotBoughtAfterIt) {
    game.server().away(100);
    game.run(0.5);
    tap();
    // Once the player has read this, the request counts as failed. It must not stay queued and be
    // sent when the line returns an hour later, as nobody would expect the purchase any more.
    EXPECT_TRUE(isToldToTryAgain());
    game.clock.advance(3600);
    game.run(10);
    EXPECT_EQ(gold(), before);
}

TEST_F(Connection, WhoeverIsToldToTryAgainAndBuysAnotherAmountPaysOnce) {
    enum FirstTap { Silent, Unsent, Lost, Served };  // the first: nothing tells yet that the line is dead
    // The second number is what the player ends up with. If the server has got the first tap, or
    // still gets it, its 7 count and the later 100 do not. If it never got it, the 100 count. In
    // no case may it be 107.
    for (auto [first, bought] : {std::pair(Silent, 7), {Unsent, 100}, {Lost, 100}, {Served, 7}}) {
        SCOPED_TRACE(first);
        before = gold();
        if (first == Silent) game.server().faults.next("GS_Test_Earn", Fault::Late, 30);
        if (first == Served) game.server().faults.next("GS_Test_Earn", Fault::Lose);
        if (first == Unsent) {
            game.server().away(40);
            // Gives the client time to notice that the line is gone, so the tap that follows isn't
            // even sent.
            game.run(0.1);
        }
        tap();
        // This moment is the whole difference between Lost and Served: with it the server handles
        // the tap before it goes away, without it the tap is cut off under way.
        if (first == Served) game.run(0.1);
        if (first == Lost || first == Served) game.server().away(40);
        EXPECT_TRUE(isToldToTryAgain());
        send(GS_Test_Earn_Req{.Count = 100});
        game.run(35);
        EXPECT_EQ(gold(), before + bought);
        // The answers may have left windows open, and the next round should begin without them.
        game.closeWindows();
    }
}

TEST_F(Connection, WhatHasChangedDuringALongBreakIsAskedForUntilItComes) {
    // The first attempts to fetch the player's data stay without an answer, so the client has to
    // go on asking by itself.
    game.server().faults.next("GS_Game_Data", Fault::Never);
    game.server().away(1);
    game.run(0.5);
    game.clock.advance(3600);
    // Empties the money on the server's side only. The client's gold can fall to 0 only by new
    // data, which makes it the sign that the data has come.
    game.player()[g_GameData::MoneyList].clear();
    game.run(NET_TIMEOUT + 3);
    // Ends the silence that Fault::Never began, so the next time the client asks it is answered.
    game.server().faults.heldUntil = 0;
    EXPECT_TRUE(game.until([] { return gold() == 0; }, 3));
}

TEST_F(Connection, WhoPlaysOnAnotherDeviceMeanwhileStaysThere) {
    // An address where no gate listens. It keeps the client from coming back before the other
    // device has logged in, and the real one is put back further down.
    const std::string gate = std::exchange(g_WsMsgHandler->wsUrl, "ws://localhost:1");
    game.server().gate.hangUp();
    game.run(1);
    game.clock.advance(3600);
    game.run(0.1);
    bool isCut = false;
    WebSocket other(gate, {.close = [&](NetError) { isCut = true; }});
    // The same account, server and ticket as the client's own, so to the gate this is the same
    // player on a second line.
    GL_Game_Login_Req login{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket};
    other.send(envelope(msgId<GL_Game_Login_Req>(), 1, 0, toJson(login)));
    game.run(1);
    // Now the client finds the gate again. It has to see that the role is in use and go to the
    // login, and not log in over the other device, whose line must stay open.
    g_WsMsgHandler->wsUrl = gate;
    ASSERT_TRUE(game.until(atLogin, 10));
    EXPECT_EQ(game.notice(), getStringTable(10682));  // "This character is being played on another device."
    EXPECT_FALSE(isCut);
}

TEST_F(Connection, AfterALongSleepTheClockIsRightAtOnce) {
    game.server().away(1);
    game.run(0.5);
    game.clock.advance(3600);
    // The server's time has just moved on by an hour, so this puts the client's clock back to
    // where it stood before. The first answer after the break has to correct it to within 3
    // seconds.
    g_Self::kTimeHandler->setServerTime(serverTime() - 3600);  // ours has slept
    tap();
    ASSERT_TRUE(game.until([] { return answers == 1; }, 10));
    EXPECT_NEAR(g_Self::kTimeHandler->getServerTime(), double(serverTime()), 3);
}

TEST_F(Connection, ATapBehindTheSameQuietRequestOpensItsWindow) {
    // Both orders are tried, because the two requests look alike to the server and may be merged.
    // The one that remains must keep the tap's wish for a window and its lock on the screen,
    // whichever came first.
    for (bool tapsFirst : {false, true}) {
        opened = 0;
        game.server().away(3);
        game.run(1);
        if (tapsFirst) tap();
        send(GS_Test_Earn_Req{.Count = 7}, Quiet{});
        if (!tapsFirst) tap();
        // The quiet request alone would leave the screen free, so the lock here is the tap's.
        EXPECT_FALSE(stage().touchEnabled);
        EXPECT_TRUE(game.until([] { return stage().touchEnabled; }, 8));
        EXPECT_EQ(opened, 1);
    }
}

// As when a gate answers heartbeats by itself while the game server is busy
TEST_F(Connection, WhatHeartbeatsHaveOvertakenIsNotBoughtTwice) {
    game.server().faults.next("GS_Test_Earn", Fault::Never);
    tap();
    EXPECT_TRUE(isToldToTryAgain());
    tap();
    // Long enough for heartbeats to go back and forth. They show that the line is alive, but not
    // that the first tap was lost, so the second may not be sent as a new purchase.
    game.run(7);
    EXPECT_EQ(gold(), before) << "the server has only heard the first tap";
    // One answer, sent by hand, has to settle both taps: a single window opens and the screen is
    // free again.
    game.player().notify(GS_Test_Earn_Ack{});
    EXPECT_TRUE(game.until([] { return opened == 1 && stage().touchEnabled; }, 1));
}

TEST_F(Connection, ALateAnswerDoesAsUsualForWhoHasStayed) {
    // Comes after the client has given up waiting, but within the 10 seconds that follow the
    // message.
    game.server().faults.next("GS_Test_Earn", Fault::Late, 18);
    tap();
    EXPECT_TRUE(isToldToTryAgain());
    EXPECT_TRUE(game.until([] { return answers > 0; }, 10));
    EXPECT_TRUE(shownWnd<tzEarnedWnd>());
}

TEST_F(Connection, ALateAnswerOpensNothingForWhoHasGoneElsewhere) {
    game.server().faults.next("GS_Test_Earn", Fault::Late, 18);
    tap();
    EXPECT_TRUE(isToldToTryAgain());
    // From here on the player is somewhere else. The late answer still adds its 7 gold, but it may
    // not open its window, not even behind this one.
    openWnd<tzElsewhereWnd>();
    EXPECT_TRUE(game.until([] { return answers > 0; }, 10));
    EXPECT_EQ(gold(), before + 7);
    EXPECT_FALSE(findWnd<tzEarnedWnd>());

    // The same rule for the notices of the login. The list is emptied first, so that its filling
    // up shows that the late answer has been read.
    g_Login->noticeData.clear();
    game.server().faults.next("AS_Notice_List", Fault::Late, 18);
    reqNotices(true);
    game.run(0.1);
    // With the 0.1 seconds before, this makes 17.6 of the 18, so the answer is still to come and
    // arrives within the 2 seconds below.
    game.clock.advance(17.5);  // at once, as the line itself gives up after half a minute of real time
    EXPECT_TRUE(game.until([] { return !g_Login->noticeData.empty(); }, 2));
    EXPECT_FALSE(Windows::find("tzServerNoticeWnd"));
}

// A session that can't continue ends at the login with a message, and one tap leads back.
TEST_F(Connection, WhatCanNeverBeReadEndsAtTheLogin) {
    // The byte FF occurs in no valid UTF-8, so the client can't read this message however often it
    // is sent.
    game.player().notify(CS_Chat_Receive_Ntf{{lineBy(game.player(), "\xFF")}});
    ASSERT_TRUE(game.until(atLogin));
    EXPECT_EQ(game.notice(), getStringTable(10663));
    game.run(1);
    game.tap("enter");
    EXPECT_TRUE(game.until(inGame));
}

// Other servers may not number their answers, nor keep sessions.
TEST_F(Connection, AnAnswerWithoutANumberIsTheOldestRequests) {
    g_otherServer.numbersAnswers = false;
    tap();
    // Two requests now wait at once. The first unnumbered answer belongs to the tap, and the
    // refusal must go to this one. The free screen shows that neither is left waiting.
    send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = -5});  // refused
    EXPECT_TRUE(game.until([] { return opened == 1 && stage().touchEnabled; }, 2));
    g_otherServer.numbersAnswers = true;
}

TEST_F(Connection, AnAnswerWithoutANumberMayHaveAnotherName) {
    g_otherServer.numbersAnswers = false;
    // The answer is named after GS_Test_Earn, so the name finds no request that waits. The count
    // shows that it was handled, the free screen that this request was still taken as answered.
    send(GS_Test_Choose_Req{});
    game.player().sync<GS_Game_Data_Req>();
    EXPECT_TRUE(game.until([] { return answers == 1 && stage().touchEnabled; }, 2));
    g_otherServer.numbersAnswers = true;
}

TEST_F(Connection, AnAnswerWithoutANumberIsForWhoStillWaits) {
    g_otherServer.numbersAnswers = false;
    game.server().faults.next("GS_Test_Earn", Fault::Never);
    tap();
    EXPECT_TRUE(isToldToTryAgain());
    // By now the first tap has been given up. It is the older of the two, yet the answer below has
    // to go to the second, as only that one still waits and can open its window.
    game.run(20);
    game.server().faults.heldUntil = 0;
    tap();
    EXPECT_TRUE(game.until([] { return findWnd<tzEarnedWnd>() && stage().touchEnabled; }, 1));
    g_otherServer.numbersAnswers = true;
}

// Such as a battle's result, which is sent every eight seconds until it is answered.
TEST_F(Connection, WhatIsSentAgainReachesAServerThatHasDroppedItAndLeavesNothingWaiting) {
    for (bool numbers : {true, false}) {
        g_otherServer.numbersAnswers = numbers;
        answers = 0;
        for (int time : {0, 8, 16}) {
            // The sends at 0 and 8 seconds are swallowed and the one at 16 gets through, so
            // exactly one answer comes.
            if (time < 16) game.server().faults.next("GS_Test_Earn", Fault::Never);
            tap();
            game.server().faults.heldUntil = 0;
            if (time < 16) game.run(8);
        }
        EXPECT_TRUE(game.until([] { return answers == 1 && stage().touchEnabled; }, 1));
        // Long enough for a forgotten copy of the request to run out of time, which would show as
        // the message to try again.
        game.run(20);
        EXPECT_NE(game.notice(), getStringTable(10663));
    }
}

namespace {
// For servers that can't resume a session, where the client has to log in anew after each break
// and can only tell from the player's data whether a lost request was served.
struct NoSession : Connection {
    NoSession() {
        send(GL_Game_LoginOut_Req{});
        game.until(atLogin);
        game.run(1);
        // Set between the logout and the next login, so that the line used by the tests is already
        // opened under this rule.
        g_otherServer.keepsSessions = false;
        game.tap("enter");
        // A constructor can't use ASSERT_TRUE, which returns from the function it stands in.
        EXPECT_TRUE(game.until(inGame));
        game.run(1);
        game.closeWindows();
        // Gives the tests a window to find again after the new login.
        openWnd<tzElsewhereWnd>();
    }
};
}

TEST_F(NoSession, WhatALostTapHasBroughtIsToldHoweverLateTheDataComes) {
    // The server pays but its answer is lost, so the gain can only be seen in the data, and that
    // is held back for 50 seconds. The award has to be shown all the same.
    game.server().faults.next("GS_Test_Earn", Fault::Lose);
    game.server().faults.next("GS_Game_Data", Fault::Late, 50);  // until then, the line is given up and opened again
    tap();
    EXPECT_TRUE(game.until([&] { return game.top() == "tzAwardWnd"; }, 60));
}

TEST_F(NoSession, ThePlayerGoesOnWhereTheyWere) {
    // The second round breaks a line that was itself opened by a new login, which has to work as
    // well as the first.
    for (int time : {1, 2}) {
        SCOPED_TRACE(time);
        before = gold();
        game.server().away(3);
        game.run(1);
        tap();  // nobody has heard this one yet
        EXPECT_TRUE(game.until([&] { return gold() == before + 7; }, 10));
        EXPECT_TRUE(shownWnd<tzElsewhereWnd>() && shownWnd<tzEarnedWnd>());
        EXPECT_TRUE(game.player().online);
    }
}

TEST_F(NoSession, WhatMayHaveBeenServedIsNotRepeated) {
    // With Drop the server has not served the tap, with Lose it has and only the answer is
    // missing. The client may not send it again in either case: it compares the data and shows the
    // gain of 7 or asks for another try.
    for (auto fault : {Fault::Drop, Fault::Lose}) {
        before = gold();
        game.server().faults.next("GS_Test_Earn", fault);
        tap();
        const bool served = fault == Fault::Lose;
        EXPECT_TRUE(served ? game.until([] { return Windows::shown("tzAwardWnd"); }, 16) : isToldToTryAgain());
        EXPECT_EQ(gold(), before + (served ? 7 : 0));
        // What the client shows has to agree with what the server keeps.
        EXPECT_EQ(gold(), game.player().count(EResourceType::Money, EMoneyType::Gold));
    }
}

TEST_F(NoSession, WhoeverHasPaidIsNotToldToTryAgain) {
    before = gold();
    tap();
    ASSERT_TRUE(game.until([&] { return gold() == before + 7; }, 2));
    game.server().faults.next("GS_Test_Earn", Fault::Lose);
    send(GS_Test_Earn_Req{.Count = 1, .Price = 5});
    // 7 gained before, then 1 - 5 for this request, makes 3. The balance has fallen, so there is
    // no gain to show, but the change still proves that the purchase went through.
    EXPECT_TRUE(game.until([&] { return gold() == before + 3; }, 16));
    EXPECT_FALSE(isToldToTryAgain());
}

TEST_F(NoSession, WhoeverHasLeftABattlesResultForAShopSeesWhatTheyGot) {
    qnCombatTest().play();
    // The battle's result is shown over the halted battle and another window over that. Neither
    // may hold back the award for the lost answer.
    g_CombatSystem->pause(&game);
    showBalance();
    openWnd<tzElsewhereWnd>();
    game.run(1);
    game.server().faults.next("GS_Test_Earn", Fault::Lose);
    send(GS_Test_Earn_Req{.Count = 7});
    EXPECT_TRUE(game.until([] { return Windows::shown("tzAwardWnd"); }, 16));
}

TEST_F(NoSession, WhatHasGrownMeanwhileIsNoGain) {
    game.server().faults.next("GS_Test_Earn", Fault::Drop);
    tap();
    game.run(0.2);
    // Something else grows while the tap is lost. The client may not take it for the tap's result,
    // so it shows no award and asks for another try.
    game.player().give(EResourceType::Money, EMoneyType::Dice, 1);
    EXPECT_TRUE(isToldToTryAgain());
    EXPECT_FALSE(Windows::shown("tzAwardWnd"));
}

TEST_F(NoSession, WhatAHeroHasTakenOffIsNoGain) {
    // Looks the hero up at each call, as the list may change with every answer.
    auto worn = [] { return g_GameData::HeroList->front()->EquipList.size(); };
    const int hero = g_GameData::HeroList->front()->HeroBaseInfo.TemplateId;
    game.player().give(EResourceType::Equip, 160001, 1);  // a sword
    send(GS_Hero_EquipTakeon_Req{hero});
    ASSERT_TRUE(game.until([&] { return worn() > 0; }, 2));
    // What is taken off goes back to the player's store and makes it grow, which could pass for a
    // gain. The message to try again is accepted here, although the equipment has come off.
    game.server().faults.next("GS_Hero_EquipTakeoff", Fault::Lose);
    send(GS_Hero_EquipTakeoff_Req{hero});
    EXPECT_TRUE(isToldToTryAgain());
    EXPECT_EQ(worn(), 0);
}

TEST_F(NoSession, ABattleGoesOnAndItsResultArrivesLater) {
    send(GS_Pata_FightStart_Req{});
    ASSERT_TRUE(game.until(g_isFighting, 5));
    game.server().away(5);
    game.run(10);
    ASSERT_TRUE(g_isFighting());
    game.server().faults.next("GS_Pata_FightResult", Fault::Lose);
    g_CombatSystem->command(Command::Skip);
    // Time for the result to reach the server before the line breaks. Its answer is lost first,
    // then the server is gone for 50 seconds, and the victory must still appear within 70.
    game.run(1);
    game.server().away(50);
    EXPECT_TRUE(game.until([] { return Windows::shown("tzBalanceWinWnd"); }, 70)) << game.top();
}

namespace {
struct LostResult : Connection {
    // Stands in SetUp and not in a constructor because ASSERT_TRUE needs a function it can return
    // from.
    void SetUp() override {
        game.run(1);
        game.closeWindows();
        send(GS_Pata_FightStart_Req{});
        ASSERT_TRUE(game.until(g_isFighting, 5));
        // The server goes away before the battle is skipped to its end, so the result can't be
        // delivered and the client comes to ask whether to leave.
        game.server().away(80);
        g_CombatSystem->command(Command::Skip);
        ASSERT_TRUE(game.until([] { return Windows::shown("tzMessageBoxWnd"); }, 70)) << "asks whether to leave";
    }
};
}

TEST_F(LostResult, WhoeverLeavesTheBattleStillSeesWhatItBrings) {
    // While the question is open the client goes on sending the result, and these attempts may not
    // lock the screen under the player's finger.
    for (double seconds : {1, 20}) {
        game.run(seconds);
        EXPECT_TRUE(stage().touchEnabled);
    }
    game.tap("confirm");
    game.run(1);
    EXPECT_FALSE(g_isFighting());
    // The battle's own windows are gone, so what it brought is told as an award once the server is
    // back.
    EXPECT_TRUE(game.until([] { return Windows::shown("tzAwardWnd"); }, 30)) << game.top();
}

TEST_F(LostResult, WhoeverWaitsSeesItOnce) {
    ASSERT_TRUE(game.until([] { return Windows::shown("tzBalanceWinWnd"); }, 70)) << game.top();
    // The victory window has already told what was won, so nothing may be left in the queue to
    // tell it again.
    EXPECT_EQ(waitingNews(), 0);
}

TEST_F(NoSession, WhoeverIsNotLetInAgainReadsWhy) {
    // Only the client's next login goes there: once the line is cut it tries to come back, is
    // refused, and has to show the server's reason at the login screen.
    g_Login->lastServerId = 4;  // closed in config/server/directory.json
    game.server().gate.hangUp();
    ASSERT_TRUE(game.until(atLogin));
    EXPECT_EQ(game.notice(), getErrorCodeMap(EErrorCode::Maintenance));
}

TEST_F(NoSession, ARefusalWithoutANumberIsTheLoginsWhateverElseWaits) {
    g_otherServer.numbersAnswers = false;
    g_Login->lastServerId = 4;  // closed in config/server/directory.json
    game.server().away(2);
    game.run(1);
    // Waits while the line is down, and is therefore the oldest request when the refusal comes
    // without a number. The refusal must still end the login and not be taken for this one's
    // answer.
    send(GS_Test_Earn_Req{.Count = 7}, Quiet{});
    EXPECT_TRUE(game.until(atLogin, 8));
    g_otherServer.numbersAnswers = true;
}

TEST_F(NoSession, WhoseRoleIsGoneComesToTheLogin) {  // such as after the server's data was restored
    game.server().gate.richRoles = g_rolesBeginPastTutorial = false;
    g_Login->lastServerId = 2;  // where the player has none
    game.server().gate.hangUp();
    ASSERT_TRUE(game.until(atLogin));
    EXPECT_EQ(game.notice(), getStringTable(10663));
}

TEST_F(Connection, TheRoleIsTakenBackFromALineThatTheServerStillHolds) {
    // Set after the client has entered, so in the first round it still has a session to offer. The
    // second round starts from a login without one.
    g_otherServer.keepsSessions = false;
    for (bool hasSession : {true, false}) {  // from before, which the server doesn't know how to resume
        SCOPED_TRACE(hasSession);
        answers = 0;
        game.server().gate.hangUp();
        WebSocket old(g_WsMsgHandler->wsUrl, {});
        GL_Game_Login_Req login{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket};
        // Plays the client's own former line, which the server believes to be alive. The client
        // has to push it out and then get its tap answered.
        old.send(envelope(msgId<GL_Game_Login_Req>(), 1, 0, toJson(login)));
        game.run(5);
        tap();
        EXPECT_TRUE(game.until([] { return answers == 1; }, 2));
    }
}

TEST_F(Connection, AServerThatNeverResumesIsLeftAndAskedAnew) {
    // Counted on the peer's side and read by the test, hence atomic. It is declared before the
    // peer so that it outlives it.
    std::atomic<int> lines = 0;
    Peer mute([&](int client) {
        ++lines;
        Peer::send(client, Peer::webSocketAnswer(Peer::receive(client)));
        // Reads and discards until the client hangs up. The handshake was answered, so to the
        // client the line looks open but never says a word.
        for (char c; recv(client, &c, 1, 0) == 1;) {
        }
    });
    std::string gate = std::exchange(g_WsMsgHandler->wsUrl, mute.url("ws"));
    game.server().faults.heldUntil = INFINITY;
    game.server().gate.hangUp();
    // A second line means that the client has left the first one by itself and tried again.
    EXPECT_TRUE(game.until([&] { return lines == 2; }, 15));
    g_WsMsgHandler->wsUrl = gate;
    tap();
    EXPECT_TRUE(game.until([] { return answers == 1; }, 15));
}

TEST_F(Connection, TheGateTakesOnlyText) {
    std::optional<NetError> end;
    WebSocket line(g_WsMsgHandler->wsUrl, {.close = [&](NetError why) { end = why; }});
    // A heartbeat that would be fine as text. The last argument sends it in the other kind of
    // frame, and the gate has to close the line.
    line.send(envelope(msgId<HB_HeartBeat_Req>(), 1, 0, "{}"), true);
    EXPECT_TRUE(game.until([&] { return end.has_value(); }, 3));
}

namespace {
// Stops one step before the game, with a guest logged in and the login screen in front, so that
// each test can set its fault before the tap on enter.
struct WayIn : testing::Test {
    Game game;
    WayIn() {
        game.client.logInAsGuest();
        Windows::top()->hide();
        game.run(1);
    }
    void enter() { game.tap("qnLoginWnd.enter"); }
    // Waits one second longer than the client does, so that a message shown when the time runs out
    // is still seen.
    bool isTold(int text) {
        return game.until([&] { return game.notice() == getStringTable(text); }, NET_TIMEOUT + 1);
    }
};
}

// Whatever fails on the way in, a second tap is enough.
TEST(WayInto, TheGameIsThereAfterEveryFault) {
    for (auto message : {"US_User_Ready", "GL_Game_Login", "RS_Role_Create"})
        for (auto fault : {Fault::Late, Fault::Wrong, Fault::Twice, Fault::Never, Fault::Drop, Fault::Lose}) {
            SCOPED_TRACE(std::string(message) + " " + std::to_string(fault));
            // A new game for each of the 18 pairs, so that no role, session or fault is left from
            // the one before.
            Game game;
            game.client.logInAsGuest();
            Windows::top()->hide();
            game.run(1);
            game.server().faults.next(message, fault, 3);
            if (fault == Fault::Wrong && !std::string_view(message).starts_with("US_")) expectWarning("");
            game.tap("qnLoginWnd.enter");
            // The second tap is made only if the first hasn't led into the game within 25 seconds.
            if (!game.until(inGame, 25)) game.tap("qnLoginWnd.enter");
            EXPECT_TRUE(game.until(inGame, 25));
        }
}

TEST_F(WayIn, AnAnswerFromSomebodyElseCountsAsNone) {  // such as a hotel's Wi-Fi
    game.server().faults.next("US_User_Ready", Fault::Wrong);
    enter();
    EXPECT_TRUE(isTold(10664));
}

TEST_F(WayIn, AGateThatIsSilentIsGivenUp) {
    // Takes the client's opening request and then waits for more without ever answering, which
    // keeps the line open but silent.
    Peer silent([](int client) {
        Peer::receive(client);
        Peer::receive(client);
    });
    // The client learns the gate's port from the directory, so changing it there leads the client
    // to the silent peer.
    int port = std::exchange(game.server().directory.gate.Port, silent.port);
    game.server().faults.heldUntil = INFINITY;
    enter();
    game.run(2);
    EXPECT_FALSE(stage().touchEnabled);
    EXPECT_TRUE(isTold(10663));
    EXPECT_TRUE(stage().touchEnabled);

    game.server().directory.gate.Port = port;
    game.server().faults.heldUntil = 0;
    game.run(1);
    enter();
    EXPECT_TRUE(game.until(inGame));
}

TEST_F(WayIn, AGateMayAskForAnEncryptedLine) {
    // Nothing here speaks the encrypted protocol. The test only shows that the scheme given by the
    // directory is kept and the port added.
    game.server().directory.gate.Host = "wss://localhost";
    enter();
    EXPECT_TRUE(game.until([] { return g_WsMsgHandler->wsUrl.starts_with("wss://localhost:"); }));
}

TEST_F(WayIn, ARefusedPlayerIsLeftAlone) {
    g_Login->selectServerId = 4;  // closed in config/server/directory.json, which an old list may not show
    enter();
    ASSERT_TRUE(game.until([&] { return game.notice() == getErrorCodeMap(EErrorCode::Maintenance); }));
    // A break after the refusal must not wake the logic that reconnects a running game: the player
    // stays at the login and can tap.
    game.server().away(1);
    game.run(10);
    EXPECT_TRUE(atLogin() && stage().touchEnabled);

    g_Login->selectServerId = 1;
    enter();
    EXPECT_TRUE(game.until(inGame, 5));
}

TEST_F(WayIn, WhoGetsNoRoleIsToldAtOnce) {  // such as on a server that is full
    g_rolesBeginPastTutorial = false;
    // Spoils the name in requests that carry an AvatarId, so the server refuses to create the role
    // and sends its reason.
    g_otherServer.hear = [](Json& request) {
        if (!request["AvatarId"].isNull()) request.set("RoleName", "*");
    };
    enter();
    EXPECT_TRUE(game.until([&] { return game.notice() == getErrorCodeMap(EErrorCode::NameIllegal); }));
    game.run(1);
    EXPECT_TRUE(atLogin());
}

TEST_F(WayIn, ALateAnswerDoesNotDisturbTheRunningGame) {
    game.server().faults.next("US_User_Ready", Fault::Late, 20);
    enter();
    ASSERT_TRUE(isTold(10662));
    enter();
    ASSERT_TRUE(game.until(inGame, 4));
    // Gives the answer to the first tap time to come in. It must not start a second login, which
    // would take the role away from the line in use.
    game.run(8);
    EXPECT_TRUE(game.player().online) << "what is bought or given reaches them";
}
