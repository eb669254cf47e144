// Servers that answer with broken data. The client must survive anything.
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/notice_wnd.h"
#include "game/entry/login/server_list_wnd.h"
#include "protocol/packet.h"
#include "tests/engine/net/peer.h"
#include "tests/game.h"
#include "tests/spoil.h"

namespace {

// What a proper server sends.
const std::string ServerList =
    format("{\"MsgID\":%d,\"Msg\":%s}", msgId<AS_Server_List_Ack>(),
           toJson(AS_Server_List_Ack{
               .ServerList = {{1, 1, 2}, {2, 2, 0}},
               .RoleList = {{.ServerId = 2, .RoleName = "Aurelia", .Level = 7, .FV = 900, .HeadId = 1001}},
               .DefaultSid = 2}));
// Wrapped like the server list above, with the message's number beside its content. Both are whole
// to begin with, so that a small change still leaves enough in order for the client to read far
// into them.
const std::string Notices = format("{\"MsgID\":%d,\"Msg\":%s}", msgId<AS_Notice_List_Ack>(),
                                   toJson(AS_Notice_List_Ack{{{.Id = "1",
                                                               .SortId = 1,
                                                               .SubTitle = "News",
                                                               .Content = "One\nTwo",
                                                               .Link = "https://a.example",
                                                               .Status = 1}}}));

}

// HTTP replies, server lists, notices and the frames of the gate.
TEST(LoginFuzz, BrokenAnswersHarmNobody) {
    expectWarning("");
    v_PutoutInfo = false;
    std::string secret = qnGameCore::getConfigValue("app_secret"), reply, frames;
    // Guards reply and frames, which the test rewrites each round while the peer may be answering.
    std::mutex mutex;
    Peer peer([&](int client) {
        std::string request = Peer::receive(client);
        // One peer plays both servers. A request to become a WebSocket gets the handshake with all
        // the frames right behind it, any other gets the HTTP reply.
        bool socket = request.find("Upgrade: websocket") != request.npos;
        std::unique_lock lock(mutex);
        std::string answer = socket ? Peer::webSocketAnswer(request) + frames : reply;
        // The answer is a copy by now, so a slow send doesn't hold up the next round.
        lock.unlock();
        Peer::send(client, answer);
    });

    Game game({.start = Start::Empty});
    g_apiServer_url = peer.url("http", "/api?");
    g_WsMsgHandler->wsUrl = peer.url("ws", "/gate");
    for (int round = fuzzRounds(60); round-- > 0;) {
        std::unique_lock lock(mutex);
        frames.clear();
        // Five frames that may or may not fit the client's state, with sequence numbers and error
        // codes drawn at random before the text is spoiled.
        for (int no = 1; no < 6; ++no) {
            std::string text =
                spoil(format("{\"MsgID\":%d,\"Seq\":%d,\"No\":%d,\"Msg\":{\"Session\":\"s\",\"Ret\":0,\"RetCode\":%d}}",
                             MSG_ID(random(0, 1) ? "ErrorCode_Ack" : "GL_Game_Resume_Ack"), random(0, 3), no,
                             30001 + random(0, 120)));
            // 0x81 marks a complete text frame. Now and then a random byte takes its place, to try
            // other kinds and unfinished messages.
            char kind = char(random(0, 15) ? 0x81 : random(0, 255));
            // A length below 126 fits in one byte. A longer one is written as 126 and two bytes,
            // the high one first: 300 becomes 1 and 44.
            frames += text.size() < 126 ? std::string{kind, char(text.size())}
                                        : std::string{kind, 126, char(text.size() >> 8), char(text.size())};
            frames += text;
        }
        bool servers = random(0, 1);
        SignedPacket packet{
            .cmd = "1", .seq = "2", .ver = "1", .tm = "1750000000", .data = spoil(servers ? ServerList : Notices)};
        // Signed after the data was spoiled, so the signature fits and the damage reaches the code
        // that reads the data.
        packet.sign = packetSign(packet, secret);
        std::string body = random(0, 3) ? toJson(packet) : spoil(toJson(packet));
        // The length is that of the body as it will be sent, spoiled or not. The header itself is
        // damaged only in some rounds, by the next line.
        reply = format("HTTP/1.1 200 OK\r\nContent-Length: %d\r\nConnection: close\r\n\r\n", int(body.size()));
        reply = (random(0, 7) ? reply : spoil(reply)) + body;
        // Let go before the client connects, as the peer needs the lock to answer.
        lock.unlock();

        g_WsMsgHandler->wsConnect();
        // Asks for the kind of data that was just prepared.
        if (servers) showServerList();
        else reqNotices(true);
        pollUntil([] { return !g_HttpMsgHandler->waiting(); }, 1);
        game.run(0.1);
        // Taps anywhere, so that whatever windows the broken data has opened are used as well.
        game.tap({float(random(0, 720)), float(random(0, 1480))});
        if (round % 4 == 0) game.back();
    }
    g_WsMsgHandler->wsClose();
    v_PutoutInfo = true;
}
