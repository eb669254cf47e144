// What must not remain when a request fails, a scene ends or another server is chosen.
#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/net/http.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/tamper.h"
#include "game/common/foundation/web.h"
#include "game/entry/login/login.h"
#include "game/entry/login/server_list_wnd.h"
#include "protocol/building.h"
#include "protocol/error_code.h"
#include "protocol/exchange.h"
#include "protocol/login.h"
#include "tests/game.h"

static bool isAtLogin() { return g_GameStateMachine->getCurrStateId() == GameState_Login; }

TEST(Leaving, TouchesComeBackWhenTheSceneChangesDuringAWait) {
    Game game({.start = Start::InGame});
    // The answer is held back for 4 seconds, so the logout below happens while the request is
    // still waiting. The 6 seconds run at the login then reach past the moment when that answer is
    // due.
    game.server().faults.next("US_User_SetLang", Fault::Late, 4);
    send(US_User_SetLang_Req{.Guid = g_Login->guid, .Lang = 3});
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(game.until(isAtLogin));
    game.run(6);
    EXPECT_TRUE(stage().touchEnabled);
}

TEST(Leaving, WhoIsThrownOutReadsWhyAtTheLogin) {
    Game game({.start = Start::InGame});
    // Going through JSON and back gives handleAnswer the refusal as parsed data, with no request
    // of the client's behind it.
    handleAnswer(msgId<ErrorCode_Ack>(), fromJson<Json>(toJson(ErrorCode_Ack{.RetCode = EErrorCode::NotLoginGame})));
    ASSERT_TRUE(game.until(isAtLogin));
    game.run(2.5);
    EXPECT_EQ(game.notice(), getErrorCodeMap(EErrorCode::NotLoginGame));
}

TEST(Leaving, WindowsGoBeforeThePlayersState) {
    // Static, because a local class cannot use the automatic variables of the function around it.
    // It starts as false, so the test also fails if the window is not destroyed at all.
    static bool hadPlayer;
    struct WatchingWnd : qnBaseWnd {
        WatchingWnd() : qnBaseWnd("") {}
        ~WatchingWnd() override { hadPlayer = g_Self::exists() && g_GameData::present(); }
    };
    Game game({.start = Start::InGame});
    openWnd<WatchingWnd>();
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(game.until(isAtLogin));
    game.run(1);
    EXPECT_TRUE(hadPlayer);
}

TEST(FailedRequest, ReachesItsSenderOnceAndSpoilsNoLaterOne) {
    Game game({.start = Start::InGame});
    std::vector<int> codes;
    Listeners listeners;
    listeners.on(Event_Failed<GS_Exchange_Money_Req>, [&](auto&, int code) { codes.push_back(code); });
    // The negative count gets a refusal from the server, which reaches the listener as a code
    // above 0. The second request gets no answer at all and has to end as NoAnswer.
    send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = -5});
    game.run(0.5);
    ASSERT_EQ(codes.size(), 1);
    EXPECT_GT(codes[0], 0);

    game.server().faults.next("GS_Exchange_Money", Fault::Never);
    send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = 1});
    game.run(15.2);
    EXPECT_EQ(game.notice(), getStringTable(10663));
    EXPECT_EQ(codes.back(), NoAnswer);

    // Another kind of request after the timeout has to give touches back as usual. The count stays
    // at 2, one refusal and one timeout, so neither failure is reported again.
    send(GS_Func_BuildingReport_Req{.BuildingId = 1});
    EXPECT_TRUE(game.until([] { return stage().touchEnabled; }, 5));
    EXPECT_EQ(codes.size(), 2);
}

TEST(Tampering, AClockThatKeepsRacingEndsTheSession) {
    Game game({.start = Start::InGame});
    auto serverTime = std::int64_t(os_timenow());
    // Each beat lets one second pass here and tells the check that secondsThere have passed on the
    // server.
    auto beat = [&](int secondsThere) {
        game.run(1);
        g_Self::checkAddSpeedZuobi(serverTime += secondsThere, getGlobalTime());
    };
    // The client gets ahead by 0, 1, 2, then 0 as the 3 catches up, then 1 and 2, which must be
    // borne. The further beat(0) below makes it 3, the third standstill in a row, and must lead to
    // the login.
    for (int secondsThere : {1, 0, 0, 3, 0, 0}) beat(secondsThere);  // a bad connection
    game.run(0.3);
    EXPECT_FALSE(isAtLogin());
    beat(0);
    EXPECT_TRUE(game.until(isAtLogin, 1));
}

TEST(Servers, OneWithANonsensicalPlaceIsStillListed) {
    Game game;
    showServerList();
    game.run(0.5);
    // All servers get the same negative place, so the list has to choose a page that exists
    // without help from any sensible SortId.
    for (auto& server : g_Login->areaInfo->ServerList) server.SortId = -500;
    Event_Refresh_ServerList.send();
    game.run(0.5);
    auto& pages = dynamic_cast<ListView&>(game.part("pages"));
    EXPECT_LT(pages.selected(), pages.count());
}

TEST(Servers, NoneGetsTheLoginThatAnotherGave) {
    Game game;
    qnGameCore::setConfigValue(CONFIG_KEY_ACCOUNT, "ann");
    qnGameCore::setConfigValue(CONFIG_KEY_TOKEN, "ours");
    g_Login->saveLocalAccount({"ann", "ours"});
    // Token and saved accounts belong to the login that gave them: they are out of sight while
    // another is used, and back after the return.
    useLoginOf("http://other.example");
    EXPECT_EQ(qnGameCore::getConfigValue(CONFIG_KEY_TOKEN), "");
    EXPECT_TRUE(g_Login->getLocalAccount().empty());
    useLoginOf("");
    EXPECT_EQ(qnGameCore::getConfigValue(CONFIG_KEY_TOKEN), "ours");
    EXPECT_EQ(g_Login->getLocalAccount().size(), 1);

    g_Login->delLocalAccount("ann");
    // Saves first, so that the file read next reflects the deletion: the account's token must be
    // gone from the disk, too.
    qnGameCore::saveConfig(true);
    EXPECT_THAT(readFile(userPath("settings.json")).value_or(""), testing::Not(testing::HasSubstr("ours")));
}

TEST(Servers, TheLocalOneHasACommunitySite) {
    Game game;
    std::string page;
    // The callback fills page while until() runs the game, so page has to outlive the wait.
    httpGet(g_site + "/community/", [&](HttpResult result) { page = result.body; });
    EXPECT_TRUE(game.until([&] { return page.find("account_deletion") != page.npos; }));
}
