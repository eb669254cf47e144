/*
 * Checks the HTTP client's answers, time limits, redirects and cancelling. Requests go to a
 * NetServer where a well-formed answer will do, and to a Peer thread where the exact bytes or
 * their timing matter. Answers are due only while netPoll runs, which pollUntil calls in a loop;
 * await fails the test if one comes earlier or twice.
 */
#include "engine/net/http.h"

#include "engine/base/text.h"
#include "engine/net/server.h"
#include "tests/engine/net/peer.h"

namespace {

// Posts if there is a body, else gets, and polls until the callback has run. If no answer comes in
// time, the test is marked as failed but goes on with a default result.
HttpResult await(const std::string& url, HttpOptions options = {}, std::optional<std::string> post = {}) {
    std::optional<HttpResult> answer;
    auto keep = [&](HttpResult result) {
        EXPECT_FALSE(answer) << "answered twice";
        answer = std::move(result);
    };
    if (post) httpPost(url, *post, keep, options);
    else httpGet(url, keep, options);
    EXPECT_FALSE(answer) << "answered outside netPoll";
    EXPECT_TRUE(pollUntil([&] { return answer.has_value(); })) << url;
    return answer.value_or(HttpResult());
}

std::string local(const NetServer& server) { return "http://127.0.0.1:" + std::to_string(server.port()); }

}

TEST(Http, CarriesQueriesAndFormsAsTheyAre) {
    HttpReply late;
    NetServer server(0, [&](const HttpRequest& request, HttpReply reply) {
        // Keeps the reply beyond the handler's return, so the request stays open until the test
        // answers it.
        if (request.path == "/late") late = reply;
        else if (request.path == "/login") reply(200, request.query.at("data") + request.query.at("sign"));
        else if (request.method == "POST") reply(201, request.headers.at("content-type") + " " + request.body);
        // other requests get no answer
    });
    // The quotes, braces, space and ë go in raw and must arrive unchanged, while %26 must arrive
    // as an & and not split the query.
    EXPECT_EQ(await(local(server) + R"(/login?data={"Name":"Zoë b"}&sign=a%26b)").body, R"({"Name":"Zoë b"}a&b)");
    auto posted = await(local(server), {}, "a=1&b=x%20y");
    EXPECT_EQ(posted.status, 201);
    EXPECT_EQ(posted.body, "application/x-www-form-urlencoded a=1&b=x%20y");
    // A GET that fits no branch: its reply is dropped unused, and the client must learn of that
    // instead of waiting.
    EXPECT_EQ(await(local(server) + "/nothing").error, NetError::Lost);

    std::string answer;
    httpGet(local(server) + "/late", [&](HttpResult result) { answer = result.body; });
    ASSERT_TRUE(pollUntil([&] { return late != nullptr; }));
    EXPECT_EQ(answer, "");
    late(200, "at last");
    late(200, "and again");
    EXPECT_TRUE(pollUntil([&] { return answer == "at last"; }));
}

TEST(Http, BadAnswersGiveOneError) {
    // 50 << 20 is 52428800 bytes, the length announced below in decimal and, for the large piece,
    // as 3200000 in hexadecimal.
    const std::string ok = "HTTP/1.1 200 OK\r\n", tooMuch(50 << 20, 'x');
    struct {
        std::string name, answer;
        NetError error;
        // Left out where an error is due, so it is empty there: a failed request must not hand out
        // the part it has read.
        std::string body;
    } cases[] = {
        {"whole", ok + "Content-Length: 4\r\n\r\ngood and more", NetError::None, "good"},
        {"in pieces", ok + "Transfer-Encoding: chunked\r\n\r\n2\r\ngo\r\n2\r\nod\r\n0\r\n\r\n", NetError::None, "good"},
        {"up to the end", ok + "\r\ngood", NetError::None, "good"},
        {"announced", "HTTP/1.1 100 Continue\r\n\r\n" + ok + "Content-Length: 4\r\n\r\ngood", NetError::None, "good"},
        {"nothing", "", NetError::Lost},
        {"no HTTP", "220 mail server\r\n\r\n", NetError::BadAnswer},
        {"cut in the headers", ok + "Content-Le", NetError::Lost},
        {"cut in the body", ok + "Content-Length: 100\r\n\r\nshort", NetError::Lost},
        {"length is no number", ok + "Content-Length: ten\r\n\r\n0123456789", NetError::BadAnswer},
        {"two lengths", ok + "Content-Length: 1\r\nContent-Length: 2\r\n\r\nab", NetError::BadAnswer},
        {"bad piece", ok + "Transfer-Encoding: chunked\r\n\r\nzz\r\n", NetError::BadAnswer},
        {"endless header", ok + "X: " + tooMuch, NetError::TooLarge},
        {"large length", ok + "Content-Length: 52428800\r\n\r\n" + tooMuch, NetError::TooLarge},
        {"large without length", ok + "\r\n" + tooMuch, NetError::TooLarge},
        {"large piece", ok + "Transfer-Encoding: chunked\r\n\r\n3200000\r\n" + tooMuch, NetError::TooLarge},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.name);
        Peer peer([&](int client) {
            Peer::receive(client);
            Peer::send(client, test.answer);
        });
        auto result = await(peer.url("http"));
        EXPECT_EQ(result.error, test.error);
        EXPECT_EQ(result.body, test.body);
    }
}

TEST(Http, WaitsNoLongerThanAllowed) {
    // A byte every 10 ms keeps the line busy, so only a limit on the whole request can end this.
    // The loop stops when the client has gone and send fails.
    Peer drip([](int client) {
        Peer::send(client, "HTTP/1.1 200 OK\r\nX: ");
        while (Peer::send(client, "x")) usleep(10'000);
    });
    EXPECT_EQ(await(drip.url("http"), {.timeout = 0.2}).error, NetError::TimeOut);

    Peer slow([](int client) {
        Peer::receive(client);
        usleep(100'000);
        Peer::send(client, "HTTP/1.1 200 OK\r\n\r\ngood");
    });
    // The answer takes 100 ms, twice the connectTimeout, which therefore must not cover the wait
    // for an answer.
    EXPECT_EQ(await(slow.url("http"), {.connectTimeout = 0.05}).body, "good") << "it was only slow to answer";

    // Accepts the connection but doesn't answer the TLS greeting, so connectTimeout has to include
    // the handshake.
    Peer silent([](int client) { Peer::receive(client); });
    EXPECT_EQ(await(silent.url("https"), {.connectTimeout = 0.1}).error, NetError::TimeOut);
}

TEST(Http, SaysWhyItGotNoAnswer) {
    NetServer closed(0, nullptr);
    EXPECT_EQ(await(local(closed)).error, NetError::Unreachable);
    // One part of a host name may have at most 63 characters, so this one can't exist.
    EXPECT_EQ(await("http://" + std::string(70, 'a')).error, NetError::Unreachable) << "no such name";
    for (std::string url : {"", "127.0.0.1", "ftp://a", "ws://a", "http://", "http://a b", "http://a:0",
                            "http://a:99999", "http://a@b", "http://a\r\nX: y"})
        EXPECT_EQ(await(url).error, NetError::BadUrl) << url;
}

TEST(Http, FollowsAFewRedirects) {
    std::string seen;
    Peer peer([&](int client) {
        std::string request = Peer::receive(client), path = split(request, " ")[1];
        seen += request.substr(0, request.find(" HTTP")) + ", ";
        std::string status = path == "/a/start" ? "303" : path == "/again" ? "308" : "302";
        // Links without a leading slash are relative: "next?x" seen from /a/start is /a/next?x,
        // and "loop" seen from /loop is /loop again.
        std::string link = path == "/a/start" ? "next?x" : path == "/again" || path == "/a/next?x" ? "/end" : "loop";
        if (path == "/end") Peer::send(client, "HTTP/1.1 200 OK\r\n\r\nfound");
        else Peer::send(client, "HTTP/1.1 " + status + " \r\nLocation: " + link + "\r\nContent-Length: 0\r\n\r\n");
    });
    EXPECT_EQ(await(peer.url("http", "/a/start"), {}, "x=1").body, "found");
    EXPECT_EQ(await(peer.url("http", "/again"), {}, "x=1").body, "found");
    EXPECT_EQ(seen, "POST /a/start, GET /a/next?x, GET /end, POST /again, POST /end, ");
    seen.clear();
    // Two redirects allow three requests; the third answer redirects once more and so ends in an
    // error.
    EXPECT_EQ(await(peer.url("http", "/loop"), {.redirects = 2}).error, NetError::BadAnswer);
    EXPECT_EQ(seen, "GET /loop, GET /loop, GET /loop, ");
}

TEST(Http, CancelledRequestsStaySilent) {
    NetServer server(0, [](const HttpRequest&, HttpReply reply) { reply(200, ""); });
    int answers = 0, second = 0;
    auto count = [&](HttpResult) { ++answers; };
    httpCancel(httpGet(local(server), count));
    httpCancel(httpGet("bad", count));
    // The lambda refers to `first` before it is set, which works because the answer comes from a
    // later netPoll. It then cancels the very request being answered, and `second`, which is still
    // 0.
    int first = httpGet(local(server), [&](HttpResult) {
        httpCancel(first);
        httpCancel(second);
        ++answers;
    });
    EXPECT_TRUE(pollUntil([&] { return answers > 0; }));
    second = httpGet(local(server), count);
    httpCancel(second);
    pollUntil([] { return false; }, 0.1);
    EXPECT_EQ(answers, 1);
}
