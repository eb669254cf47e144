// The news that scrolls across every screen.
#include "server/social/marquee.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/social/chat/broadcast.h"
#include "game/social/chat/chat_handler.h"
#include "tests/game.h"

namespace {
class Marquee : public testing::Test {
protected:
    Game game{{.start = Start::InGame}};
    // The tests read its size again after further runs, so this has to refer to the handler's own
    // list and not to a copy.
    const std::deque<ChatInfo>& filed = g_Self::kChatHandler->getChatDatasByType(EChatType::ESystem);
    static bool isUp(const char* id) { return Windows::layer()->find(id); }
};
}

TEST_F(Marquee, LinesCrossOneAfterTheOtherAndLandInTheChat) {
    announce(game.player().world(), EScrollTemplate::DrawnHero, {"Ann", "language.hero.name.1001"});
    announce(game.player().world(), EScrollTemplate::BossIsHere);
    announceTo(game.player(), EScrollTemplate::FriendOnline, {"Bob"});
    // Two kinds of line run side by side: by now the first scrolling line has reached the chat,
    // while the friend's notice stands in "completed". Three lines are announced but two are filed
    // in the end, as the notice isn't kept.
    game.run(3.5);
    game.shot("marquee");
    ASSERT_EQ(filed.size(), 1u);
    EXPECT_EQ(filed[0].Content.Label, "Ann has recruited the SSR hero Caesar!");
    EXPECT_TRUE(isUp("completed"));
    game.run(13);
    EXPECT_EQ(filed.size(), 2u);
    EXPECT_FALSE(isUp("newsLine") || isUp("completed"));
}

TEST_F(Marquee, ScreensHoldItBack) {
    g_Broadcast.refreshBrocast({"No template"});
    // The pause holds this line in its queue. After resume it leaves, while stopScrolling still
    // keeps the scrolling line out of the chat until resetState.
    g_Broadcast.refreshTurnInfoStr("Done", true);
    g_Broadcast.pause();
    game.run(2);
    EXPECT_EQ(g_Broadcast.turnDataList.size(), 1u);
    g_Broadcast.resume();
    g_Broadcast.stopScrolling = true;
    game.run(2);
    EXPECT_TRUE(g_Broadcast.turnDataList.empty() && filed.empty());
    g_Broadcast.resetState();
    game.run(1.1);
    EXPECT_EQ(filed.at(0).Content.Label, "No template");
}

TEST_F(Marquee, TellsNobodyWhatWasForThePlayerBefore) {
    g_Broadcast.refreshTurnInfoStr("Arena (5/5)", true);
    // A line still waiting when the game goes back to the login is dropped, not shown to whoever
    // plays next.
    g_GameStateMachine->SetState(GameState_Login);
    game.run(0.1);
    EXPECT_TRUE(g_Broadcast.turnDataList.empty());
}

TEST_F(Marquee, ItsQueuesAreBounded) {
    // The texts run from "0" to "51". One is dropped, the oldest, so "1" is now in front.
    for (int i = 0; i < 52; ++i) g_Broadcast.refreshBrocastStr(std::to_string(i));
    EXPECT_EQ(g_Broadcast.scrollDataList.size(), 51u);
    EXPECT_EQ(g_Broadcast.scrollDataList.front().Label, "1");
    // A repeated text replaces its earlier entry and goes to the end: a, b, a leaves b, a.
    for (auto text : {"a", "b", "a"}) g_Broadcast.refreshTurnInfoStr(text, false);
    EXPECT_EQ(g_Broadcast.turnDataList.size(), 2u);
    EXPECT_EQ(g_Broadcast.turnDataList.front().Label, "b");

    g_GameData::RoleBaseInfo.edit().Level = 2;
    g_Broadcast.refreshBrocast({"4"});
    EXPECT_EQ(g_Broadcast.scrollDataList.back().Label, "51") << "a beginner is spared";
}
