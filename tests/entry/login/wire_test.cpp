// What other servers can read: lists where they expect them, and their own message numbers.
#include "engine/base/unknown_fields.h"
#include "engine/net/server.h"
#include "game/entry/connection/http_msg_handler.h"
#include "protocol/bag.h"
#include "protocol/directory.h"
#include "protocol/fusion.h"
#include "protocol/login.h"
#include "protocol/numbers.h"
#include "protocol/sync.h"
#include "tests/game.h"
#include "tests/sent.h"

// The small records inside a message are written as bare arrays of their values, in the order of
// their fields, while the message around them still names its own field, here SaleList.
TEST(OnTheWire, ThingsAndPiecesAreLists) {
    EXPECT_EQ(toJson(GS_Bag_ItemSale_Req{{{3, 1001, 3}}}), R"({"SaleList":[[3,1001,3]]})");
    EXPECT_EQ(toJson(FusionData{{1, 2, 10, 3, 4}}), "[[1,2,10,3,4]]");
}

TEST(OnTheWire, WhoWritesAServerHearsOfWhatTheClientNeverReads) {
    // The flag is global, so the test turns it off again at the end. Each text announced below
    // must turn up while it is on, or the test fails.
    tellsUnknownFields = true;
    expectWarning("RoleBaseInfo has no field \"RoleLevel\"");
    expectWarning("RoleBaseInfo has no field \"Name\"");
    expectWarning("the player's data has no ForceInof");
    expectWarning("HeroList: text cannot be {\"1001\":{}}");
    expectWarning("RoleBaseInfo.Level cannot be {\"Lv\":30}");
    expectWarning("MoneyList: text reads as an empty record: null");
    expectWarning("the server sent no GameData");
    PlayerData().read(fromJson<Json>(R"({"RoleBaseInfo": {"RoleLevel": 30, "Name": "Ann", "Level": {"Lv": 30}},
                                         "ForceInof": {}, "HeroList": {"1001": {}}, "MoneyList": [null]})"));
    // This second read gets nothing at all, which is the case for the last announced warning.
    PlayerData().read({});
    tellsUnknownFields = false;
}

TEST(OnTheWire, MessagesHaveTheNumbersOfTheirServer) {
    // The table has to exist before Game is made. Its path lies in the "game" folder, which Game's
    // preparation makes the user folder and empties unless sameDevice is set.
    std::string table = userFolder() + "game/demandasset/res/config/messageNumbers.json";
    writeFile(table, R"({"US_User_Ready_Req": {"MsgID": 7, "cmd": 3}, "GL_Game_Login_Req": {"MsgID": 1201},
                         "GL_Game_Login_Ack": {"MsgID": 1202}, "GS_Game_Data_Req": {"MsgID": 1301}})");
    Game game({.sameDevice = true});
    game.enter();
    // Made after the login, so that only the request sent by sync below can fill it.
    Sent<GS_Game_Data_Req> asked;
    game.player().sync<GS_Game_Data_Req>();
    EXPECT_TRUE(game.until([&] { return !asked.empty(); })) << "the server names a request by its number, too";
    EXPECT_EQ(numberOf(msgId<GL_Game_Login_Req>()), 1201);

    std::map<std::string, std::string> query;
    // Port 0 lets the system choose a free port. A 404 is answer enough, as only the query is
    // looked at.
    NetServer directory(0, [&](const HttpRequest& request, const HttpReply& reply) {
        query = request.query;
        reply(404, "");
    });
    g_apiServer_url = format("http://127.0.0.1:%d/api?", directory.port());
    send(US_User_Ready_Req{});
    EXPECT_TRUE(game.until([&] { return !query.empty(); }));
    // The two numbers in the table go to different places: cmd 3 into the query itself, MsgID 7
    // into the JSON under data.
    EXPECT_EQ(query["cmd"], "3");
    EXPECT_THAT(query["data"], testing::StartsWith(R"({"MsgID":7,"Msg":{)"));

    // The numbers are global, so they are read again once the table is gone; in the other order
    // the next tests would keep 7 and 1201.
    removeFile(table);
    readMessageNumbers();
}
