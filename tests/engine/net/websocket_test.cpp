/*
 * Checks WebSocket against EchoServer, which uses the engine's own server, and against Peer
 * threads that send hand-made frames. The tests record events in local variables and run the
 * network with pollUntil until the expected ones have come. A failure is expected as a single
 * close event with its reason, even if the socket never opened. The last two tests are about
 * netPoll itself: how long it may stay in callbacks, and what happens when one throws.
 */
#include "engine/net/server.h"
#include "tests/engine/net/peer.h"

namespace {

// Echoes each message, and records how each client left.
struct EchoServer {
    std::map<int, WebSocket> clients;
    std::vector<NetError> left;
    // Declared after `clients` and `left`, so it is destroyed before them; its callbacks use both.
    NetServer server{
        0, {}, {{"/gate", [this](WebSocket client) {
                     // Read before the move below, which gives the socket away to the map.
                     int id = client.id();
                     clients[id] = std::move(client);
                     return WebSocketEvents{
                         .message = [this, id](std::string text, bool binary) { clients[id].send(text, binary); },
                         .close =
                             [this, id](NetError why) {
                                 // Recorded first, because erasing destroys the socket in the
                                 // middle of its own close event.
                                 left.push_back(why);
                                 clients.erase(id);
                             }};
                 }}}};
    std::string url = "ws://127.0.0.1:" + std::to_string(server.port()) + "/gate";
};

}

TEST(WebSocket, CarriesMessagesInOrder) {
    EchoServer echo;
    std::string log, large(300'000, 'x');
    WebSocketEvents events{.open = [&] { log += "open "; },
                           .message = [&](std::string text, bool binary) { log += text + (binary ? "! " : " "); },
                           .close = [&](NetError why) { log += "closed " + std::to_string(int(why)); }};
    WebSocket socket(echo.url, events), other(echo.url, {.message = [&](std::string text, bool) { large = text; }});
    // Nothing has run the network yet, so these messages must wait for the opening and then go out
    // in order.
    socket.send("early");
    socket.send("two");
    // The byte ff can't occur in UTF-8, so this can only travel as a binary message.
    socket.send("\xff", true);
    // The echo replaces `large`, and the added y tells it from the 300'000 characters that were
    // there before.
    other.send(large + "y");
    EXPECT_FALSE(socket.isOpen());
    EXPECT_TRUE(pollUntil([&] { return log == "open early two \xff! " && large.ends_with('y'); })) << log;
    EXPECT_TRUE(socket.isOpen());
    EXPECT_EQ(large.size(), 300'001u);
    socket.send("last");
    socket.close();
    socket.send("too late");
    EXPECT_TRUE(pollUntil([&] { return log.ends_with("closed 0") && echo.left.size() == 1; })) << log;
    EXPECT_EQ(echo.left[0], NetError::None);
    EXPECT_EQ(echo.clients.size(), 1u);
}

TEST(WebSocket, TellsAGoodbyeFromALostLine) {
    EchoServer echo;
    std::vector<NetError> ends;
    auto note = [&](NetError why) { ends.push_back(why); };
    WebSocket first(echo.url, {.close = note});
    // Waits for the server's side too, as begin() below needs a client in the map.
    ASSERT_TRUE(pollUntil([&] { return first.isOpen() && echo.clients.size() == 1; }));
    echo.clients.begin()->second.close();
    ASSERT_TRUE(pollUntil([&] { return ends.size() == 1; }));
    first = WebSocket(echo.url, {.close = note});
    ASSERT_TRUE(pollUntil([&] { return first.isOpen() && echo.clients.size() == 1; }));
    // Ends the line without a goodbye, so both sides must report Lost, even the one that dropped
    // it.
    echo.clients.begin()->second.drop();
    ASSERT_TRUE(pollUntil([&] { return ends.size() == 2; }));
    EXPECT_EQ(ends, (std::vector{NetError::None, NetError::Lost}));
    EXPECT_EQ(echo.left, ends);
}

TEST(WebSocket, MayBeDestroyedByItsOwnEvents) {
    EchoServer echo;
    int events = 0;
    std::optional<WebSocket> socket;
    // Fits all three events by taking any arguments. The 100 characters are too many to be stored
    // inside the string object, so they lie on the heap, and reading them after the reset shows
    // whether the running callback has outlived its socket.
    auto end = [&, held = std::string(100, 'x')](auto&&...) {
        socket.reset();
        events += static_cast<int>(held.size());  // must still be alive
    };
    socket.emplace(echo.url, WebSocketEvents{.open = end, .message = end, .close = end});
    EXPECT_TRUE(pollUntil([&] { return echo.left.size() == 1; }));
    socket.emplace(echo.url, WebSocketEvents{.message = end, .close = end});
    socket->send("a");
    socket->send("b");
    EXPECT_TRUE(pollUntil([&] { return echo.left.size() == 2; }));
    socket.emplace("ws://127.0.0.1:1", WebSocketEvents{.close = end});
    EXPECT_TRUE(pollUntil([&] { return !socket; }));
    // 100 for each of three sockets: the first ends at its open event, the second at the echo of
    // "a" and the third at its failed connection. One more event after a reset would add another
    // 100.
    EXPECT_EQ(events, 300);
}

TEST(WebSocket, BadServersGiveOneError) {
    // Takes two bytes by count, because a head such as 89 00 contains a zero that would end a C
    // string early.
    auto frame = [](const char* head, std::string body) { return std::string(head, 2) + body; };
    struct {
        // In a head, the first byte holds the final bit (80) and the kind: 01 02 starts a text in
        // pieces with 2 bytes, 80 02 ends it. A length of 7e means that two more bytes give the
        // real one, 7f that eight do. "large in pieces" thus announces 65535 bytes twice, 131070
        // in all, above the maxMessage of 100'000.
        std::string name, frames;
        NetError error;
        std::string message;
    } cases[] = {
        {"two pieces around a ping",
         frame("\x01\x02", "go") + frame("\x89\x00", "") + frame("\x80\x02", "od") + frame("\x88\x00", ""),
         NetError::None, "good"},
        {"cut off", frame("\x81\x05", "ab"), NetError::Lost},
        {"no UTF-8", frame("\x81\x02", "\xc3("), NetError::BadAnswer},
        {"unknown kind", frame("\x83\x00", ""), NetError::BadAnswer},
        {"reserved bit", frame("\xc1\x00", ""), NetError::BadAnswer},
        {"masked", frame("\x81\x81", "mask-"), NetError::BadAnswer},
        {"end of nothing", frame("\x80\x00", ""), NetError::BadAnswer},
        {"ping in pieces", frame("\x09\x00", ""), NetError::BadAnswer},
        {"large", frame("\x82\x7f", std::string("\0\0\0\x7f\0\0\0\0", 8)), NetError::TooLarge},
        {"large in pieces", frame("\x02\x7e", "\xff\xff" + std::string(65535, 'x')) + frame("\x00\x7e", "\xff\xff"),
         NetError::TooLarge},
        {"silent", "", NetError::TimeOut},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.name);
        Peer peer([&](int client) {
            Peer::send(client, Peer::webSocketAnswer(Peer::receive(client)) + test.frames);
            char c;
            // Returning closes the line, which is what "cut off" needs. In the other cases it
            // stays open until the client leaves, so that the client's own verdict shows and not a
            // lost line.
            if (test.error == NetError::Lost) return;
            while (recv(client, &c, 1, 0) == 1) {
            }
        });
        std::vector<NetError> ends;
        std::string message;
        WebSocket socket(peer.url("ws"),
                         {.message = [&](std::string text, bool) { message += text; },
                          .close = [&](NetError why) { ends.push_back(why); }},
                         {.silence = 0.3, .maxMessage = 100'000});
        pollUntil([&] { return !ends.empty(); });
        EXPECT_EQ(ends, std::vector{test.error});
        EXPECT_EQ(message, test.message);
    }
}

// Sends every frame back as it came, so the client gets what it has compressed itself.
static void mirror(int client, std::vector<size_t>& sizes) {
    std::string answer = Peer::webSocketAnswer(Peer::receive(client));
    // Goes in before the last two characters, the empty line that ends the headers.
    answer.insert(answer.size() - 2, "Sec-WebSocket-Extensions: permessage-deflate\r\n");
    Peer::send(client, answer);
    auto read = [&](size_t size) {
        std::string bytes(size, 0);
        return recv(client, bytes.data(), size, MSG_WAITALL) == ssize_t(size) ? bytes : "";
    };
    for (std::string head; !(head = read(2)).empty();) {
        head[1] &= 0x7f;  // what a server sends isn't masked
        // 126 announces a length of two bytes. The eight-byte form isn't read here, so a message
        // must travel in at most 65535 bytes.
        std::string more = read(head[1] == 126 ? 2 : 0), mask = read(4);
        // The high byte comes first: 01 2c gives 1 << 8 | 0x2c = 300.
        size_t size = more.empty() ? head[1] : std::uint8_t(more[0]) << 8 | std::uint8_t(more[1]);
        std::string body = read(size);
        for (size_t i = 0; i < body.size(); ++i) body[i] ^= mask[i % 4];
        // Noted before the echo is sent, so the size is there when the test gets the message.
        sizes.push_back(size);
        Peer::send(client, head + more + body);
    }
}

TEST(WebSocket, CompressesMessagesIfTheServerAgrees) {
    std::vector<size_t> sizes;
    std::vector<std::string> got;
    std::vector<NetError> ends;
    Peer peer([&](int client) { mirror(client, sizes); });
    WebSocket socket(peer.url("ws"),
                     {.message = [&](std::string text, bool) { got.push_back(text); },
                      .close = [&](NetError why) { ends.push_back(why); }},
                     {.maxMessage = 100'000});
    std::string varied;
    // Each number has at most four digits, so with the commas this is at most 50'000 characters,
    // within maxMessage.
    for (int i = 0; i < 10'000; ++i) varied += std::to_string(i * i % 9973) + ",";
    const std::vector<std::string> sent{"{\"MsgID\":720127992}", "{\"MsgID\":720127992}", "", varied};
    for (auto& text : sent) socket.send(text);
    EXPECT_TRUE(pollUntil([&] { return got.size() == sent.size(); }));
    EXPECT_EQ(got, sent);
    EXPECT_LT(sizes[1], sizes[0] / 2) << "remembers earlier messages";

    // Shrinks to a small frame, but the limit of 100'000 must apply to the unpacked text when it
    // comes back.
    socket.send(std::string(1'000'000, 'x'));
    EXPECT_TRUE(pollUntil([&] { return !ends.empty(); }));
    EXPECT_EQ(ends, std::vector{NetError::TooLarge}) << "however small it travels";
}

TEST(WebSocket, SaysWhyItDidNotOpen) {
    EchoServer echo;
    Peer silent([](int client) {
        while (Peer::receive(client).size()) {
        }
    });
    Peer wrong([](int client) {
        Peer::receive(client);
        // The text has no key header, so find gives npos, and npos + 19 wraps round to 18. The key
        // becomes 24 of the x's, and the answer doesn't fit what the client sent.
        Peer::send(client, Peer::webSocketAnswer(std::string(50, 'x')));
    });
    struct {
        std::string url;
        NetError error;
    } cases[] = {
        {"http://a", NetError::BadUrl},         {"ws://127.0.0.1:1", NetError::Unreachable},
        {echo.url + "s", NetError::BadAnswer},  {silent.url("ws"), NetError::TimeOut},
        {wrong.url("ws"), NetError::BadAnswer},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.url);
        std::vector<NetError> ends;
        WebSocket socket(test.url, {.open = [] { ADD_FAILURE(); }, .close = [&](NetError why) { ends.push_back(why); }},
                         {.openTimeout = test.error == NetError::TimeOut ? 0.2 : 10});
        // An error known at once, like that of the bad URL, must still wait for netPoll and not
        // come from the constructor.
        EXPECT_TRUE(ends.empty());
        pollUntil([&] { return !ends.empty(); });
        EXPECT_EQ(ends, std::vector{test.error});
    }
}

TEST(Net, AFloodLeavesTheFrameItsTime) {
    EchoServer echo;
    int got = 0, most = 0;
    WebSocket socket(echo.url, {.message = [&](std::string, bool) {
                         usleep(1000);
                         ++got;
                     }});
    for (int i = 0; i < 200; ++i) socket.send("x");
    // Runs as the condition of pollUntil, and measures how many messages a single netPoll
    // delivers. At 1 ms or more for each, ten of them already take 10 ms.
    auto frame = [&] {
        int before = got;
        netPoll();
        most = std::max(most, got - before);
        return got == 200;
    };
    EXPECT_TRUE(pollUntil(frame));
    EXPECT_LE(most, 10);
}

TEST(Net, AFailingCallbackStopsNothing) {
    EchoServer echo;
    int got = 0;
    expectWarning("a network callback failed: no such hero");
    WebSocket socket(echo.url, {.message = [&](std::string, bool) {
                         // Counts before it throws, so only the first message fails and the second
                         // must still arrive to make 2.
                         if (!got++) throw std::runtime_error("no such hero");
                     }});
    socket.send("a");
    socket.send("b");
    EXPECT_TRUE(pollUntil([&] { return got == 2; }));
}
