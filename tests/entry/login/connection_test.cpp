// The road to the game server under bad conditions.
#include "engine/base/log.h"
#include "game/common/connection/ws_msg_handler.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "server/common/serve.h"
#include "tests/game.h"

namespace {
struct GS_Test_Earn_Req {
    int Count = 0;
    FIELDS(GS_Test_Earn_Req, Count)
};
struct GS_Test_Earn_Ack : Changed {
    FIELDS_OF(Changed, GS_Test_Earn_Ack)
};
}
SERVE(GS_Test_Earn) { player.give(EResourceType::Money, EMoneyType::Gold, req.Count); }

static int answers = 0;
ON_ACK(GS_Test_Earn, change, [] { ++answers; })

static std::int64_t gold() {
    for (auto& money : *g_GameData::MoneyList)
        if (money.Id == EMoneyType::Gold) return money.Count;
    return 0;
}

namespace {
struct Connection : testing::Test {
    Game game{{.start = Start::InGame}};
    std::int64_t before = gold();
    Connection() { answers = 0; }
};
}

TEST_F(Connection, EveryFaultOfTheLineEndsInOneAnswer) {
    expectWarning("");
    for (auto fault : {Fault::None, Fault::Late, Fault::Wrong, Fault::Twice, Fault::Drop, Fault::Lose}) {
        SCOPED_TRACE(int(fault));
        before = gold(), answers = 0;
        game.server().faults.next("GS_Test_Earn", fault, 3);
        send(GS_Test_Earn_Req{.Count = 7});
        game.run(5);
        EXPECT_EQ(gold(), before + 7);
        EXPECT_EQ(answers, 1);
    }
}

TEST_F(Connection, ComesBackAfterACut) {
    for (double cut : {1, 10, 60}) {
        SCOPED_TRACE(cut);
        before = gold(), answers = 0;
        send(GS_Test_Earn_Req{.Count = 1});  // is on the line when that breaks
        game.server().away(cut);
        game.run(cut / 2);
        send(GS_Test_Earn_Req{.Count = 100});
        send(GS_Test_Earn_Req{.Count = 100});  // a second tap, while nothing answers
        EXPECT_EQ(answers, 0);
        game.run(cut / 2 + 6);
        EXPECT_EQ(gold(), before + 101);
        EXPECT_EQ(answers, 2);
        EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Main);
    }
}

// Whatever breaks on the way in, a second tap at most gets the player there.
TEST(WayIn, IsThereAfterEveryFault) {
    for (auto message : {"US_User_Ready", "GL_Game_Login", "RS_Role_Create"})
        for (auto fault : {Fault::Late, Fault::Wrong, Fault::Twice, Fault::Never, Fault::Drop, Fault::Lose}) {
            SCOPED_TRACE(std::string(message) + " " + std::to_string(fault));
            Game game;
            game.client.logInAsGuest();
            Windows::top()->hide();
            game.run(1);
            game.server().faults.next(message, fault, 3);
            if (fault == Fault::Wrong && !std::string_view(message).starts_with("US_")) expectWarning("");
            auto inGame = [] { return Windows::find("tzMainWnd"); };
            game.tap("qnLoginWnd.enter");
            if (!game.until(inGame, 25)) game.tap("qnLoginWnd.enter");
            EXPECT_TRUE(game.until(inGame, 25));
        }
}
