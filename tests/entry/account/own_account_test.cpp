// The game's own accounts, as players use them.
#include "engine/phone/channel.h"
#include "engine/scene/stage.h"
#include "game/common/text/language.h"
#include "game/entry/account/account_service.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/connection/http_msg_handler.h"
#include "protocol/error_code.h"
#include "tests/entry/login/enroll.h"

// Plays through the account windows by tapping and typing, with the account service answering in
// the background. Most tests begin with enroll, which leaves "aurelia" logged in at the login
// screen, and go on from there to another login, a restart or a quick account. A restart is a
// second Game with sameDevice set, built after the first is destroyed. Waits of half a second let
// a window finish opening before it is tapped.
static void tapAccount(Game& game, const char* button) {
    game.tap(game.part("accounts").children()[0]->find(button)->screenRect().center());
}
// Needs the login screen and a remembered account; it removes the first in the list and leaves the
// account window open.
static void forgetAccount(Game& game) {
    game.tap("change");
    game.run(0.5);
    game.tap("changeAccount");
    game.tap("pull");
    tapAccount(game, "forget");
    game.tap("yes");
}

TEST(OwnAccount, ARememberedOneNeedsOnlyItsPassword) {
    Game game;
    enroll(game);  // "aurelia" with "dawn blade"
    std::string guid = g_Login->guid;
    game.tap("change");
    game.run(0.5);
    EXPECT_EQ(game.text("centerAccount"), "aurelia");
    game.tap("changeAccount");
    game.type("account", "");
    game.tap("doLogin");
    // Checked without running the game in between: an empty name is refused on the spot.
    EXPECT_EQ(game.notice(), getStringTable(10774));

    game.tap("pull");
    tapAccount(game, "choose");
    EXPECT_EQ(game.text("account"), "aurelia");
    EXPECT_FALSE(game.shown("accounts"));
    // The beginning of the right password is not enough.
    game.type("password", "dawn");
    game.tap("doLogin");
    EXPECT_TRUE(game.until([&] { return game.notice() == getErrorCodeMap(EErrorCode::WrongPassword); }));
    game.type("password", "dawn blade");
    game.tap("doLogin");
    EXPECT_TRUE(game.until([&] { return game.top() == "qnLoginWnd" && getLoginState(); }));
    EXPECT_EQ(g_Login->guid, guid);

    game.run(0.5);
    forgetAccount(game);
    EXPECT_TRUE(g_Login->getLocalAccount().empty());
}

TEST(OwnAccount, TheReturnKeyLeadsOnAndIn) {
    Game game;
    enroll(game);
    setLoginState(false);
    showAccount();
    game.run(0.5);
    // The field may already hold the remembered name, which would be joined to the typed one.
    game.type("account", "");
    game.tap("account");
    stage().textInput("aurelia");
    // The first Return moves the focus to the password, and the second logs in.
    stage().key("Return");
    stage().textInput("dawn blade");
    EXPECT_EQ(game.text("password"), "dawn blade");
    stage().key("Return");
    EXPECT_TRUE(game.until([&] { return game.top() == "qnLoginWnd" && getLoginState(); }));
}

TEST(OwnAccount, TheLastOneComesBackUnlessThePlayerWantsAnother) {
    {
        Game game;
        enroll(game);
    }
    Game game({.sameDevice = true});
    ASSERT_TRUE(game.until([&] { return game.top() == "qnAcLoginloading"; }));
    game.run(0.5);
    game.tap("change");
    // Long enough for the answer to the interrupted login to arrive; it must not lead in any more.
    game.run(3);
    EXPECT_EQ(game.top(), "qnAccountWnd");
    EXPECT_FALSE(getLoginState());
}

TEST(OwnAccount, AForgottenOneComesBackOnlyWithItsPassword) {
    {
        Game game;
        enroll(game);
        forgetAccount(game);
        EXPECT_EQ(game.text("account"), "");
    }
    Game game({.sameDevice = true});
    // Gives an automatic login time to happen, if anything of the account were still remembered.
    game.run(4);
    EXPECT_EQ(game.top(), "qnAccountWnd");
    EXPECT_FALSE(getLoginState());
}

TEST(OwnAccount, TheFirstAnswerLeadsInUnlessThePlayerHasTriedAnotherLogin) {
    Game game;
    enroll(game);
    int logins = 0;
    Listeners listeners;
    listeners.on(Event_Account_Login, [&] {
        ++logins;
        EXPECT_TRUE(g_HttpMsgHandler->waiting()) << "a slow service may never answer in time";
    });
    // The count stays at 1 over both rounds. In the first, two equal logins are out and the first
    // answer counts once; in the second, the right password's answer is ignored because another
    // one has been tried since.
    for (auto second : {"dawn blade", "dusk blade"}) {
        // Set anew, as the round before has left its second password here.
        g_Login->pwd = "dawn blade";
        loginAccount();
        g_Login->pwd = second;
        loginAccount();
        game.run(2);
        EXPECT_EQ(logins, 1);
    }
    g_Login->pwd = "dawn blade";
    loginAccount();
    // The login just sent is still unanswered, and its success must not count after this.
    g_Login->logOut();  // as when the player wants to change accounts
    game.run(2);
    EXPECT_EQ(logins, 1);
}

TEST(OwnAccount, AQuickOneWaitsForItsName) {
    Game game;
    game.run(1);
    game.tap("fastLogin");
    ASSERT_TRUE(game.until([&] { return game.shown("doRegister"); }));
    std::string id = g_Login->userId;
    game.tap("backToLogin");
    game.tap("fastLogin");
    // Shown at once, before the game runs: the account made earlier is offered again. The second
    // that follows would let a new one arrive.
    EXPECT_TRUE(game.shown("doRegister"));
    game.run(1);
    EXPECT_EQ(g_Login->userId, id) << "the service has made no second one";
}

TEST(OwnAccount, AnUnfinishedQuickOneIsForgottenWithTheNextLogin) {
    Game game;
    enroll(game);
    std::string aurelia = g_Login->userId;
    auto change = [&] {
        game.tap("change");
        game.run(0.5);
        game.tap("changeAccount");
    };
    auto makeQuickOne = [&] {
        game.tap("fastLogin");
        // ASSERT_TRUE leaves only this lambda, so the test itself goes on after a failure.
        ASSERT_TRUE(game.until([&] { return game.shown("doRegister"); }));
    };
    change();
    makeQuickOne();
    game.tap("backToLogin");
    game.type("account", "aurelia");
    game.type("password", "dawn blade");
    game.tap("doLogin");
    ASSERT_TRUE(game.until([&] { return game.top() == "qnLoginWnd" && !g_Login->guid.empty(); }));
    game.run(0.5);
    change();
    // Logging in as aurelia has ended the first quick account, so this one must be new, and must
    // not show aurelia's id or name.
    makeQuickOne();
    EXPECT_NE(g_Login->userId, aurelia);
    EXPECT_NE(game.text("newAccount"), "aurelia");
}

TEST(OwnAccount, EachIsOfferedItsOwnServer) {
    Game game;
    enroll(game);
    // The choice belongs to the first account. The new one is offered "S-23" at the end, so the 22
    // was not carried over.
    g_Login->selectServerId = 22;
    game.tap("change");
    game.run(0.5);
    game.tap("changeAccount");
    game.tap("fastLogin");
    ASSERT_TRUE(game.until([&] { return game.shown("doRegister"); }));
    game.type("newPassword", "dusk blade");
    game.tap("doRegister");
    ASSERT_TRUE(game.until([&] { return game.shown("enter"); }));
    game.tap("enter");
    EXPECT_TRUE(game.until([&] { return game.top() == "qnLoginWnd" && game.text("serverName") == "S-23"; }));
}
