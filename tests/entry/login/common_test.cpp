// Requests that belong to no particular feature, from the client to the server's rules and back.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/entry/tutorial/guide.h"
#include "protocol/combat.h"
#include "protocol/exchange.h"
#include "protocol/gift_code.h"
#include "server/common/population.h"
#include "tests/game.h"

namespace {
// Each ask lets the game run on a little, because the answer has to arrive and be applied before a
// test reads the client's data or the last notice.
struct Common : testing::Test {
    Game game{{.start = Start::InGame}};
    template <class Req>
    void ask(const Req& request) {
        send(request);
        game.run(0.1);
    }
};
}

TEST_F(Common, ProgressIsReportedOnlyForwards) {
    std::vector<std::string> sent;
    // The steps go to a local list instead of the real receiver. The start of 1002 comes after its
    // end and the second end of 1002 is a repeat, so four of the six steps are reported.
    auto road = std::exchange(g_gameRoad, [&](Request request) { sent.push_back(request.text); });
    for (auto step : {"mainlevel_end_1002", "mainlevel_start_1002", "mainlevel_end_1002", "mainlevel_start_1003",
                      "unlisted", "role_create"})
        reportProcess(step);
    // The handler refers to the local list, so it has to be gone before the test returns.
    g_gameRoad = road;
    EXPECT_EQ(sent, (std::vector<std::string>{R"({"Name":"mainlevel_end_1002"})", R"({"Name":"mainlevel_start_1003"})",
                                              R"({"Name":"unlisted"})", R"({"Name":"role_create"})"}));
}

TEST_F(Common, PurchasesCostWhatTheTablesSay) {
    struct Case {
        const char* what;
        bool discount;
        int money, count;
        std::int64_t diamonds, gets;
    };
    // The order matters, as one player buys through all the cases. Ten tickets cost 800 at the
    // later price of 80, not at the first one's 40. Gold comes in lots of 20000: three cost 0 + 10
    // + 10, and the next two cost 20 each. Counts of -5 and -1 change neither balance.
    for (auto& c : {Case{"the day's first ticket", true, EMoneyType::BarSoldier, 1, 40, 1},
                    {"the next", true, EMoneyType::BarSoldier, 1, 80, 1},
                    {"ten", true, EMoneyType::BarSoldier, 10, 800, 10},
                    {"a number not on offer", true, EMoneyType::BarSoldier, -5, 0, 0},
                    {"gold: free, 10, 10", false, EMoneyType::Gold, 3, 20, 60000},
                    {"gold again", false, EMoneyType::Gold, 2, 40, 40000},
                    {"less than none", false, EMoneyType::Gold, -1, 0, 0}}) {
        SCOPED_TRACE(c.what);
        auto diamonds = getResourceMoneyByType(EMoneyType::Diamond), had = getResourceMoneyByType(c.money);
        if (c.discount) ask(GS_Exchange_Discount_Req{c.money, c.count});
        else ask(GS_Exchange_Money_Req{c.money, c.count});
        EXPECT_EQ(diamonds - getResourceMoneyByType(EMoneyType::Diamond), c.diamonds);
        EXPECT_EQ(getResourceMoneyByType(c.money) - had, c.gets);
    }
}

TEST_F(Common, AGiftCodeCountsOnce) {
    auto before = getResourceMoneyByType(EMoneyType::Diamond);
    // Three spellings bring 100 diamonds between them, and the last one leaves the message of
    // error 31071.
    for (auto code : {"welcome?", " WELCOME ", "WELCOME"}) ask(GS_Game_ActCode_Req{code});
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond), before + 100);
    EXPECT_EQ(game.notice(), getErrorCodeMap(31071));
}

TEST_F(Common, LikesAreCountedAndLimited) {
    const std::int64_t Other = inventedId(7);
    int left = g_GameData::RoleCommonInfo->DailyLike;
    // At least one like must remain after the first, or the refusal of the player's own like could
    // be mistaken for the daily limit.
    ASSERT_GT(left, 1);
    ask(GS_Like_Click_Req{Other});
    EXPECT_EQ(game.notice(), getStringTable(11978, left - 1));
    ask(GS_Like_Click_Req{g_Self::getPlayerId()});
    EXPECT_EQ(g_GameData::RoleCommonInfo->DailyLike, left - 1) << "nobody likes themselves";
    // One click more than remains: with 10 likes a day, 9 are left here, the tenth click is
    // refused, and the total stays at 10.
    for (int i = 0; i < left; ++i) ask(GS_Like_Click_Req{Other});
    EXPECT_EQ(g_GameData::RoleCommonInfo->DailyLike, 0);
    ask(GS_Like_TotalCount_Req{Other});
    EXPECT_EQ(g_Self::state().CurLikeCount, left);
    EXPECT_EQ(g_Self::state().selfLikeCount, 0);
}
