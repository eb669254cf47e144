// Entering the game: who is greeted by what, and coming back.
#include "engine/base/settings.h"
#include "engine/scene/stage.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "protocol/task.h"
#include "protocol/vip.h"
#include "tests/city/news_page.h"
#include "tests/game.h"

// A chargeback that is in warning or danger and whose time still lies ahead opens the refund
// window. Once the time is over, or with no chargeback, the news opens instead.
TEST(EnterMain, WhoOwesMoneyIsToldInsteadOfTheNews) {
    NewsPage news;
    struct Case {
        const char* what;
        int state, seconds;
        bool tells;
    };
    for (auto& c : {Case{"warned", EChargebackState::Warning, 60, true},
                    {"in danger", EChargebackState::Danger, 60, true},
                    {"too late", EChargebackState::Warning, -60, false},
                    {"paid", EChargebackState::None, 60, false}}) {
        SCOPED_TRACE(c.what);
        Game game({.start = Start::InGame});
        // Windows left from the start are closed, so that the top one afterwards comes from
        // enterMain.
        game.closeWindows("");
        g_GameData::VipShopInfo.edit().ChargebackInfo = ChargebackInfo{c.state, std::int64_t(os_timenow()) + c.seconds};
        enterMain();
        EXPECT_EQ(game.top() == "tzVipRefundWnd", c.tells);
        EXPECT_EQ(game.top() == "tzSubjectWnd", !c.tells);
    }
}

TEST(EnterMain, AfterTheReturnTheGameWaitsForASecond) {
    Game game({.start = Start::InGame});
    // A window that does nothing but count the frames it is given, which shows whether the game is
    // running.
    struct Watch : qnBaseWnd {
        Watch() : qnBaseWnd("common/messagebox") {}
        void onFrameUpdate(float) override { ++frames; }
        int frames = 0;
    };
    openWnd<Watch>();
    int& frames = findWnd<Watch>()->frames;
    g_GameStateMachine->appDidEnterBackground();
    // Only the clock moves here, so a minute goes by without a frame.
    game.clock.advance(60);
    g_GameStateMachine->appWillEnterForeground();
    // Frames from before the return must not count.
    frames = 0;
    game.run(0.9);
    EXPECT_EQ(frames, 0);
    // This makes 1.2 seconds in all, just past the pause.
    game.run(0.3);
    EXPECT_GT(frames, 0);
}

TEST(EnterMain, ATouchEndsAsTheAppIsLeft) {
    Game game({.start = Start::InGame});
    game.closeWindows();
    Point mail = game.part("mail").screenRect().center();
    // The touch starts before the app is left and is released after the return, at the same spot.
    // Without the break it would be a tap on the mail button.
    stage().touchDown(0, mail);
    g_GameStateMachine->appDidEnterBackground();
    g_GameStateMachine->appWillEnterForeground();
    stage().touchUp(0, mail);
    game.run(1);
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(EnterMain, WhatChangesAsTheAppIsLeftIsSavedAtOnce) {
    Game game({.start = Start::InGame});
    g_GameStateMachine->appDidEnterBackground();
    // Two values are tried because one alone might already be the stored one. The app stays in the
    // background throughout, and run(0) asks for no time to pass.
    for (auto volume : {"30", "70"}) {
        qnGameCore::setConfigValue(CONFIG_KEY_MUSIC_VALUE, volume);
        game.run(0);
        auto saved = fromJson<std::map<std::string, std::string>>(*readFile(userPath("settings.json")));
        EXPECT_EQ(saved[CONFIG_KEY_MUSIC_VALUE], volume);
    }
}

TEST(Titles, ATaskPaysOnceFromTheMainScreen) {
    Game game({.start = Start::InGame});
    game.run(1);
    game.closeWindows();
    auto waiting = [] {
        return std::ranges::count(*g_GameData::PeerageInfo->UpgradeTask, ECommonState::YES, &TaskInfo::State);
    };
    ASSERT_EQ(waiting(), 1);
    // The type is noted before the tap, since the claimed task no longer has the state it is found
    // by.
    auto type = std::ranges::find(*g_GameData::PeerageInfo->UpgradeTask, ECommonState::YES, &TaskInfo::State)->TaskType;
    game.tap("peerage");
    ASSERT_TRUE(game.until([&] { return waiting() == 0; }));
    EXPECT_EQ(game.top(), "tzAwardWnd");

    // Comparing all the player's data as text catches any change that a second claim would make,
    // not just a second award.
    std::string owned = g_GameData::own.write();
    send(GS_Peerage_UpgradeTask_Req{.TaskType = type});
    game.run(1);
    EXPECT_EQ(g_GameData::own.write(), owned) << "it was taken already";
}
