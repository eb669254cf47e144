// Data that the server tells the client to fetch again, and refusals that lead somewhere.
#include "game/common/foundation/sync.h"
#include "game/common/text/language.h"
#include "tests/game.h"

namespace {
struct Refused : testing::Test {
    Game game{{.start = Start::InGame}};
    std::vector<std::string> sent;
    // Swaps the road once the game has started, so later requests are noted by name instead of
    // being sent. Members are built in this order, and sent has to exist before the lambda can
    // fill it. The destructor puts the road back while game still lives.
    std::function<void(Request)> road =
        std::exchange(g_gameRoad, [this](Request request) { sent.push_back(request.name); });
    ~Refused() { g_gameRoad = road; }
    void refuse(int code, int sync = 0) {
        handleAnswer(msgId<ErrorCode_Ack>(), fromJson<Json>(toJson(ErrorCode_Ack{code, sync})));
    }
};
}

TEST_F(Refused, OldDataIsAskedForAgain) {
    refuse(30057, MSG_ID("GS_Game_Data_Req"));
    EXPECT_EQ(sent, std::vector<std::string>{"GS_Game_Data_Req"});
    EXPECT_EQ(game.notice(), getErrorCodeMap(30057));
    // Of the three ids, 77 leads to no request, and it must not keep the one after it from being
    // sent.
    GS_Game_SyncMsg_Ntf ntf{{MSG_ID("GS_Pay_SuccessOrder_Req"), 77, MSG_ID("GS_Game_Data_Req")}};
    sent.clear();
    handleAnswer(msgId<GS_Game_SyncMsg_Ntf>(), fromJson<Json>(toJson(ntf)));
    EXPECT_EQ(sent, (std::vector<std::string>{"GS_Pay_SuccessOrder_Req", "GS_Game_Data_Req"}));
}

TEST_F(Refused, AFullBagAsksWhetherToMakeRoom) {
    // This refusal opens a question instead of showing a notice, and tapping red has to close it.
    refuse(31029);
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");
    EXPECT_EQ(game.notice(), "");
    game.run(0.3);
    game.tap("red");
    game.run(0.3);
    EXPECT_NE(game.top(), "tzMessageNewBoxWnd");
}
