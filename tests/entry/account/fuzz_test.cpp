// Input from outside can be anything: the account service's replies, and the file of pending purchases.
#include "engine/base/log.h"
#include "engine/net/server.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/self_role.h"
#include "game/entry/account/account_service.h"
#include "game/entry/channel/pay.h"
#include "game/entry/connection/http_msg_handler.h"
#include "protocol/account.h"
#include "tests/game.h"
#include "tests/spoil.h"

namespace {
// Spoils valid input at random and feeds it to the client, which has to survive it. One test
// serves broken replies from a local HTTP server to each kind of login request; the other rewrites
// the file of pending purchases and runs the functions that read and change it. Each round spoils
// the good original, not the last round's result.
struct Fuzz : testing::Test {
    Fuzz() {
        expectWarning("");
        v_PutoutInfo = false;
    }
    // The flag is global, so it has to be set back for the tests that follow.
    ~Fuzz() { v_PutoutInfo = true; }
};
}

TEST_F(Fuzz, NobodyIsLoggedInByABrokenReply) {
    Game game({.start = Start::Empty});
    const std::string good =
        toJson(AccountReply{.data = {.token = "t", .userid = "u", .bind_name = "Ann", .fast_name = "player1"}});
    std::string reply;
    // Port 0 lets the system choose a free one. The handler holds reply by reference, so it sends
    // the current round's text.
    NetServer service(0, [&](const HttpRequest&, HttpReply answer) { answer(200, reply); });
    g_accountServer_url = "http://127.0.0.1:" + std::to_string(service.port()) + "/";
    for (int round = fuzzRounds(300); round-- > 0;) {
        setLoginState(false);
        reply = spoil(good);
        // The plus turns the lambda into a function pointer, so that the list has one type.
        for (auto post : {loginAccount, makeQuickAccount, registerAccount, +[] { refreshAccount("u", "t"); }}) {
            post();
            while (g_HttpMsgHandler->waiting()) netPoll(0.01);
        }
        // A spoiled reply may still log in, but never without both id and token.
        EXPECT_TRUE(!getLoginState() || (!getUserId().empty() && !getUserToken().empty())) << reply;
        game.run(0);
    }
}

TEST_F(Fuzz, ABrokenFileOfPurchasesStopsNobody) {
    Game game({.start = Start::InGame, .channel = "iOS"});
    using namespace qnChannelUtil_IosPayInfo;
    std::string file = userPath(std::to_string(g_Self::getPlayerId()) + "_iospayorders.txt");
    orderList.clear();
    for (auto id : {"a", "b", "c"}) insertPayInfo({.OrderId = id, .GoodsId = 210005, .OrderTm = 1, .Price = 4.99});
    const std::string good = readFile(file).value();
    g_gameRoad = [](Request) {};
    for (int round = fuzzRounds(100); round-- > 0;) {
        writeFile(file, spoil(good));
        loadLoadPayInfo();
        verifyPurchaseCache();
        getPayNilInfo(210005, "x;y;z");
        delPayInfo("b");
    }
}
