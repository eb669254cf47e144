// Windows that open without a tap wait until they interrupt nothing, and then appear once.
#include "game/common/window/news.h"

#include "engine/scene/stage.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/system/combat_system.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/message.h"
#include "game/common/window/message_box.h"
#include "game/common/window/model_wnd.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/draw/draw_result.h"
#include "protocol/vip_messages.h"
#include "server/common/player.h"
#include "tests/patient_game.h"

namespace {
struct News : testing::Test {
    // Something that news must not interrupt: begin starts it and end finishes it.
    struct Moment {
        const char* name;
        std::function<void()> begin, end;
    };
    const std::vector<Moment> moments{
        {"a battle", showSampleBattle, [] { g_CombatSystem->finish(); }},
        {"a reveal",
         [] {
             showDrawResultWnd(
                 {.awards = {{EResourceType::Hero, 1003, 1}}, .ticket = EMoneyType::BarGeneral, .count = 1});
         },
         [] { Windows::find("tzBarGetItemWnd")->hide(); }},
        {"a question", [] { showMessageNewBoxWnd("Really?"); }, [this] { game.back(); }},
        {"a blocked screen", showModelWnd, hideModelWnd},
        {"a lesson", [] { Windows::isGuiding = [] { return true; }; },
         [] { Windows::isGuiding = [] { return false; }; }},
    };
    // One of the moments uses this member, though it is built after them. That works because the
    // lambda runs only in a test.
    MainScreenGame game;
};
}

TEST_F(News, WaitForTheEndOfWhatMustNotBeInterrupted) {
    for (auto& moment : moments) {
        SCOPED_TRACE(moment.name);
        int told = 0;
        moment.begin();
        // Gives the interruption time to appear before the news arrives.
        game.run(0.3);
        news([&] { ++told; });
        game.run(1);
        EXPECT_EQ(told, 0);
        moment.end();
        game.run(1);
        // Exactly one call: the waiting news is neither lost nor repeated.
        EXPECT_EQ(told, 1);
    }
    int told = 0;
    // Blocked touches hold news back as well, without any window being open.
    stage().touchEnabled = false;
    news([&] { ++told; });
    EXPECT_EQ(told, 0) << "an answer is awaited";
    stage().touchEnabled = true;
    // A step of no length is enough for waiting news to come through.
    game.run(0);
    EXPECT_EQ(told, 1);
}

TEST_F(News, LeadToAPlaceOnlyWhoeverStillWaitsThere) {
    int led = 0;
    // Wraps the action so that it runs only if the player is still where the news found them.
    auto lead = [&] { news(ifStillHere([&] { ++led; })); };
    lead();
    game.run(0);
    EXPECT_EQ(led, 1);

    // The comma keeps Taking alive during lead(). The news counts as delivered, but the player
    // isn't led anywhere, so led stays 1.
    Taking({.opensNothing = true}), lead();  // a late answer counts as accepted
    game.run(0);
    showMessageNewBoxWnd("Really?");
    lead();
    // Another window opens while the news waits for the question. Once the question closes, the
    // player is no longer in the same place and the news is dropped.
    showLoginAwardWnd();
    Windows::find("tzMessageNewBoxWnd")->hide();
    game.run(0.1);
    EXPECT_EQ(led, 1);
}

TEST_F(News, OfATapDontCoverWhatThePlayerReadsAboutTheFirst) {
    showReceived({{EResourceType::Hero, 1003, 1}, {EResourceType::Money, EMoneyType::Gold, 5}});
    game.reaches("tzBarGetHeroCardWnd");
    game.back();
    game.reaches("tzBarGetNewHeroWnd");
    // Opens a tip above the list of heroes, while the gold of the same answer still waits for its
    // own window.
    game.press(*Windows::top()->part<ListView>("heroes").cell(0));
    EXPECT_EQ(game.top(), "tzTipCommonWnd");
    game.run(2);
    // Two seconds later the gold still hasn't covered the tip.
    EXPECT_EQ(game.top(), "tzTipCommonWnd");
    game.backTo("tzBarGetNewHeroWnd");
    // Closing the list is what lets the chain go on to the gold.
    game.press("btnSure");
    game.reaches("tzAwardWnd");
}

TEST_F(News, OfEachKindComeOnceAfterAQuestion) {
    // Each entry names a window and the change that must open it.
    const std::vector<std::pair<const char*, std::function<void()>>> kinds{
        {"tzBarGetHeroCardWnd", [] { showReceived({{EResourceType::Hero, 1003, 1}}); }},
        {"tzShowLevelUpWnd",
         [] {
             // The level is raised in a copy, so that the stored info still holds the old level
             // when the new one is handed over.
             RoleBaseInfo info = *g_GameData::RoleBaseInfo;
             ++info.Level;
             g_Self::updateBaseInfo(info);
         }},
        {"tzShowVipLevelUpWnd",
         [] {
             RoleBaseInfo info = *g_GameData::RoleBaseInfo;
             ++info.VipLevel;
             g_Self::updateBaseInfo(info);
         }},
        {"tzGrowthGiftWnd",
         [] {
             // The answer repeats the stored gifts and names the first one, so the list must not
             // be empty.
             auto& gifts = g_GameData::VipShopInfo->GiftShop;
             handleAnswer(msgId<GS_VipShop_GrowthGiftActive_Ack>(),
                          fromJson<Json>(toJson(GS_VipShop_GrowthGiftActive_Ack{gifts, gifts.front().GoodsId})));
         }},
    };
    for (auto& [window, announce] : kinds) {
        SCOPED_TRACE(window);
        // The question is open before the announcement, so the window has to wait behind it.
        showMessageNewBoxWnd("Really?");
        game.run(0.3);
        announce();
        game.run(1);
        EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");
        game.back();
        game.run(3);
        EXPECT_EQ(game.top(), window);
        // Leaves a clean screen, or the next kind would wait for this window too.
        game.closeWindows();
    }
}
