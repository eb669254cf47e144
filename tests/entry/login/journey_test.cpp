// From the start of the client into the game, and every way out of it.
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/message_log.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/text/language.h"
#include "game/entry/account/account_service.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/force.h"
#include "protocol/login.h"
#include "tests/entry/login/enroll.h"

namespace {

bool inGame() { return Windows::find("tzMainWnd") != nullptr; }
// Both are needed: the state alone doesn't mean that its window is there to be tapped.
bool atLogin() { return g_GameStateMachine->getCurrStateId() == GameState_Login && Windows::find("qnLoginWnd"); }

void enterGame(Game& game) {
    game.tap("qnLoginWnd.enter");
    ASSERT_TRUE(game.until(inGame));
}

void logOut(Game& game) {
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(game.until(atLogin));
    game.run(1);
}

// Another device with the same player, as the gate sees it.
struct OtherDevice {
    // Goes past the client's own connection code and writes to the gate directly, so it can act
    // for the same player while the client runs.
    explicit OtherDevice(Game& game)
        : game(game), line(g_WsMsgHandler->wsUrl, {.message = [this](std::string, bool) { ++answers; }}) {}
    template <class Req>
    void send(const Req& request) {
        line.send(envelope(msgId<Req>(), ++seq, 0, toJson(request)));
        int before = answers;
        // Any message counts as the answer, whatever it says, so a refusal doesn't fail here but
        // shows in what the test checks next.
        EXPECT_TRUE(game.until([&] { return answers > before; }));
    }
    Game& game;
    int seq = 0, answers = 0;
    // Declared last, so that the counter its callback increases exists before the line and is
    // still there when the line is closed.
    WebSocket line;
};

}

TEST(Journey, ANewPlayerEntersAndComesBackWithOneTap) {
    {
        // The inner block ends this game before the next one starts on the same device.
        Game game;
        enroll(game);
        enterGame(game);
        EXPECT_EQ(g_GameData::ForceInfo->LevelId, 1009) << "the roles of tests begin past the tutorial";
        EXPECT_GT(g_GameData::MoneyList->size(), 0u);
    }
    Game game({.sameDevice = true});
    ASSERT_TRUE(game.until([] { return !g_Login->guid.empty(); }));
    game.run(1);
    enterGame(game);
}

TEST(Journey, AFolderThatSomebodyHandsInGoesOnAtItsOwnTime) {
    namespace fs = std::filesystem;
    const std::string handedIn = testing::TempDir() + "handed_in";
    const fs::path world = handedIn + "/server/world.db";
    const std::chrono::sys_seconds saved(std::chrono::seconds(1'751'000'000));  // some days after tests begin
    std::int64_t player = 0;
    {
        Game game;
        enroll(game);
        enterGame(game);
        player = g_Self::getPlayerId();
        // Writes the settings out first, so that the copied folder holds the account too.
        qnGameCore::saveConfig(true);
        fs::copy(userFolder(), handedIn, fs::copy_options::recursive);
        // Comes after the copy, which would set a time of its own. The world's time of writing is
        // what the new game takes its clock from, and the test allows a minute for the start.
        fs::last_write_time(world, std::chrono::file_clock::from_sys(saved));
    }
    Game game({.folder = handedIn});
    EXPECT_EQ(g_Self::getPlayerId(), player);
    EXPECT_NEAR(os_timenow(), double(saved.time_since_epoch().count()), 60);
    fs::remove_all(handedIn);
}

TEST(Journey, NoSecretStandsInTheLog) {
    std::string log;
    // Done in two steps because the new handler calls watch, which can't be named in its own
    // initialiser. Passing each line on keeps the former handler at work.
    auto watch = std::exchange(g_onLog, nullptr);
    g_onLog = [&](std::string_view line) {
        log += line;
        watch(line);
    };
    auto listener = std::exchange(g_onMessage, [&](std::string_view content) { log += content; });
    {
        Game game;
        std::string quickName;  // players may keep it
        Listeners listeners;
        // Kept at this moment because enroll then registers another name, which replaces it in
        // g_Login.
        listeners.on(Event_Account_VisitorReg_Ack, [&] { quickName = g_Login->account; });
        enroll(game);
        enterGame(game);
        for (auto& secret :
             {std::string("dawn blade"), quickName, g_Login->account, g_Login->ticket, getUserToken(), appSecret()}) {
            // An empty string is found in every text, so a secret that was never set would fail
            // the search below for the wrong reason.
            ASSERT_FALSE(secret.empty());
            EXPECT_EQ(log.find(secret), log.npos) << secret;
        }
    }
    // Put back after the game has ended, so that what it writes while closing is searched along
    // with the rest of the log or at least still collected.
    g_onMessage = listener;
    g_onLog = watch;
}

TEST(Journey, AHastyPlayerNeedNotTapAgain) {
    {
        Game game;
        enroll(game);
    }
    Game game({.sameDevice = true});
    ASSERT_TRUE(game.until([&] { return game.top() == "qnAcLoginloading"; }));
    // Taps while the loading window still covers the login. The tap has to be remembered and lead
    // into the game without another.
    game.run(0.3);
    game.tap("qnLoginWnd.enter");
    EXPECT_TRUE(game.until(inGame, 1.5));
}

TEST(Journey, AHeroRunsAlongTheBarWhileTheGameLoads) {
    Game game;
    enroll(game);
    // Holds the loading screen for 3 seconds, so that there is time to measure it on the way.
    game.server().faults.next("RS_Role_Ready", Fault::Late, 3);
    game.tap("enter");
    ASSERT_TRUE(game.until([&] { return game.top() == "tzLoadingWnd"; }));
    game.run(1);
    Rect bar = game.part("bar").screenRect();
    EXPECT_NEAR(game.part("runner").screenRect().center().x, bar.right(), 1);
}

TEST(Journey, ALogoutLeadsBackToTheScreenWithTheWayIn) {
    Game game;
    enroll(game);
    enterGame(game);
    auto player = g_Self::getPlayerId();
    logOut(game);
    EXPECT_EQ(game.top(), "qnLoginWnd");  // the account is still logged in
    enterGame(game);
    EXPECT_EQ(g_Self::getPlayerId(), player);
}

TEST(Journey, TheNewestDeviceHasTheRole) {
    Game game;
    enroll(game);
    enterGame(game);
    OtherDevice other(game);
    // The kick ends the client's line while it is in the game, and the client must name the other
    // device as the reason.
    other.send(GL_Game_Kick_Req{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket});
    ASSERT_TRUE(game.until(atLogin));
    game.run(1);
    EXPECT_EQ(game.notice(), getStringTable(10682));

    other.send(GL_Game_Login_Req{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket});
    enterGame(game);  // kicks the other device

    // This time the client has no line when the kick comes. It stays in the game at first and
    // learns only on its return that the role has been taken.
    game.server().gate.hangUp();
    OtherDevice third(game);
    third.send(GL_Game_Kick_Req{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket});
    EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Main) << "there is no line";
    ASSERT_TRUE(game.until(atLogin));
    game.run(1);
    EXPECT_EQ(game.notice(), getStringTable(10682));
}

TEST(Journey, ALineThatBreaksWhileTheOtherDeviceIsKickedCostsNoSecondTap) {
    Game game;
    enroll(game);
    enterGame(game);
    logOut(game);
    OtherDevice other(game);
    other.send(GL_Game_Login_Req{.ServerId = g_Login->lastServerId, .Guid = g_Login->guid, .Ticket = g_Login->ticket});
    // The other device is removed but the client never hears so. The single tap inside enterGame
    // has to be enough.
    game.server().faults.next("GL_Game_Kick", Fault::Lose);
    enterGame(game);
}

TEST(Journey, ARefusedTicketIsRenewedWithoutAPasswordWhileTheTokenIsGood) {
    Game game;
    enroll(game);
    std::string guid = g_Login->guid;
    // Only the ticket is bad here. The token gets a new one without a question, the account stays
    // the same and the next tap leads in.
    g_Login->ticket = "another device has a newer one";
    game.tap("enter");
    ASSERT_TRUE(game.until([&] { return game.top() == "qnLoginWnd" && g_Login->guid == guid; }));
    game.run(1);
    enterGame(game);

    logOut(game);
    g_Login->ticket = "forged";
    // With the token forged as well nothing is left to renew the ticket with, so the player is
    // logged out and has to give the password.
    qnGameCore::setConfigValue(CONFIG_KEY_TOKEN, "forged");
    game.tap("enter");
    ASSERT_TRUE(game.until([&] { return game.top() == "qnAccountWnd"; }));
    EXPECT_FALSE(getLoginState());
}

TEST(Journey, AClosedServerLetsNobodyIn) {
    Game game;
    enroll(game);
    game.tap("server");
    // The server list must be there first, as the client refuses by what it says.
    ASSERT_TRUE(game.until([] { return g_Login->areaInfo.has_value(); }));
    g_Login->selectServerId = 4;  // closed in config/server/directory.json
    Windows::top()->hide();
    game.run(1);
    game.tap("enter");
    ASSERT_TRUE(game.until([&] { return game.notice() == getStringTable(10781); }, 5));
    // The refusal comes before any line to the gate is opened.
    EXPECT_FALSE(g_WsMsgHandler->online());
}

TEST(Journey, WhoeverWaitsAtTheLoginEntersAsSoonAsTheServerOpens) {
    Game game;
    enroll(game);
    ASSERT_TRUE(game.until([] { return g_Login->getCurServer(); }));
    // Makes the client's list out of date. One tap must still lead in, so the client can't rely on
    // the status it got earlier.
    for (auto& server : g_Login->areaInfo->ServerList) server.Status = EServerStatus::Closed;  // as the list came
    enterGame(game);
}

TEST(Journey, TheServerListShowsPagesAndOwnRoles) {
    Game game;
    enroll(game);
    enterGame(game);
    logOut(game);
    game.tap("server");
    ASSERT_TRUE(game.until([] { return g_Login->areaInfo.has_value(); }));
    game.run(0.5);
    auto& pages = Panel(Windows::top()->root()).list("pages").view;
    auto& servers = Panel(Windows::top()->root()).list("servers").view;
    // Page 0 holds the servers with the player's roles. The others go from the newest down in
    // tens: S21 to S23, S11 to S20, S1 to S10.
    ASSERT_EQ(pages.count(), 4);  // three for 23 servers, and one for the player's own
    EXPECT_EQ(Panel(*pages.cell(1)).part<Label>("title").text(), "S21--S23");
    EXPECT_EQ(pages.selected(), 1);
    EXPECT_EQ(servers.count(), 3);
    // The newest server is on top and is the one this player has entered, so only its row shows a
    // role.
    EXPECT_TRUE(servers.cell(0)->find("role")->visible);
    EXPECT_FALSE(servers.cell(1)->find("role")->visible);
    game.tap(pages.cell(0)->screenRect().center());
    EXPECT_EQ(servers.count(), 1);
    game.tap(pages.cell(3)->screenRect().center());
    ASSERT_EQ(servers.count(), 10);
    game.run(0.3);
    // The last page also begins with its highest number, so its first row is S-10.
    game.tap(servers.cell(0)->screenRect().center());
    game.run(0.5);
    EXPECT_EQ(game.top(), "qnLoginWnd");
    EXPECT_EQ(game.text("serverName"), "S-10");
}

TEST(Journey, NoticesAreNewUntilTheyAreRead) {
    Game game;
    enroll(game);
    game.tap("notice");
    ASSERT_TRUE(game.until([&] { return game.top() == "tzServerNoticeWnd"; }));
    game.run(0.5);
    auto& titles = Panel(Windows::top()->root()).list("titles").view;
    ASSERT_EQ(titles.count(), 3);
    EXPECT_TRUE(titles.cell(0)->find("new")->visible);
    game.tap(titles.cell(0)->screenRect().center());
    game.run(0.2);
    EXPECT_TRUE(game.shown("content"));
    game.back();
    game.run(0.2);
    EXPECT_FALSE(titles.cell(0)->find("new")->visible);
    EXPECT_TRUE(titles.cell(0)->find("hot")->visible);
    // One of the three has been read, so the mark on the login's button has to stay.
    EXPECT_TRUE(g_Login->hasNoticeNewTag());
}

TEST(Journey, TheBackKeyAsksBeforeItEndsTheGame) {
    Game game;
    enroll(game);
    game.back();
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzExitGameWnd");
    // A second press takes the question back instead of agreeing to it.
    game.back();
    game.run(0.5);
    EXPECT_EQ(game.top(), "qnLoginWnd");
    game.back();
    game.run(0.5);
    game.tap("yellow");
    EXPECT_TRUE(g_exitAsked);
}

TEST(Journey, APhoneMayStartTheGameAgainInTheSameProcess) {
    for (int start = 1; start <= 2; ++start) {
        Game game;
        EXPECT_TRUE(game.client.frame());
        exitGame();
        // After exitGame no further frame is wanted. The second round shows that a new game clears
        // this state, which outlives the first one in the process.
        EXPECT_FALSE(game.client.frame());
    }
}

TEST(Journey, APhoneIsAskedForItsPermissionsFirst) {
    Game game({.channel = "googleplay"});
    ASSERT_EQ(game.top(), "qnLimmitPopWnd");
    // The number after the bar decides which button is offered: 1 lets the player be asked again,
    // 0 leaves only the way through the phone's settings.
    for (auto [answer, button] : {std::pair{"deny|1", "repeat"}, {"deny|0", "open"}}) {
        setStringValueByKey("permmision_ret", answer);
        // Time for the client to notice the answer, which is left for it under a key and not
        // handed over by a call.
        game.run(1.2);
        EXPECT_TRUE(game.shown(button));
    }
    game.tap("open");
    game.run(0.5);
    game.tap(game.part("answers").children()[0]->screenRect().center());
    EXPECT_TRUE(game.until([&] { return game.top() == "qnAccountSdkPop"; }, 3)) << game.top();
}
