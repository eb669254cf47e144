// The gate of the local game server: each client's WebSocket, the session behind it, and the rules (serve.h) that its
// requests run.
//
// A session outlives its line for some minutes. What the server has sent is kept until the client has got it, and a
// request that comes again after a lost line is not served again.
#pragma once
#include "engine/net/websocket.h"
#include "protocol/login.h"
#include "server/players.h"

class Gate {
public:
    WebSocketEvents accept(WebSocket line);
    void update();  // each frame

    bool richRoles = false;  // whoever comes for the first time finds a role with much of everything

private:
    struct Session {
        std::string token;
        Players::Entry* role = nullptr;  // null before the game login
        WebSocket line;
        int seq = 0, no = 0;                            // the last one got, and the last one sent
        std::deque<std::pair<int, std::string>> sent;  // what the client may not have got, by number
        double lostAt = 0;
    };
    using SessionPtr = std::shared_ptr<Session>;
    void received(int line, const std::string& text);
    void serve(Session& session, const Envelope& request);
    void login(Session& session, const Envelope& request);
    void resume(SessionPtr session, const Envelope& request);
    void end(Players::Entry* role);

    static void send(Session& session, int id, int seq, std::string_view record);
    template <class Ack>
    static void answer(Session& session, int seq, const Ack& ack) { send(session, msgId<Ack>(), seq, toJson(ack)); }

    std::map<int, SessionPtr> lines_;            // by the number of the line
    std::map<std::string, SessionPtr> waiting_;  // by token: those that have lost their line
    Players players_;
    double saveAt_ = 0;
};
