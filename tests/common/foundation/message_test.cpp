/*
 * Checks the path of a message from sending to its events. A request is turned into text and
 * handed to g_gameRoad, and its answer is stored in a section, passed to the handler together with
 * the request, and announced by an event. The requests here are caught in a local variable, so no
 * server is needed. The last test covers handlers that appear and vanish while an event is being
 * sent.
 */
#include "game/common/foundation/message.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/unknown_fields.h"
#include "tests/expect.h"

namespace {
struct GS_Test_Buy_Req {
    int Id = 0;
    FIELDS(GS_Test_Buy_Req, Id)
    bool open = false;  // not sent to the server
};
struct GS_Test_Buy_Ack {
    int Left = 0;
    FIELDS(GS_Test_Buy_Ack, Left)
};
struct GS_Test_Count_Req {
    FIELDS(GS_Test_Count_Req)
};
struct GS_Test_Count_Ack {
    // Being optional, a Left that is absent differs from a Left of 0, so the section can keep its
    // old value.
    std::optional<int> Left;
    FIELDS(GS_Test_Count_Ack, Left)
};
struct GS_Test_Told_Ntf {
    std::string Text;
    FIELDS(GS_Test_Told_Ntf, Text)
};
}
// Declares the part of the player's data that both answers below write and the tests read as
// g_GameData::Left.
SECTION(int, Left)
EVENT(Event_Test_Bought)

static std::vector<std::string> happened;
ON_ACK(
    GS_Test_Buy, PUT(Left),
    [](auto& ack, auto& req) {
        happened.push_back(format("%d of %d left%s", ack.Left, req.Id, req.open ? ", open" : ""));
    },
    Event_Test_Bought)
ON_ACK(GS_Test_Count, PUT(Left))
ON_NTF(GS_Test_Told, [](auto& ntf) { happened.push_back(ntf.Text); })

TEST(MessageTest, AnswersKnowTheirRequest) {
    happened.clear();
    g_GameData::own.clear();
    Listeners listeners;
    listeners.on(Event_Test_Bought, [] { happened.push_back(format("event, %d", *g_GameData::Left)); });

    Request sent;
    // Captures a local variable by reference, so the function has to be removed again before the
    // test ends.
    g_gameRoad = [&](Request request) { sent = std::move(request); };
    send(GS_Test_Buy_Req{.Id = 7, .open = true});
    EXPECT_EQ(sent.text, R"({"Id":7})");
    EXPECT_EQ(sent.id, MSG_ID("GS_Test_Buy_Req"));

    // The request comes back with its answer, and so the handler sees "open" although the sent
    // text lacks it.
    EXPECT_TRUE(handleAnswer(MSG_ID("GS_Test_Buy_Ack"), fromJson<Json>(R"({"Left":3})"), &sent));
    EXPECT_TRUE(handleAnswer(MSG_ID("GS_Test_Told_Ntf"), fromJson<Json>(R"({"Text":"hello"})"), nullptr));
    expectWarning("no handler for message 12345: GS_Test_Buy_Req is answered with " +
                  std::to_string(MSG_ID("GS_Test_Buy_Ack")));
    EXPECT_FALSE(handleAnswer(12345, {}, &sent));
    expectWarning("GS_Test_Lost_Req has no ON_ACK for its answer");
    sent.name = "GS_Test_Lost_Req";
    EXPECT_FALSE(handleAnswer(MSG_ID("GS_Test_Lost_Ack"), {}, &sent));
    // The event comes after the handler and already reads the stored 3.
    EXPECT_EQ(happened, (std::vector<std::string>{"3 of 7 left, open", "event, 3", "hello"}));
    g_gameRoad = nullptr;
}

TEST(MessageTest, AnAnswerThatLeavesASectionOutDoesNotChangeIt) {
    handleAnswer(MSG_ID("GS_Test_Count_Ack"), fromJson<Json>(R"({"Left":5})"));
    expectWarning("an answer came without Left");
    // The 5 stored before must survive this empty answer.
    handleAnswer(MSG_ID("GS_Test_Count_Ack"), Json::map());
    EXPECT_EQ(*g_GameData::Left, 5);
}

TEST(MessageTest, WhoWritesAServerHearsWhatAnAnswerLacks) {
    std::string log;
    // Collects the lines here and keeps the former handler away from them until it is put back.
    auto watch = std::exchange(g_onLog, [&log](std::string_view line) { log += line; });
    tellsUnknownFields = true;
    handleAnswer(MSG_ID("GS_Test_Buy_Ack"), Json::map());
    tellsUnknownFields = false;
    g_onLog = watch;
    EXPECT_THAT(log, testing::HasSubstr("GS_Test_Buy_Ack came without Left"));
}

TEST(MessageTest, AChangeKnowsItsCauseWhileItIsApplied) {
    bool byPurchase = false, byAnother = false;
    Listeners listeners;
    listeners.on(Event_Test_Bought, [&] {
        // True if any of the listed messages is the cause, so the first in the list needn't match.
        byPurchase = isChangedBy<GS_Test_Told_Ntf, GS_Test_Buy_Ack>();
        byAnother = isChangedBy<GS_Test_Told_Ntf>();
    });
    Request sent;
    g_gameRoad = [&](Request request) { sent = std::move(request); };
    send(GS_Test_Buy_Req{.Id = 7});
    handleAnswer(msgId<GS_Test_Buy_Ack>(), fromJson<Json>(R"({"Left":3})"), &sent);
    EXPECT_TRUE(byPurchase);
    EXPECT_FALSE(byAnother);

    // Sent outside an answer, the same event must find no cause.
    Event_Test_Bought.send();
    EXPECT_FALSE(byPurchase) << "that answer is over";
    g_gameRoad = nullptr;
}

EVENT(Event_Test_Changed, int value)

TEST(EventTest, HandlersMayComeAndGoWhileOneRuns) {
    std::vector<std::string> heard;
    auto first = std::make_unique<Listeners>(), second = std::make_unique<Listeners>();
    Listeners third;
    first->on(Event_Test_Changed, [&](int value) {
        heard.push_back("first " + std::to_string(value));
        second.reset();  // it must not hear of the event any more
        third.on(Event_Test_Changed, [&] { heard.push_back("third"); });
        first.reset();  // the running handler must survive this
        heard.push_back("still here");
    });
    second->on(Event_Test_Changed, [&] { heard.push_back("second"); });
    Event_Test_Changed.send(1);
    // The third handler, added while the event was being sent, doesn't hear that event. It first
    // hears the one with the value 2.
    EXPECT_EQ(heard, (std::vector<std::string>{"first 1", "still here"}));
    Event_Test_Changed.send(2);
    EXPECT_EQ(heard.back(), "third");
    EXPECT_EQ(heard.size(), 3u);
}
